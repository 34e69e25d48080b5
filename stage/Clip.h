#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "stage/Drawing.h"
#include "stage/Event.h"
#include "stage/Geometry.h"
#include "stage/Movie.h"
#include "stage/Ref.h"
#include "stage/Value.h"

namespace stage {

class Stage;

// Everything on the stage is a clip: a figure, a room, a marker, a picture, a text field, a button.
// A clip runs its own timeline, which places and moves its children; code may add, move and change children
// too, and what code has set on a child stays set while the timeline goes on moving the rest.
// A clip that has left the tree no longer runs, but stays safe to use for whoever holds a Ref to it.
class Clip final : public Counted {
  public:
    enum class Kind { Shape, Clip, Button, Text };

    Kind kind() const;
    const std::string& name() const;  // the instance name
    void setName(std::string name);
    const std::string& className() const;  // empty for shapes and for clips made empty
    Stage& stage() const;                  // only while there is one
    Clip* parent() const;
    bool onStage() const;  // in the tree under the root

    // Children, back to front.
    int childCount() const;
    Clip* childAt(int index) const;            // null outside the range
    Clip* child(std::string_view name) const;  // the first of that name, or null
    int indexOf(const Clip* child) const;      // -1 for no child
    void addChild(Clip* child);                // on top; leaves its old parent first
    void addChildAt(Clip* child, int index);
    void removeChild(Clip* child);
    void setChildIndex(Clip* child, int index);
    void swapChildren(Clip* a, Clip* b);
    void bringToTop();  // among its siblings

    // The timeline. A jump runs the new frame's scripts before it returns, and its children are there then.
    // A missing label or frame gives false and leaves the clip as it was.
    int frame() const;
    int frameCount() const;
    const std::vector<Label>& labels() const;
    bool hasLabel(std::string_view label) const;
    int labelFrame(std::string_view label) const;  // 0 when missing
    [[nodiscard]] bool gotoAndStop(std::string_view label);
    [[nodiscard]] bool gotoAndPlay(std::string_view label);
    bool gotoAndStop(int frame);
    bool gotoAndPlay(int frame);
    void play();
    void stop();
    bool playing() const;
    // A clip at rest stands still with everything in it, but for the clips that run on all the same. All go
    // on from where they stood when it rests no longer.
    void setResting(bool resting);
    void setRunsOn(bool runsOn);

    // Named properties, given at run time, in the order in which they were first given.
    const std::vector<std::pair<std::string, Value>>& properties() const;
    Value get(std::string_view name) const;  // the property, else the child of that name, else unset
    bool has(std::string_view name) const;   // a property of that name was given, even if unset by now
    void set(std::string_view name, Value value);
    Clip* find(std::string_view name) const;  // get(name) as a clip: a property may stand in for a child

    // Place and look, in the parent's coordinates.
    double x() const;
    double y() const;
    double scaleX() const;  // negative mirrors
    double scaleY() const;
    double rotation() const;
    double width() const;  // of everything in it, hidden children included
    double height() const;
    double alpha() const;  // a clip fades as one picture
    bool visible() const;
    Clip* mask() const;
    void setX(double);
    void setY(double);
    void setPosition(double x, double y);
    void setScaleX(double);
    void setScaleY(double);
    void setWidth(double);  // by the scale
    void setHeight(double);
    void setAlpha(double);
    void setVisible(bool);
    void setMask(Clip* mask);  // null takes it away; the mask clip itself is not painted meanwhile

    // Geometry works on hidden, transparent and parked clips too.
    Rect bounds(const Clip* in) const;  // in the coordinates of `in`; null for the stage's
    Point toStage(Point own) const;
    Point toOwn(Point onStage) const;
    bool hitsShape(Point onStage) const;  // the drawn surface, areas included
    bool showsAt(Point onStage) const;    // the same without what is hidden
    bool hits(const Clip& other) const;   // bounds against bounds, on the stage

    // The mouse. Both off lets it through to what lies beneath; only the children off makes the clip one
    // target.
    bool takesMouse() const;
    bool childrenTakeMouse() const;
    void setTakesMouse(bool);
    void setChildrenTakeMouse(bool);
    void setMouse(bool on) { setTakesMouse(on), setChildrenTakeMouse(on); }
    void setHandCursor(bool);

    // A listener is known by its event and its key, usually the address of whoever listens: adding it again
    // replaces it, removing an absent one is harmless, and both may happen while the event is delivered.
    void listen(EventType type, const void* key, Listener listener);
    void unlisten(EventType type, const void* key);

    // Text fields; on any other clip these do nothing and give empty answers.
    const std::string& text() const;
    void setText(std::string_view text);
    const TextStyle& textStyle() const;
    void setTextStyle(const TextStyle& style);  // all but the text itself
    void setTextWidth(double width);            // of the field; its text wraps anew
    void setTextSize(double size);
    void setTextWrap(bool wrap, bool multiline);
    void setTextGrows(bool grows);  // the field takes the height (and, unwrapped, the width) of its text
    void setTextGlow(double width, Colour colour);  // width 0 for none
    double textWidth() const;                       // of the words, not of the field
    double textHeight() const;
    bool textSplitsWord() const;  // since its field is too narrow for it
    void scrollToEnd();
    void selectText();  // all of it, until it changes; it lies on bars then, without its glow

    // Drawing by code, beneath the children.
    Pen pen();

    ~Clip() override;

    struct State;  // for the stage itself: ClipState.h

  private:
    explicit Clip(std::unique_ptr<State> state);
    std::unique_ptr<State> state_;
};

}  // namespace stage
