#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "stage/ClipState.h"
#include "stage/PlayingSound.h"

namespace stage {

// The insides of the stage. Include this only where the stage itself is written.
struct Stage::State {
    State(Stage& stage, const Movie& itsMovie, SoundOutput* itsOutput)
        : front(stage), movie(itsMovie), output(itsOutput) {}

    const Timeline* timelineOf(const ClipDef& def);
    void say(const std::string& message) const;
    std::string nextName();

    // Frames
    void movePlayheads();
    void orderPlaying(Clip& clip, bool rests);
    void runArrivals(const Clip* top);  // of clips that stand below `top` or on the stage
    void runScripts(Clip& clip);
    void sortArrivals();  // parents before children, children in order
    void tellFrame(EventType type);
    Ref<Clip> begin(Ref<Clip> clip);  // a clip that code has made

    // Events
    using Chain = std::vector<Ref<Clip>>;  // a clip and its parents, innermost first
    static Chain chainOf(Clip* clip);
    bool tell(EventType type, const Chain& chain, int key = 0);  // true when prevented
    void point(Clip* at);
    void showButtons(const Chain& chain, int frame);

    // Sound
    void advanceSounds(double seconds);
    double volumeOf(bool effect) const { return effect ? volume * effectsVolume : volume; }
    void tellVolume() const;  // to all that plays

    Stage& front;
    const Movie& movie;
    SoundOutput* output;
    Ref<Clip> root;
    Clip::State* clips = nullptr;  // all that live
    int namesGiven = 0;

    double frameRate = 25;
    uint64_t frameNumber = 0;
    std::unordered_map<const ClipDef*, std::unique_ptr<Timeline>> timelines;
    std::map<std::string, std::shared_ptr<MarkHandler>, std::less<>> markHandlers;
    std::map<std::pair<std::string, int>, std::shared_ptr<FrameScript>> scripts;
    std::vector<Ref<Clip>> playing;  // in tree order: parents before children, children in order
    bool playingStale = false;
    std::vector<Ref<Clip>> arrivals;  // clips whose frame scripts have still to run
    bool made = false;                // some of them are new, so their order isn't the tree's
    std::vector<Clip*> frameListeners;

    Point pointer;
    bool pointerInside = false, pointerShown = true;
    Chain over;
    Ref<Clip> pressed;
    std::vector<int> keysHeld;
    Ref<Clip> focus;

    std::vector<Ref<PlayingSound>> sounds;
    double volume = 1, effectsVolume = 1;

    Drawing drawing;
    bool lookStale = true;
    int masksInUse = 0;
    std::vector<Clip::State::Drawn*> drawn;  // what pens may have changed
    // Shapes of pens that are gone, to be used again: a host knows a shape by its address and version.
    std::vector<std::unique_ptr<Clip::State::Drawn>> spareDrawn;
};

}  // namespace stage
