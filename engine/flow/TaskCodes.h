/*
 * Gives the words that scripts and engine share as constants, and isOneOf to test a text against
 * several of them. Comparison is by the whole text, case included, so a word that matches no
 * constant is no error here; it simply fails each test. The headings only sort the list for
 * reading: the constants share one global namespace, and some serve several unrelated properties,
 * as NORMAL does. Each is a view of a string literal, which lives as long as the program, so the
 * view can be kept without copying the text.
 */
#pragma once

#include <string_view>

#include "engine/people/Facings.h"

// The codes of tasks: what a task is, what it does and when. Each code is its own text, so that room scripts,
// the log and saved games show the same word.

template <class... Codes>
bool isOneOf(std::string_view code, Codes... codes) {
    // isOneOf(after, START, START_INV) becomes after == START || after == START_INV, tested from
    // the left and stopping at the first match. With no codes at all, the fold over || gives
    // false. An empty text matches only an empty code.
    return ((code == codes) || ...);
}

// Task types
inline constexpr std::string_view WALK = "WALK";
inline constexpr std::string_view TALK = "TALK";
inline constexpr std::string_view SCREEN = "SCREEN";
inline constexpr std::string_view PANEL = "PANEL";
inline constexpr std::string_view MOVE = "MOVE";
inline constexpr std::string_view INVENTORY = "INVENTORY";
// The constructor copies a task's value into SceneName, ActionList, InventoryOp and FlowNameValue
// whatever its type, so a FLAG has its list in ActionList and a FLOW_MESSAGE its text in
// FlowNameValue without a script setting them by name.
inline constexpr std::string_view FLAG = "FLAG";
inline constexpr std::string_view MOVIE = "MOVIE";
inline constexpr std::string_view ITEM = "ITEM";
inline constexpr std::string_view FLOW_MESSAGE = "FLOW_MESSAGE";
inline constexpr std::string_view NOP = "NOP";
inline constexpr std::string_view SCENE = "SCENE";
inline constexpr std::string_view MENU_SCENE = "MENU_SCENE";
inline constexpr std::string_view MENU_INV = "MENU_INV";
inline constexpr std::string_view SOUND = "SOUND";
inline constexpr std::string_view DELAY = "DELAY";
// Its ways out are the TaskBranch objects made by AddBranch. Each names its target by text, so
// renaming a task means changing the branches that lead to it too.
inline constexpr std::string_view CONDITIONAL = "CONDITIONAL";
inline constexpr std::string_view EXPRESSION = "EXPRESSION";
inline constexpr std::string_view INPUT_LOCK = "INPUT_LOCK";
inline constexpr std::string_view ORIENTATION = "ORIENTATION";
// StopAllSounds is left unset in a new task so that this type can take unset as on while SCENE and
// SOUND take it as off; a plain bool could not tell unset from off.
inline constexpr std::string_view FINISH_GAME = "FINISH_GAME";
inline constexpr std::string_view JUMP_FLOW = "JUMP_FLOW";
// Its timer counts in steps of 26 frames: TimerSeconds 10 is 260 frames. The timer's own state is
// kept as "S", "E" or "P" in TimerState, not as one of the codes here.
inline constexpr std::string_view EVENT = "EVENT";
inline constexpr std::string_view START_DRAG = "START_DRAG";
inline constexpr std::string_view WATCH = "WATCH";
inline constexpr std::string_view SORT_RULE = "SORT_RULE";
inline constexpr std::string_view SYSTEM = "SYSTEM";
inline constexpr std::string_view CHECKTASK_ENABLE = "CHECKTASK_ENABLE";
inline constexpr std::string_view ALIGN = "ALIGN";
inline constexpr std::string_view XFILESTEXT = "XFILESTEXT";
inline constexpr std::string_view FREEZE = "FREEZE";
inline constexpr std::string_view ITEM_RESTRICTION = "ITEM_RESTRICTION";
inline constexpr std::string_view ZOOM = "ZOOM";
inline constexpr std::string_view CHARACTER = "CHARACTER";
inline constexpr std::string_view DISABLE = "DISABLE";
inline constexpr std::string_view DISABLE_ITEM = "DISABLE_ITEM";
inline constexpr std::string_view ENABLE_ITEM = "ENABLE_ITEM";
inline constexpr std::string_view CHARACTER_POSITION = "CHARACTER_POSITION";
inline constexpr std::string_view PROXIMITY = "PROXIMITY";
inline constexpr std::string_view VISIBILITY = "VISIBILITY";
inline constexpr std::string_view VARIABLE = "VARIABLE";
inline constexpr std::string_view POOL = "POOL";
inline constexpr std::string_view SCORE_TIMER = "SCORE_TIMER";
inline constexpr std::string_view TEST_MODE = "TEST_MODE";
inline constexpr std::string_view FREE_FLOW = "FREE_FLOW";
inline constexpr std::string_view FINISH_MAIN_FLOW = "FINISH_MAIN_FLOW";
inline constexpr std::string_view DATA = "DATA";
inline constexpr std::string_view MASK = "MASK";
inline constexpr std::string_view SHOW_AD = "SHOW_AD";
inline constexpr std::string_view REQUEST_AD = "REQUEST_AD";
inline constexpr std::string_view FACEBOOK_SHARE = "FACEBOOK_SHARE";
inline constexpr std::string_view MAP = "MAP";
inline constexpr std::string_view LUNCHER = "LUNCHER";
inline constexpr std::string_view DISFRAZ = "DISFRAZ";
inline constexpr std::string_view WAIT_FOR_ACTION = "WAIT_FOR_ACTION";
inline constexpr std::string_view LINK_YOUTUBE = "LINK_YOUTUBE";
inline constexpr std::string_view FRAME_RATE = "FRAME_RATE";
inline constexpr std::string_view GLOBAL_TASK = "GLOBAL_TASK";

