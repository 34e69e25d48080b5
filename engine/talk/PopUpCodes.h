#pragma once

#include <string_view>

#include "engine/flow/TaskCodes.h"

// What a pop-up shows: TALK, PANEL, ITEM_LABEL or INVENTORY_LABEL. Whoever hides one names its reason, which
// may be one of those or one of these.
inline constexpr std::string_view HOVER = "HOVER";
inline constexpr std::string_view SHOWPOPUP = "SHOWPOPUP";
inline constexpr std::string_view REFRESH_CAPTION = "REFRESH_CAPTION";
inline constexpr std::string_view ROLLOUT_BOX = "ROLLOUT_BOX";
inline constexpr std::string_view PRESS_BOX = "PRESS_BOX";
