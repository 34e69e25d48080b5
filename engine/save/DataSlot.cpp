/*
 * Registers named data slots and looks up their numbers by a search through the list; a miss is
 * logged and answered with 0.
 */
#include "engine/save/DataSlot.h"

#include "engine/state/EngineState.h"
#include "engine/state/Main.h"

DataSlot* Engine::AddData(std::string_view name) { return DataSlots.make(name); }

int Engine::FindDataIndex(std::string_view name) {
    if (const DataSlot* slot = DataSlots.first([name](const DataSlot& one) { return one.Name == name; }))
        return slot->Index;
    Main::Log("No se encontró el elemento Data : " + std::string(name));
    return 0;
}
