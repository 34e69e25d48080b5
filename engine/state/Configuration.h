#pragma once

#include <string_view>

// Names, addresses and accounts: all that changes with whoever publishes the game. His name on the title is a
// text, menu.maker. Some tests spell these out, and have to follow.
namespace configuration {

inline constexpr std::string_view gameId = "tobal_vexo_game";  // the game's folder in the place for its files
inline constexpr std::string_view testFolder = "Brivogames/";  // around it, on the desktop of a developer
inline constexpr std::string_view scramblerKey = "&!%#$";  // of private files; another one can't read them

// Pages. Their paths stand in app/Links.cpp, and in tools/page/site, which makes them.
inline constexpr std::string_view gameSite = "tobal.example.com";
inline constexpr std::string_view pageNameSpanish = "tobal_vexo_game", pageNameOther = "tobal_vexo_game";
inline constexpr std::string_view spanishSites[] = {"//es.",    "/es/", ".es/",    ".mx/",
                                                    ".com.ar/", ".cl/", ".com.co/"};
inline constexpr std::string_view storeDeveloper = "Brivo+Games";

// Where buttons lead, as whole addresses. An empty one hides its buttons.
struct Links {
    std::string_view hero = "https://videos.example.com/user/tobal";
    std::string_view song = "https://videos.example.com/watch/tobal-song";
    std::string_view book = "https://books.example.com/search?q=tobal";
    std::string_view maker = "https://games.example.com/en", makerSpanish = "https://games.example.com/es";
    std::string_view users = "https://videos.example.com/user/";  // a user's name follows
    std::string_view store = "store.example.com";                 // its host alone
    std::string_view share = "https://share.example.com/?page=";  // the game's page follows
};
inline Links links;  // not constant, since a test empties it

inline constexpr bool testVersion = false;  // shows the developer's buttons and keeps a log

// The account of the adverts, and the library that it is meant for. The game comes without one: it is made
// after engine/outside/AdvertLibrary.h, and given to the TobalGame. Each language has a channel, in the order
// of Engine::Languages.
inline constexpr std::string_view advertLibrary = "ANUNCIOS";
inline constexpr std::string_view advertAppId = "tobal", interstitialId = "tobal/interstitial";
inline constexpr std::string_view advertChannels[] = {"4100000001", "4100000002", "4100000003",
                                                      "4100000004", "4100000005", "4100000006",
                                                      "4100000007", "4100000008", "4100000009"};

}  // namespace configuration
