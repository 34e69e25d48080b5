#pragma once

#include "engine/state/Types.h"

bool isUnderPointer(const Clip* clip);  // maybe with something else over it; a null clip isn't
