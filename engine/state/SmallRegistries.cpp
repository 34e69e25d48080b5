/*
 * Finds or makes line groups and counters, and holds small helpers for the mouse block,
 * characters, comparisons, texts and frame labels. Lookups answer null for an unknown name, so
 * callers must test the result.
 */
#include "engine/inventory/ItemCounter.h"
#include "engine/people/MovieCharacter.h"
#include "engine/state/Engine.h"
#include "engine/talk/LineGroup.h"

LineGroup* EngineInterface::GetLineGroup(std::string_view name) {
    // Looking first keeps each name to one group. The list owns a new group, and the caller gets a
    // plain pointer that it must not delete.
    if (LineGroup* group = FindLineGroup(name)) return group;
    return Engine::LineGroups.emplace_back(std::make_shared<LineGroup>(name)).get();
}

LineGroup* EngineInterface::FindLineGroup(std::string_view name) {
    for (const auto& group : Engine::LineGroups)
        if (group->Name == name) return group.get();
    return nullptr;
}

ItemCounter* EngineInterface::AddCounter(std::string_view name) { return Engine::Counters.make(name); }

void EngineInterface::BlockMouse() { Engine::MouseBlocked = true; }
void EngineInterface::UnblockMouse() { Engine::MouseBlocked = false; }

Scene* EngineInterface::SceneOfCharacter(std::string_view clipName) {
    const MovieCharacter* character = clipName.empty() ? nullptr : Engine::FindMovieCharacter(clipName);
    return character ? character->CurrentScene : nullptr;
}

// Words are no numbers, so a word is different even from itself.
bool EngineInterface::CompareValues(const Value& left, std::string_view sign, const Value& right) {
    if (sign == "=" || sign == "==") return looselyEqual(left, right);
    const double a = left.number(), b = right.number();
    if (sign == ">") return a > b;
    if (sign == "<") return a < b;
    if (sign == ">=") return a >= b;
    if (sign == "<=") return a <= b;
    // A sign that is none of those above gives false, whatever the values are.
    return sign == "!=" && a != b;
}

std::string EngineInterface::ReplaceAll(std::string_view text, std::string_view search,
                                        std::string_view replacement) {
    // Split() would find an empty search text at the same place for ever.
    if (search.empty()) return std::string(text);
    std::string replaced;
    for (const std::string& piece : Engine::Split(text, search)) replaced.append(piece).append(replacement);
    // Each piece got a replacement after it, the last one too, which is cut off here: "a-b" with
    // "+" for "-" grows to "a+b+" and ends as "a+b".
    replaced.resize(replaced.size() - replacement.size());
    return replaced;
}

bool EngineInterface::HasFrameLabel(const Clip* clip, std::string_view label) {
    return clip && clip->hasLabel(label);
}
