#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "stage/Clip.h"
#include "stage/Geometry.h"
#include "stage/Ref.h"
#include "stage/Value.h"

// The words that the whole engine shares.
using stage::Clip;
using stage::Point;
using stage::Rect;
using stage::Value;

using ClipRef = stage::Ref<stage::Clip>;  // for clips kept across frames
using Texts = std::vector<std::string>;
