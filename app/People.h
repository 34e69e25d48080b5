#pragma once

// Who starts where, and how: runs once all rooms are built.
void setupMovieCharacters();
