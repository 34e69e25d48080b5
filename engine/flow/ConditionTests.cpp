/*
 * Decides whether one term of a condition, such as HAVE@FLAG, holds at this moment. The
 * constructor splits the term and expands its argument, then holds finds the name in the table and
 * calls the function beside it. The functions read the engine's global state, the current scene
 * and the task and branch that the term belongs to. What they can't find mostly makes a test fail,
 * often together with its opposite, so a NOT test can't simply be replaced by negating the other.
 */
#include "engine/flow/ConditionTests.h"

#include <algorithm>
#include <cmath>

#include "engine/flow/ConditionCodes.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

using Test = ConditionTest;

// Needs a current scene. The hero may be missing, so whoever calls hero() has to check it.
Scene& scene() { return *Engine::curScene; }
Clip* hero() { return scene().Personaje; }

// A single lock is enough, even one that concerns just one item in one of the lists.
bool anyInputIsLocked() {
    return Engine::WalkBlocked || Engine::MenuSceneBlocked || Engine::InventoryBlocked ||
           Engine::SceneDragBlocked || Engine::InventoryDragBlocked || !Engine::DisabledMenuItems.empty() ||
           !Engine::NotDraggableItems.empty() || !Engine::DisabledSceneDragItems.empty() ||
           !Engine::DisabledInventoryDragItems.empty();
}

bool isFrozen(const Test& test) {
    const Item* item = Engine::FindItem(test.upper);
    if (!item)
        Main::Log("IS_FROZEN No existe el item: " + test.upper + " en la escena actual!!!!! REVISAR!!!");
    return item && item->Frozen;
}

// Is the item's clip mirrored, compared with how it was made?
bool isMirrored(const Test& test, bool mirrored) {
    // Equal signs give a positive product: made at -1 and now at -1 is 1, so not mirrored. Without
    // the item or its clip the answer is false, whichever way the question was put.
    const Item* item = Engine::FindItem(test.upper);
    return item && item->mc && (item->mc->scaleX() * item->StartXScale > 0) != mirrored;
}

bool facesAsAsked(const Test& test) {
    const Texts parts = Engine::Split(test.text, "=");
    if (parts.size() != 2) return false;
    const Item* item = scene().itemByClipName(parts[0]);
    if (!item) Main::Log("FATAL ERROR!!! ... el caracter : " + parts[0] + " no existe en la escena actual");
    return item && item->mc->get(property::Facing).text() == parts[1];
}

bool variableCompares(const Test& test) {
    // Longer operators have to come before those they contain. ORO>=5 is cut at >= into ORO and 5;
    // if > were tried first, the right side would be =5.
    for (std::string_view sign : {"!=", ">=", "<=", ">", "<", "==", "="}) {
        const size_t at = test.text.find(sign);
        if (at == test.text.npos) continue;
        const Value variable = Engine::GetDynVar(test.text.substr(0, at), &test.task);
        if (!variable.isSet()) return sign == "!=";  // it is no number, and equals nothing
        return Engine::CompareValues(Engine::ExpandText(variable.text(), &test.task), sign,
                                     Engine::ExpandText(test.text.substr(at + sign.size()), &test.task));
    }
    Main::Log("No se detectó el operador de la condicional de variable: " + test.text);
    return false;
}

bool variableEquals(const Test& test, const std::string& assignment) {
    // The cut is at the first equals sign, so the value may contain more of them. Without one the
    // answer is false, which makes DYNVAR_ISNOT hold.
    const size_t at = assignment.find('=');
    if (at == assignment.npos) return false;
    return stage::looselyEqual(Engine::GetDynVar(assignment.substr(0, at), &test.task),
                               Engine::ExpandText(assignment.substr(at + 1), &test.task));
}

// A missing clip is neither walkable nor unwalkable: both questions get false. What counts is the
// floor under the clip's origin, not under its whole area.
bool isWalkable(const Clip* clip, bool walkable) {
    if (!clip) return false;
    const Point point = originOf(clip);
    return scene().PointIsWalkable(point.x, point.y, false) == walkable;
}

Clip* targetOfItem(const Test& test) {
    const Item* item = Engine::FindItem(test.upper, &test.task);
    return item ? childOf(item->mc, "mcTarget") : nullptr;
}

Clip* characterOf(const Test& test) {
    // The hero stands in only when the branch names nobody. A name that isn't found gives null,
    // not the hero.
    if (test.branch.CharacterName.empty()) return hero();
    const Item* character = Engine::FindItem(test.branch.CharacterName, &test.task);
    return character ? character->mc : nullptr;
}

bool areClose(const Test& test, const Clip* a, const Clip* b) {
    // Each axis has its own limit, and the limit itself still counts: with DeltaX 10, x 100 and x
    // 110 are close, 100 and 111 are not.
    return a && b && std::abs(a->x() - b->x()) <= test.branch.DeltaX &&
           std::abs(a->y() - b->y()) <= test.branch.DeltaY;
}

