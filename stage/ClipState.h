#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "stage/Clip.h"
#include "stage/Stage.h"
#include "stage/TextLayout.h"

namespace stage {

// What the stage has worked out about a class of the movie, once for all its clips.
struct Timeline {
    struct Span {
        uint16_t first, last;
        bool covers(int frame) const { return frame >= first && frame <= last; }
    };
    const ClipDef* def = nullptr;
    std::vector<Span> spans;     // of the tracks, in their order
    std::vector<bool> scripted;  // by frame: a mark or a script stands there
    bool masks = false;          // a track is masked by another

    int frames() const { return def->frames; }
};

// The insides of a clip. Thousands of clips stand in the tree all the time, so what few of them need stands
// apart in Extras. Include this only where the stage itself is written.
struct Clip::State {
    static constexpr uint16_t noTrack = 0xffff;

    // What code has set: the timeline leaves it alone from then on.
    enum Own : uint8_t {
        OwnX = 1,
        OwnY = 2,
        OwnScaleX = 4,
        OwnScaleY = 8,
        OwnAlpha = 16,
        OwnVisible = 32,
        OwnMask = 64
    };

    struct Heard {
        EventType type;
        const void* key;
        std::shared_ptr<Listener> listener;
        uint32_t number;  // grows, so that a round of delivery can tell newcomers
    };

    struct Text {
        explicit Text(const TextStyle& its) : text(its.text), style(its) { style.text.clear(); }
        std::string text;
        TextStyle style;
        bool grows = false, atEnd = false, selected = false;
        double glowWidth = 0;
        Colour glow = 0;
        TextLayout layout;
        bool stale = true;  // the layout doesn't fit the text any more
    };

    struct Drawn {
        Shape shape;
        uint32_t version = 0;
        uint32_t seen = 0;  // the version that was last painted
    };

    struct Extras {
        std::string name;
        std::vector<std::pair<std::string, Value>> properties;
        std::vector<Heard> heard;
        uint32_t lastNumber = 0;
        Ref<Clip> mask;
        std::unique_ptr<Text> text;
        std::unique_ptr<Drawn> drawn;
    };

    State(Stage::State& stage, const Timeline* timeline, const Shape* shape);
    ~State();
    static State& of(const Clip& clip) { return *clip.state_; }
    static Ref<Clip> make(Stage::State& stage, const Timeline* timeline, const Shape* shape);
    Extras& more();
    void letGo();  // the stage is ending: cuts what could hold clips in a ring

    // The tree
    bool isUnder(const Clip* other) const;  // or is it itself
    void insert(Clip* child, int index);
    Ref<Clip> takeOut(int index);
    void countBusy(int change);
    void countRunningOn(int change);

    // The timeline
    bool runs() const { return playing && kind == Kind::Clip && timeline && timeline->frames() > 1; }
    void setPlaying(bool on);
    void start();           // on frame 1, children and all; their scripts wait in Stage::State::arrivals
    void arrive(int next);  // the same for any frame
    bool jump(int next, bool play);
    bool follow(const Track& made, int now, bool fresh);  // true when the look has changed
    bool pose(const Pose& pose);
    void maskByTracks();
    int placeOf(int newTrack) const;

    // The look
    void changed();             // something about it may now look different
    void changedFromOutside();  // the same, for its own visibility
    void set(Own flag, double State::*field, double value);
    Matrix matrix() const;
    Matrix toStage() const;
    bool fromParent(Point& point) const;   // false when the clip is flat and has no points
    Rect box(const Matrix& matrix) const;  // of all that is in it; an empty one at its place when nothing is
    enum class Counts { All, Seen, TakesMouse };
    bool hasSurfaceAt(Point own, Counts counts) const;
    bool hasSurfaceOnStage(Point at, Counts counts) const;
    bool maskedAwayAt(Point own) const;
    bool isArea() const { return timeline && timeline->def->area; }
    void setMask(Clip* mask);
    void resize(bool wide, double target);
    Text* text() const { return extras ? extras->text.get() : nullptr; }
    Text* laidOutText() const;  // null for all but text fields
    void textChanged();

    std::pair<std::string, Value>* property(std::string_view wanted) const;
    Heard* heard(EventType type, const void* listenersKey) const;
    void hear(Event& event);

    Clip* clip = nullptr;
    Stage::State* stage;                        // null once the stage is gone
    State *before = nullptr, *after = nullptr;  // all clips of the stage
    Clip* parent = nullptr;
    const Timeline* timeline;
    const Shape* shape;
    const std::string* name;
    std::vector<Ref<Clip>> children;
    std::unique_ptr<Extras> extras;
    double x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, alpha = 1;
    int busy = 0;       // how many clips in here run, itself included
    int runningOn = 0;  // how many of them do so while it rests
    int masks = 0;      // how many clips it masks
    uint16_t frame = 0;
    uint16_t track = noTrack;  // of its parent's timeline, when that made it
    uint16_t key = 0;          // of the track, the one it follows
    uint8_t setByCode = 0;     // flags of Own
    Kind kind = Kind::Clip;
    bool visible = true;
    bool playing = true, resting = false, runsOn = false;
    bool arrived = false;  // the scripts of its frame have still to run
    bool takesMouse = true, childrenTakeMouse = true, hand = false;
};

}  // namespace stage
