/*
 * Plays whole dialogues on a full screen, by frames and taps, and checks their timing, choices,
 * conditions, faces and colours. build() lays down a small conversation as the play's script, and
 * tests add blocks with line() where they need others. talk() runs a TALK task from a named block;
 * the waiting helpers then step frames until a text or the page of choices appears. Tests change a
 * block before the talk reaches it.
 */
#include <gtest/gtest.h>

#include "tests/engine/FullScreen.h"

class DialogueTest : public ::testing::Test {
  protected:
    void SetUp() override {
        // The script must be set before begin(), which runs it; page is filled in there.
        play.script = [this] { build(); };
        play.begin();
    }

    // Makes a spoken line. DialogAdmin takes over the block, and the pointer returned serves to
    // adjust it afterwards.
    static Block* line(const char* name, const char* speaker, const char* next, const char* text) {
        auto made = std::make_unique<Block>(name, speaker, next, "B");
        made->Text = text;
        return Engine::DialogAdmin->AddBlock(std::move(made));
    }
    // Ana greets, Tobal chooses, and what he says leads on.
    void build() {
        line("HOLA", "ANA", "PREGUNTAS", "Hola, Tobal");
        page = Engine::DialogAdmin->AddBlock(std::make_unique<Block>("PREGUNTAS", "", "", "O"));
        // Options count from one, and a hidden one leaves no gap on the screen. Without the flag
        // SECRETO, Options[2] therefore stands at place 1.
        page->AddOptionBlock("Secreto", "FIN")->ShowCondition = "HAVE@SECRETO";
        page->AddOptionBlock("Como estas?", "VUELVE");
        page->AddOptionBlock("Adios", "FIN");
        // This choice has no next block, so it brings the page's remark and leaves the window
        // open.
        page->AddOptionBlock("Nada", "");
        page->AddRemark("No se que decir");
        // The line has no text of its own: the hero says the words of the choice just taken, and
        // LAST_OPTION leads back to the page.
        line("VUELVE", "CURRENT_CHARACTER_ALIAS", "LAST_OPTION", "");
        line("FIN", "CURRENT_CHARACTER_ALIAS", "", "")->EndsDialog = true;
    }

    Task* talk(const char* block, const std::function<void(Task&)>& set = {}) {
        return play.run(TALK, "", block, set);
    }
    void waitForText(std::string_view text) {
        // Gives up after 300 frames. A failed ASSERT leaves this helper only, so the calling test
        // goes on to its next line.
        for (int frame = 0; play.shownText() != text && frame < 300; ++frame) play.frames(1);
        ASSERT_EQ(play.shownText(), text);
    }
    void waitForPage() {
        for (int frame = 0; !page->OptionsShowed && frame < 300; ++frame) play.frames(1);
        ASSERT_TRUE(page->OptionsShowed);
    }
    const Clip* window() const { return play.root->child("mcDialogWindow"); }
    // Reads by place on the screen, not by index in Options; a hidden line gives an empty text.
    std::string option(int place) const {
        const Clip* clip = window()->child("mcOption" + std::to_string(place));
        return clip->visible() ? clip->child("txtOpcion")->text() : "";
    }
    // The lines lie 35 apart, so place 1 is tapped at y 495 and place 3 at 565.
    void choose(int place) { play.tap(100, 460 + 35 * place); }

    FullScreen play;
    Block* page = nullptr;
};

TEST_F(DialogueTest, LinesFollowEachOtherWithAShortPause) {
    line("UNO", "ANA", "DOS", "Diez letra");
    line("DOS", "ANA", "", "Dos")->EndsDialog = true;
    Task* task = talk("UNO");
    play.frames(1);
    // Counts the frames that a text stays up, with a limit of 200 so that a stuck line cannot hang
    // the test.
    const auto count = [this](std::string_view text) {
        int frames = 0;
        while (play.shownText() == text && frames < 200) play.frames(1), ++frames;
        return frames;
    };
    // The longer line stays longer: 64 frames for ten characters against 54 for three, with 6
    // empty frames between them.
    EXPECT_EQ(count("Diez letra"), 64);
    EXPECT_EQ(count(""), 6);
    EXPECT_EQ(count("Dos"), 54);
    // After the last line the task runs on for a short while and finishes at the fifth frame.
    play.frames(4);
    EXPECT_EQ(task->State, Task::Running);
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(Engine::DialogTask);
}

