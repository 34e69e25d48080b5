/*
 * Fixes the text form of saved values and records. A value is a letter for its kind, a percent
 * sign and its content; a record is a row of such values, each ended by CRLF and known by its
 * position alone. The tests go from single values to whole records, then to the list of field
 * names, and last to records that are short, wrong or full of separators. They need a started
 * game, since items and clips are written as references into it.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/depth/SortRule.h"
#include "engine/people/SceneGroup.h"
#include "engine/save/SaveCodec.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Voice.h"
#include "tests/engine/save/TwoRooms.h"

namespace {

struct SaveCodecTest : testing::Test {
    SaveCodecTest() { game.start(); }
    TwoRooms game;
};

// A record ends with CRLF, so Split gives an empty piece after the last line. N%5 and CRLF make
// two pieces, which is one line.
int linesOf(const std::string& record) { return int(Engine::Split(record, Engine::CRLF).size()) - 1; }

}  // namespace

TEST_F(SaveCodecTest, ValuesAreShortTextsAndComeBack) {
    Item* door = Engine::FindItem("PUERTA");
    const std::string item = std::to_string(door->Index);
    // Inside a list, # parts the elements and & stands where a single value has its percent sign.
    // A # within a text is therefore written as the escape character and its hex code 23, while a
    // later & can stay as it is.
    const std::pair<Value, std::string> texts[] = {
        {"abc", "S%abc"},
        {"", "S%"},
        {"50%", "S%50%"},
        {7.5, "N%7.5"},
        {-3, "N%-3"},
        {true, "B%t"},
        {Value(), "U%"},
        {door, "I%" + item},
        {door->mc, "M%mcCuartoDos.mcPuerta"},
        {stage::List{"abc", 5, false}, "A%S&abc#N&5#B&f"},
        {stage::List{Value(), door}, "A%U&#I&" + item},
        {stage::List{"#1 & 2", ""},
         "A%S&\x1b"
         "231 & 2#S&"},
        {stage::List{}, "A%"},
    };
    for (const auto& [value, text] : texts) {
        EXPECT_EQ(SaveCodec::encodeValue(value), text);
        const Value back = SaveCodec::GetVarValue(text);
        ASSERT_EQ(back.kind(), value.kind()) << text;
        // Lists are compared by writing them again, other values directly.
        if (value.kind() == Value::Kind::List)
            EXPECT_EQ(SaveCodec::encodeValue(back), text);
        else
            EXPECT_TRUE(looselyEqual(back, value)) << text;
    }
    // A number that can't be read is still a number, NaN, and a flag without a letter counts as
    // true.
    EXPECT_TRUE(std::isnan(SaveCodec::GetVarValue("N%x").number()));
    EXPECT_TRUE(SaveCodec::GetVarValue("B%").flag());
}

TEST_F(SaveCodecTest, WhatHasNoPlaceInTheGameIsNoValue) {
    // A clip that is still the one its field's name tells needs no path; DESIGN stands for it and
    // reads back as unset.
    EXPECT_EQ(SaveCodec::encodeValue(Engine::FindItem("PUERTA")->mc, "mcPuerta"), "DESIGN");
    EXPECT_EQ(SaveCodec::encodeValue(game.play->stage->createEmpty()), "U%");
    EXPECT_EQ(SaveCodec::encodeValue(Main::Root), "U%");
    // Marker words, indexes that are zero, too high, broken or no number, an unknown kind, and
    // paths that lead nowhere all read as unset and raise no error.
    for (const char* text : {"DESIGN", "SYSTEM", "ERROR", "", "I%0", "I%9999", "I%x", "I%1.5", "Q%1",
                             "M%mcCuartoDos.mcNada", "M%mcNada.mcPuerta"})
        EXPECT_FALSE(SaveCodec::GetVarValue(text).isSet()) << text;
}

TEST_F(SaveCodecTest, RecordsHaveOneLineAField) {
    const Item& item = *Engine::Items[1];
    // These counts change with the tables of fields. A new field needs its count raised here, and
    // saves written before it no longer fit.
    EXPECT_EQ(linesOf(SaveCodec::SaveEngineVars()), 139);
    EXPECT_EQ(linesOf(SaveCodec::SaveInventory()), 22);
    EXPECT_EQ(linesOf(SaveCodec::saveItem(item)), 75);
    EXPECT_EQ(linesOf(SaveCodec::saveMovieCharacter(*Engine::MovieCharacters[1])), 29);
    EXPECT_EQ(linesOf(SaveCodec::saveScene(*Engine::Scenes[1])), 20);
    EXPECT_EQ(linesOf(SaveCodec::saveFriend(*Engine::Friends[1])), 14);
    EXPECT_EQ(linesOf(SaveCodec::saveTask(*Engine::Tasks[2])), 67);
    EXPECT_EQ(linesOf(SaveCodec::saveVoice(*Engine::Voices.make())), 32);
    EXPECT_EQ(linesOf(SaveCodec::SaveBlockAdmin(*Engine::DialogAdmin)), 13);
    EXPECT_EQ(linesOf(SaveCodec::saveBlock(*Engine::DialogAdmin->Blocks[1])), 11);
    EXPECT_EQ(SaveCodec::saveMiniGame(*Engine::MiniGames[1]), "N%101\r\n");
    EXPECT_EQ(SaveCodec::saveSortRule(SortRule("R", Engine::Scenes[1])),
              "B%f\r\nB%t\r\nB%f\r\nB%t\r\nB%f\r\n");
    SceneGroup group("G");
    group.CurrentScene = "CUARTO_INICIO";
    EXPECT_EQ(SaveCodec::saveSceneGroup(group), "S%CUARTO_INICIO\r\nU%\r\n");
}

// Records hold no names. A table with other rows, or in another order, can't read them, which the fingerprint
// of the game tells in time: no table may be missing there.
TEST_F(SaveCodecTest, TheFingerprintKnowsTheFieldsOfAllRecords) {
    const Item item(nullptr, "CAJA", "W");
    const SceneGroup group("G");
    const SortRule rule("R", Engine::Scenes[1]);
    int lines = 0;
    for (const std::string& record :
         {SaveCodec::SaveEngineVars(), SaveCodec::SaveInventory(), SaveCodec::saveItem(item),
          SaveCodec::saveMovieCharacter(*Engine::MovieCharacters[1]),
          SaveCodec::saveScene(*Engine::Scenes[1]), SaveCodec::saveSceneGroup(group),
          SaveCodec::saveFriend(*Engine::Friends[1]), SaveCodec::saveTask(*Engine::Tasks[2]),
          SaveCodec::saveSortRule(rule), SaveCodec::saveVoice(*Engine::Voices.make()),
          SaveCodec::SaveBlockAdmin(*Engine::DialogAdmin),
          SaveCodec::saveBlock(*Engine::DialogAdmin->Blocks[1]),
          SaveCodec::saveMiniGame(*Engine::MiniGames[1])})
        lines += linesOf(record);
    // fieldNames gives one line for each field of each kind of record. The counts above add up to
    // 430, so Split must give 431 pieces, the last one empty.
    EXPECT_EQ(Engine::Split(SaveCodec::fieldNames(), "\n").size(), size_t(lines) + 1);
}

TEST_F(SaveCodecTest, ARecordMayLackItsLastLineAndNoOther) {
    SceneGroup group("G");
    // A scene group has two lines. A third is passed over here.
    EXPECT_TRUE(SaveCodec::loadSceneGroup("S%A\r\nS%B\r\nS%C\r\n", group));
    EXPECT_EQ(group.PreviousScene, "B");
    // This splits into S%A and an empty piece, which is enough for two fields; the empty one
    // clears the B read before. Without the CRLF there is one piece, and the record is refused.
    EXPECT_TRUE(SaveCodec::loadSceneGroup("S%A\r\n", group));
    EXPECT_EQ(group.PreviousScene, "");
    EXPECT_FALSE(SaveCodec::loadSceneGroup("S%A", group));
    EXPECT_FALSE(SaveCodec::loadSceneGroup("N%5\r\nU%\r\n", group)) << "a number is no name";
    MiniGame& toy = *Engine::MiniGames[1];
    EXPECT_TRUE(SaveCodec::loadMiniGame("N%7\r\n", toy));
    EXPECT_EQ(toy.State, MiniGame::IDLE) << "there is no state 7";
    // 7 can be held as a state and falls back to IDLE, but 1e99 fits no int, and so the record is
    // refused.
    EXPECT_FALSE(SaveCodec::loadMiniGame("N%1e99\r\n", toy));
}

TEST_F(SaveCodecTest, TextsMayHoldWhatSeparatesRecords) {
    // The text ends in what looks like an escaped #, which must not come back as one. The literal
    // is in two parts because the compiler would read 23 as more digits of \x1b.
    const std::string odd =
        "a\r\nb#@&c%&%d_$#|_e\x1b"
        "23";
    SceneGroup group("G"), read("G");
    group.CurrentScene = odd;
    ASSERT_TRUE(SaveCodec::loadSceneGroup(SaveCodec::saveSceneGroup(group), read));
    EXPECT_EQ(read.CurrentScene, odd);
}
