#pragma once

// What walking costs in the game that is loaded now: medians, in milliseconds.
double pathSearchTime();  // from end to end of the largest walk grid
double depthSortTime();   // in the fullest scene, the hero before and behind each of its things
