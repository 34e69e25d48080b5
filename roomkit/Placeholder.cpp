/*
 * Sets up rooms that have no script yet and closes the arrows that lead to them.
 * buildPlaceholder() gives such a room its basic items and then those entries of the table that
 * belong to it. shutWaysToPlaceholders() goes the other way: it searches the flows of a scene's
 * arrows for tasks whose target isn't built.
 */
#include "roomkit/Placeholder.h"

#include <string>

#include "engine/state/Main.h"
#include "roomkit/Room.h"
#include "roomkit/Rooms.h"

namespace {

struct Thing {
    std::string_view sceneId, item, clip, caption;
};

constexpr Thing things[] = {
    {"CUARTO_DESPUES_YANDERE", "MAZO", "mcMazo", "cosas.mazo"},
    {"CUARTO_YANDERE", "SOGA", "mcSoga", "cosas.soga"},
    {"CUARTO_YANDERE", "PALO", "mcPalo", "cosas.palo"},
    {"CUARTO_RAMPA", "GLOBO", "mcGlobo", "cosas.globo"},
    {"CUARTO_RAMPA", "NINO_INV", "mcNinoInv", "cosas.carlitos"},
    {"CUARTO_ZOMBIES", "LAPIZ", "mcLapiz", "cosas.lapiz"},
    {"CUARTO_CONEJO", "CINTURON", "mcCinturon", "cosas.cinturon"},
};

// It is seen in the inventory only.
void build(Room& room, const Thing& thing) {
    // The clip has to be named and hung into the scene before room.thing() looks for it by that
    // name. Without a clip the thing is left out.
    const ClipRef clip = Main::_stage->create(thing.clip);
    if (!clip) return;
    clip->setName(std::string(thing.clip));
    room.scene().Movie->addChild(clip);
    room.thing(thing.item, thing.clip, thing.caption);
    room.onClick();
    clip->setVisible(false);
}

// Where the task takes the hero, or nowhere. Some rooms bring him in themselves, by their own sequence.
std::string_view targetOf(const Task& task) {
    // A DELAY task on the item DELAY_CUARTO_RAMPA leads to CUARTO_RAMPA; Room::sequences() names
    // its items this way.
    constexpr std::string_view sequences = "DELAY_";
    if (task.SubType == GOTO_SCENE) return task.SceneName;
    if (task.Type != DELAY || !task.ItemName.starts_with(sequences)) return {};
    return std::string_view(task.ItemName).substr(sequences.size());
}

bool leadsToPlaceholder(const Item& arrow) {
    // One such task in any of its flows is enough to shut the arrow.
    for (const Friend* flow : arrow.Friends)
        for (const Task* task : flow->Tasks)
            if (const std::string_view target = targetOf(*task); !target.empty() && !isBuilt(target))
                return true;
    return false;
}

}  // namespace

void buildPlaceholder(std::string_view sceneId) {
    Room room(sceneId);
    room.startKit();
    room.sequences();
    room.ground();
    for (const Thing& thing : things)
        if (thing.sceneId == sceneId) build(room, thing);
}

void shutWaysToPlaceholders(const Scene& scene) {
    for (Item* item : scene.Items) {
        if (!item->mc || !item->ID.starts_with("FLECHA_") || !leadsToPlaceholder(*item)) continue;
        // Transparent, not hidden: a flow that makes the clip visible again still shows nothing.
        item->mc->setAlpha(0);
        item->RemoveMouseListeners();
    }
}
