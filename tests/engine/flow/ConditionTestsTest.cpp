/*
 * Plays condition strings through a CONDITIONAL task and checks which of its branches is taken.
 * taken() builds a new flow with one branch and one NOP target per condition, runs it, ends it and
 * looks for the target that finished; holds() is the same with a single condition. Flags,
 * variables and clip positions last for a whole test, so the order of the checks matters. Dialogue
 * conditions are asked directly through Engine::CheckConditions, without a flow.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class TaskCondition : public ::testing::Test {
  protected:
    TaskCondition() {
        play.begin();
        Engine::AddFlag("LLUEVE");
        Engine::SetDynVar("MONEDAS", 5);
        Engine::SetDynVar("NOMBRE", "RALA");
    }
    // Which of the branches is taken: 0 is the first one, -1 none
    int taken(const std::vector<std::string>& conditions, const std::function<void(TaskBranch&)>& set = {}) {
        // Numbered by the friends there are so far, so that several calls in one test get flows of
        // different names.
        Friend* flow = play.flow("F" + std::to_string(Engine::Friends.count()));
        Task* choice = flow->AddTask("CHOICE", CONDITIONAL, "", "", START);
        std::vector<Task*> targets;
        for (const std::string& condition : conditions) {
            // Branch and target share the name, numbered from 0: the third condition leads to T2.
            // The number grows only with the push_back below, so both must be made in the same
            // turn.
            const std::string name = "T" + std::to_string(targets.size());
            TaskBranch* branch = choice->AddBranch(condition, name);
            if (set) set(*branch);
            // A target gets no parent here, so a finished one shows that its branch was taken.
            targets.push_back(flow->AddTask(name, NOP));
        }
        flow->TargetItem = play.door;
        play.run(flow);
        // Needed before the next call: while one main friend runs, another is not started. The
        // task states can still be read afterwards.
        Engine::FinishFriend();
        // The choice itself must finish even when no branch holds, else its flow would hang.
        EXPECT_EQ(choice->State, Task::Finished);
        for (size_t i = 0; i < targets.size(); ++i)
            if (targets[i]->State == Task::Finished) return int(i);
        return -1;
    }
    bool holds(const std::string& condition, const std::function<void(TaskBranch&)>& set = {}) {
        return taken({condition}, set) == 0;
    }
    OneRoom play;
};

TEST_F(TaskCondition, TakesTheFirstBranchThatHoldsAndPlaysOnWhenNoneDoes) {
    EXPECT_EQ(taken({"HAVE@NIEVA", "HAVE@LLUEVE", "ELSE"}), 1);
    // ELSE holds wherever it stands, so it wins at index 1 although a later condition holds too.
    EXPECT_EQ(taken({"HAVE@NIEVA", "ELSE", "HAVE@LLUEVE"}), 1);
    EXPECT_EQ(taken({"HAVE@NIEVA"}), -1);
    EXPECT_FALSE(Engine::GameOver);
}

TEST_F(TaskCondition, TermsHoldTogether) {
    // Terms are split at semicolons and all must hold. Empty terms are skipped, and an unknown
    // word such as JUGGLE counts as holding. Flags, variable names and values, and scene names
    // match in either case, but LANGUAGE_IS wants the exact case. A DYNVAR term without a
    // comparison does not hold.
    const std::pair<const char*, bool> cases[] = {
        {"HAVE@llueve", true},
        {"HAVE@LLUEVE;DONTHAVE@NIEVA", true},
        {"HAVE@LLUEVE;HAVE@NIEVA", false},
        {";;DONTHAVE@LLUEVE", false},
        {"", true},
        {"JUGGLE@3", true},
        {"HAVE@LLUEVE;ELSE", true},
        {"DYNVAR@MONEDAS>=3", true},
        {"DYNVAR@MONEDAS<3", false},
        {"DYNVAR@MONEDAS==5", true},
        {"DYNVAR@MONEDAS", false},
        {"DYNVAR_IS@nombre=rala", true},
        {"DYNVAR_IS@NOMBRE=OTRA", false},
        {"DYNVAR_ISNOT@NOMBRE=OTRA", true},
        {"IN_SCENE@cuarto_uno", true},
        {"NOT_IN_SCENE@CUARTO_UNO", false},
        {"PREVIOUS_SCENE@CUARTO_UNO", false},
        {"CURCHAR_IS@mcTobal;CURCHAR_IS_VISIBLE", true},
        {"CURCHAR_ISNOT@mcTobal", false},
        {"TARGET_ITEM@PUERTA", true},
        {"DRAGGED_ITEM@PUERTA", false},
        {"LANGUAGE_IS@SPANISH", true},
        {"LANGUAGE_IS@Spanish", false},
        {"MENUSCENE_STATE@ENABLED", true},
        {"MENUSCENE_STATE@DISABLED", false},
        {"FREE_FLOW_RUNNING", false},
        {"MOUSE_IS_BLOCKED", false},
        {"TIMER_RUNNING", false},
        {"IS_FROZEN@TOBAL_UNO", false},
        {"IS_FROZEN@NADIE", false},
        {"HAVE_FAMILY@LLAVES", false},
        {"DONTHAVE_FAMILY@LLAVES", true},
        {"ORIENTATION_DESIGN@PUERTA", true},
        {"CHAR_POSITION@mcNadie=LEFT", false},
    };
    for (const auto& [condition, expected] : cases) EXPECT_EQ(holds(condition), expected) << condition;
}

TEST_F(TaskCondition, ATypedCodeIsComparedWithTheOneThatTheRoomHasDrawn) {
    play.scene->Movie->set("mcSolucion", "0685");
    // The right side may be a path to a value in the room, here the one set on the scene's clip
    // above.
    const std::string isRight = "DYNVAR@CLAVE=Main.Root.mcCuartoUno.mcSolucion";
    EXPECT_FALSE(holds(isRight)) << "nothing typed";
    Engine::SetDynVar("CLAVE", "685");
    // Compared as text: as numbers 685 and 0685 would be equal, and a code without its zero would
    // pass.
    EXPECT_FALSE(holds(isRight));
    Engine::SetDynVar("CLAVE", "0685");
    EXPECT_TRUE(holds(isRight));
    // A path that leads to nothing does not match, though CLAVE is set by now.
    EXPECT_FALSE(holds("DYNVAR@CLAVE=Main.Root.mcCuartoUno.mcNada"));
    // A name in angle brackets is replaced by the value of that variable, so this compares 5 with
    // 5.
    EXPECT_TRUE(holds("DYNVAR@MONEDAS=<MONEDAS>"));
}

TEST_F(TaskCondition, AVariableThatNobodyHasSetIsNoNumber) {
    // An unset variable is not read as 0, so even =0 and <=0 fail; of the comparisons tried here,
    // only != holds.
    for (const char* comparison : {"=0", "==0", "<3", "<=0", ">-1", ">=0", "="})
        EXPECT_FALSE(holds("DYNVAR@NADA" + std::string(comparison))) << comparison;
    EXPECT_TRUE(holds("DYNVAR@NADA!=0"));
}

TEST_F(TaskCondition, AZoneThatTheRoomDoesNotHaveIsReported) {
    Main::logEnabled = Main::SaveLogEnabled = true;
    EXPECT_FALSE(holds("HIT_CHAR@mcPeligro"));
    // Both logs are searched, so it does not matter which of them the report went to.
    EXPECT_NE((DebugLog::bootLog + DebugLog::gameLog).find("mcPeligro"), std::string::npos);
}

TEST_F(TaskCondition, PlacesAreComparedWithTheHeros) {
    play.scene->StandCharacter(LEFT);
    EXPECT_TRUE(holds("CHAR_POSITION@mcTobal=LEFT"));
    play.door->mc->setPosition(420, 420);
    EXPECT_TRUE(holds("MATCHXY_CHAR@mcPuerta"));
    // 420 still matches and 421 does not, which is the edge of the default distance in x. A DeltaX
    // of 30 widens it enough for 421.
    play.door->mc->setPosition(421, 420);
    EXPECT_FALSE(holds("MATCHXY_CHAR@mcPuerta"));
    EXPECT_TRUE(holds("MATCHXY_CHAR@mcPuerta", [](TaskBranch& branch) { branch.DeltaX = 30; }));

    play.door->mc->setPosition(400, 410);
    EXPECT_TRUE(holds("HIT_CHAR@mcPuerta"));
    EXPECT_FALSE(holds("DONTHIT_CHAR@mcPuerta"));
    play.door->mc->setPosition(100, 100);
    EXPECT_FALSE(holds("HIT_CHAR@mcPuerta"));

    // The depth conditions take their item from the branch and not from the text, so without
    // ItemName there is nothing to compare.
    const auto door = [](TaskBranch& branch) { branch.ItemName = "PUERTA"; };
    EXPECT_FALSE(holds("DEPTH_ITEM_GREATER_THAN_CHAR", door));
    EXPECT_TRUE(holds("DEPTH_ITEM_LESS_THAN_CHAR", door));
    // Nothing but the drawing order changes here: the clip drawn on top counts as the one of
    // greater depth.
    play.door->mc->bringToTop();
    EXPECT_TRUE(holds("DEPTH_ITEM_GREATER_THAN_CHAR", door));
    EXPECT_FALSE(holds("DEPTH_ITEM_GREATER_THAN_CHAR")) << "than whom?";
}

TEST_F(TaskCondition, TheMouseIsWhereItLastClickedOrWhereItIsNow) {
    // Without UseLiveMouse the conditions use this stored release point, wherever the pointer is
    // now.
    Engine::ReleaseXMouse = 300;
    Engine::ReleaseYMouse = 290;
    EXPECT_TRUE(holds("MOUSE_OVER_MOVIE@mcPuerta"));
    EXPECT_FALSE(holds("MOUSE_NOT_OVER_MOVIE@mcPuerta"));
    const auto live = [](TaskBranch& branch) { branch.UseLiveMouse = true; };
    play.stage->pointerMoved({10, 10});
    EXPECT_FALSE(holds("MOUSE_OVER_MOVIE@mcPuerta", live));
    // A clip that is not found makes the negated form false as well, so NOT_OVER is not simply the
    // opposite of OVER.
    EXPECT_FALSE(holds("MOUSE_NOT_OVER_MOVIE@mcNada"));
}

TEST_F(TaskCondition, DialoguesKnowFlagsOnly) {
    EXPECT_TRUE(Engine::CheckConditions(""));
    // Here a term without a keyword is the name of a flag, in either case.
    EXPECT_TRUE(Engine::CheckConditions("llueve;DONTHAVE@NIEVA"));
    EXPECT_FALSE(Engine::CheckConditions("LLUEVE;NIEVA"));
    // The scene is CUARTO_UNO, yet this holds: a term about something other than flags does not
    // stop a dialogue line.
    EXPECT_TRUE(Engine::CheckConditions("IN_SCENE@OTRA"));
}
