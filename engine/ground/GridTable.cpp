/*
 * Turns walk grids and item bases into lines of text, and reads such lines back from the movie's
 * walkGrids. A scene gives a room line with its name and print, then its walk and ground runs; an
 * item gives a base line. Reading goes by the first word of a line, and the order of room, walk
 * and ground matters.
 */
#include "engine/ground/GridTable.h"

#include <cmath>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

std::string printOf(const Scene& scene) {
    const auto& prints = scene.Movie->stage().movie().areaPrints;
    const auto found = prints.find(scene.Movie->className());
    // Two scenes' worth of "none" compare equal, so a room without a print counts as unchanged.
    return found == prints.end() ? "none" : std::to_string(found->second);
}

std::string textOf(const WalkGrid& grid) {
    std::string text;
    for (const int number : runsOf(grid)) text += " " + std::to_string(number);
    return text;
}

// The first word is left out.
WalkRunList readRuns(const Texts& words) {
    WalkRunList runs;
    for (size_t i = 1; i < words.size(); ++i) {
        const double number = stage::textNumber(words[i]);
        if (std::isfinite(number)) runs.push_back(int(number));
    }
    return runs;
}

template <class Work>
void forLines(Work work) {
    if (!Main::_stage) return;
    // Lines with fewer than two words are dropped here, so the callers may read words[1] without a
    // check.
    for (const std::string& line : Engine::Split(Main::_stage->movie().walkGrids, "\n"))
        if (const Texts words = Engine::Split(line, " "); words.size() >= 2) work(words);
}

}  // namespace

std::string GridTable::gridsOf(const Scene& scene) {
    return "room " + scene.Name + " " + printOf(scene) + "\nwalk" + textOf(scene.Terrain) + "\nground" +
           textOf(scene.TerrainMask) + "\n";
}

std::string GridTable::basesOf(const Scene& scene) {
    std::string lines;
    for (const Item* item : scene.Items)
        if (item->PerformBaseCache && item->Tipo != "T")
            if (const std::string cells = item->EncodeBaseCache(); !cells.empty())
                lines += "base " + item->ID + " " + cells + "\n";
    return lines;
}

void GridTable::registerTerrainMaps() {
    const Scene* scene = nullptr;  // that the lines belong to, if they hold
    WalkRunList walk;
    forLines([&](const Texts& words) {
        if (words[0] == "room") {
            scene = Engine::FindScene(words[1]);
            if (scene && words.back() != printOf(*scene)) {
                Main::Log("La escena: " + scene->Name + " ha cambiado, se calcula su terreno");
                scene = nullptr;
            }
        }
        if (words[0] == "walk") walk = readRuns(words);
        // The walk runs wait until the ground line completes the pair. After a room whose print
        // differs scene is null, and its lines are passed over until the next room.
        if (words[0] == "ground" && scene) Engine::AddTerrainMap(scene->Name, walk, readRuns(words));
    });
}

void GridTable::registerObjectShapes() {
    if (!Engine::UseTerrainMaps) return;
    forLines([](const Texts& words) {
        const Item* item = words[0] == "base" ? Engine::FindItem(words[1]) : nullptr;
        // Only the last word is taken, so the encoded cells must contain no spaces.
        if (item && !item->Scene->TerrainData.empty()) Engine::AddItemBaseCache(words[1], words.back());
    });
}
