/*
 * Keeps named groups of lines and hands out their variants in turn, starting over after the last.
 * With repeat rules, the shared tracker Engine::RepeatCombos decides whether a line is due and
 * whether another group says it.
 */
#include "engine/talk/LineGroup.h"

#include "engine/inventory/AttemptTracker.h"
#include "engine/state/Engine.h"
#include "engine/state/Random.h"

LineVariant* LineGroup::AddVariant(std::string_view text, std::string_view expression,
                                   std::string_view position) {
    return Variants.emplace_back(std::make_unique<LineVariant>(text, expression, position)).get();
}

// With four variants, a random 0.6 gives int(2.4), which is index 2.
void LineGroup::randomize() { index = int(Random::next() * double(Variants.size())); }

void LineGroup::advance() {
    if (++index >= int(Variants.size())) index = 0;
}

// With repeat rules most attempts pass without a remark, and somebody who insists hears another group.
const LineVariant* LineGroup::NextVariant() {
    AttemptTracker* tracker = UseRepeatRules ? Engine::RepeatCombos.get() : nullptr;
    if (tracker && Engine::TrackRepeatCounter) {
        // Too few attempts give the empty line, not null, and the group doesn't move on.
        if (tracker->Attempts < tracker->AttemptsPerRemark) return Engine::EmptyTextLine.get();
        LineGroup* fallback =
            tracker->Repeats > tracker->MaxRepeats ? Engine::FindLineGroup(FallbackGroup) : nullptr;
        // A group that names itself as fallback goes on with its own lines; otherwise it would
        // call itself without end.
        if (fallback && fallback != this) return fallback->NextVariant();
    }
    if (Variants.empty()) return nullptr;
    const LineVariant* line = Variants[size_t(index)].get();
    advance();
    // The count towards the next remark starts anew.
    if (tracker) tracker->Attempts = 0;
    return line;
}

LineGroup* Engine::GetLineGroup(std::string_view name) {
    if (LineGroup* group = FindLineGroup(name)) return group;
    return Engine::LineGroups.emplace_back(std::make_shared<LineGroup>(name)).get();
}

LineGroup* Engine::FindLineGroup(std::string_view name) {
    for (const auto& group : Engine::LineGroups)
        if (group->Name == name) return group.get();
    return nullptr;
}
