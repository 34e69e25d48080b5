#pragma once

// What the player wants to hear. The menu turns music and effects on or off by themselves; the title's button
// silences both and brings back what was on. Both show what is really heard, and either brings it back.
class SoundChoice {
  public:
    static bool musicIsOn();
    static bool effectsAreOn();
    static bool anyIsOn() { return musicIsOn() || effectsAreOn(); }

    static void turnMusic(bool on);
    static void turnEffects(bool on);
    static void turnAll(bool on);
};