TEST_F(DialogueTest, ThePlayerChoosesAmongTheChoicesThatAreShown) {
    talk("HOLA");
    waitForPage();
    EXPECT_TRUE(window()->visible());
    EXPECT_EQ(option(1), "1. Como estas?");
    EXPECT_EQ(option(2), "2. Adios");
    choose(1);
    waitForText("Como estas?");
    EXPECT_FALSE(window()->visible());

    waitForPage();
    choose(3);
    EXPECT_EQ(play.shownText(), "No se que decir");
    EXPECT_TRUE(window()->visible()) << "that choice leads nowhere";
    choose(2);
    waitForText("Adios");
    play.waitUntilFree();
    // The dialogue came to its own end, so it does not count as cancelled.
    EXPECT_FALSE(Engine::HasFlag(DIALOG_CANCELED));
    EXPECT_EQ(play.shownText(), "");
}

TEST_F(DialogueTest, AChoiceForOnceOnlyIsSpentUntilItsPlaceShowsAnother) {
    // This is "Como estas?", shown at place 1. Once used, its clip goes to frame 5, and a second
    // tap there leaves the page open.
    page->Options[2]->OnlyOnce = true;
    talk("PREGUNTAS");
    waitForPage();
    choose(1);
    waitForText("Como estas?");
    waitForPage();
    EXPECT_EQ(window()->child("mcOption1")->frame(), 5);
    choose(1);
    play.frames(2);
    EXPECT_TRUE(page->OptionsShowed);

    // The flag brings Secreto in and the new condition takes "Como estas?" out, so place 1 changes
    // hands. The spent look must not pass to the new choice, which can be taken.
    Engine::AddFlag("SECRETO");
    page->Options[2]->ShowCondition = "DONTHAVE@SECRETO";
    choose(3);
    Engine::QuitDialog();
    play.waitUntilFree();
    talk("PREGUNTAS");
    waitForPage();
    EXPECT_EQ(option(1), "1. Secreto");
    EXPECT_NE(window()->child("mcOption1")->frame(), 5);
    choose(1);
    waitForText("Secreto");
}

TEST_F(DialogueTest, ATapCutsALineShortWhereThatIsAllowed) {
    talk("HOLA");
    waitForText("Hola, Tobal");
    // Left alone, a line of this length would stay far longer than these few frames, so the page
    // can be open now only because of the tap.
    play.frames(5);
    play.tap(100, 100);
    play.frames(3);
    EXPECT_TRUE(page->OptionsShowed);
}

TEST_F(DialogueTest, OnlyAnUnlockedDialogueCanBeQuit) {
    // The lock is set on the task before it runs. It hides the button and makes QuitDialog() do
    // nothing, so the way out is the choice that leads to FIN.
    talk("HOLA", [](Task& task) { task.DialogLocked = true; });
    waitForPage();
    EXPECT_FALSE(window()->child("btnQuitDialogSpanish")->visible());
    Engine::QuitDialog();
    EXPECT_TRUE(Engine::DialogTask);
    choose(2);
    play.waitUntilFree();

    talk("HOLA");
    EXPECT_FALSE(Engine::HasFlag(DIALOG_CANCELED));
    waitForPage();
    EXPECT_TRUE(window()->child("btnQuitDialogSpanish")->visible());
    // The tap lands on the quit button. Unlike FIN, this way out sets DIALOG_CANCELED.
    play.tap(770, 500);
    EXPECT_FALSE(Engine::DialogTask);
    EXPECT_TRUE(Engine::HasFlag(DIALOG_CANCELED));
    EXPECT_FALSE(window()->visible());
    play.waitUntilFree();
    EXPECT_FALSE(Engine::curFlowFriend);
}

