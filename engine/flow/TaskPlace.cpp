/*
 * Turns characters, lines up clips, starts a drag and ends the game. Turning and lining up end
 * with SortDepthsSoon, because a clip may now stand in front of others. Lookups that fail write to
 * the log and give null, and the steps after them skip what is missing. Some methods finish their
 * task first and do the work afterwards.
 */
#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Where characters and clips stand, what the player holds, and the end of the game.

namespace {

std::string oppositeSide(const Clip* other, const std::string& otherwise) {
    // A clip that looks LEFT gives RIGHT, and the reverse. Without a clip, or when it looks to the
    // front or back, the caller's own value is kept.
    const std::string facing = other ? other->get(mark::Facing).text() : "";
    if (facing == LEFT) return std::string(RIGHT);
    return facing == RIGHT ? std::string(LEFT) : otherwise;
}

// Who looks the way that somebody else does
struct Pair {
    Item* model = nullptr;
    Item* copy = nullptr;
};

Item* findCharacter(const std::string& name, const Task& task) {
    Item* item = Engine::FindItem(name, &task);
    if (item && item->mc && item->IsCharacter) return item;
    Main::Log("FATAL ERROR ... El item : " + name +
              (item ? " no es character... se detiene el engine!!!!!"
                    : " no existe ... se detiene el engine!!!!!"));
    return nullptr;
}

Item* ownerOf(const Clip* clip, const std::string& path) {
    Item* item = itemOf(clip);
    if (item && item->MovieCharacter) return item;
    Main::Log("FATAL ERROR ... El moviechar : " + (clip ? clip->name() : path) +
              " no existe ... se detiene el engine!!!!!");
    return nullptr;
}

void copyFacing(const Pair& pair) {
    // Accepts a half-filled pair, so callers can pass on failed lookups unchecked.
    if (!pair.model || !pair.copy || !pair.copy->Scene) return;
    const std::string facing = pair.model->mc->get(mark::Facing).text();
    if (facing.empty())
        return Main::Log("ERROR!!!! El caracter: " + pair.model->mc->name() +
                         " no tiene una ultima posición registrada (FRONT, LEFT, RIGHT, BACK)");
    pair.copy->Scene->StandCharacter(facing, pair.copy);
}

}  // namespace

void Task::PerformOrientation() {
    ::Item* item = ItemCharacter;
    // Without a CharacterName the scene's current character is meant; otherwise the task's
    // ItemCharacter is used.
    if (CharacterName.empty() && Engine::curScene) item = Engine::curScene->CurCharacterItem;
    if (!item || !item->Scene) {
        Main::Log(CharacterName.empty() ? "FATAL ERROR: Engine.curScene.CurCharacterItem es undefined!!!!!"
                                        : "FATAL ERROR: No se encontró al caracter: " + CharacterName +
                                              " al parecer no existe!!!!!");
        return Finish();
    }
    if (SubType == DYNAMIC && PositionType == LATERAL_OPPOSITE) {
        const ::Item* other = Engine::FindItem(ItemName, this);
        // Overwrites the task's own Position, which is also the fallback. If the other one looks
        // in neither side direction, a later run starts from the value left here.
        Position = oppositeSide(other ? other->mc.get() : nullptr, Position);
    }
    if (RefreshTerrain()) {
        // The cells must be released before the turn and blocked again after it, since the base
        // may have another shape in the new position.
        Engine::BlockItemBase(item->Scene, item, false, true);
        item->ReScanBase = true;
    }
    item->Scene->StandCharacter(Position, item, true);
    if (RefreshTerrain()) blockBaseAgain(item);
    SortDepthsSoon();
    ApplyExpression({}, false, item);
    Finish();
}

void Task::PerformFinishGame() {
    Finish();
    // Empty names fall back to a fixed label and scene, and sounds stop unless the task says
    // otherwise.
    Engine::EndLabel = EndLabel.empty() ? "Ganaste" : EndLabel;
    Engine::EndSceneName = EndSceneName.empty() ? "Scene2" : EndSceneName;
    Engine::StopAllTasks();
    Engine::FinishGame(StopAllSounds.value_or(true));
}

void Task::PerformStartDrag() {
    Finish();
    Engine::UnblockMouse();
    // -1 stands for no box, and then no drag starts. An empty SubType counts as CLICKED_ITEM.
    int box = -1;
    if (SubType.empty() || SubType == CLICKED_ITEM) box = Inventario::boxOfClip(Flow->DragMovie);
    if (SubType == ITEM) box = Inventario::boxOfItem(Engine::FindItem(ItemName, this));
    if (box >= 0) Inventario::startDrag(box, true);
}

void Task::PerformAlign() {
    Clip* from = nullptr;
    Clip* to = nullptr;
    if (SubType == POSITION_ITEM) {
        const Pair pair{findCharacter(ItemName, *this), findCharacter(TargetItemName, *this)};
        copyFacing(pair);
        // Here from stays null, so the X and Y lines below do nothing; to is set just for the
        // proximity check.
        if (pair.copy) to = pair.copy->mc;
    } else {
        from = FindClip(MovieName);
        to = FindClip(TargetMovieName);
        if (SubType == POSITION_MOVIE_CHAR)
            copyFacing({ownerOf(from, MovieName), ownerOf(to, TargetMovieName)});
    }
    if (from && to && (SubType == "X" || SubType == XY)) to->setX(from->x());
    if (from && to && (SubType == "Y" || SubType == XY)) to->setY(from->y());
    Finish();
    SortDepthsSoon();
    const ::Item* moved = itemOf(to);
    // If the task leaves it open, a character's clip gets the proximity check and another item's
    // does not. An explicit false stays false. The choice is stored, so the next run keeps it.
    if (!ProcessProximity && moved) ProcessProximity = moved->IsCharacter;
    if (to && ProcessProximity.value_or(false)) Engine::ProcessProximity(to, true);
}

// An event that fires makes way for its friend.
void Task::StopAfterTrigger() {
    // A free flow stops nobody. Otherwise all tasks stop, or with StopOnlyMainFlow just those of
    // the current friend, if there is one.
    if (LaunchAsFreeFlow) return;
    if (!StopOnlyMainFlow)
        Engine::StopAllTasks();
    else if (Engine::curFlowFriend)
        Engine::StopAllTasks(Engine::curFlowFriend);
}
