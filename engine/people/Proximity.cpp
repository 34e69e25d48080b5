#include <cmath>
#include <optional>

#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// People further off are drawn smaller.

namespace {

struct Scale {
    double x = 1, y = 1;
};

// Between the scene's two lines the size changes by its percentage; on the side where he began he has the
// size that he was drawn in. Beyond the far line it stays as it is.
std::optional<double> factorByLines(const Scene& scene, double startY, double y, bool force) {
    const double front = scene.ProximityLineFront->y(), back = scene.ProximityLineBottom->y();
    if (front == back) {
        Main::Log("WARNING!!: Las dos lineas de proximidad de la escena: " + scene.Name +
                      " están a la misma altura",
                  false, true);
        return 1;
    }
    const double change = scene.ProximityPercent / 100, depth = (front - y) / (front - back);
    const bool beganInFront = startY > front;
    const double way = beganInFront ? depth : 1 - depth;  // 0 on his own side, 1 on the far one
    if (way <= 0) return 1;
    if (way > 1 && !force) return {};
    const double part = std::min(way, 1.0) * change;
    return beganInFront ? 1 - part : 1 + part;
}

Scale scaleOf(const Clip* clip) { return {clip->scaleX(), clip->scaleY()}; }

// Copies of him that stand at several heights, front-most first, show how large he is there.
Scale scaleByMirrors(const std::vector<ClipRef>& mirrors, double y) {
    if (y >= mirrors.front()->y()) return scaleOf(mirrors.front());
    for (size_t i = 1; i < mirrors.size(); ++i) {
        if (y < mirrors[i]->y()) continue;
        const Scale near = scaleOf(mirrors[i - 1]), far = scaleOf(mirrors[i]);
        const double part = (mirrors[i - 1]->y() - y) / (mirrors[i - 1]->y() - mirrors[i]->y());
        return {near.x - (near.x - far.x) * part, near.y - (near.y - far.y) * part};
    }
    return scaleOf(mirrors.back());
}

}  // namespace

void Engine::ProcessProximity(Clip* character, bool force) {
    if (!character && Engine::curScene) character = Engine::curScene->Personaje;
    const Item* item = itemOf(character);
    if (!Engine::CheckProximity || !item) return;
    if (item->MovieCharacter && !item->MovieCharacter->ProcessProximity) return;

    const auto resize = [character](Scale scale) {
        character->setScaleX(std::copysign(scale.x, character->scaleX()));  // a mirrored clip stays mirrored
        character->setScaleY(scale.y);
    };
    const Scene* scene = sceneOf(character->parent());
    if (item->HasProximity && !item->ProximityMovies.empty()) {
        resize(scaleByMirrors(item->ProximityMovies, character->y()));
    } else if (scene && scene->HasProximityLines && scene->ProximityLineFront) {
        const auto factor = factorByLines(*scene, item->StartY, character->y(), force);
        if (factor)
            resize({character->get(property::NaturalScaleX).number() * *factor,
                    character->get(property::NaturalScaleY).number() * *factor});
    }
}
