#pragma once

#include <string_view>

#include "engine/state/Types.h"

class Item;
class Scene;
class Task;

// What the engine keeps on the clips themselves. Scripts and saved games know the properties by these names;
// code asks through the functions below. All of them take a null clip and then find nothing.
namespace property {
inline constexpr std::string_view Task = "Task";            // the task that the clip's frame scripts finish
inline constexpr std::string_view IsPlaying = "IsPlaying";  // a task has set the clip playing
inline constexpr std::string_view IsMoving = "IsMoving";    // a task moves the clip
inline constexpr std::string_view Parent = "Parent";        // item clip and its mcGraph: the item
inline constexpr std::string_view ItemRef = "ItemRef";      // item clip: the item
inline constexpr std::string_view Tipo = "Tipo";            // item clip: the item's kind
inline constexpr std::string_view Scene = "Scene";          // scene clip: the scene
inline constexpr std::string_view Facing = "Facing";        // character clip: FRONT, BACK, LEFT or RIGHT
inline constexpr std::string_view Expresion = "Expresion";  // character clip: label of its head
inline constexpr std::string_view NaturalScaleX = "NaturalScaleX";  // item clip: its scale when it was made
inline constexpr std::string_view NaturalScaleY = "NaturalScaleY";
inline constexpr std::string_view Position = "Position";        // plate of an inventory box: "UP" or "DOWN"
inline constexpr std::string_view GridOverlay = "GridOverlay";  // scene clip: the drawing of its walk grid
inline constexpr std::string_view Floor = "Suelo";              // scene clip: "boards", "grass"; else stone
inline constexpr std::string_view keepMouseEnabled = "keepMouseEnabled";  // stays usable in a suspended scene
}  // namespace property

Task* taskOf(const Clip* clip);
void setTask(Clip* clip, Task* task);  // null takes it away
Item* itemOf(const Clip* clip);        // of an item clip or its picture
Scene* sceneOf(const Clip* clip);      // of a scene clip

bool isPlaying(const Clip* clip);
void setPlaying(Clip* clip, bool playing);  // only the property
void setRunning(Clip* clip, bool runs);     // the clip itself, too
bool isMoving(const Clip* clip);
void setMoving(Clip* clip, bool moving);
