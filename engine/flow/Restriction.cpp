/*
 * Keeps the ids of items that a restriction leaves alone, stored in capitals so that case doesn't
 * matter. Adding and removing compare whole entries, while MatchRestrictionException, which
 * InitTasks asks, also reads wildcards.
 */
#include "engine/flow/Restriction.h"

#include <algorithm>

#include "engine/state/EngineState.h"
#include "engine/state/Words.h"

void Engine::AddRestrictionException(std::string_view itemId) {
    if (!IsRestrictionException(itemId)) RestrictionExceptions.add(upperCase(itemId));
}

void Engine::RemoveRestrictionException(std::string_view itemId) {
    // A wildcard entry goes only by its own text: removing "FLECHA1" leaves "FLECHA%" in the list.
    for (std::string& exception : RestrictionExceptions)
        if (exception == upperCase(itemId)) exception.clear();  // it keeps its place
}

bool Engine::IsRestrictionException(std::string_view itemId) {
    return RestrictionExceptions.contains(upperCase(itemId));
}

// "FLECHA%" stands for all ids that begin so.
bool Engine::MatchRestrictionException(std::string_view itemId) {
    const std::string id = upperCase(itemId);
    return std::any_of(RestrictionExceptions.begin(), RestrictionExceptions.end(),
                       [&](const std::string& one) {
                           // In "FLECHA%" the sign is at position 6, so the first six letters are
                           // compared.
                           const size_t wildcard = one.find('%');
                           return wildcard == one.npos ? id == one : id.starts_with(one.substr(0, wildcard));
                       });
}
