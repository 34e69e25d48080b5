/*
 * Plays without a plan: step() draws one act, such as tapping an item, dropping one on another or
 * touching some place, performs it through the ScriptPlayer, notes it in the diary and lets frames
 * pass. What lies over the room is mostly dealt with first, by answer(). The chances come from
 * Random, which the caller seeds beforehand. noteLoss() stands apart: it keeps its memory in
 * statics, so its count goes on from one player to the next.
 */
#include "tools/wanderer/Wanderer.h"

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Random.h"
#include "host/script/Situation.h"

namespace {

// Gives 0 to count - 1, as long as Random::next() stays at or above 0 and below 1; any() relies on
// that for its index.
int draw(int count) { return int(Random::next() * count); }
bool chance(int percent) { return draw(100) < percent; }

// The list mustn't be empty. The element is returned as a copy, because answer() hands over a
// temporary vector.
template <class List>
auto any(const List& list) {
    return list[size_t(draw(int(list.size())))];
}

std::vector<Item*> heldItems() {
    std::vector<Item*> held;
    for (Item* item : Inventario::Items)
        if (isHeld(item) && Inventario::boxOfItem(item) >= 0) held.push_back(item);
    return held;
}

// Only for items with a box, which heldItems() makes sure of: a negative box would turn into a
// huge index here.
const Clip* boxOf(const Item* item) {
    return Inventario::Boxes[size_t(Inventario::boxOfItem(item))].mc.get();
}

}  // namespace

// Callers look first whether mcPerdiste is shown, since it is used here unchecked. They may call
// this on every frame: the same clip at the same frame counts once.
void noteLoss() {
    static const Clip* lastScreen = nullptr;
    static int lastFrame = 0;
    const Clip* screen = Main::child("mcPerdiste");
    if (screen == lastScreen && screen->frame() == lastFrame) return;
    lastScreen = screen, lastFrame = screen->frame();
    for (const stage::Label& label : screen->labels())
        if (label.frame == screen->frame()) ++losses[label.name];
}

void Wanderer::tap(const Clip* clip) {
    if (!clip || !clip->onStage()) return;
    if (const auto place = player_.hand().placeOn(*clip)) player_.hand().tap(*place);
}

// Screens, menus and dialogues; false when nothing lies over the room
bool Wanderer::answer() {
    if (isShown(Main::child("mcPerdiste"))) {
        noteLoss();
        diary.emplace_back("again");
        return tap(descendantOf(Main::Root, "mcPerdiste.mcVolverJuegoGameOver")), true;
    }
    for (const char* screen : {"mcScreen", "mcIngresoCodigo"})
        if (isShown(Main::child(screen))) {
            // The closing button stands here twice, so it is drawn in 2 of 9 cases and the screen
            // doesn't stay open for too long.
            const char* buttons[] = {"mcCloseScreen", "mcCloseScreen",     "btnNum1",
                                     "btnNum5",       "btnNum9",           "btnNum6",
                                     "btnNum8",       "btnAceptarTablero", "btnLimpiarTablero"};
            const char* button = any(std::vector(std::begin(buttons), std::end(buttons)));
            diary.push_back(std::string("press ") + screen + "." + button);
            return tap(childOf(Main::child(screen), button)), true;
        }
    const std::string line = std::to_string(1 + draw(4));
    if (isShown(Main::child("mcMenuInv"))) {
        diary.push_back("choose " + line);
        return tap(descendantOf(Main::Root, "mcMenuInv.mcOpcion" + line)), true;
    }
    // An option that isn't on stage leads to false, so that step() tries something else instead.
    if (const Clip* option = descendantOf(Main::Root, "mcDialogWindow.mcOption" + line + "Button");
        Engine::DialogTask && option && option->onStage()) {
        diary.push_back("choose " + line);
        return tap(option), true;
    }
    return false;
}

// The saved game goes on as if nothing had been.
void Wanderer::cutPower() {
    // Saving comes first, so that the restart finds the present state. A fault is only noted, and
    // the second line is performed all the same.
    for (const char* line : {"save", "restart"}) {
        const std::string fault = player_.perform(line);
        diary.push_back(line + (fault.empty() ? "" : ": " + fault));
    }
}

void Wanderer::step() {
    if (Engine::GameState != Engine::STATE_RUNNING) return player_.host().frames();
    if (chance(1)) return cutPower();
    const auto held = heldItems();
    std::vector<Item*> seen;
    for (Item* item : Engine::curScene->Items)
        if (item->mc && item->mc->onStage() && isShown(item->mc)) seen.push_back(item);
    // An act whose list is empty falls through to the next that fits: with kind 20, nothing seen
    // and something held, a held item is tapped; with nothing held either, some place is touched.
    // From 90 on he merely waits.
    const int kind = draw(100);
    if (chance(70) && answer()) {
    } else if (kind < 38 && !seen.empty()) {
        const Item* item = any(seen);
        diary.push_back("tap " + item->ID);
        tap(item->mc);
    } else if (kind < 45 && !held.empty()) {
        const Item* item = any(held);
        diary.push_back("tap " + item->ID);
        tap(boxOf(item));
    } else if (kind < 80 && !held.empty() && !seen.empty()) {
        const Item* item = any(held);
        const Item* target = any(chance(25) ? held : seen);
        diary.push_back("drop " + item->ID + " on " + target->ID);
        tap(boxOf(item));
        player_.host().frames(1 + draw(3));
        // Looked up only after the frames have passed, because the target may have changed its
        // place in the meantime.
        const Clip* whole = isHeld(target) ? boxOf(target) : target->mc.get();
        const Clip* area = childOf(whole, "mcDrag");
        if (area && area->onStage())
            player_.hand().tap(area->bounds(nullptr).centre());
        else
            tap(whole);
    } else if (kind < 90) {
        const stage::Point place{stage::Stage::width * Random::next(), stage::Stage::height * Random::next()};
        const Clip* menu = Main::child("mcSetupGame");
        if (!menu || !menu->bounds(nullptr).contains(place)) player_.hand().tap(place);
        diary.push_back("touch " + std::to_string(int(place.x)) + " " + std::to_string(int(place.y)));
    }
    const int frames = chance(15) ? draw(250) : 1 + draw(20);
    diary.push_back("wait " + std::to_string(frames));
    player_.host().frames(frames);
}
