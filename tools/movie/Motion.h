#pragma once

#include <vector>

#include "stage/Movie.h"
#include "tools/movie/Content.h"

namespace movie {

// How far a motion has come, 0 to 1 (and a little beyond, when it overshoots), after the part `t` of its
// time. Flow depends on its neighbours; see `flow`.
double eased(Ease ease, double t);

// One value on its way through keys. A key that flows is passed without a stop.
struct ValueKey {
    double frame, value;
    Ease ease;
};
double valueAt(const std::vector<ValueKey>& keys, double frame, bool loops);

stage::Matrix matrixOf(const Place& place);
// The other way round. A matrix that is skewed has no exact place: `skew` says by how many degrees.
stage::Pose poseOf(const stage::Matrix& matrix, double* skew = nullptr);
stage::Pose poseOf(const Place& place);

// `inner` counted from `place`: offsets and turns add up, scales and alphas multiply.
Place placeFrom(const Place& place, const Place& inner);

// Where keys put a child on a frame.
Place placeAt(const std::vector<Key>& keys, int frame, bool loops = false);

// The same way, but it rests between every so many frames.
std::vector<Key> inSteps(const std::vector<Key>& keys, int every, bool loops);

}  // namespace movie
