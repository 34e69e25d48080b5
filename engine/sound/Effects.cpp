/*
 * Turns events of the game into sound names and sends them all through play, which drops repeats
 * within a frame before it calls Engine::PlaySound. Heard keeps the frame in which each name was
 * last asked for, and Steps counts footsteps; both are static, so all walkers share them.
 */
#include "engine/sound/Effects.h"

#include <utility>

#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

struct SoundOfLook {
    std::string_view label, sound;
};
constexpr SoundOfLook soundsOfLooks[] = {{"Prendido", "fosforo"}, {"Inflado", "infla"}};

// Never the same one twice, and seldom the board that creaks
constexpr std::string_view onStone[] = {"paso_piedra1", "paso_piedra2", "paso_piedra3", "paso_piedra1",
                                        "paso_piedra3", "paso_piedra2", "paso_piedra3"};
constexpr std::string_view onBoards[] = {"paso_madera1", "paso_madera2", "paso_madera1", "paso_madera2",
                                         "paso_madera1", "paso_madera2", "paso_madera1", "paso_madera2",
                                         "paso_madera1", "paso_madera2", "paso_madera3"};

}  // namespace

// What a lost game puts back into its place makes no sound, and several things at once sound like one.
void Effects::play(std::string_view name) {
    const uint64_t now = Main::_stage->frameNumber();
    const auto [last, isNew] = Heard.try_emplace(std::string(name), now);
    // The exchange stores this frame and hands back the one before: a name heard in frame 120 is
    // dropped if asked for again in 120, and plays in 121. isNew is needed because try_emplace has
    // already stored now for a new name.
    const bool again = !isNew && std::exchange(last->second, now) == now;
    if (!again && !isShown(Main::child("mcPerdiste"))) Engine::PlaySound(name, 1, false, 0, true);
}

void Effects::step(const Clip& walker) {
    const Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    // Only a visible walker standing directly in the current room is heard.
    if (!room || !walker.visible() || walker.parent() != room) return;
    const std::string floor = room->get(property::Floor).text();
    const size_t steps = size_t(++Steps);
    if (floor == "boards")
        play(onBoards[steps % std::size(onBoards)]);
    else if (floor != "grass")
        play(onStone[steps % std::size(onStone)]);
}

void Effects::count(int secondsLeft) {
    // So 6 sounds tic1, 5 and 4 tic2, 3 to 1 tic3, and 0 nothing.
    if (secondsLeft > 0) play(secondsLeft <= 3 ? "tic3" : secondsLeft <= 5 ? "tic2" : "tic1");
}

void Effects::becomes(std::string_view look) {
    for (const SoundOfLook& one : soundsOfLooks)
        if (one.label == look) play(one.sound);
}