// Aliases of task types
inline constexpr std::string_view INVENTORY_LABEL = "INVENTORY_LABEL";
// The constructor puts the type text into Type as it was given. A test of Type against ITEM
// therefore does not catch a task whose Type holds ITEM_GRAPH; what the task does hangs on Kind,
// not on that text.
inline constexpr std::string_view MENU_INVENTORY = "MENU_INVENTORY";
inline constexpr std::string_view ITEM_GRAPH = "ITEM_GRAPH";
inline constexpr std::string_view ITEM_MOVIE = "ITEM_MOVIE";
inline constexpr std::string_view DIALOG = "DIALOG";
inline constexpr std::string_view ORIENT = "ORIENT";
inline constexpr std::string_view CHANGE_SCENE_SOUND = "CHANGE_SCENE_SOUND";
inline constexpr std::string_view RESUME_SCENE_SOUND = "RESUME_SCENE_SOUND";
inline constexpr std::string_view SET_SCENE = "SET_SCENE";
inline constexpr std::string_view SLOTS_VISIBLE = "SLOTS_VISIBLE";

// What a task waits for, in place of a parent's name
inline constexpr std::string_view START = "START";
// The constructor treats START and START_INV alike: either sets IsStartTask, adds no parent name
// and is not remembered as a word. Only the `after` argument has this meaning there; after
// AddParent(START), ResolveParentTasks would look for a task of that name.
inline constexpr std::string_view START_INV = "START_INV";

