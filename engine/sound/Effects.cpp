#include "engine/sound/Effects.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

struct Look {
    std::string_view label, sound;
};
constexpr Look looks[] = {{"Prendido", "fosforo"}, {"Inflado", "infla"}};

// Never the same one twice, and seldom the board that creaks
constexpr std::string_view onStone[] = {"paso_piedra1", "paso_piedra2", "paso_piedra3", "paso_piedra1",
                                        "paso_piedra3", "paso_piedra2", "paso_piedra3"};
constexpr std::string_view onBoards[] = {"paso_madera1", "paso_madera2", "paso_madera1", "paso_madera2",
                                         "paso_madera1", "paso_madera2", "paso_madera1", "paso_madera2",
                                         "paso_madera1", "paso_madera2", "paso_madera3"};

}  // namespace

void Effects::play(std::string_view name) { Engine::PlaySound(name, 1, false, 0, true); }

bool Effects::soundsAlready(std::string_view name) {
    if (std::exchange(Frame, Main::_stage->frameNumber()) != Main::_stage->frameNumber()) Begun.clear();
    if (std::find(Begun.begin(), Begun.end(), name) != Begun.end()) return true;
    Begun.emplace_back(name);
    return false;
}

void Effects::step(const Clip& walker) {
    const Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    if (!room || !walker.visible() || walker.parent() != room) return;
    const std::string floor = room->get(floorMark).text();
    const size_t steps = size_t(++Steps);
    if (floor == "boards")
        play(onBoards[steps % std::size(onBoards)]);
    else if (floor != "grass")
        play(onStone[steps % std::size(onStone)]);
}

void Effects::count(int secondsLeft) {
    if (secondsLeft > 0) play(secondsLeft <= 3 ? "tic3" : secondsLeft <= 5 ? "tic2" : "tic1");
}

void Effects::knock() {
    const Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    for (const Clip* clip = Main::_stage->clipAtPointer(); clip; clip = clip->parent())
        if (const Item* item = itemOf(clip); item && item->Tipo == "W") return;  // which answers itself
    for (int i = 0; room && i < room->childCount(); ++i) {
        const Clip& door = *room->childAt(i);
        const Clip* picture =
            door.name().starts_with("mcPuerta") && door.visible() ? door.find("mcGraph") : nullptr;
        if (picture && picture->frame() == 1 && picture->hitsShape(Main::_stage->pointer()))
            return play("puerta_cerrada");
    }
}

void Effects::becomes(std::string_view look) {
    for (const Look& one : looks)
        if (one.label == look) play(one.sound);
}
