/*
 * Checks that the player's settings survive in the settings file. Engine::SaveSettings writes one
 * encoded line of fields split by semicolons, with the language first, then the volume, the
 * switches and the text time. Engine::InitStorage reads it back and puts a default where a field
 * can't be used. Each test starts with no settings file and a device that speaks French.
 */
#include <gtest/gtest.h>

#include "tests/engine/save/SavedWorld.h"

namespace {

struct Settings : testing::Test {
    Settings() {
        game.start();
        Main::host = &host;
        Main::DeviceLanguage = "Frances";
    }
    std::string line() { return *FileCodec::decode(*host.readFile("tobal_vexo_game/settings.txt")); }
    void load(std::string_view text) {
        host.replaceFile("tobal_vexo_game/settings.txt", *FileCodec::encode(text));
        Engine::InitStorage();
    }
    // Declared before the game and so destroyed after it, because Main::host points here.
    HeadlessHost host;
    World game;
};

}  // namespace

TEST_F(Settings, SurviveARestart) {
    Engine::InitStorage();
    EXPECT_EQ(Main::Language, "Frances") << "the device speaks it";
    Main::Language = "Ruso";
    Engine::AmbientalSoundEnabled = Engine::AutoSave = false;
    Engine::TextTime = 2;
    game.stage->setVolume(0.5);
    Engine::SaveSettings();
    EXPECT_EQ(line(), "Ruso;0.5;false;true;false;2");

    // The opposite of what was saved, so that the values below can come just from the file.
    Engine::AmbientalSoundEnabled = Engine::AutoSave = true;
    game.stage->setVolume(1);
    Engine::InitStorage();
    EXPECT_EQ(Main::Language, "Ruso");
    EXPECT_FALSE(Engine::AmbientalSoundEnabled);
    EXPECT_TRUE(Engine::SoundEffectsEnabled);
    EXPECT_FALSE(Engine::AutoSave);
    EXPECT_EQ(Engine::TextTime, 2);
    EXPECT_EQ(game.stage->volume(), 0.5);
}

TEST_F(Settings, CanBeKeptPlain) {
    Engine::ScrambleFiles = false;
    Engine::InitStorage();
    Engine::SaveSettings();
    EXPECT_EQ(host.readFile("tobal_vexo_game/settings.txt"), "Frances;1;true;true;true;1");
}

TEST_F(Settings, APauseIsNoSilence) {
    Engine::InitStorage();
    Engine::PrevVolume = 0.7;
    Engine::GameState = Engine::STATE_PAUSED;
    // A pause mutes the stage, so the file must get PrevVolume, 0.7, and not this 0.
    game.stage->setVolume(0);
    Engine::SaveSettings();
    EXPECT_EQ(line(), "Frances;0.7;true;true;true;1");
}

TEST_F(Settings, WhatIsDamagedOrMissingIsAsAtFirst) {
    // Each field is judged alone: "loud" is no volume, the empty switches turn on and 7 is no text
    // time.
    load("portugues;loud;;;;7");
    EXPECT_EQ(Main::Language, "Portugues");
    EXPECT_EQ(game.stage->volume(), 1);
    EXPECT_TRUE(Engine::AmbientalSoundEnabled && Engine::SoundEffectsEnabled && Engine::AutoSave);
    EXPECT_EQ(Engine::TextTime, 1);
    load("Marciano;1;true;true;true");
    EXPECT_EQ(Main::Language, "English");
    // A text that can't be decoded counts as no file, so the device's language is taken again.
    host.replaceFile("tobal_vexo_game/settings.txt", "damaged");
    Engine::InitStorage();
    EXPECT_EQ(Main::Language, "Frances");
}

TEST_F(Settings, ADeviceThatTheGameDoesNotSpeakGetsEnglish) {
    Main::DeviceLanguage = "Chino";
    Engine::InitStorage();
    EXPECT_EQ(Main::Language, "English");
}