// Clips (ITEM, MOVIE)
inline constexpr std::string_view VISIBLE = "VISIBLE";
inline constexpr std::string_view PLAY_LABEL = "PLAY_LABEL";
inline constexpr std::string_view STOP_LABEL = "STOP_LABEL";
inline constexpr std::string_view GOTOANDPLAYMC = "GOTOANDPLAYMC";
inline constexpr std::string_view GOTOANDSTOPMC = "GOTOANDSTOPMC";
inline constexpr std::string_view PLAY = "PLAY";
inline constexpr std::string_view STOP = "STOP";
inline constexpr std::string_view ALPHA = "ALPHA";
inline constexpr std::string_view ALPHA_DIRECT = "ALPHA_DIRECT";
inline constexpr std::string_view ALPHA_TWEEN = "ALPHA_TWEEN";
inline constexpr std::string_view RESIZE = "RESIZE";
inline constexpr std::string_view RESIZE_DIRECT = "RESIZE_DIRECT";
inline constexpr std::string_view FLIP = "FLIP";
inline constexpr std::string_view SYNC_POSITION = "SYNC_POSITION";
inline constexpr std::string_view RESTORE_VISUAL_PROPERTIES = "RESTORE_VISUAL_PROPERTIES";
inline constexpr std::string_view BRING_TO_FRONT = "BRING_TO_FRONT";
inline constexpr std::string_view SEND_BACKWARD = "SEND_BACKWARD";
inline constexpr std::string_view ALWAYS_FORWARD = "ALWAYS_FORWARD";
inline constexpr std::string_view ALWAYS_BACKWARD = "ALWAYS_BACKWARD";
inline constexpr std::string_view ALWAYS_WALKABLE = "ALWAYS_WALKABLE";
inline constexpr std::string_view BLOCK_BASE = "BLOCK_BASE";
inline constexpr std::string_view UNBLOCK_BASE = "UNBLOCK_BASE";
inline constexpr std::string_view FORCE_OWNER = "FORCE_OWNER";
inline constexpr std::string_view MOUSE_ENABLED = "MOUSE_ENABLED";
inline constexpr std::string_view MOUSE_DISABLED = "MOUSE_DISABLED";
inline constexpr std::string_view DESCRIPTION = "DESCRIPTION";
// With this code an unset RefreshInventory means off, while elsewhere it means on; a script that
// wants the refresh has to set the property.
inline constexpr std::string_view GRAPH_LABEL = "GRAPH_LABEL";
inline constexpr std::string_view CHANGE_OWNER = "CHANGE_OWNER";
inline constexpr std::string_view HIDE_HELPERS = "HIDE_HELPERS";

// Scenes
inline constexpr std::string_view GOTO_SCENE = "GOTO_SCENE";
inline constexpr std::string_view PREVIOUS_SCENE = "PREVIOUS_SCENE";
inline constexpr std::string_view CHANGE_ACTIVATED = "CHANGE_ACTIVATED";
inline constexpr std::string_view CHANGE_FAMILY = "CHANGE_FAMILY";

// Characters and walks
inline constexpr std::string_view MOUSE = "MOUSE";
inline constexpr std::string_view ACTIVATE = "ACTIVATE";
inline constexpr std::string_view WALK_ALIAS = "WALK_ALIAS";
inline constexpr std::string_view DYNAMIC = "DYNAMIC";
inline constexpr std::string_view LATERAL_OPPOSITE = "LATERAL_OPPOSITE";

// Inventory, flags and variables
inline constexpr std::string_view ADD = "ADD";
inline constexpr std::string_view REMOVE = "REMOVE";
inline constexpr std::string_view INSERT = "INSERT";
inline constexpr std::string_view ITEM_LABEL = "ITEM_LABEL";
inline constexpr std::string_view SELECT_LAST_DRAGGED = "SELECT_LAST_DRAGGED";
inline constexpr std::string_view DISPLAY_OWNER = "DISPLAY_OWNER";
inline constexpr std::string_view RESTORE = "RESTORE";
inline constexpr std::string_view SET = "SET";
inline constexpr std::string_view INC = "INC";
inline constexpr std::string_view DEC = "DEC";
inline constexpr std::string_view SET_RANDOM = "SET_RANDOM";
inline constexpr std::string_view DRAG = "DRAG";
inline constexpr std::string_view SAVE_DRAGGED_ITEM = "SAVE_DRAGGED_ITEM";
inline constexpr std::string_view SAVE_STOCK = "SAVE_STOCK";
inline constexpr std::string_view SAVE_CURRENT_SCENE = "SAVE_CURRENT_SCENE";

