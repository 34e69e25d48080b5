/*
 * Checks what an item works out from its clip and its script. That covers whether it blocks the
 * way, its picture and front line, its friends and their triggers, its description in each
 * language, the cells of its base and its costume parts. Most tests make a few clips, begin the
 * one-room game, and create the item in a second scene. Clips must be there before the item that
 * is made from them.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(Item, AnExitArrowBlocksNobodyButOneThatCanBeCarriedDoes) {
    OneRoom play;
    play.clip("Flecha").child("PuertaGraph", "mcGraph");
    // Unlike the plain arrow, this clip has two frames; its item must block the way as the door
    // does.
    play.clip("FlechaInv", 2).child("PuertaGraph", "mcGraph");
    play.room("mcCuartoDos").child("Flecha", "mcFlechaIzq").child("FlechaInv", "mcFlechaDer");
    play.begin();
    play.addScene("CUARTO_DOS");
    EXPECT_TRUE(Engine::CreateItem("mcFlechaIzq", "SALIDA", "W")->AlwaysWalkable);
    EXPECT_FALSE(Engine::CreateItem("mcFlechaDer", "FLECHA_DERECHA", "W")->AlwaysWalkable);
    EXPECT_FALSE(play.door->AlwaysWalkable);
}

TEST(Item, TheClipKnowsItsItemAndStandsStillWithItsMarkersHidden) {
    OneRoom play;
    play.begin();
    const Clip* clip = play.door->mc;
    EXPECT_EQ(itemOf(clip), play.door);
    // A part inside the clip leads to the same item, so a hit on the picture is enough to find it.
    EXPECT_EQ(itemOf(clip->child("mcGraph")), play.door);
    EXPECT_EQ(taskOf(clip->child("mcGraph")), Engine::GlobalTask);
    EXPECT_FALSE(clip->child("mcBase")->visible());
    EXPECT_FALSE(clip->child("mcTarget")->visible());
    EXPECT_TRUE(play.hero->IsCharacter);
    EXPECT_EQ(play.hero->mc->find("mcGraph"), play.hero->mc->child("mcBlock")) << "his body is his graph";
}

// The same lack weighs differently by state: in play UpdateGraphRect answers 0 and goes on, while
// loading it answers -2 and ends the game.
TEST(Item, WithoutAGraphTheGameDoesNotStartButPlayGoesOn) {
    OneRoom play;
    play.clip("Vacia").box({0, 0, 10, 10});
    play.room("mcCuartoDos").child("Vacia", "mcVacia");
    play.begin();
    play.addScene("CUARTO_DOS");
    Item* item = Engine::CreateItem("mcVacia", "VACIA", "W");
    EXPECT_EQ(item->UpdateGraphRect(), 0);
    EXPECT_FALSE(Engine::GameOver);
    Engine::GameState = Engine::STATE_LOADING;
    EXPECT_EQ(item->UpdateGraphRect(), -2);
    EXPECT_TRUE(Engine::GameOver);
}

TEST(Item, FriendsBearTheNameOfWhateverTriggersThem) {
    OneRoom play;
    play.begin();
    Friend* click = play.door->AddFriend(MOUSE);
    Friend* drop = play.door->AddFriend("soga");
    play.door->AddFriend("SOGA");
    // A mouse friend also carries the name of its scene.
    EXPECT_EQ(click->Name, "MOUSECUARTO_UNO");
    // "soga" is found as "SOGA", so the names are stored in capitals, and the later friend of the
    // same name doesn't replace the first.
    EXPECT_EQ(play.door->FindFriend("SOGA"), drop) << "the first of a name";
    EXPECT_FALSE(play.door->AcceptsAny);
    play.door->AddFriend(ANY);
    EXPECT_TRUE(play.door->AcceptsAny);

    Item* start = Engine::CreateItem(nullptr, SCENE_ITEM, "S");
    start->AddFriend("UNO");
    Friend* last = start->AddFriend("DOS");
    // On the scene item it is the other way round: each new friend takes over as the start flow,
    // so the last one wins.
    EXPECT_EQ(play.scene->StartFlow, last);
}

TEST(Item, TheLoaderTiesFriendsToTheirTriggers) {
    OneRoom play;
    play.begin();
    Item* rope = Engine::CreateItem(nullptr, "SOGA", "W");
    play.index();
    Friend* click = play.door->AddFriend(MOUSE);
    Friend* drop = play.door->AddFriend("SOGA");
    Task* waits = click->AddTask("A", NOP, "", "", START);
    waits->PostDelay = 10;

    // Pass 1 comes before the chunk, as in the fixture for the mouse. Together they turn the delay
    // into frames to wait, set the click flow and enter the drop friend with the rope, the item
    // that is dropped on the door.
    play.door->InitItemsPass1();
    play.door->InitItemsChunk();
    EXPECT_EQ(waits->WaitFramesAtEnd, 10);
    EXPECT_EQ(play.door->ClickFlow, click);
    ASSERT_EQ(rope->FriendLinks.size(), 1u);
    EXPECT_EQ(rope->FriendLinks[0].TargetItem, play.door);
    EXPECT_EQ(rope->FriendLinks[0].Friend, drop);
}

TEST(Item, SpeaksTheCurrentLanguageAndSpanishWhereATextIsMissing) {
    OneRoom play;
    play.begin();
    play.door->AddTranslation("A door");
    // Spanish is 1 and English 2. The door has no texts for 3 and 9, so those get the Spanish one.
    const std::pair<int, const char*> languages[] = {
        {1, "Una puerta"}, {2, "A door"}, {3, "Una puerta"}, {9, "Una puerta"}};
    for (const auto& [language, text] : languages) {
        Engine::LanguageIndex = language;
        EXPECT_EQ(play.door->Description(), text) << language;
    }
}

// Blocks of 1 x 1 whose lower right corners lie on a line
class ItemFront : public ::testing::Test {
  protected:
    // Takes the lower right corners and places each block 1 up and 1 to the left, so the corner
    // {0, 30} puts one at (-1, 29). The blocks are numbered from 1: mcFront1, mcFront2 and so on.
    void build(std::initializer_list<Point> corners) {
        auto& front = play.clip("Front");
        int number = 0;
        for (const Point corner : corners)
            front.child("MarkerBox", "mcFront" + std::to_string(++number),
                        {.x = float(corner.x - 1), .y = float(corner.y - 1)});
        // The picture is moved far up, well away from the blocks of the front.
        play.clip("Mesa").child("PuertaGraph", "mcGraph", {.y = -500}).child("Front", "mcFront");
        play.room("mcCuartoDos").child("Mesa", "mcMesa");
        play.begin();
        play.addScene("CUARTO_DOS");
        table = Engine::CreateItem("mcMesa", "MESA", "W");
        table->UpdateGraphRect();
    }
    OneRoom play;
    Item* table = nullptr;
};

TEST_F(ItemFront, FollowsTheBlocksOfASlantedFront) {
    // From (0, 30) to (10, 20) the line falls by 10 over 10, which gives the slope -1, and it
    // meets x = 0 at 30.
    build({{0, 30}, {10, 20}, {20, 10}});
    EXPECT_NEAR(table->Front_m, -1, 1e-9);
    EXPECT_NEAR(table->Front_b, 30, 1e-9);
    EXPECT_EQ(table->ComplexFront_Type, "SLASH");
}

TEST_F(ItemFront, AnUprightFrontPutsNobodyBelowIt) {
    // Both corners have x = 10, so a slope would mean dividing by zero.
    build({{10, 10}, {10, 20}});
    table->GraphRect = Rect{0, 0, 100, 1000};
    EXPECT_FALSE(table->IsInFront(play.hero->mc->child("mcBlock"), {0, 0, 10, 10}));
}

TEST_F(ItemFront, ACharacterIsInFrontOnceHisFeetReachTheBlock) {
    // The block reaches from y = 200 to 201. Feet at 100 + 99.5 = 199.5 fall short of it, feet at
    // 200 touch it.
    build({{0, 201}});
    EXPECT_FALSE(table->IsInFront(nullptr, {0, 100, 10, 99.5}));
    EXPECT_TRUE(table->IsInFront(nullptr, {0, 100, 10, 100}));
}

TEST(ItemBaseCache, WritesTheCellsAsRunsAndReadsThemBack) {
    OneRoom play;
    play.begin();
    Item& item = *play.door;
    // Cells as pairs of row and column. Neighbours in a row are joined: row 5, columns 10 to 12,
    // becomes 5;10;3, that is row, first column and length.
    item.BaseCacheRows = {5, 5, 5, 6, 6};
    item.BaseCacheCols = {10, 11, 12, 13, 14};
    EXPECT_EQ(item.EncodeBaseCache(), "") << "not complete yet";
    item.BaseCached = true;
    EXPECT_EQ(item.EncodeBaseCache(), "5;10;3|6;13;2");

    item.LoadBaseCache("");
    EXPECT_EQ(item.BaseCacheRows.size(), 5u) << "an empty text says nothing";
    // Each text replaces the cells of the one before; if they were added, the text written back
    // would be longer.
    for (const char* text : {"26;27;2|27;24;8", "16;56;16", "0;0;1"}) {
        item.LoadBaseCache(text);
        EXPECT_EQ(item.EncodeBaseCache(), text);
    }
    // What is missing or no number becomes 0, and a length that is missing, negative or far too
    // large becomes 1. So "3" turns into 3;0;1 and the huge run into a single cell.
    item.LoadBaseCache("3|x;y;-5|7;7;999999999999");
    EXPECT_EQ(item.EncodeBaseCache(), "3;0;1|0;0;1|7;7;1") << "a damaged text can't fill the memory";
}

TEST(ItemCostume, APartShowsWhileItsConditionHolds) {
    OneRoom play;
    play.clip("Armario")
        .child("PuertaGraph", "mcGraph")
        .child("Puerta", "mcLlave")
        .child("Puerta", "mcGancho");
    play.room("mcCuartoDos").child("Armario", "mcArmario");
    play.begin();
    play.addScene("CUARTO_DOS");
    Item* item = Engine::CreateItem("mcArmario", "ARMARIO", "W");
    // This part shows as long as the flag is missing, so it is visible at first and goes once
    // LLAVE is set.
    item->AddDisfraz("mcLlave", "DONTHAVE@LLAVE");
    // This condition asks which way a character faces, so on an item it can't hold.
    item->AddDisfraz("mcGancho", "FLIP@POSITIVE");
    item->ApplyDisfraces();
    EXPECT_TRUE(item->mc->child("mcLlave")->visible());
    EXPECT_FALSE(item->mc->child("mcGancho")->visible()) << "an item has no facing";

    Engine::AddFlag("LLAVE");
    item->ApplyDisfraces();
    EXPECT_FALSE(item->mc->child("mcLlave")->visible());
}
