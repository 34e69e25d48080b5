/*
 * Checks the flags that steer the story and two things that stand beside them: comparing variables
 * and choosing the text for a language. A flag is kept once in Engine::Actions, in the order of
 * setting, and costume parts that depend on it change at once.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/FullScreen.h"

TEST(Flags, AreSetOnceAndCleared) {
    World world;
    // Semicolons part the names. The second LLAVE and the empty name must leave no trace, and case
    // counts.
    Engine::AddFlags("LLAVE;PUERTA;LLAVE");
    Engine::AddFlag("");
    EXPECT_EQ(Engine::Actions, (Texts{"LLAVE", "PUERTA"}));
    EXPECT_TRUE(Engine::HasFlag("LLAVE"));
    EXPECT_FALSE(Engine::HasFlag("llave"));
    EXPECT_FALSE(Engine::HasFlag(""));
    Engine::RemoveFlags("LLAVE;NADA");
    EXPECT_EQ(Engine::Actions, Texts{"PUERTA"});
}

TEST(Flags, ShowCostumePartsInTheSameFrame) {
    FullScreen play;
    play.script = [&play] { play.tobal->MovieCharacter->AddDisfraz("mcCabeza", "SOMBRERO"); };
    play.begin();
    const Clip* hat = play.tobal->mc->child("mcCabeza");
    EXPECT_FALSE(hat->visible());
    Engine::AddFlag("SOMBRERO");
    EXPECT_TRUE(hat->visible());
    Engine::RemoveFlag("SOMBRERO");
    EXPECT_FALSE(hat->visible());
}

// As texts "7" would come after "10", so order is judged by number. Equality is judged by text,
// which makes "05" differ from "5". An unknown sign such as "~" gives false.
TEST(Flags, VariablesCompareAsNumbersExceptWhenTheyAreToBeEqual) {
    struct Case {
        Value left;
        const char* sign;
        Value right;
        bool holds;
    };
    for (const Case& one :
         {Case{"7", ">", "10", false}, Case{"7", "<", "10", true}, Case{"10", ">=", 10, true},
          Case{"10", "<=", "9", false}, Case{"5", "=", 5, true}, Case{"05", "==", "5", false},
          Case{"si", "=", "si", true}, Case{"si", "!=", "si", true}, Case{"5", "!=", 5, false},
          Case{"5", "~", "5", false}})
        EXPECT_EQ(Engine::CompareValues(one.left, one.sign, one.right), one.holds)
            << one.left.text() << one.sign << one.right.text();
}

TEST(Languages, TextsThatLackTheLanguageAreSpanish) {
    World world;
    Engine::InitLanguages();
    // The language is set before the texts are made. Translations are known by their place:
    // English comes first and French third, so the option, which has just one, falls back to
    // Spanish in French.
    const auto textIn = [](const char* language) {
        Main::Language = language;
        Engine::SetCurrentLanguage();
        Block line("A", "ANA", "", "B");
        line.Text = "Hola";
        for (const char* text : {"Hello", "Olá", "Salut"}) line.AddTranslation(text);
        DialogOption* option = line.AddOptionBlock("Hola", "");
        option->AddTranslation("Hello");
        return line.Text + " " + option->Text;
    };
    EXPECT_EQ(textIn("Spanish"), "Hola Hola");
    EXPECT_EQ(textIn("English"), "Hello Hello");
    EXPECT_EQ(textIn("Frances"), "Salut Hola");
    EXPECT_EQ(textIn("Japones"), "Hola Hola");
    // The index stays at Japanese although the Spanish text was shown.
    EXPECT_EQ(Engine::LanguageIndex, 9);
    EXPECT_EQ(Engine::FindLanguage("ruso"), nullptr);
    EXPECT_EQ(Engine::FindLanguage("Ruso")->IsoCode, "ru");
}
