/*
 * Wraps a stage clip in an item and gives it the flows, texts and proximity clips that belong to
 * it. The constructor does the work on the clip: it decides whether this is a character, records
 * the geometry, brings the clip to its resting frame and ties clip and item together by pointers.
 * AddFriend comes later and reads the current scene, so the scene's mouse and inventory items must
 * exist before flows that name them. The other methods look up flows and descriptions or hide
 * markers.
 */
#include "engine/scene/Item.h"

#include "engine/debug/DebugView.h"
#include "engine/flow/Friend.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Voice.h"

namespace {

constexpr std::string_view mouseless[] = {"mcDrag",  "mcFront",  "mcBase",  "mcTarget",
                                          "mcPanel", "mcSincro", "mcSombra"};

// The stop is recorded through setPlaying as well, so that the noted state agrees with the clip.
void hold(Clip* clip, std::string_view label) {
    (void)clip->gotoAndStop(label);  // without the label it stays where it is
    setPlaying(clip, false);
}

// Clips that only take clicks or drops
void hideAuxiliaryGraph(const Clip& clip) {
    // Only the alpha changes, not the visibility. A local run shows the area faintly at 0.2.
    if (!clip.name().starts_with("mcAux")) return;
    if (Clip* graph = clip.child("mcGraph")) graph->setAlpha(Main::isLocal() ? 0.2 : 0);
}

// An exit blocks nobody's way. An arrow that can be carried off is an ordinary thing.
bool blocksNobody(const Item& item) {
    // The item must have a clip. A one-frame clip named mcFlecha... gives true; the same clip with
    // three frames is logged and gives false. An id that starts with FLECHA also needs the single
    // frame, but fails without a log line.
    const bool oneFrame = item.mc->frameCount() == 1;
    if (isExit(item) && !oneFrame)
        Main::Log("La flecha: " + item.ID + " tiene base bloqueable porque es item que va a inventario");
    return oneFrame && (item.ID.starts_with("FLECHA") || isExit(item));
}

// Runs before showAtRest, so the values belong to the frame in which the clip was built.
// RestoreVisual later compares the clip with them and puts them back.
void rememberGeometry(Item& item) {
    Clip& clip = *item.mc;
    clip.set(property::NaturalScaleX, clip.scaleX());
    clip.set(property::NaturalScaleY, clip.scaleY());
    item.StartX = clip.x();
    item.StartY = clip.y();
    item.StartWidth = item.InitWidth = clip.width();
    item.StartHeight = item.InitHeight = clip.height();
    item.StartXScale = clip.scaleX();
    item.StartYScale = clip.scaleY();
    item.StartAlpha = clip.alpha();
}

void showAtRest(Item& item) {
    Clip* clip = item.mc;
    // The ground and clips without a picture keep the frame they have.
    if (!clip->child("mcGraph") || item.Tipo == "T") return;
    setTask(clip, Engine::GlobalTask);
    hold(clip, "Escenary");
    // The picture is fetched again because the jump to another frame can change which children the
    // clip has.
    if (Clip* graph = clip->child("mcGraph")) {
        setTask(graph, Engine::GlobalTask);
        hold(graph, item.curGraphFrame.text());
    }
    item.HideHelpers();
}

// Looks among the siblings of the item's clip. A missing clip and one with the wrong prefix are
// both logged and give null, which makes SetProximityMovies stop the engine.
Clip* findMirror(const Item& item, const std::string& name) {
    Clip* room = item.mc ? item.mc->parent() : nullptr;
    Clip* mirror = childOf(room, name);
    if (!mirror)
        Main::Log("FATAL ERROR!!!!!!!.....El Movie Proximity:" + name + " del item: " + item.ID +
                  " no existe");
    else if (!mirror->name().starts_with("mcProximity"))
        Main::Log("FATAL ERROR: ITEM: " + item.ID + "...SCENE: " + room->name() + "... Espejo:" +
                  mirror->name() + "...  Los movies espejos para proximidad deben empezar con 'mcProximity'");
    else
        return mirror;
    return nullptr;
}

}  // namespace

bool isExit(const Item& item) { return item.mc && item.mc->name().starts_with("mcFlecha"); }

