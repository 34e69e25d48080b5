#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/debug/DebugLog.h"
#include "engine/state/Types.h"
#include "stage/Stage.h"

class AdvertManager;
class BlockAdmin;
class Host;
class Item;
class LineGroup;
class MovieCharacter;
class Scene;

// The shell, as the engine sees it: switches, the stage, and operations that the shell puts in before the
// engine starts. Those that nobody has put in do nothing.
class Main {
  public:
    using Operation = std::function<void()>;
    using OperationsByName = std::map<std::string, stage::Function, std::less<>>;

    // The last two tell where it stands in the code, by themselves.
    static void Log(std::string_view message, bool addDate = false, bool skipSame = false,
                    const char* file = __builtin_FILE(), int line = __builtin_LINE()) {
        if (logEnabled) DebugLog::Log(message, addDate, skipSame, file, line);
    }
    static bool isLocal() { return localMode; }  // the developer's own runs, with watchdogs
    static Clip* child(std::string_view name) { return Root ? Root->child(name) : nullptr; }
    static void setFrameRate(double framesPerSecond) {
        if (_stage) _stage->setFrameRate(framesPerSecond);
    }
    static void beginGame() { (void)Root->gotoAndStop("BeginGame"); }  // or go on with the saved one

    // For scripts that know the shell alone: the engine's own, under the same names. None does yet.
    static Scene*& curScene;
    static const std::shared_ptr<BlockAdmin>& DialogAdmin;
    static stage::Stage* const& stageRef;
    static Scene* CreateScene(std::string_view sceneId, Clip* clip, std::string_view ambientalSound);
    static Scene* FindScene(std::string_view sceneId);
    static void AddSceneGroup(std::string_view groupId, std::string_view scene, std::string_view character);
    static Item* CreateItem(std::string_view clip, std::string_view name, std::string_view kind,
                            std::string_view hoverText = {}, bool hideShadow = false);
    static MovieCharacter* FindMovieCharacter(std::string_view clipName);
    static LineGroup* GetLineGroup(std::string_view name);
    static void AddTip(std::string_view id, std::string_view spanish, std::string_view english,
                       std::string_view flag, std::string_view secondFlag = {});
    static void InitNativeApp();
    static Value eval(Clip* scope, const Value& path);
    static std::string chr(int code);  // the letter of that number

    static void Reset();  // all fields get their start values
#define FIELD(type, name, ...) static type name;
#include "engine/state/Main.fields"
#undef FIELD
};
