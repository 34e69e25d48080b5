/*
 * Puts menus and a hint into a running game and clicks on them like a player. The fixture brings
 * the game to the point where the hall is free and hangs an empty flow on one of its items; the
 * tests fill that flow with tasks, start it or hand it to the tips, let a few frames pass and
 * check which task ran and what is still visible.
 */
#include <gtest/gtest.h>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Tips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"

namespace {

// Rooms have menus of held things only, and no hints yet. Here the hall has all of them, on the real movie.
class Menus : public ::testing::Test {
  protected:
    void SetUp() override {
        ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
        // Spanish is fixed here because the hint's text and its button are checked in that
        // language.
        host.deviceLanguage = "es";
        host.start(makeGame(host, movie));
        Main::skipPresentation = true;
        Main::StartSceneName = "CUARTO_INICIO";
        for (int frame = 0; frame < 3000 && !isFree(); ++frame) host.frames();
        ASSERT_TRUE(isFree());
        thing = Engine::FindItem("CHUPON");
        flow = Engine::FindItem("DELAY_CUARTO_INICIO")->AddFriend("PRUEBA");
    }
    // Running alone isn't enough: a flow under way or about to start could get between the test
    // and its own tasks.
    static bool isFree() {
        return Engine::GameState == Engine::STATE_RUNNING && !Engine::curFlowFriend && !Engine::FriendToLunch;
    }
    // Only builds the menu; the caller starts it with InitTasks. The two verbs are reachable both
    // by icon, through EyeTask and HandTask, and by line, through the options. ResolveParents
    // comes after all tasks have been added, since they refer to each other by name.
    Task* open(std::string_view type) {
        Task* task = flow->AddTask("MENU", type, "", "", START);
        for (const char* name : {"MIRA", "USA"}) flow->AddTask(name, NOP, "", "", "")->WaitFramesAtEnd = 9;
        task->EyeTask = "MIRA";
        task->HandTask = "USA";
        task->AddOption("Mirar", "MIRA");
        task->AddOption("Meter la mano en la pila", "USA");
        flow->ResolveParents();
        return task;
    }
    static Point middleOf(const Clip* clip) { return clip->bounds(nullptr).centre(); }
    // True for a task that is under way as well as for one that has already finished.
    bool starts(std::string_view task) { return flow->FindTask(task)->State != Task::Ready; }

    stage::Movie movie;
    HeadlessHost host;
    Item* thing = nullptr;
    Friend* flow = nullptr;
};

TEST_F(Menus, TheVerbThatIsTappedIsDone) {
    const Task* task = open(MENU_SCENE);
    host.moveTo({300, 330});
    flow->TargetItem = thing;
    Engine::InitTasks(flow);
    host.frames(2);
    const Clip* menu = Main::child("mcMenuScene");
    ASSERT_TRUE(menu->onStage() && menu->visible());
    // The hand stands for HandTask, which open() has set to "USA"; "MIRA" must stay untouched.
    host.click(middleOf(menu->child("mcHand")));
    EXPECT_TRUE(starts("USA"));
    EXPECT_FALSE(starts("MIRA"));
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(menu->visible());
}

TEST_F(Menus, TheTappedLineOfAThingsMenuIsDone) {
    open(MENU_INV);
    host.moveTo({40, 510});
    Engine::InitTasks(flow);
    host.frames(2);
    const Clip* menu = Main::child("mcMenuInv");
    // Options count from one, so the second one added, "USA", is mcOpcion2.
    host.click(middleOf(menu->child("mcOpcion2")));
    EXPECT_TRUE(starts("USA"));
    EXPECT_FALSE(menu->visible());
}

TEST_F(Menus, TheBulbGivesAHintOnceThePlayerHasAgreed) {
    Engine::AddTip("A", "Las puertas también se abren con un chupón.", "A plunger opens doors, too.",
                   "LLAVE");
    Tips& tips = *Engine::TipsEngine;
    flow->AddTask("PISTA", SCREEN, "", "", START)->MovieName = "mcTips";
    flow->ResolveParents();
    tips.tipsTask = flow;
    tips.showButton();
    tips.showDisabledIcon();
    host.frames(2);
    const Clip *bulb = Main::child("mcTipButton"), *screen = Main::child("mcTips");
    ASSERT_TRUE(bulb->visible() && bulb->child("btnShowTipSpanish")->visible());
    host.click(middleOf(bulb));
    host.frames(2);
    EXPECT_TRUE(screen->visible());
    // Opening the screen costs nothing yet; the hint is counted only once btnSi has been clicked.
    EXPECT_EQ(tips.TipsUsed, 0);
    host.click(middleOf(screen->child("btnSi")));
    host.frames(2);
    EXPECT_EQ(tips.TipsUsed, 1);
    EXPECT_EQ(screen->child("txtTip")->text(), "Las puertas también se abren con un chupón.");
    // The only tip has just been given, yet the notice stays hidden while it is on show.
    EXPECT_FALSE(screen->child("mcNoMore")->visible());
    host.click(middleOf(screen->child("mcCloseScreen")));
    host.frames(5);
    EXPECT_FALSE(screen->visible());
    EXPECT_FALSE(bulb->child("btnShowTipSpanish")->visible()) << "the next one takes two minutes";
    EXPECT_TRUE(bulb->child("mcProgressTip")->visible());
}

}  // namespace
