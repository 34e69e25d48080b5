#pragma once

// The developer's buttons over the game, in the test version only (Configuration.h): speed, log, flows, walk
// grid. The engine finds and wires its own by their names.
void makeTestPanel();
