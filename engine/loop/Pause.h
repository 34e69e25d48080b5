#pragma once

// What the files that pause the game share.

// The world stands still only in what is written: nobody sees or hears anything of it.
bool saveInPlay();

void freezeMovies();  // stops what plays in the scenes, and remembers it for the resume
