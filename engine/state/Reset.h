#pragma once

// Puts the game back to its first state: before it starts, and first of all in every test.
void resetGame();
