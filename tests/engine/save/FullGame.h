/*
 * Fills a SmallGame with enough rooms, things, tasks and dialogue to measure saving and loading at
 * full size. The clips are drawn at once, while the items, flows and lines are made by a function
 * per room that is stored in game.rooms and runs later, when the game builds its rooms. Those
 * functions look for clips by name, so the names have to agree in both halves.
 */
#pragma once

#include <string>

#include "engine/talk/BlockAdmin.h"
#include "tests/engine/save/SavedWorld.h"

// As much as the finished game has: 53 rooms with some 750 things, 12,000 tasks, 1,600 lines of dialogue and
// 20,000 clips, many of which move by themselves.
inline void buildFullGame(SmallGame& game) {
    constexpr int rooms = 53, things = 14;
    for (const char* part : {"Luz", "Ojo"}) game.clip(part, 30).box({0, 0, 5, 5});
    auto& drawn = game.clip("Dibujo", 40).box({-20, -60, 40, 60}).label("Normal", 1).label("Abre", 11);
    for (int i = 0; i < 5; ++i)
        drawn.child(i % 2 ? "Luz" : "Ojo", "mc" + std::to_string(10000 + i), {.x = float(i)})
            .box({0, 0, 9, 9});
    auto& thing = game.clip("Cosa").child("Dibujo", "mcGraph");
    for (const char* marker : {"mcBase", "mcTarget", "mcDrag", "mcFront", "mcFondo", "mcPanel", "mcSombra"})
        thing.child("MarkerBox", marker, {.x = -20, .scaleX = 40, .scaleY = 10});

    // Makes 51 rooms, N101 to N151, and with 14 things in each 714 things.
    for (int r = 1; r <= rooms - 2; ++r) {
        const std::string end = "N" + std::to_string(100 + r);
        auto& room = game.room("mcCuarto" + end).child("Tobal", "mcTobal", {.x = 100, .y = 400});
        for (int i = 0; i < 10; ++i) room.box({50.0 * i, 0, 40, 300});
        // The things stand in a slanting row, from (20, 320) to (735, 476).
        for (int i = 0; i < things; ++i)
            room.child("Cosa", "mcCosa" + std::to_string(i),
                       {.x = 55.f * float(i) + 20, .y = 320.f + 12 * float(i)});
        // The name is captured by value, because the function runs after this loop has ended.
        game.rooms["CUARTO_" + end] = [end] {
            for (int i = 0; i < things; ++i) {
                const std::string number = std::to_string(i);
                Item* item =
                    Engine::CreateItem("mcCosa" + number, "COSA" + number + "_" + end, "W", "Una cosa");
                for (int language = 0; language < 6; ++language) item->AddTranslation("One thing or another");
                // Four flows of four tasks make 16 tasks for a thing, 11,424 in all rooms.
                for (const char* trigger : {"MOUSE", "LLAVE", "MAZO", "SOGA"}) {
                    Friend* flow = item->AddFriend(trigger);
                    // The last argument names the task that comes before, so the four form a chain
                    // from START to LISTO.
                    flow->AddTask("CAMINAR", WALK, CLICKED_ITEM, "", START);
                    flow->AddTask("ABRE", ITEM, PLAY_LABEL, "", "CAMINAR")->Label = "Abre";
                    flow->AddTask("MENSAJE", PANEL, "", "Es una cosa como las otras", "ABRE");
                    flow->AddTask("LISTO", FLAG, ADD, "ABIERTA_" + number, "MENSAJE");
                }
            }
            Friend* events = Engine::CreateItem(nullptr, "DELAY_" + end, "D")->AddFriend("PELIGRO");
            // Five more tasks in each room, 255 in all; the first alone hangs on START.
            for (int i = 0; i < 5; ++i)
                events->AddTask("PELIGRO" + std::to_string(i), EVENT, HAVE_ACTION, "", i ? "" : START);
            // 30 lines in each of 51 rooms are 1,530 lines of dialogue.
            for (int i = 0; i < 30; ++i) {
                auto line = std::make_unique<Block>(end + std::to_string(i), "TOBAL_" + end, "", "B");
                line->Text = "¿Y esto qué es?";
                Engine::DialogAdmin->AddBlock(std::move(line));
            }
        };
    }
}
