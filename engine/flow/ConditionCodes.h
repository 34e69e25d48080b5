/*
 * Names the tests that a condition text can ask for. ConditionTest takes the part of a term before
 * the @ as the name, looks it up in the table of ConditionTests.cpp, and hands the rest to the
 * test as its argument. A new name therefore needs an entry in that table too, because a name
 * without one counts as holding.
 */
#pragma once

#include <string_view>

#include "engine/flow/TaskCodes.h"

// The tests of condition texts: "HAVE@FLAG;IN_SCENE@CUARTO_INICIO" holds when both hold. Those that are also
// codes of tasks stand in TaskCodes.h.

inline constexpr std::string_view HAVE = "HAVE";
inline constexpr std::string_view DONTHAVE = "DONTHAVE";
inline constexpr std::string_view HAVE_FAMILY = "HAVE_FAMILY";
inline constexpr std::string_view DONTHAVE_FAMILY = "DONTHAVE_FAMILY";
inline constexpr std::string_view FREE_FLOW_RUNNING = "FREE_FLOW_RUNNING";
inline constexpr std::string_view MOUSE_IS_BLOCKED = "MOUSE_IS_BLOCKED";
// These two are exact opposites, as both read the same switch.
inline constexpr std::string_view MOUSE_STATE_GLOBAL = "MOUSE_STATE_GLOBAL";
inline constexpr std::string_view MOUSE_STATE_CHARACTER = "MOUSE_STATE_CHARACTER";
inline constexpr std::string_view TIMER_RUNNING = "TIMER_RUNNING";
inline constexpr std::string_view IS_FROZEN = "IS_FROZEN";
// For an item that isn't found or has no clip, neither of these two holds.
inline constexpr std::string_view ORIENTATION_DESIGN = "ORIENTATION_DESIGN";
inline constexpr std::string_view NOT_ORIENTATION_DESIGN = "NOT_ORIENTATION_DESIGN";
inline constexpr std::string_view CURDELAY_IS = "CURDELAY_IS";
inline constexpr std::string_view CANCELED_DELAY_IS = "CANCELED_DELAY_IS";
// Takes a clip name and a facing joined by one equals sign; CHAR_POSITION runs the same test.
inline constexpr std::string_view CHAR_ORIENTATION = "CHAR_ORIENTATION";
inline constexpr std::string_view CHAR_POSITION = "CHAR_POSITION";
// Takes a whole comparison with its operator, while the next two take only name=value.
inline constexpr std::string_view DYNVAR = "DYNVAR";
inline constexpr std::string_view DYNVAR_IS = "DYNVAR_IS";
inline constexpr std::string_view DYNVAR_ISNOT = "DYNVAR_ISNOT";
inline constexpr std::string_view MOVIE_IS_WALKABLE = "MOVIE_IS_WALKABLE";
inline constexpr std::string_view MOVIE_ISNOT_WALKABLE = "MOVIE_ISNOT_WALKABLE";
inline constexpr std::string_view TARGETITEM_IS_WALKABLE = "TARGETITEM_IS_WALKABLE";
inline constexpr std::string_view TARGETITEM_ISNOT_WALKABLE = "TARGETITEM_ISNOT_WALKABLE";
inline constexpr std::string_view IN_SCENE = "IN_SCENE";
inline constexpr std::string_view NOT_IN_SCENE = "NOT_IN_SCENE";
inline constexpr std::string_view IN_SCENE_FAMILY = "IN_SCENE_FAMILY";
inline constexpr std::string_view NOT_IN_SCENE_FAMILY = "NOT_IN_SCENE_FAMILY";
// Neither this nor the next one holds for a character whose scene isn't known.
inline constexpr std::string_view CHARACTER_IN_CURSCENE = "CHARACTER_IN_CURSCENE";
inline constexpr std::string_view CHARACTER_NOTIN_CURSCENE = "CHARACTER_NOTIN_CURSCENE";
inline constexpr std::string_view CURCHAR_IS = "CURCHAR_IS";
// Holds also when there is no current character, unlike CURCHAR_IS_NOT_VISIBLE.
inline constexpr std::string_view CURCHAR_ISNOT = "CURCHAR_ISNOT";
inline constexpr std::string_view CURCHAR_IS_VISIBLE = "CURCHAR_IS_VISIBLE";
inline constexpr std::string_view CURCHAR_IS_NOT_VISIBLE = "CURCHAR_IS_NOT_VISIBLE";
inline constexpr std::string_view CURCHAR_HAS_ITEM = "CURCHAR_HAS_ITEM";
inline constexpr std::string_view TARGET_ITEM = "TARGET_ITEM";
inline constexpr std::string_view LANGUAGE_IS = "LANGUAGE_IS";
// The allowed distances come from the branch, not from the argument.
inline constexpr std::string_view MATCHXY_CHAR = "MATCHXY_CHAR";
inline constexpr std::string_view MATCHXY_MOVIES = "MATCHXY_MOVIES";
inline constexpr std::string_view DONTHIT_CHAR = "DONTHIT_CHAR";
// In spite of their names, this and the next one both hold when the two places are equal.
inline constexpr std::string_view DEPTH_ITEM_GREATER_THAN_CHAR = "DEPTH_ITEM_GREATER_THAN_CHAR";
inline constexpr std::string_view DEPTH_ITEM_LESS_THAN_CHAR = "DEPTH_ITEM_LESS_THAN_CHAR";
inline constexpr std::string_view MENUSCENE_STATE = "MENUSCENE_STATE";
inline constexpr std::string_view MOUSE_OVER_MOVIE = "MOUSE_OVER_MOVIE";
inline constexpr std::string_view MOUSE_NOT_OVER_MOVIE = "MOUSE_NOT_OVER_MOVIE";
inline constexpr std::string_view HAVE_TOUCH_SCREEN = "HAVE_TOUCH_SCREEN";
inline constexpr std::string_view HAVE_MOBILE_DEVICE = "HAVE_MOBILE_DEVICE";
inline constexpr std::string_view HAVE_SOUND_ENABLED = "HAVE_SOUND_ENABLED";
inline constexpr std::string_view TEST_VERSION = "TEST_VERSION";
// Has no entry in the table, so ConditionTest::exists denies it and holds gives true.
inline constexpr std::string_view ELSE = "ELSE";
