/*
 * Makes items, finds them by name and keeps the markers of their clips on the same frame as the
 * picture. CreateItem puts the item into curScene, which must be set by then. Lookup by name goes
 * through an index that BuildItemIndex fills from the items existing at that moment, so items made
 * later are found only after it runs again. SyncItemSubMovies runs once at creation and can be
 * called again when a picture changes its frame.
 */
#include "engine/debug/DebugView.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// Markers that have one frame for each frame of the item's picture
constexpr std::string_view pictureMarkers[] = {"mcDrag",  "mcFront", "mcBase",  "mcTarget",
                                               "mcPanel", "mcRoll",  "mcSombra"};

}  // namespace

Item* Engine::CreateItem(std::string_view childName, std::string_view name, std::string_view kind,
                         std::string_view hoverText, bool hideShadow) {
    const Clip* room = curScene ? curScene->Movie : nullptr;
    Clip* clip = childName.empty() ? nullptr : childOf(room, childName);
    // A missing clip is logged for kind W only, and the item is made all the same, without a clip.
    if (!clip && kind == "W")
        Main::Log("FATAL ERROR: NO EXISTE EL MOVIE:" + std::string(childName) +
                  " en la escena = " + (room ? room->name() : ""));
    return CreateItem(clip, name, kind, hoverText, hideShadow);
}

Item* Engine::CreateItem(Clip* clip, std::string_view name, std::string_view kind, std::string_view hoverText,
                         bool hideShadow) {
    const std::string id = upperCase(name);
    // A clip already registered under this id gives null instead of a second item. Items without a
    // clip are not tested.
    if (clip && curScene->hasItem(clip, id)) return nullptr;

    Item* item = Items.make(clip, id, kind);
    item->Scene = curScene;
    // Entry 1 is the first language; AddTranslation appends the others.
    item->Messages[1] = hoverText;
    curScene->RegisterItem(item);
    // From here on AddFriend can turn MOUSE and INVENTORY into the ids of these items.
    if (kind == "M") curScene->MouseItem = item;
    if (kind == "I") curScene->InventoryItem = item;

    if (clip && kind != "T") {
        hideMarkers(*clip);
        clear(clip->child("mcFondo"));
        if (hideShadow || DebugView::ShowDebugMap()) hide(clip->child("mcSombra"));
        // Must be set before the sync, which reads it to find the item whose front blocks it
        // initialises.
        clip->set(property::ItemRef, item);
        SyncItemSubMovies(clip);
    }
    return item;
}

Item* Engine::FindItem(std::string_view name, const Task* task) {
    // The current character is answered from the scene. Names for the clicked and dragged items
    // need a task with a flow; without one they go through the ordinary lookup below.
    if (name == CURRENT_CHARACTER || name == CURRENT_CHARACTER_ALIAS)
        return curScene ? curScene->CurCharacterItem : nullptr;
    if (task && task->Flow) {
        if (name == CLICKED_ITEM) return task->Flow->TargetItem;
        if (name == DRAGGED_ITEM) return task->Flow->DragItem;
    }
    return Items.at(FindItemIndex(ExpandText(name).text()));
}

void Engine::BuildItemIndex() {
    ItemIndex.clear();
    // Items with the id SCENE_ITEM are left out, so the index never leads to one.
    for (const Item* item : Items)
        if (item->ID != SCENE_ITEM) ItemIndex.emplace(item->ID, item->Index);  // the first of a name stays
}

int Engine::FindItemIndex(std::string_view itemId) {
    const auto found = ItemIndex.find(itemId);
    return found == ItemIndex.end() ? -1 : found->second;
}

void Engine::SyncItemSubMovies(Clip* itemClip) {
    if (!itemClip) return;
    const Item* owner = itemOf(itemClip);
    // A character's markers follow the frame of its whole clip, those of other items the frame of
    // the picture.
    const Clip* picture = owner && owner->IsCharacter ? itemClip : itemClip->find("mcGraph");
    if (picture)
        for (const std::string_view name : pictureMarkers) SyncSubMovieFrame(itemClip->child(name), picture);
    if (Item* item = itemClip->get(property::ItemRef).as<Item>()) item->InitFrontBlocks();
}

void Engine::SyncSubMovieFrame(Clip* marker, const Clip* reference) {
    // A marker with one frame serves each picture. One with three frames follows the picture to
    // frame 2, but stays where it is when the picture is at frame 5.
    if (marker && marker->frameCount() > 1 && marker->frameCount() >= reference->frame())
        marker->gotoAndStop(reference->frame());
}
