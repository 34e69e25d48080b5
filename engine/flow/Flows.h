#pragma once

#include "engine/state/Types.h"

class Friend;
class Item;

// Friends run as flows: one is the main one, which answers the player, and free ones run beside it.
namespace Engine {

void InitTasks(Friend* flow, std::string_view startTaskName = {}, Item* target = nullptr, bool free = false);
void LaunchPendingFriend();  // the one that waits in FriendToLunch, once its time has come
void ProcessFlows();         // once a frame
void FinishFriend(Friend* flow = nullptr, bool stop = false);         // null: the main friend
void StopAllTasks(Friend* flow = nullptr, bool keepWalking = false);  // null: every friend
void FinishAllFlows();

void AddFreeFlow(Friend* flow);
void RemoveFreeFlow(Friend* flow);
bool IsFreeFlowRunning(Friend* flow);

void CheckStuckWalk(std::string_view label);  // tells the log

}  // namespace Engine
