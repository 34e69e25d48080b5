/*
 * Reads the engine's global state and puts it into words, or into one number, without changing any
 * of it. whyHalted() looks at the game as a whole; whyBusy() asks it first and then goes on to
 * flows, covers, screens and dialogues, and the first obstacle found is the answer. An empty
 * string means there is none, which is all that isFree() tests. progress() stands apart: its sum
 * means nothing by itself and is only good for comparing with an earlier one.
 */
#include "host/script/Situation.h"

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"

namespace {

// All five must hold: a single enabled menu item or draggable item still leaves the player
// something to do.
bool everythingIsLocked() {
    return Engine::WalkBlocked && Engine::MenuSceneBlocked && Engine::EnabledMenuItems.empty() &&
           Engine::InventoryBlocked && Engine::DraggableItems.empty();
}

// The multiplication after the xor makes the order count, so two tasks that swap their states
// change the sum.
void mix(uint64_t& sum, uint64_t value) { sum = (sum ^ value) * 0x100000001b3; }

void mix(uint64_t& sum, const Friend& flow) {
    for (const Task* task : flow.Tasks) mix(sum, uint64_t(task->State));
}

}  // namespace

std::string whyHalted() {
    if (!Main::Root || Main::Root->frame() != Main::Root->labelFrame("BeginGame")) return "no game is on";
    if (Engine::GameState == Engine::STATE_LOADING) return "the game is loading";
    if (Engine::SavingGame) return "the game is being saved";
    return Engine::GameState == Engine::STATE_PAUSED ? "the game is paused" : "";
}

std::string whyBusy() {
    if (std::string halted = whyHalted(); !halted.empty()) return halted;
    if (const Friend* flow = Engine::curFlowFriend)
        return "the flow " + flow->Name + " of " + (flow->Item ? flow->Item->ID : "nobody") + " runs";
    if (Engine::FriendToLunch) return "the flow " + Engine::FriendToLunch->Name + " is about to run";
    // These covers are looked up by name each time, and count only while they are shown.
    for (const std::string_view cover : {"mcExit", "mcMenuInv", "mcMenuScene"})
        if (isShown(Main::child(cover))) return std::string(cover) + " is open";
    if (Engine::ScreenTask) return "the screen " + Engine::ScreenTask->MovieName + " is open";
    if (Engine::DialogTask) return "the dialogue " + Engine::DialogTask->BlockName + " runs";
    return Engine::MouseBlocked || everythingIsLocked() ? "nothing can be tapped" : "";
}

bool isFree() { return whyBusy().empty(); }

bool isSeen(std::string_view sceneId) {
    const Scene* scene = Engine::curScene;
    return Engine::GameState == Engine::STATE_RUNNING && scene && scene->Name == sceneId &&
           isShown(scene->Movie);
}

bool isHeld(const Item* item) { return item && item->InInventory && !item->Used; }

uint64_t progress() {
    uint64_t sum = 0xcbf29ce484222325;
    for (const int number :
         {Main::Root ? Main::Root->frame() : 0, Engine::GameState, Engine::LoadStep, Engine::LoadPage,
          Engine::LoadChunk, Engine::PrepareSceneIndex, Engine::PauseStep})
        mix(sum, uint64_t(number));
    if (Engine::curFlowFriend) mix(sum, *Engine::curFlowFriend);
    // Free flows count as progress here, although whyBusy() doesn't take them for an obstacle.
    for (const Friend* flow : Engine::FreeFlows) mix(sum, *flow);
    if (Engine::DialogAdmin) mix(sum, uint64_t(Engine::DialogAdmin->curBlockIndex));
    for (const MovieCharacter* walker : Engine::WalkingMovieCharacters)
        mix(sum, uint64_t(walker->curWalking));
    return sum;
}
