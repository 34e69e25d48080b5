/*
 * Gives scripts that hold only Main the engine's own state and operations. The three references
 * are bound to the variables themselves, so they follow later changes, and assigning to curScene
 * changes the scene for the engine too. The functions pass their arguments on unchanged, except
 * chr(), which does its own work.
 */
#include "engine/state/Main.h"

#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"

Scene*& Main::curScene = Engine::curScene;
const std::shared_ptr<BlockAdmin>& Main::DialogAdmin = Engine::DialogAdmin;
stage::Stage* const& Main::stageRef = Main::_stage;

Scene* Main::CreateScene(std::string_view sceneId, Clip* clip, std::string_view ambientalSound) {
    return Engine::CreateScene(sceneId, clip, ambientalSound);
}

Scene* Main::FindScene(std::string_view sceneId) { return Engine::FindScene(sceneId); }

void Main::AddSceneGroup(std::string_view groupId, std::string_view scene, std::string_view character) {
    Engine::AddSceneGroup(groupId, scene, character);
}

Item* Main::CreateItem(std::string_view clip, std::string_view name, std::string_view kind,
                       std::string_view hoverText, bool hideShadow) {
    return Engine::CreateItem(clip, name, kind, hoverText, hideShadow);
}

MovieCharacter* Main::FindMovieCharacter(std::string_view clipName) {
    return Engine::FindMovieCharacter(clipName);
}

LineGroup* Main::GetLineGroup(std::string_view name) { return Engine::GetLineGroup(name); }

void Main::AddTip(std::string_view id, std::string_view spanish, std::string_view english,
                  std::string_view flag, std::string_view secondFlag) {
    Engine::AddTip(id, spanish, english, flag, secondFlag);
}

void Main::InitNativeApp() { Engine::InitNativeApp(); }

Value Main::eval(Clip* scope, const Value& path) { return ClipPath::eval(scope, path); }

// Writes the code as UTF-8: one byte below 0x80, two below 0x800, three from there on, so it must
// be at most 0xFFFF. For 233 (0xE9) the bytes are 0xC3 and 0xA9.
std::string Main::chr(int code) {
    if (code < 0x80) return {char(code)};
    const char last = char(0x80 | (code & 0x3f));
    if (code < 0x800) return {char(0xc0 | code >> 6), last};
    return {char(0xe0 | code >> 12), char(0x80 | (code >> 6 & 0x3f)), last};
}