Item::Item(Clip* clip, std::string_view id, std::string_view kind) : ID(id), Tipo(kind), mc(clip) {
    // Without a clip the item keeps the defaults of its fields: it is no character and has no
    // geometry.
    if (!clip) return;
    if (clip->name() == "mcWalkRange") clip->setTakesMouse(true);
    ExportMovieName = clip->className();
    clip->set(property::Tipo, Tipo);
    // The clip, its picture and the ground's listener hold this raw pointer, so the item must stay
    // at its address as long as they are in use.
    clip->set(property::Parent, this);
    // The child mcBlock alone makes an item a character; its kind plays no part.
    IsCharacter = clip->child("mcBlock");
    hideAuxiliaryGraph(*clip);
    if (IsCharacter) {
        Engine::LinkMovieCharacter(this);
        if (Clip* graph = clip->child("mcGraph")) graph->setAlpha(0);
        setTask(clip, Engine::GlobalTask);
    } else {
        hideTouchArea(clip->child("mcGraphTouch"));
    }
    AlwaysWalkable = blocksNobody(*this);
    HasFrontCompuesto = childOf(clip->child("mcFront"), "mcFront1");
    rememberGeometry(*this);
    showAtRest(*this);

    // A character without a picture gets its mcBlock under that name, so that the lookup by find
    // just below still has a clip to return.
    if (!clip->child("mcGraph") && IsCharacter) clip->set("mcGraph", clip->child("mcBlock"));
    if (Clip* graph = clip->find("mcGraph")) graph->set(property::Parent, this);
    for (const std::string_view name : mouseless)
        if (Clip* marker = clip->child(name)) marker->setMouse(false);
    // The ground reacts to the press itself. Other items get their roll and click handlers from
    // AddMouseListeners.
    if (Tipo == "T")
        clip->listen(stage::EventType::Press, this, [this](stage::Event& event) { OnTerrainDown(event); });
}

// The trigger is the name of whatever acts on this item: an item that is dropped on it, or, for a click, the
// scene's mouse item. ANY takes every drop that no other friend takes.
::Friend* Item::AddFriend(std::string_view trigger, std::string_view, std::string_view) {
    // Names are put in upper case because CreateItem does the same with ids, and FindFriend
    // compares exactly: "key" becomes "KEY". MOUSE and INVENTORY are replaced by the ids of the
    // scene's own items. The result is null when the scene lacks the one asked for, so callers
    // must be ready for that.
    const ::Scene* scene = Engine::curScene;
    std::string name = upperCase(trigger);
    if (trigger == ANY) AcceptsAny = true;
    if (trigger == MOUSE) {
        if (!scene || !scene->MouseItem) {
            Main::Log("Se intentó agregar como amigo al item :" + ID +
                      " MOUSE ... y el item Mouse aun no está definido");
            return nullptr;
        }
        name = scene->MouseItem->ID;
    }
    if (trigger == INVENTORY) {
        if (!scene || !scene->InventoryItem) return nullptr;
        name = scene->InventoryItem->ID;
    }

    ::Friend* flow = Engine::Friends.make(name);
    flow->Item = this;
    Friends.push_back(flow);
    // Each further flow of the start-up item replaces the one before, so the last one added starts
    // the scene.
    if (Tipo == "S" && scene) {
        Engine::curScene->HasStartFlow = true;
        Engine::curScene->StartFlow = flow;
    }
    if (trigger == SKIP_INTRO) Engine::SkipIntroFriend = flow;
    if (trigger == NOFRIEND_HANDLE) Engine::NoFriendHandle = flow;
    return flow;
}

::Friend* Item::FindFriend(std::string_view name) const {
    // The first flow added wins when several have the same name.
    for (::Friend* flow : Friends)
        if (flow->Name == name) return flow;
    return nullptr;
}

void Item::AddTranslation(std::string_view text) { Messages.add(std::string(text)); }

const std::string& Item::Description() const {
    const int language = Engine::LanguageIndex;
    // Entries count from 1. With two descriptions, language 3 falls back to entry 1, and so does
    // language 0.
    return Messages[language >= 1 && language <= Messages.count() ? language : 1];
}

void Item::stopAll(Clip* container) { Engine::stopAll(container); }

void Item::HideHelpers() {
    if (mc && !DebugView::ShowDebugMap()) hideMarkers(*mc);
}

void Item::SetProximityMovies(std::string_view names) {
    for (const std::string& name : Engine::Split(names, ";")) {
        Clip* mirror = findMirror(*this, name);
        // One bad name ends the loop. Mirrors found before it stay in the list, but HasProximity
        // is not set.
        if (!mirror) return Engine::StopEngine();
        mirror->gotoAndStop(1);
        mirror->setVisible(false);
        if (Clip* head = mirror->child("mcCabeza")) head->gotoAndStop(1);
        ProximityMovies.emplace_back(mirror);
    }
    HasProximity = true;
}

::Voice* Item::CreateVoice() { return Voice = Engine::Voices.make(); }
