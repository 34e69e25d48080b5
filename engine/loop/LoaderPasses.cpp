/*
 * These loader steps work on rooms, characters and items that are already in the engine's lists.
 * They settle where play starts and put the characters in their rooms, dress the items of the
 * current room, give the inventory its boxes, and take the items through their passes, one of them
 * chunk by chunk.
 */
#include "engine/inventory/AttemptTracker.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

// What the loader does once the rooms are built: each a step of its own.

void Engine::InitStartScene() {
    if (Engine::StartSceneName.empty()) Engine::StartSceneName = Main::StartSceneName;
    // A character with StartCharacter set overrides the name chosen above, and with several of
    // them the last in the list wins. One whose StartScene is not found is passed over.
    for (const MovieCharacter* character : Engine::MovieCharacters) {
        Scene* scene = Engine::FindScene(character->StartScene);
        if (!scene) continue;
        if (character->StartCharacter) Engine::StartSceneName = scene->Name;
        Engine::PlaceCharacterInScene(character->MovieName, scene);
    }
}

void Engine::InitCostumes() {
    for (Item* item : Engine::curScene->Items) {
        if (!item->mc) continue;
        // An item whose clip bears a character's name is dressed through that character, not by
        // itself.
        if (MovieCharacter* character = Engine::FindMovieCharacter(item->mc->name()))
            character->ApplyDisfraces();
        else
            item->ApplyDisfraces();
    }
    Engine::curScene->NotifyEvent("START_DISFRACES");
}

void Engine::InitInventoryBoxes() {
    constexpr int boxesInRow = 13;
    for (int number = 1; number <= 2 * boxesInRow; ++number)
        Inventario::addBox(Main::child("mcBox" + std::to_string(number)),
                           number <= boxesInRow ? "UP" : "DOWN");
    Engine::RepeatCombos = std::make_shared<AttemptTracker>();
}

void Engine::InitItemsPass1() {
    for (Item* item : Engine::Items) item->InitItemsPass1();
}

void Engine::InitItemsChunk() {
    // Items count from 1: with 50 to a chunk, chunk 2 covers 51 to 100. The last chunk runs to the
    // end of the list, so that no remainder is left out.
    const int first = Engine::ItemsPerChunk * (Engine::LoadChunk - 1) + 1;
    const bool isLast = Engine::LoadChunk >= Engine::nLoadChunks;
    const int last = isLast ? Engine::Items.count() : Engine::ItemsPerChunk * Engine::LoadChunk;
    for (int number = first; number <= last; ++number) {
        Item* item = Engine::Items[number];
        item->InitItemsChunk();
        if (!item->Family.empty()) item->AddToFamily(item->Family);
    }
}

int Engine::InitItemsPass3() {
    for (Item* item : Engine::Items)
        if (item->InitItemsPass3() == -2) return -2;
    return 0;
}
