#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/debug/DebugLog.h"
#include "engine/state/Resettable.h"
#include "engine/state/Types.h"
#include "stage/Stage.h"

class Host;

// The shell, as the engine sees it: switches, the stage, and operations that the shell puts in before the
// engine starts. Those that nobody has put in do nothing.
class Main : public Resettable<Main> {
  public:
    using Operation = std::function<void()>;
    using OperationsByName = std::map<std::string, stage::Function, std::less<>>;

    static void Log(std::string_view message, bool addDate = false, bool skipSame = false) {
        if (logEnabled) DebugLog::Log(message, addDate, skipSame);
    }
    static bool isLocal() { return localMode; }  // the developer's own runs, with watchdogs
    static Clip* child(std::string_view name) { return Root ? Root->child(name) : nullptr; }
    static void beginGame() { (void)Root->gotoAndStop("BeginGame"); }  // or go on with the saved one

    FIELD(stage::Stage*, _stage);
    FIELD(Host*, host);
    FIELD(ClipRef, Root);  // the main timeline

    // Switches
    FIELD(bool, localMode);
    FIELD(bool, logEnabled);
    FIELD(bool, SaveLogEnabled);
    FIELD(bool, TestVersion);
    FIELD(bool, isMobileApp, true);
    FIELD(bool, ShowAds);
    FIELD(bool, FastTesting);
    FIELD(bool, fastTestingRecord);
    FIELD(bool, skipAudioDetection);
    FIELD(bool, skipPresentation);
    FIELD(bool, dialogOptionDefault);
    FIELD(bool, menuMusicStarted);
    FIELD(bool, LoadAborted);

    // The movie has come, and the advert before the title is over: whichever ends last begins the title.
    FIELD(bool, gameLoaded);
    FIELD(bool, adEndedBeforeLoad);

    // Languages by the names of Engine::Languages
    FIELD(std::string, Language, "Spanish");
    FIELD(std::string, DeviceLanguage);
    FIELD(std::string, defaultLanguage, "Spanish");  // until the settings are read
    FIELD(std::string, extraLanguages, "Portugues;Frances;Aleman;Italiano;Ruso");  // besides the first two

    FIELD(std::string, StartSceneName);  // where a new game begins; empty for the hero's own room
    FIELD(std::string, menuMusic, "snoutix_music");
    FIELD(stage::Ref<stage::Channel>, SoundChannel);  // of the end screen's music
    FIELD(bool, DefaultAmbientalSound, true);         // music, as long as the player has chosen nothing
    FIELD(std::string, versionNumber);
    FIELD(std::string, userPages);  // address of a video site up to the user's name; empty for none
    FIELD(int, GameVersion, 5);
    FIELD(double, startFrameRate, 25);

    // What the loader asks for
    FIELD(Operation, registerScenes, [] {});
    FIELD(std::function<Operation(std::string_view sceneId)>, roomScript,
          [](std::string_view) { return Operation(); });
    FIELD(Operation, setupMovieCharacters, [] {});
    FIELD(Operation, registerTerrainMaps, [] {});
    FIELD(Operation, registerObjectShapes, [] {});
    // Takes what a developer's run has found out, some lines at a time. False: nobody keeps it.
    FIELD(std::function<bool(const std::string& lines)>, exportLines,
          [](const std::string&) { return false; });

    FIELD(Operation, tellSaveFailed, [] {});  // to the player, once a failed save

    // Adverts and the developer panel
    FIELD(Operation, initAdsLibrary, [] {});
    FIELD(Operation, requestMidRollAd, [] {});
    FIELD(Operation, ShowAd, [] {});
    FIELD(Operation, onAdTimeout, [] {});
    FIELD(Operation, refreshTestPanel, [] {});

    FIELD(OperationsByName, RootOperations);  // those that tasks call by name
};
