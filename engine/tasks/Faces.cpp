/*
 * Turns characters to a side and changes the face they wear. The table at the end ties each task
 * code to its functions: `made` copies the task's value into Position or Expresion, and `start`
 * does the work later and finishes the task. Orientation and watching first stand the character on
 * a side and then call Task::ApplyExpression, which chooses a face and puts it on the clip. Locked
 * and normal faces are kept in the items, so they outlast the task that set them.
 */
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// Which way people look, and with what face.

namespace {

// A missing clip, or a facing that is neither LEFT nor RIGHT, gives `otherwise`.
std::string oppositeSide(const Clip* other, const std::string& otherwise) {
    const std::string facing = other ? other->get(property::Facing).text() : "";
    if (facing == LEFT) return std::string(RIGHT);
    return facing == RIGHT ? std::string(LEFT) : otherwise;
}

void PerformOrientation(Task& task) {
    Item* item = task.ItemCharacter;
    // Without a CharacterName the current character of the scene takes the place of whatever
    // ItemCharacter held.
    if (task.CharacterName.empty() && Engine::curScene) item = Engine::curScene->CurCharacterItem;
    if (!item || !item->Scene) {
        Main::Log(task.CharacterName.empty()
                      ? "FATAL ERROR: Engine.curScene.CurCharacterItem es undefined!!!!!"
                      : "FATAL ERROR: No se encontró al caracter: " + task.CharacterName +
                            " al parecer no existe!!!!!");
        return task.Finish();
    }
    // The computed side overwrites task.Position, so the side the task already had serves as the
    // fallback.
    if (task.SubType == DYNAMIC && task.PositionType == LATERAL_OPPOSITE) {
        const Item* other = Engine::FindItem(task.ItemName, &task);
        task.Position = oppositeSide(other ? other->mc.get() : nullptr, task.Position);
    }
    // The cells under the base are released before the turn and blocked again after it, since a
    // turned character may cover other cells. ReScanBase asks for the base to be read anew.
    if (task.RefreshTerrain()) {
        Engine::BlockItemBase(item->Scene, item, false, true);
        item->ReScanBase = true;
    }
    item->Scene->StandCharacter(task.Position, item, true);
    if (task.RefreshTerrain()) blockBaseAgain(item);
    task.SortDepthsSoon();
    // The empty expression leaves the choice to ApplyExpression, which starts with the task's own
    // Expresion.
    task.ApplyExpression({}, false, item);
    task.Finish();
}

void endOrientation(Task& task) { task.SortDepthsSoon(); }

// `locked` false clears an earlier lock. The item must have a clip, which PerformExpression checks
// first.
void setNormalFace(Item& item, const std::string& face, bool locked) {
    item.LockedExpresion = locked ? face : "";
    item.NormalExpresion = face;
    item.mc->set(property::Expresion, face);
}

void PerformExpression(Task& task) {
    if (task.CharacterMovieName.empty() && task.ItemCharacter && task.ItemCharacter->mc)
        task.CharacterMovieName = task.ItemCharacter->mc->name();
    const std::string name = Engine::ExpandText(task.CharacterMovieName, &task).text();
    const bool locks = task.SubType == LOCK;
    // ApplyExpression below reads Expresion, so unlocking has to replace it before that call.
    if (task.SubType == UNLOCK) task.Expresion = "Normal";
    if (locks || task.SubType == UNLOCK)
        for (Item* item : Engine::Items)  // he has a clip in each room
            if (item->mc && item->mc->name() == name)
                setNormalFace(*item, locks ? task.val.text() : "Normal", locks);

    task.ApplyExpression();
    task.Finish();
}

void takePosition(Task& task) {
    task.Position = task.val.text();
    task.pRefreshTerrain = true;
}

void takeFace(Task& task) { task.Expresion = task.val.text(); }

// ---- What no room uses yet ----

Item* findWatcher(const Task& task) {
    // The first name given decides alone: a clip name that leads nowhere does not fall back on
    // CharacterName or the current character.
    const Scene* current = Engine::curScene;
    if (!task.CharacterMovieName.empty())
        return itemOf(childOf(current ? current->Movie : nullptr, task.CharacterMovieName));
    if (!task.CharacterName.empty()) return Engine::FindItem(task.CharacterName, &task);
    return current ? current->CurCharacterItem : nullptr;
}

// The side to which he looks, empty when there is nothing to look at
std::string findSide(const Task& task, const Item& watcher) {
    if (task.SubType == ITEM) {
        const Item* target = Engine::FindItem(task.ItemName, &task);
        return target && target->mc ? Engine::GetFacingToTarget(watcher.mc, target) : "";
    }
    Clip* target = nullptr;
    if (task.SubType == MOVIE) target = task.FindClip(task.MovieName);
    if (task.SubType == CHARACTER) {
        target = childOf(watcher.Scene->Movie, task.TargetCharacterMovieName);
        // A character is looked at by his base where he has one, so the side comes from where he
        // stands and not from his whole clip.
        if (Clip* base = childOf(target, "mcBase")) target = base;
    }
    return target ? Engine::GetFacingToTarget(watcher.mc, target) : "";
}

void PerformWatch(Task& task) {
    Item* watcher = findWatcher(task);
    // findSide uses the watcher's clip and scene unchecked, so both are tested here. An empty side
    // leaves his stance and face alone.
    const std::string side = watcher && watcher->mc && watcher->Scene ? findSide(task, *watcher) : "";
    if (!side.empty()) {
        watcher->Scene->StandCharacter(side, watcher, true);
        task.ApplyExpression({}, false, watcher);
    }
    task.Finish();
    task.SortDepthsSoon();
}

}  // namespace

