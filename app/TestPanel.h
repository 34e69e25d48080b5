#pragma once

// The developer's buttons over the game, in the test version only (Configuration.h): speed, log, flows, walk
// grid. Those of the engine do what engine/debug/DeveloperPanel.h says.
void makeTestPanel();