Clip* zoneOf(const Test& test) {
    // The branch's own clips go before the argument, which is looked up as written, without
    // expansion.
    for (const std::string_view path :
         {std::string_view(test.branch.MovieName), std::string_view(test.branch.MovieA), test.written})
        if (Clip* zone = test.task.FindClip(path)) return zone;
    return nullptr;
}

bool characterIsInZone(Test& test, bool wanted) {
    const Clip* zone = zoneOf(test);
    if (!zone) {
        Main::Log("WARNING!!: La zona: " + std::string(test.written) + " de la tarea: " + test.task.ID +
                  " no existe en la escena: " + scene().Name);
        // Lets the caller tell a missing zone from a plain no, since the result is false for
        // HIT_CHAR and DONTHIT_CHAR alike.
        test.zoneMissing = true;
        return false;
    }
    const Clip* character = characterOf(test);
    if (!character) return false;
    const bool named = !test.branch.CharacterName.empty();
    // Only HIT_CHAR with a named character asks for the scene, so that someone who is in another
    // room doesn't count as standing in this zone.
    if (wanted && named && Engine::SceneOfCharacter(character->name()) != &scene()) return false;
    return zone->hitsShape(originOf(character)) == wanted;
}

bool mouseIsOver(const Test& test, bool wanted) {
    const Clip* zone = zoneOf(test);
    if (!zone) {
        Main::Log("NO SE HA DEFINIDO EL MOVIE PARA " + std::string(test.name) + " !!!!!!");
        return false;
    }
    // Normally the point where the mouse was last released counts, not where the pointer is now;
    // UseLiveMouse switches to the latter.
    const Point click{Engine::ReleaseXMouse, Engine::ReleaseYMouse};
    return zone->hitsShape(test.branch.UseLiveMouse ? Main::_stage->pointer() : click) == wanted;
}

// How many places above the character the branch's item is drawn; unset when one of them is missing
std::optional<int> placesAbove(const Test& test) {
    if (test.branch.ItemName.empty()) return {};
    const Item* item = Engine::FindItem(test.branch.ItemName, &test.task);
    const Clip* character = characterOf(test);
    if (!item || !item->mc || !character) return {};
    // The higher index is drawn on top: item at 7 and character at 5 give 2. The number means
    // something only if both have the same parent.
    const auto place = [](const Clip* clip) { return clip->parent() ? clip->parent()->indexOf(clip) : -1; };
    return place(item->mc) - place(character);
}

bool menuStateIs(const Test& test) {
    if (test.text == ENABLED) return !Engine::MenuSceneBlocked;
    if (test.text == DISABLED) return Engine::MenuSceneBlocked;
    // An argument other than these two makes the condition hold.
    return true;
}

// holds takes the test unconst because characterIsInZone writes zoneMissing into it.
struct Entry {
    std::string_view name;
    bool (*holds)(Test&);
};

