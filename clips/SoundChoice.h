#pragma once

// What the player wants to hear. The title's button turns all of it on or off, the menu music and effects by
// themselves. Both show what is really heard, and either brings it back.
class SoundChoice {
  public:
    static bool musicIsOn();
    static bool effectsAreOn();
    static bool anyIsOn() { return musicIsOn() || effectsAreOn(); }

    static void turnMusic(bool on);
    static void turnEffects(bool on);
    static void turnAll(bool on);
};
