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
inline constexpr std::string_view storeSite = "store.example.com", storeDeveloper = "Brivo+Games";
inline constexpr std::string_view userPages = "https://videos.example.com/user/";  // a user's name follows
inline constexpr std::string_view heroPage = "https://videos.example.com/user/tobal";
inline constexpr std::string_view songPage = "https://videos.example.com/watch/tobal-song";
inline constexpr std::string_view bookPage = "https://books.example.com/search?q=tobal";
inline constexpr std::string_view makerPage = "https://games.example.com/en";
inline constexpr std::string_view makerPageSpanish = "https://games.example.com/es";

inline constexpr bool testVersion = false;  // shows the developer's buttons and keeps a log

// The account of the adverts
inline constexpr std::string_view advertAppId = "tobal", interstitialId = "tobal/interstitial";

}  // namespace configuration