// Flows, events and speech
inline constexpr std::string_view END = "END";
inline constexpr std::string_view TIMER = "TIMER";
inline constexpr std::string_view HIT_CHAR = "HIT_CHAR";
inline constexpr std::string_view HIT_MOVIE = "HIT_MOVIE";
// HIT_MOVIE is the beginning of this text, yet the two are distinct codes: == compares the whole,
// whereas starts_with would take one for the other.
inline constexpr std::string_view HIT_MOVIE_FRAME = "HIT_MOVIE_FRAME";
inline constexpr std::string_view MATCH_FRAME = "MATCH_FRAME";
inline constexpr std::string_view X_VALUE = "X_VALUE";
inline constexpr std::string_view FAMILY = "FAMILY";
inline constexpr std::string_view HAVE_ACTION = "HAVE_ACTION";
inline constexpr std::string_view ASYNC = "ASYNC";
inline constexpr std::string_view CANCEL = "CANCEL";
inline constexpr std::string_view CANCEL_MAIN = "CANCEL_MAIN";
inline constexpr std::string_view CANCEL_FREE = "CANCEL_FREE";
inline constexpr std::string_view SET_MESSAGE = "SET_MESSAGE";
inline constexpr std::string_view LOCK = "LOCK";
inline constexpr std::string_view UNLOCK = "UNLOCK";

// Maps, zooms, sounds and the system
inline constexpr std::string_view SHOW = "SHOW";
inline constexpr std::string_view SHOW_X = "SHOW_X";
inline constexpr std::string_view UPDATE = "UPDATE";
inline constexpr std::string_view SHOW_UPDATE = "SHOW_UPDATE";
inline constexpr std::string_view RESET = "RESET";
inline constexpr std::string_view TWEEN_RESET = "TWEEN_RESET";
inline constexpr std::string_view SYNC = "SYNC";
inline constexpr std::string_view CALL = "CALL";
inline constexpr std::string_view SHOWSKIP = "SHOWSKIP";
inline constexpr std::string_view HIDESKIP = "HIDESKIP";
inline constexpr std::string_view SHOWMAP = "SHOWMAP";
inline constexpr std::string_view SWAPDEPTHS = "SWAPDEPTHS";
// A separate code from SWAPDEPTHS: the underscore makes the texts unequal. A script that uses one
// form is not served by a test for the other, so where they are meant alike both have to be named,
// as in isOneOf(code, SWAPDEPTHS, SWAP_DEPTHS).
inline constexpr std::string_view SWAP_DEPTHS = "SWAP_DEPTHS";
inline constexpr std::string_view ORDER_DEPTHS = "ORDER_DEPTHS";
inline constexpr std::string_view STOPALLSOUNDS = "STOPALLSOUNDS";
inline constexpr std::string_view STATE = "STATE";
inline constexpr std::string_view COUNTER_STATE = "COUNTER_STATE";
inline constexpr std::string_view PROCESS = "PROCESS";
inline constexpr std::string_view URL = "URL";

// Input locks and places
inline constexpr std::string_view ENABLED = "ENABLED";
inline constexpr std::string_view DISABLED = "DISABLED";
inline constexpr std::string_view DISABLED_TOTAL = "DISABLED_TOTAL";
inline constexpr std::string_view CHARACTER_ENABLED = "CHARACTER_ENABLED";
inline constexpr std::string_view CHARACTER_DISABLED = "CHARACTER_DISABLED";
inline constexpr std::string_view CHARACTER_DISABLED_TOTAL = "CHARACTER_DISABLED_TOTAL";
inline constexpr std::string_view ALL = "ALL";
inline constexpr std::string_view XY = "XY";
inline constexpr std::string_view SCALE = "SCALE";
inline constexpr std::string_view POSITION_ITEM = "POSITION_ITEM";
inline constexpr std::string_view POSITION_MOVIE_CHAR = "POSITION_MOVIE_CHAR";

