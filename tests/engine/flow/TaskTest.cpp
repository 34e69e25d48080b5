/*
 * Checks how a flow's tasks are built, before and at their start: AddTask() translates old type
 * names, puts the value into the field that the type reads, and reports mistakes. ResolveParents()
 * runs after all tasks have been added, since it links them by name and fills in what depends on
 * the whole flow. The fixture gives each case a started room and an empty flow. Engine::BuildError
 * and Engine::LanguageIndex are shared static state that the cases set or clear.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class TaskBuilding : public ::testing::Test {
  protected:
    TaskBuilding() {
        play.begin();
        flow = play.flow();
    }
    OneRoom play;
    Friend* flow = nullptr;
};

TEST_F(TaskBuilding, OldNamesOfTypesStillWork) {
    struct Case {
        std::string_view type, subtype, becomesType, becomesSubtype;
    };
    // When an old type becomes a subtype, the subtype that was given is dropped:
    // CHANGE_SCENE_SOUND with "X" turns into SCENE with CHANGE_SCENE_SOUND. The last two rows show
    // that SET_SCENE is replaced as a type but kept as a subtype.
    const Case cases[] = {
        {INVENTORY_LABEL, ITEM, INVENTORY, ITEM},
        {INVENTORY_LABEL, SLOTS_VISIBLE, INVENTORY, VISIBLE},
        {MENU_INVENTORY, "", MENU_INV, ""},
        {ITEM_GRAPH, STOP, ITEM, STOP},
        {ITEM_MOVIE, STOP, ITEM, STOP},
        {CHANGE_SCENE_SOUND, "X", SCENE, CHANGE_SCENE_SOUND},
        {RESUME_SCENE_SOUND, "", SCENE, RESUME_SCENE_SOUND},
        {SCENE, "", SCENE, GOTO_SCENE},
        {DIALOG, TALK, TALK, ""},
        {ORIENT, "", ORIENTATION, ""},
        {SET_SCENE, "", FINISH_GAME, ""},
        {CHARACTER, SET_SCENE, CHARACTER, SET_SCENE},
    };
    for (const Case& one : cases) {
        const Task* task = flow->AddTask("A", one.type, one.subtype);
        EXPECT_EQ(task->Type, one.becomesType) << one.type;
        EXPECT_EQ(task->SubType, one.becomesSubtype) << one.type;
    }
    EXPECT_FALSE(Engine::BuildError);
}

TEST_F(TaskBuilding, MistakesInARoomAreReportedWhenItIsBuilt) {
    Task* first = flow->AddTask("A", NOP, "", "", START);
    flow->AddTask("B", NOP, "", "", START);
    // The second start is reported but doesn't take the place of the first.
    EXPECT_EQ(flow->StartTask, first);
    // The exchange reads the flag and clears it, so that the next mistake has to raise it anew.
    EXPECT_TRUE(std::exchange(Engine::BuildError, false)) << "two starts";

    flow->AddTask("C", "JUGGLE");
    EXPECT_TRUE(std::exchange(Engine::BuildError, false)) << "no such type";

    flow->AddTask("D", NOP, "", "", "NOBODY");
    // A parent that doesn't exist gives 0, while a child hung on a CONDITIONAL gives -2, so a
    // caller can tell the two apart.
    EXPECT_EQ(flow->ResolveParents(), 0);
    flow->AddTask("E", CONDITIONAL);
    flow->AddTask("F", NOP, "", "", "E");
    EXPECT_EQ(flow->ResolveParents(), -2) << "a branch starts its children itself";
}

TEST_F(TaskBuilding, TheValueGoesWhereTheTypeReadsIt) {
    // The value is counted in units of 15 frames: 2 becomes 30.
    EXPECT_EQ(flow->AddTask("A", DELAY, "", "2")->DelayFrames, 30);
    EXPECT_EQ(flow->AddTask("A", DISABLE, "", "PUERTA")->ItemName, "PUERTA");
    EXPECT_EQ(flow->AddTask("A", FLIP, "", NEGATIVE)->ScaleSign, NEGATIVE);
    EXPECT_EQ(flow->AddTask("A", SCENE, "", "CUARTO_DOS")->SceneName, "CUARTO_DOS");
    // For a PANEL a number in the subtype's place is the duration, and the value is the text.
    const Task* panel = flow->AddTask("A", PANEL, 40, "Hola");
    EXPECT_EQ(panel->Duration, 40);
    EXPECT_EQ(panel->Text, "Hola");
    EXPECT_TRUE(panel->UnblockMouseOnStart) << "a tap may skip it";
}

TEST_F(TaskBuilding, SpeaksTheCurrentLanguageAndSpanishWhereATextIsMissing) {
    // Language 2 has a translation and language 3 has none, so the third row falls back on the
    // Spanish text given first.
    const std::pair<int, const char*> languages[] = {{1, "Hola"}, {2, "Hello"}, {3, "Hola"}};
    for (const auto& [language, text] : languages) {
        Engine::LanguageIndex = language;
        Task* panel = flow->AddTask("A", PANEL, 0, "Hola");
        // The translation arrives after the task was made, so Text has to be chosen again here and
        // not just in AddTask().
        panel->AddTranslation("Hello");
        EXPECT_EQ(panel->Text, text);
        TaskOption* option = panel->AddOption("Hola", "B");
        option->AddTranslation("Hello");
        EXPECT_EQ(option->OptionText, text);
    }
}

TEST_F(TaskBuilding, AVariableGivesTheSceneAnewAtEachStart) {
    // The star marks a variable's name. It has no value yet at this point, so it can't be read
    // while the task is built; each Start() looks it up again.
    Task* task = flow->AddTask("A", NOP, "", "*DESTINO", START);
    for (const char* scene : {"CUARTO_DOS", "CUARTO_TRES"}) {
        Engine::SetDynVar("DESTINO", scene);
        task->Start();
        EXPECT_EQ(task->SceneName, scene);
    }
}

TEST_F(TaskBuilding, AnEventBelongsToTheRoomThatIsBeingBuilt) {
    play.scene->ReleaseNearBases = false;
    Task* event = flow->AddTask("A", EVENT, TIMER);
    Task* walk = flow->AddTask("B", WALK, MOUSE);
    EXPECT_EQ(event->ParentScene, play.scene);
    EXPECT_TRUE(play.scene->EventTasks.contains(event));
    flow->ResolveParents();
    // An event that names no item takes the one its flow belongs to, which is filled in by
    // ResolveParents().
    EXPECT_EQ(event->ItemName, flow->Item->ID);
    // A walk without a setting of its own takes the room's: false was set on the scene above,
    // while the other switch was left alone and is true.
    EXPECT_FALSE(*walk->ReleaseNearBases);
    EXPECT_TRUE(*walk->FreeTargetPointIfBlocked);
}
