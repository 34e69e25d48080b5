#pragma once

#include <string_view>

// Names, addresses and accounts: all that changes with whoever publishes the game.
namespace configuration {

inline constexpr std::string_view gameId = "tobal_vexo_game";  // the game's folder in the place for its files
inline constexpr std::string_view scramblerKey = "&!%#$";  // of private files; another one can't read them

// Pages. Their paths stand in app/Links.cpp.
inline constexpr std::string_view gameSite = "tobal.example.com";
inline constexpr std::string_view pageNameSpanish = "tobal_vexo_game", pageNameOther = "tobal_vexo_game";
inline constexpr std::string_view spanishSites[] = {"//es.", "/es/", ".es/", ".mx/", ".com.ar/", ".cl/", ".com.co/"};
inline constexpr std::string_view storeDeveloper = "Brivo+Games";

// Where buttons lead, as whole addresses. Nobody sees a button that leads nowhere.
struct Links {
    std::string_view hero, song, book;     // his channel, his band's song, his book
    std::string_view maker, makerSpanish;  // of the game
    std::string_view users;                // of a video site, up to a user's name
    std::string_view store;                // its host alone
};
inline Links links;  // not constant, since tests follow them

inline constexpr bool testVersion = false;  // shows the developer's buttons and keeps a log

// The account of the adverts
inline constexpr std::string_view advertAppId = "tobal", interstitialId = "tobal/interstitial";

}  // namespace configuration
