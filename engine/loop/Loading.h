#pragma once

// Between the loader's last step and play: the walk grids of a new game, or a saved game. True once play may
// go on in the same frame.
bool prepareGame();
