/*
 * Turns scenes, scene groups, sort rules and mini-games into texts and back, with one table of
 * fields for each type. Each save method hands its object and table to saved::write, and the load
 * method beside it hands the same table to saved::read and passes on its answer. To keep one more
 * field, it is enough to add a row, but that changes the format.
 */
#include "engine/depth/SortRule.h"
#include "engine/flow/Task.h"
#include "engine/people/SceneGroup.h"
#include "engine/save/SavedFields.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"

// What saved games keep of scenes, their groups and sort rules, and of mini-games. The order of rows is their
// format.

namespace {

// The rows of mcBlockWalk and PrevCharacter hold places in the order, with nullptr as the value
// given for them. EventTasks has two rows, and the COUNTED one has to stay ahead of the WRITTEN
// one.
constexpr Field<Scene> fieldsOfScene[] = {
    WRITTEN(Scene, Mapped),
    KEPT(Scene, nVisibleChars),
    KEPT(Scene, MaxDepth),
    KEPT(Scene, AmbientalSound),
    UNUSED(Scene, mcBlockWalk, nullptr),
    COUNTED(Scene, EventTasks),
    WRITTEN(Scene, EventTasks),
    KEPT(Scene, CurrentY),
    KEPT(Scene, CurrentX),
    KEPT(Scene, CurrentXScale),
    KEPT(Scene, CurrentYScale),
    KEPT(Scene, InZoom),
    KEPT(Scene, CurCharacterItem),
    KEPT(Scene, Personaje),
    WRITTEN(Scene, nCols),
    WRITTEN(Scene, nRows),
    KEPT(Scene, CurCharacter),
    UNUSED(Scene, PrevCharacter, nullptr),
    KEPT(Scene, NewVersionSube),
    KEPT(Scene, TunedSorted),
};

constexpr Field<SceneGroup> fieldsOfSceneGroup[] = {
    KEPT(SceneGroup, CurrentScene),
    KEPT(SceneGroup, PreviousScene),
};

// The order runs along each line and then down, so Strict is the fourth row.
constexpr Field<SortRule> fieldsOfSortRule[] = {
    KEPT(SortRule, Activated), KEPT(SortRule, Enabled),         KEPT(SortRule, HasFrontCompuesto),
    KEPT(SortRule, Strict),    KEPT(SortRule, ProcessAllItems),
};

// The bounds are 101 and 104, so a state added to MiniGame outside them needs this row changed
// too.
constexpr Field<MiniGame> fieldsOfMiniGame[] = {
    WITHIN(MiniGame, State, 101, 104),
};

}  // namespace

std::string SaveCodec::saveScene(const Scene& scene) { return saved::write(scene, fieldsOfScene); }
bool SaveCodec::loadScene(std::string_view text, Scene& scene) {
    return saved::read(text, scene, fieldsOfScene);
}

std::string SaveCodec::saveSceneGroup(const SceneGroup& group) {
    return saved::write(group, fieldsOfSceneGroup);
}
bool SaveCodec::loadSceneGroup(std::string_view text, SceneGroup& group) {
    return saved::read(text, group, fieldsOfSceneGroup);
}

std::string SaveCodec::saveSortRule(const SortRule& rule) { return saved::write(rule, fieldsOfSortRule); }
bool SaveCodec::loadSortRule(std::string_view text, SortRule& rule) {
    return saved::read(text, rule, fieldsOfSortRule);
}

std::string SaveCodec::saveMiniGame(const MiniGame& game) { return saved::write(game, fieldsOfMiniGame); }
bool SaveCodec::loadMiniGame(std::string_view text, MiniGame& game) {
    return saved::read(text, game, fieldsOfMiniGame);
}

// Joins the names in a fixed order of tables: scenes, groups, sort rules, mini-games. A table for
// a further type has to be added here by hand.
std::string SaveCodec::fieldNamesOfScenes() {
    return saved::namesOf(fieldsOfScene) + saved::namesOf(fieldsOfSceneGroup) +
           saved::namesOf(fieldsOfSortRule) + saved::namesOf(fieldsOfMiniGame);
}
