/*
 * Tests how the game chooses its language and treats saved settings when it runs inside a web
 * page. Page answers scripts, parameters and the address from plain fields; begin puts it around
 * the game, starts the game and waits for the title. What a test wants to be different has to be
 * set before begin. Together the tests fix the order of the sources: the page's script, the
 * parameter in the address, the saved settings and last a guess from the address.
 */
#include <map>

#include "engine/save/Storage.h"
#include "tests/app/RealGame.h"

namespace {

// A browser page with the scripts that a test gives it.
struct Page final : HostPage {
    // std::less<> lets the maps be searched by a string_view without making a std::string first.
    std::map<std::string, std::string, std::less<>> scripts, parameters;
    std::string place = "https://games.example.com/tobal";
    std::vector<std::string> called;

    // Each call is recorded, answered or not. A script that the page lacks gives nullopt, which
    // the game can tell from an empty answer.
    std::optional<std::string> call(std::string_view script) override {
        called.emplace_back(script);
        const auto found = scripts.find(script);
        return found == scripts.end() ? std::nullopt : std::optional(found->second);
    }
    std::string parameter(std::string_view name) const override {
        const auto found = parameters.find(name);
        return found == parameters.end() ? "" : found->second;
    }
    std::string address() const override { return place; }
};

struct BrowserPage : testing::Test {
    void begin(const std::string& settings = "") {
        if (!settings.empty()) keepSettings(settings);
        game.host.pageAround = &page;
        // No test here expects Russian, so Ruso as a result would show that the device had
        // overruled the page.
        game.host.deviceLanguage = "ru";
        game.start();
        game.until([] { return Main::child("mcPresentation"); });
        title = Main::child("mcPresentation");
    }
    void keepSettings(const std::string& line) {
        // The game hasn't started yet, so the host and the storage switch are set by hand before
        // the file is written.
        Main::host = &game.host;
        Engine::LocalStorageEnabled = true;
        ASSERT_TRUE(Storage::SaveFile(Storage::GameFolder() + "settings.txt", line));
    }
    bool asksForLanguage() const { return title->frame() == title->labelFrame("Language"); }

    Page page;
    RealGame game;
    stage::Ref<Clip> title;
};

// The language comes first in the line; the tests below rely on that field alone.
constexpr const char* savedGerman = "Aleman;1;true;true;true;1";

TEST_F(BrowserPage, ItsLanguageCountsForMoreThanTheSavedOne) {
    page.scripts["GetLanguage"] = "Frances";
    page.parameters["Language"] = "Italiano";
    begin(savedGerman);
    EXPECT_EQ(Main::Language, "Frances");
    EXPECT_FALSE(Main::isMobileApp);
}

TEST_F(BrowserPage, WithoutScriptsItsAddressMayNameTheLanguage) {
    page.parameters["Language"] = "Italiano";
    begin(savedGerman);
    EXPECT_EQ(Main::Language, "Italiano");
}

TEST_F(BrowserPage, TheSavedLanguageComesBeforeAGuessFromTheAddress) {
    page.place = "https://example.com/juegos/tobal";
    begin(savedGerman);
    EXPECT_EQ(Main::Language, "Aleman");
}

TEST_F(BrowserPage, AFirstVisitIsInTheLanguageThatTheAddressSuggests) {
    page.place = "https://example.com/juegos/tobal";
    begin();
    EXPECT_EQ(Main::Language, "Spanish");
    EXPECT_FALSE(asksForLanguage());
}

TEST_F(BrowserPage, WhoComesToTheEnglishOneByChanceIsAskedForTheLanguage) {
    // This test and the next enclose a limit: a GetTimeEn of 360000 brings up the question, 240000
    // does not.
    page.scripts = {{"GetLanguage", "English"}, {"GetTimeEn", "360000"}};
    begin();
    EXPECT_TRUE(asksForLanguage());

    // Another language has a page of its own.
    const stage::Point button = title->child("btnRuso")->bounds(nullptr).centre();
    game.host.click(button);
    EXPECT_EQ(game.host.openedAddresses,
              std::vector<std::string>{"http://tobal.example.com/flash_games/tobal_vexo_game_ru.html"});
    // The choice opens another page and leaves the language of this one alone.
    EXPECT_EQ(Main::Language, "English");
}

TEST_F(BrowserPage, WhoWasOnTheEnglishOneAMomentAgoSeesTheTitle) {
    page.scripts = {{"GetLanguage", "English"}, {"GetTimeEn", "240000"}};
    begin();
    EXPECT_FALSE(asksForLanguage());
    // back() also demands that no other script is called after this one.
    EXPECT_EQ(page.called.back(), "SaveTimeEn");
}

TEST_F(BrowserPage, ABrowserThatKeepsNothingOffersNoSaving) {
    game.host.keeps = false;
    begin();
    EXPECT_FALSE(Engine::LocalStorageEnabled);
    EXPECT_EQ(Engine::nSavedGames, 0);
}

}  // namespace