const Entry tests[] = {
    // Flags, items and variables
    {HAVE, [](Test& t) { return Engine::HasFlag(t.upper); }},
    {DONTHAVE, [](Test& t) { return !Engine::HasFlag(t.upper); }},
    {HAVE_FAMILY, [](Test& t) { return Engine::FamilyIsComplete(t.upper); }},
    {DONTHAVE_FAMILY, [](Test& t) { return !Engine::FamilyIsComplete(t.upper); }},
    {CURCHAR_HAS_ITEM,
     [](Test& t) { return hero() && Inventario::ownsItem(hero()->name(), Engine::FindItem(t.text)); }},
    {DYNVAR, [](Test& t) { return variableCompares(t); }},
    {DYNVAR_IS, [](Test& t) { return variableEquals(t, upperCase(t.written)); }},
    {DYNVAR_ISNOT, [](Test& t) { return !variableEquals(t, t.upper); }},
    // Friends
    {FREE_FLOW_RUNNING, [](Test&) { return !Engine::FreeFlows.empty(); }},
    {CURDELAY_IS, [](Test& t) { return Engine::curFlowFriend && Engine::curFlowFriend->Name == t.text; }},
    {CANCELED_DELAY_IS, [](Test& t) { return Engine::FlowAux && Engine::FlowAux->Name == t.text; }},
    {TARGET_ITEM, [](Test& t) { return t.task.Flow->TargetItem && t.task.Flow->TargetItem->ID == t.text; }},
    {DRAGGED_ITEM, [](Test& t) { return t.task.Flow->DragItem && t.task.Flow->DragItem->ID == t.text; }},
    {TIMER_RUNNING, [](Test&) { return Engine::TimerRunning; }},
    // Scenes
    {IN_SCENE, [](Test& t) { return scene().Name == t.upper; }},
    {NOT_IN_SCENE, [](Test& t) { return scene().Name != t.upper; }},
    {PREVIOUS_SCENE, [](Test& t) { return Engine::PrevScene && Engine::PrevScene->Name == t.upper; }},
    {IN_SCENE_FAMILY, [](Test& t) { return scene().SceneFamily == t.upper; }},
    {NOT_IN_SCENE_FAMILY, [](Test& t) { return scene().SceneFamily != t.upper; }},
    // Characters
    {CHARACTER_IN_CURSCENE, [](Test& t) { return Engine::SceneOfCharacter(t.text) == &scene(); }},
    {CHARACTER_NOTIN_CURSCENE,
     [](Test& t) {
         // An unknown whereabouts is not the same as being elsewhere, hence the check for null.
         const Scene* where = Engine::SceneOfCharacter(t.text);
         return where && where != &scene();
     }},
    {CURCHAR_IS, [](Test& t) { return hero() && hero()->name() == t.text; }},
    {CURCHAR_ISNOT, [](Test& t) { return !hero() || hero()->name() != t.text; }},
    {CURCHAR_IS_VISIBLE, [](Test&) { return hero() && hero()->visible(); }},
    {CURCHAR_IS_NOT_VISIBLE, [](Test&) { return hero() && !hero()->visible(); }},
    {IS_FROZEN, [](Test& t) { return isFrozen(t); }},
    {CHAR_ORIENTATION, [](Test& t) { return facesAsAsked(t); }},
    {CHAR_POSITION, [](Test& t) { return facesAsAsked(t); }},
    {ORIENTATION_DESIGN, [](Test& t) { return isMirrored(t, false); }},
    {NOT_ORIENTATION_DESIGN, [](Test& t) { return isMirrored(t, true); }},
    // Places
    {MOVIE_IS_WALKABLE, [](Test& t) { return isWalkable(scene().findClip(t.text), true); }},
    {MOVIE_ISNOT_WALKABLE, [](Test& t) { return isWalkable(scene().findClip(t.text), false); }},
    {TARGETITEM_IS_WALKABLE, [](Test& t) { return isWalkable(targetOfItem(t), true); }},
    {TARGETITEM_ISNOT_WALKABLE, [](Test& t) { return isWalkable(targetOfItem(t), false); }},
    {MATCHXY_CHAR, [](Test& t) { return areClose(t, childOf(scene().Movie, t.text), characterOf(t)); }},
    {MATCHXY_MOVIES,
     [](Test& t) { return areClose(t, t.task.FindClip(t.branch.MovieA), t.task.FindClip(t.branch.MovieB)); }},
    {HIT_CHAR, [](Test& t) { return characterIsInZone(t, true); }},
    {DONTHIT_CHAR, [](Test& t) { return characterIsInZone(t, false); }},
    {DEPTH_ITEM_GREATER_THAN_CHAR, [](Test& t) { return placesAbove(t).value_or(-1) >= 0; }},
    {DEPTH_ITEM_LESS_THAN_CHAR, [](Test& t) { return placesAbove(t).value_or(1) <= 0; }},
    // The mouse
    {MOUSE_OVER_MOVIE, [](Test& t) { return mouseIsOver(t, true); }},
    {MOUSE_NOT_OVER_MOVIE, [](Test& t) { return mouseIsOver(t, false); }},
    {MOUSE_IS_BLOCKED, [](Test&) { return anyInputIsLocked(); }},
    {MOUSE_STATE_GLOBAL, [](Test&) { return !Engine::MouseStateCharacterMode; }},
    {MOUSE_STATE_CHARACTER, [](Test&) { return Engine::MouseStateCharacterMode; }},
    {MENUSCENE_STATE, [](Test& t) { return menuStateIs(t); }},
    // The machine
    {LANGUAGE_IS, [](Test& t) { return upperCase(Main::Language) == t.text; }},
    {HAVE_TOUCH_SCREEN, [](Test&) { return Engine::TouchMode; }},
    {HAVE_MOBILE_DEVICE, [](Test&) { return Main::isMobileApp; }},
    {HAVE_SOUND_ENABLED, [](Test&) { return Engine::AudioDetected; }},
    {TEST_VERSION, [](Test&) { return Main::TestVersion; }},
};

// Gives null for an unknown name, which exists reports as false and holds takes as true.
const Entry* findTest(std::string_view name) {
    const auto found = std::ranges::find(tests, name, &Entry::name);
    return found == std::end(tests) ? nullptr : found;
}

}  // namespace

// HAVE@FLAG gives the name HAVE and the argument FLAG. A term without @ is all name, and its
// argument fields stay as they are by default.
ConditionTest::ConditionTest(const Task& itsTask, const TaskBranch& itsBranch, std::string_view term)
    : task(itsTask), branch(itsBranch), name(term.substr(0, term.find('@'))) {
    if (name.size() == term.size()) return;
    written = term.substr(name.size() + 1);
    // For DYNVAR_IS only written is filled, so its entry in the table has to work from that and
    // not from text or upper.
    if (name == DYNVAR_IS) return;  // it expands the value alone
    argument = Engine::ExpandText(written, &task);
    text = argument.text();
    upper = upperCase(text);
}

bool ConditionTest::exists(std::string_view name) { return findTest(name); }

bool ConditionTest::holds() {
    const Entry* test = findTest(name);
    // A name that isn't in the table doesn't block the condition. Call exists first where an
    // unknown name has to be noticed.
    return !test || test->holds(*this);
}
