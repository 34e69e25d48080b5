/*
 * Makes and finds counters by name in the shared Engine::Counters; an unknown family is never
 * complete.
 */
#include "engine/inventory/ItemCounter.h"

#include "engine/state/EngineState.h"

ItemCounter* Engine::AddCounter(std::string_view name) { return Engine::Counters.make(name); }

ItemCounter* Engine::FindItemCounter(std::string_view name) {
    return Counters.first([name](const ItemCounter& counter) { return counter.Name == name; });
}

// A counter fresh from its constructor has 0 of 0, and so counts as complete.
bool Engine::FamilyIsComplete(std::string_view name) {
    const ItemCounter* counter = FindItemCounter(name);
    return counter && counter->IsComplete();
}
