/*
 * Checks the addresses of the game's own page and how an address is escaped to travel inside
 * another one.
 */
#include <gtest/gtest.h>

#include "app/Links.h"
#include "engine/outside/UrlOpener.h"

TEST(Links, ThePageOfTheGameDependsOnTheLanguage) {
    EXPECT_EQ(gamePageUrl("Spanish", true), "https://tobal.example.com/juegos_flash/tobal_vexo_game_es.html");
    EXPECT_EQ(gamePageUrl("Chino"), "http://tobal.example.com/flash_games/tobal_vexo_game_zh.html");
    // A language without a page of its own gets the English one.
    EXPECT_EQ(gamePageUrl("Latin"), "http://tobal.example.com/flash_games/tobal_vexo_game_en.html");
}

TEST(Links, OnlyColonsAndSlashesAreEscaped) {
    EXPECT_EQ(EscapeUrlChars("http://a/b?c=%"), "http%3A%2F%2Fa%2Fb?c=%");
}