// Values of task properties
inline constexpr std::string_view WAIT = "WAIT";
// Start value of WaitMode. The braces in WaitMode{NO_WAIT} are needed, because a std::string is
// made from a string_view only explicitly; = NO_WAIT in the class would not compile.
inline constexpr std::string_view NO_WAIT = "NO_WAIT";
inline constexpr std::string_view DIRECT = "DIRECT";
inline constexpr std::string_view TWEEN = "TWEEN";
// Start value of ParentMode, WalkSpeed and FadeSpeed, which have nothing else in common. Changing
// this text for the sake of a speed would also change the parent mode.
inline constexpr std::string_view NORMAL = "NORMAL";
// Set by the constructor when `after` is empty. The first AddParent or AddFinishParent puts
// ParentMode back to NORMAL, so a task made without a parent can still be given one.
inline constexpr std::string_view MANUAL = "MANUAL";
// ArrowSide starts with this code, but PanelSide starts with the plain text "none", which has no
// constant in this list.
inline constexpr std::string_view DEFAULT = "DEFAULT";
inline constexpr std::string_view ORIGINAL = "ORIGINAL";
inline constexpr std::string_view SLOW = "SLOW";
inline constexpr std::string_view SUPER_SLOW = "SUPER_SLOW";
inline constexpr std::string_view ULTRA_SLOW = "ULTRA_SLOW";
inline constexpr std::string_view FAST = "FAST";
inline constexpr std::string_view SUPER_FAST = "SUPER_FAST";

// Names that stand for whoever it is at that moment
inline constexpr std::string_view CLICKED_ITEM = "CLICKED_ITEM";
// Such a word has to stay in the task's field as text. Start hands CharacterName to
// Engine::FindItem on each run, so a task that runs twice can get two different items; an ID
// written over the word would fix it to one.
inline constexpr std::string_view DRAGGED_ITEM = "DRAGGED_ITEM";
inline constexpr std::string_view CURRENT_CHARACTER = "CURRENT_CHARACTER";
inline constexpr std::string_view CURRENT_CHARACTER_ALIAS = "CURRENT_CHARACTER_ALIAS";
inline constexpr std::string_view CURRENT_SCENE = "CURRENT_SCENE";
inline constexpr std::string_view CURRENT_DELAY = "CURRENT_DELAY";

// Triggers and items with a meaning of their own
inline constexpr std::string_view ANY = "ANY";
inline constexpr std::string_view SCENE_ITEM = "SCENE_ITEM";
inline constexpr std::string_view SKIP_INTRO = "SKIP_INTRO";
inline constexpr std::string_view NOFRIEND_HANDLE = "NOFRIEND_HANDLE";

// Flags that the engine itself sets
inline constexpr std::string_view NOT_WALKABLE = "NOT_WALKABLE";
inline constexpr std::string_view DIALOG_CANCELED = "DIALOG_CANCELED";
inline constexpr std::string_view ADS_RETURNED = "ADS_RETURNED";
inline constexpr std::string_view PLAYER_SHARED_GAME = "PLAYER_SHARED_GAME";
// The directions are four separate texts rather than one flag with a value, so code that asks for
// any direction has to name all four.
inline constexpr std::string_view WALK_CHARACTER_RIGHT = "WALK_CHARACTER_RIGHT";
inline constexpr std::string_view WALK_CHARACTER_LEFT = "WALK_CHARACTER_LEFT";
inline constexpr std::string_view WALK_CHARACTER_UP = "WALK_CHARACTER_UP";
inline constexpr std::string_view WALK_CHARACTER_DOWN = "WALK_CHARACTER_DOWN";
