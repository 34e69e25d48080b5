#pragma once

#include "tools/movie/Content.h"
#include "tools/movie/Yaml.h"

namespace movie {

// The words for poses and for motion between them.
PoseText readPose(Yaml& yaml, const YAML::Node& value,
                  Ease* ease = nullptr);  // `ease` only where it can stand
ActText readAct(Yaml& yaml, const YAML::Node& value);
Ease readEase(Yaml& yaml, const YAML::Node& value);

}  // namespace movie