TEST_F(DialogueTest, ADialogueWithoutANextBlockEnds) {
    // Neither a next block nor EndsDialog is set, and the dialogue still ends, after adding the
    // block's flag. A start block that does not exist ends it within two frames.
    Block* last = line("SOLO", "ANA", "", "Hola");
    last->FlagName = "SALUDADO";
    talk("SOLO");
    play.waitUntilFree();
    EXPECT_FALSE(Engine::curFlowFriend);
    EXPECT_TRUE(Engine::HasFlag("SALUDADO"));
    talk("NO_HAY");
    play.frames(2);
    EXPECT_FALSE(Engine::curFlowFriend);
}

TEST_F(DialogueTest, FlagsLeadToOtherBlocks) {
    const Block block("A", "", "", "B");
    Engine::AddFlag("LLAVE");
    struct Case {
        const char *condition, *target, *next;
    };
    // A condition may carry its own target, as in LLAVE@SI, or be a list whose parts must all hold
    // before the given target counts. An empty condition leads nowhere even with a target, and
    // flag names tell capitals from small letters.
    for (const Case& one :
         {Case{"", "SI", ""}, Case{"LLAVE@SI", "", "SI"}, Case{"llave@SI", "", ""}, Case{"LLAVE", "", ""},
          Case{"HAVE@LLAVE;DONTHAVE@OTRA", "SI", "SI"}, Case{"HAVE@LLAVE;OTRA", "SI", ""}})
        EXPECT_EQ(block.conditionalNext(one.condition, one.target), one.next) << one.condition;

    Block* first = line("UNO", "ANA", "DOS", "Uno");
    first->RedirectCondition = "LLAVE@DOS";
    line("DOS", "ANA", "", "Dos");
    talk("UNO");
    waitForText("Dos");
}

TEST_F(DialogueTest, FacesAndStandsFollowTheLines) {
    Block* first = line("UNO", "ANA", "DOS", "Uno");
    // The Main field goes to the hero's head, the Speaker fields to Ana's. Alegre is frame 2 of a
    // head.
    first->MainStartExpression = "Alegre";
    first->SpeakerStartFrame = "Back";
    first->SpeakerStartExpression = "Alegre";
    first->SpeakerEndExpression = "Normal";
    line("DOS", "ANA", "", "Dos");
    const Clip *hero = play.tobal->mc->child("mcCabeza"), *other = play.ana->mc->child("mcCabeza");
    talk("UNO");
    waitForText("Uno");
    EXPECT_EQ(hero->frame(), 2);
    EXPECT_EQ(other->frame(), 2);
    EXPECT_EQ(play.ana->mc->frame(), play.ana->mc->labelFrame("Stand_Back"));
    waitForText("Dos");
    // The hero's face is back at frame 1 by the next line, although no end expression was set for
    // him.
    EXPECT_EQ(hero->frame(), 1);
    EXPECT_EQ(other->frame(), 1);
}

TEST_F(DialogueTest, TheHerosWordsLookAlikeWhoeverTheLineNames) {
    line("UNO", "CURRENT_CHARACTER_ALIAS", "DOS", "Uno");
    // Here the hero is named by his own ID instead of the alias, and the panel must still look
    // like his.
    line("DOS", play.tobal->ID.c_str(), "TRES", "Dos");
    line("TRES", "ANA", "", "Tres")->EndsDialog = true;
    talk("UNO");
    waitForText("Uno");
    // Kept as a copy, because the shared value changes as other speakers take their turn.
    const std::string own = Engine::mcPopUp_fondo;
    waitForText("Dos");
    EXPECT_EQ(Engine::mcPopUp_fondo, own);
    waitForText("Tres");
    EXPECT_NE(Engine::mcPopUp_fondo, own);
}
