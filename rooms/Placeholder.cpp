/*
 * Gives a room without a script the standard items of a scene, then whichever of three carried
 * things belongs to it. Setting curScene comes first, because the items and clips made afterwards
 * go to that scene.
 */
#include "rooms/Placeholder.h"

#include <string>

#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/model/Friend.h"
#include "engine/model/Item.h"
#include "engine/model/Scene.h"

namespace {

struct Thing {
    std::string_view sceneId, item, clip;
    std::string_view text;  // its caption
};

// Other rooms use these by name: the first hall gives MAPA and MAZO at the start, and its plunger
// takes SOGA.
constexpr Thing things[] = {
    {"CUARTO_MAPA", "MAPA", "mcMapa", "cosas.mapa"},
    {"CUARTO_DESPUES_YANDERE", "MAZO", "mcMazo", "cosas.mazo"},
    {"CUARTO_YANDERE", "SOGA", "mcSoga", "cosas.soga"},
};

// It is seen in the inventory only.
void build(const Thing& thing) {
    const ClipRef clip = Main::_stage->create(thing.clip);
    // Without a clip the item is not made at all, while a missing caption only leaves it without
    // text. The clip is hidden last, once it is in the scene and tied to its item.
    if (!clip) return;
    clip->setName(std::string(thing.clip));
    Engine::curScene->Movie->addChild(clip);
    Item* item = Engine::CreateItem(clip, thing.item, "W");
    const auto caption = Main::_stage->movie().texts.find(thing.text);
    if (caption != Main::_stage->movie().texts.end())
        for (const std::string& text : caption->second) item->AddTranslation(text);
    item->AddFriend(MOUSE);
    clip->setVisible(false);
}

}  // namespace

void buildPlaceholder(std::string_view sceneId) {
    Engine::curScene = Engine::FindScene(sceneId);
    const std::string id(sceneId), name = Engine::CamelCase(sceneId);
    Engine::CreateItem("", SCENE_ITEM, "S")->AddFriend(SCENE_ITEM)->AddTask(NOP, NOP, "", "", START);
    Engine::CreateItem("", "DELAY_" + id, "D");
    Engine::CreateItem("", "Inventory" + name, "I");
    Engine::CreateItem("", "Mouse" + name, "M");
    Engine::CreateItem("mcWalkRange", "Terreno" + name, "T")
        ->AddFriend(MOUSE)
        ->AddTask("CAMINAR", WALK, MOUSE, "", START);
    for (const Thing& thing : things)
        if (thing.sceneId == sceneId) build(thing);
}
