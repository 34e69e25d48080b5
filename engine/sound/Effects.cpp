#include "engine/sound/Effects.h"

#include <algorithm>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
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

// What a lost game puts back into its place makes no sound.
void Effects::play(std::string_view name) {
    if (!losesNow()) Engine::PlaySound(name, 1, false, 0, true);
}

bool Effects::beginsNow(std::string_view name) {
    const auto last = Heard.find(name);
    return last != Heard.end() && last->second.frame == Main::_stage->frameNumber();
}

// Twice at once is only louder, and the same blow again and again sounds like a machine: each that follows
// at once is softer.
double Effects::volumeOf(std::string_view name) {
    constexpr uint64_t atOnce = 12;  // frames
    constexpr double softer = 0.8, softest = 0.45;
    if (beginsNow(name)) return 0;
    const uint64_t now = Main::_stage->frameNumber();
    const auto [last, isNew] = Heard.try_emplace(std::string(name), Beginning{now, 1, 1});
    if (isNew) return 1;
    const bool again = now - last->second.frame <= atOnce;
    last->second = {now, again ? std::max(softest, last->second.volume * softer) : 1, last->second.times + 1};
    return last->second.volume;
}

// What is heard a hundred times an evening has others beside it, such as "flecha_2" and "flecha_3".
std::string Effects::inTurn(std::string_view name) {
    constexpr int most = 3;
    const auto last = Heard.find(name);
    const int times = last == Heard.end() ? 0 : last->second.times - 1;
    const std::string other = std::string(name) + "_" + std::to_string(1 + times % most);
    return Main::_stage->movie().sounds.contains(other) ? other : std::string(name);
}

void Effects::step(const Clip& walker) {
    const Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    if (!room || !walker.visible() || walker.parent() != room) return;
    const std::string floor = room->get(property::Floor).text();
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
    for (const SoundOfLook& one : soundsOfLooks)
        if (one.label == look) play(one.sound);
}
