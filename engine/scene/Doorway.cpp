/*
 * Finds the exit whose doorway area lies under a point of the stage. The room must be shown and
 * nothing in front may take the tap; then the first arrow in the order of the scene's items that
 * is usable and whose area is hit wins.
 */
#include "engine/scene/Doorway.h"

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr std::string_view arrow = "mcFlecha", doorway = "mcPaso";

// Things and people take their own taps, and so does whatever lies over the room.
bool isFree(const Clip* top, const Clip* room) {
    for (const Clip* at = top; at && at != room; at = at->parent()) {
        // Coming to the root without passing the room means that the clip lies outside it and
        // covers it. Only the root itself, hit directly, leaves the way free.
        if (at == Main::Root) return at == top;
        const Item* item = itemOf(at);
        if (item && item->Tipo == "W" && item->HasMouseEvents) return false;
    }
    return true;
}

}  // namespace

bool isExit(const Item& item) { return item.mc && item.mc->name().starts_with(arrow); }

Item* doorwayAt(Point onStage) {
    const Scene* scene = Engine::curScene;
    if (!scene || !isShown(scene->Movie) || !isFree(Main::_stage->clipAt(onStage), scene->Movie))
        return nullptr;
    for (Item* item : scene->Items) {
        if (!isShown(item->mc) || !item->HasMouseEvents || !isExit(*item)) continue;
        const std::string name = std::string(doorway) + item->mc->name().substr(arrow.size());
        const Clip* area = scene->Movie->child(name);
        // An arrow without an area of that name is passed over.
        if (area && area->hitsShape(onStage)) return item;
    }
    return nullptr;
}
