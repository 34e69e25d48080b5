#include "engine/sound/Effects.h"

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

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

void Effects::becomes(std::string_view look) {
    for (const Look& one : looks)
        if (one.label == look) play(one.sound);
}
