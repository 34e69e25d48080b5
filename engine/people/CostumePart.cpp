/*
 * Turns a condition's text into a list of tests and shows or hides a part of a clip by them. The
 * constructor parses the text once, and all tests must hold.
 */
#include "engine/people/CostumePart.h"

#include "engine/flow/ConditionCodes.h"
#include "engine/people/Facings.h"
#include "engine/state/Engine.h"

namespace {

bool holds(const CostumePart::Test& test, const Clip* clip) {
    if (test.test == HAVE) return Engine::HasFlag(test.argument);
    if (test.test == DONTHAVE) return !Engine::HasFlag(test.argument);
    // An unknown test holds, and so does FLIP with an unknown argument. A scale of 0 fits both
    // directions, while FLIP without a clip fails.
    if (test.test != FLIP) return true;
    if (!clip) return false;
    if (test.argument == POSITIVE) return clip->scaleX() >= 0;
    return test.argument != NEGATIVE || clip->scaleX() <= 0;
}

}  // namespace

CostumePart::CostumePart(std::string_view moviePath, std::string_view condition)
    : MoviePath(moviePath), FlagName(condition) {
    parseCondition();
}

void CostumePart::parseCondition() {
    Branches.clear();
    // "FLIP@negative" becomes the test FLIP with NEGATIVE; only the argument is put in capitals.
    for (const std::string& term : Engine::Split(FlagName, ";")) {
        const size_t at = term.find('@');
        if (at == term.npos)
            Branches.add({std::string(HAVE), upperCase(term)});
        else
            Branches.add({term.substr(0, at), upperCase(term.substr(at + 1))});
    }
}

bool CostumePart::CheckConditions(const Clip* clip) const {
    for (const Test& test : Branches)
        if (!holds(test, clip)) return false;
    return true;
}

void CostumePart::showIn(Clip* wearer, bool shown) const {
    Clip* part = descendantOf(wearer, MoviePath);
    if (part && part->visible() != shown) part->setVisible(shown);
}
