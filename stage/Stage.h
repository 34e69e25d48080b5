#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "stage/Clip.h"
#include "stage/Sound.h"

namespace stage {

// The stage runs the movie, frame by frame, without window, sound or real time. A host calls `advance` at
// `frameRate` times a second, hands on what the player does, and paints `draw`. One thread: frames, sound
// ends and input take turns, and each listener runs to its end.
class Stage {
  public:
    static constexpr double width = 800, height = 600;

    explicit Stage(const Movie& movie, SoundOutput* output = nullptr);
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    const Movie& movie() const;
    Clip* root() const;                         // an empty clip named "root" until `setRoot`
    Clip* setRoot(std::string_view className);  // the movie's main timeline; null when there is no such clip

    // A new clip, outside the tree. Its first frame's scripts have run. Null for an unknown class.
    Ref<Clip> create(std::string_view className);
    Ref<Clip> createEmpty();
    Ref<Clip> createText(const TextStyle& style);

    // One frame: enter-frame event; playheads move, the new frames' children exist, the scripts of the frames
    // reached run; exit-frame event.
    void advance();
    double frameRate() const;  // the host follows it at once
    void setFrameRate(double framesPerSecond);
    uint64_t frameNumber() const;

    // Frame scripts: by kind for the marks that stand in the movie, by class and frame for all others.
    // They run each time a playhead arrives on the frame; marks first. A second handler of a kind, or script
    // of a frame, takes the place of the first.
    using MarkHandler = std::function<void(Clip& clip, const std::string& argument)>;
    using FrameScript = std::function<void(Clip& clip)>;
    void handleMark(std::string_view kind, MarkHandler handler);
    void onFrame(std::string_view className, int frame, FrameScript script);

    // What the player does, in stage coordinates. A touch is a move followed by a press.
    void pointerMoved(Point point);
    void pointerPressed();
    void pointerReleased();
    void pointerLeft();        // the pointer left the window, or the finger the screen
    bool keyPressed(int key);  // true when a listener prevented the host's own answer
    void keyReleased(int key);
    void releaseKeys();  // the window lost the focus
    bool keyHeld(int key) const;
    bool tell(EventType applicationEvent);  // true when prevented

    Point pointer() const;
    Clip* clipAtPointer() const;  // the topmost that takes the mouse, or null
    Clip* clipAt(Point point) const;
    void showPointer(bool shown);
    bool pointerShown() const;
    bool handCursor() const;  // the clip under the pointer asks for the hand
    Clip* focus() const;
    void setFocus(Clip* clip);

    // Sound. An unknown name is logged and gives no channel.
    Ref<Channel> playSound(std::string_view name, double start = 0, int times = 1, double volume = 1,
                           bool effect = false);
    void stopSounds();
    double volume() const;
    void setVolume(double volume);         // of everything
    void setEffectsVolume(double volume);  // of the effects among it
    bool soundPresent() const;             // a device is there

    const Drawing& draw();  // valid until the next call

    std::function<void(const std::string&)> log;  // mistakes in the content

    struct State;  // for the stage itself: StageState.h

  private:
    std::unique_ptr<State> state_;
};

}  // namespace stage