// Puts the right face on a character: the one asked for, else the task's, the one that he wears, or his usual
// one. `keep`: one that is asked for stays when he next stands still.
void Task::ApplyExpression(std::string_view expression, bool keep, ::Item* item) {
    // In a walk to a character, CharacterName is not used to find whose face changes; the current
    // character gets it.
    if (!item && !CharacterName.empty() && !(Type == WALK && SubType == CHARACTER)) {
        item = Engine::FindItem(CharacterName, this);
        if (!item) return Main::Log("3.El item : " + CharacterName + " NO EXISTE!!!!!!!!");
    }
    if (!item && Engine::curScene) item = Engine::curScene->CurCharacterItem;
    if (!item || !item->mc) return;

    Clip* clip = item->mc;
    // The head hangs either on the clip itself or inside its mcGraph. From here on, `clip` is the
    // one of the two that is used, also for reading the face property.
    if (!clip->child("mcCabeza")) clip = clip->find("mcGraph");
    if (!clip)
        return Main::Log(
            "FATAL ERROR !!!! EL mcGraph es UNDEFINED, seguro se ha creado un movie de nombre "
            "mcGraph en el character: " +
            item->mc->name() + " : entre a editar el movie y ejecute el comando: ScanGraph");

    std::string face(expression);
    // With nothing asked for and an empty Expresion, the clip's own property is tried, and
    // NormalExpresion last.
    if (face.empty()) face = Expresion.empty() ? clip->get(property::Expresion).text() : Expresion;
    if (face.empty()) face = item->NormalExpresion;
    // An empty `expression` goes through wearFace even when `keep` is false; only a face asked for
    // by name without `keep` is merely shown.
    if (keep || expression.empty())
        (void)wearFace(item, clip, face);  // not every head has every face
    else
        (void)showFace(item, clip, face);
    if (item->IsCharacter) Engine::NotifyEvent("APPLY_EXPRESION", false, item->MovieCharacter);
}

// In WATCH, ItemName is the thing looked at and not the one who turns, hence itemIsGoal.
const TaskTypes faceTasks = {
    {.code = ORIENTATION,
     .start = PerformOrientation,
     .end = endOrientation,
     .made = takePosition,
     .turnsByItself = true},
    {.code = EXPRESSION, .start = PerformExpression, .made = takeFace},
    // No room uses this yet.
    {.code = WATCH, .start = PerformWatch, .itemIsGoal = true},
};
