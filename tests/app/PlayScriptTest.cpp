/*
 * Tests the runner that plays the real game from a text file of commands and answers with a fault,
 * or with an empty text if all went well. The helper play writes the commands to a file, runs them
 * from CUARTO_INICIO and returns the fault; tests that need other settings fill in a PlayScript
 * themselves.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "host/script/PlayScript.h"
#include "roomkit/Slips.h"
#include "tests/app/RealGame.h"

namespace {

std::string play(const std::string& text) {
    // The process id keeps tests that run side by side from overwriting each other's script.
    const std::string file = testing::TempDir() + std::to_string(getpid()) + "-played.txt";
    // The stream is a temporary that closes at the end of this statement, so the text is in the
    // file before run reads it.
    std::ofstream(file) << text;
    PlayScript script;
    script.file = file;
    script.scene = "CUARTO_INICIO";
    script.seed = 1;
    const std::string fault = script.run(RealGame::movie());
    std::filesystem::remove(file);
    // Cuts off the folder and the process id, which change from run to run: "/tmp/42-played.txt:3:
    // fly" becomes "played.txt:3: fly". A fault that doesn't name the file is returned whole.
    return fault.substr(fault.find("played.txt") == fault.npos ? 0 : fault.find("played.txt"));
}

TEST(PlayScript, ALineThatCannotBeDoneIsNamedWithItsReason) {
    const std::pair<const char*, const char*> faults[] = {
        {"\n# a remark\nfly MOON", "played.txt:3: fly MOON: there is no action \"fly\""},
        {"drop MAPA CHUPON", "played.txt:1: drop MAPA CHUPON: it should say: drop HELD on ITEM"},
        {"click NADIE", "there is no item NADIE"},
        {"expect held CHUPON", "CHUPON is not held"},
        {"wait 1e18", "it should be 0 to 100000 frames"},
        {"drop CHUPON on SNOUTIX", "CHUPON is not held"},
        {"wait scene CUARTO_NADA", "there is no scene CUARTO_NADA"},
        {"wait clip mcTobal Vuela", "mcTobal has no label Vuela"},
        {"click ARMARIO", "ARMARIO is in CUARTO_DORMITORIO, not in CUARTO_INICIO"},
        {"press mcExit.mcContinue", "mcExit.mcContinue is hidden, as mcExit is (waited"},
        {"press btnSnoutix", "there is no clip btnSnoutix (waited"},
    };
    for (const auto& [text, fault] : faults)
        EXPECT_NE(play(text).find(fault), std::string::npos) << play(text);
}

TEST(PlayScript, ASlipInARoomFailsIt) {
    PlayScript script;
    script.file = "tests/play/title.txt";
    script.afterFrame = [](stage::Stage&) { Slips::add("zuzi.holaa: there is no such text"); };
    EXPECT_NE(script.run(RealGame::movie()).find("zuzi.holaa: there is no such text"), std::string::npos);
    // The list is shared by the whole process, so a slip left in it would reach the tests that
    // follow.
    Slips::all.clear();
}

TEST(PlayScript, AFolderIsNoScript) {
    PlayScript script;
    script.file = testing::TempDir();
    EXPECT_EQ(script.run(RealGame::movie()), "Cannot read the script " + script.file);
}

TEST(PlayScript, ATapDoesNotWaitForTheEndOfAWalk) {
    // The tap comes 5 frames after the walk has begun, and 45 frames later the thing must be in
    // his hand.
    EXPECT_EQ(play("walk mcFlechaDerecha.mcTarget\nwait 5\ntap CHUPON\nwait 45\nexpect held CHUPON"), "");
}

TEST(PlayScript, HeldThingsAreUsedOnEachOther) {
    EXPECT_EQ(play("click CHUPON\nwait free\ndrop MAZO on CHUPON\nwait free\nexpect held MAZO"), "");
}

}  // namespace
