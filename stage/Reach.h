#pragma once

#include "stage/Stage.h"

namespace stage {

// Where somebody means to tap whose finger has come down at this point: beside a small thing that can be
// tapped it means the thing, as far as `reach` from it.
Point meantBy(const Stage& stage, Point finger, double reach);

}  // namespace stage
