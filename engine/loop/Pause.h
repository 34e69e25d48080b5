#pragma once

// What the files that pause the game share.

void freezeMovies();  // stops what plays in the scenes, and remembers it for the resume
