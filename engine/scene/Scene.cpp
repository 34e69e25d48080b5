/*
 * Builds a room from its clip and answers lookups among its items. The constructor reads the
 * clip's position and scale once, into both the home view and the stored view. After that saveView
 * copies the clip into the stored view and restoreView copies it back, while Parked keeps the
 * hidden position from being stored. The lookups go through Items in order, so the first match
 * wins.
 */
#include "engine/scene/Scene.h"

#include "engine/scene/Item.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Voice.h"

Scene::Scene(std::string_view name, Clip* movie, std::string_view ambientalSound)
    : Name(name), Movie(movie), AmbientalSound(ambientalSound) {
    // Without a clip the header's defaults stand: scales of 1, sizes of 0 and no walk bounds.
    if (!movie) return;
    movie->set(property::Scene, this);
    disableUnflaggedMouse();
    HomeX = CurrentX = movie->x();
    HomeY = CurrentY = movie->y();
    HomeXScale = CurrentXScale = movie->scaleX();
    HomeYScale = CurrentYScale = movie->scaleY();
    Width = movie->width();
    Height = movie->height();
    // Measured in the clip's own coordinates, so the bounds still hold when the scene is moved or
    // zoomed.
    if (const Clip* range = movie->child("mcWalkRange")) WalkBounds = range->bounds(movie);

    ProximityLineBottom = movie->child("mcProximityLineBottom");
    HasProximityLines = ProximityLineBottom;
    // The front line is looked up only when the bottom line exists; otherwise both stay null.
    if (!HasProximityLines) return;
    ProximityLineBottom->setVisible(false);
    ProximityLineFront = movie->child("mcProximityLineFront");
    if (ProximityLineFront) ProximityLineFront->setVisible(false);
}

bool Scene::hasItem(Clip* clip, std::string_view id) const {
    for (const Item* item : Items) {
        // Either the clip's name or the ID is enough for a match, but an item without a clip is
        // passed over even if its ID is the same.
        if (!item->mc || (item->mc->name() != clip->name() && item->ID != id)) continue;
        Main::Log("!!! WARNING !!!!  El item : (" + clip->name() + "," + std::string(id) +
                  ") ya se agregó a la escena");
        return true;
    }
    return false;
}

Item* Scene::FindItem(std::string_view id) const {
    for (Item* item : Items)
        if (item->ID == id) return item;
    Main::Log("FATAL ERROR ... NO SE ENCONTRO EL ITEM: " + std::string(id) + " EN LA ESCENA: " + Name);
    return nullptr;
}

Item* Scene::itemByClipName(std::string_view clipName) const {
    for (Item* item : Items)
        if (item->mc && item->mc->name() == clipName) return item;
    return nullptr;
}

Clip* Scene::findClip(std::string_view path) const {
    // An empty path skips the search and ends in the same warning and null as a name that isn't
    // found.
    Clip* clip = path.empty() ? nullptr : descendantOf(Movie, path);
    if (!clip)
        Main::Log("WARNING!!: El nombre: " + std::string(path) + " no es un clip de la escena " +
                  (Movie ? Movie->name() : Name));
    return clip;
}

// Rebuilds the list from nothing. UpdateGraphRects works on this list, so an item registered later
// isn't measured until this runs again.
void Scene::collectProcessItems() {
    ProcessItems.clear();
    for (Item* item : Items)
        if (item->mc && item->mc->find("mcGraph") && item->Tipo != "T") ProcessItems.add(item);
}

int Scene::UpdateGraphRects() {
    for (Item* item : ProcessItems)
        if (item->UpdateGraphRect() == -2) return -2;
    return 0;
}

void Scene::processVoices() {
    for (const Item* item : Items)
        if (item->Voice) item->Voice->Process();
}

void Scene::Start(bool playAmbient) {
    if (Movie && MaxDepth) Movie->bringToTop();
    if (Movie) Movie->setVisible(true);
    if (playAmbient) playAmbientSound();
}

void Scene::park() {
    if (!Movie) return;
    Movie->setY(Engine::HiddenSceneY);
    Parked = true;
}

void Scene::saveView() {
    NewVersionSube = Engine::NewVersion;
    if (!Movie) return;
    Movie->setMouse(false);
    // The mouse goes off in any case, but a parked clip stands at HiddenSceneY. Storing that would
    // make restoreView put the room back out of sight.
    if (Parked) return;
    CurrentX = Movie->x();
    CurrentY = Movie->y();
    CurrentXScale = Movie->scaleX();
    CurrentYScale = Movie->scaleY();
}

void Scene::restoreView() {
    NewVersionSube = Engine::NewVersion;
    if (!Movie) return;
    Movie->setPosition(CurrentX, CurrentY);
    Movie->setScaleX(CurrentXScale);
    Movie->setScaleY(CurrentYScale);
    Movie->setMouse(true);
    Parked = false;
}

// Items switch the mouse of their own clips on again. Other clips need it only when a room script marks them.
void Scene::disableUnflaggedMouse() {
    for (int i = 0; i < Movie->childCount(); ++i) {
        Clip* child = Movie->childAt(i);
        // Here the property's presence is enough, while enableFlaggedMouse wants its value to be
        // true. A child that carries it as false is left alone by both.
        if (child->kind() == Clip::Kind::Clip && !child->has(property::keepMouseEnabled))
            child->setMouse(false);
    }
}

void Scene::enableFlaggedMouse() {
    if (!Movie) return;
    for (int i = 0; i < Movie->childCount(); ++i) {
        Clip* child = Movie->childAt(i);
        if (child->kind() == Clip::Kind::Clip && child->get(property::keepMouseEnabled).flag())
            child->setMouse(true);
    }
}
