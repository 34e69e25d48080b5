#pragma once

// What rests under the pointer, once a frame: nobody tells when the world changes there.

// What a click would choose lights up: an answer, a line or a verb of a menu.
void lightPointedAt();

// The caption of a thing goes when the thing is no longer under the pointer, or can't be tapped for now.
void dropOldCaption();
