/*
 * Starts the game afresh in each spoken language and measures the answers of its dialogues against
 * the width of one option field. The language is set before the start, so each round needs a new
 * host.
 */
#include <gtest/gtest.h>

#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"

namespace {

TEST(Answers, FitTheirLineInEveryLanguage) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    for (const LanguageRecord& language : spokenLanguages) {
        HeadlessHost host;
        host.deviceLanguage = language.IsoCode;
        host.start(makeGame(host, movie));
        Main::skipPresentation = true;
        // Loading is over once LoadStep has passed nLoadSteps. The limit of 3000 rounds keeps a
        // stuck start from running for ever.
        for (int frame = 0; frame < 3000 && Engine::LoadStep <= Engine::nLoadSteps; ++frame) host.frames();
        Clip* field = descendantOf(Main::Root, "mcDialogWindow.mcOption1.txtOpcion");
        ASSERT_TRUE(field);
        const double width = field->textStyle().width;
        for (const Block* page : Engine::DialogAdmin->Blocks)
            for (const auto& answer : page->Options) {
                field->setText("3. " + answer->Text);
                EXPECT_LE(field->textWidth(), width)
                    << language.Name << " / " << page->Name << ": " << answer->Text;
            }
    }
}

}  // namespace
