/*
 * Wires clicks to clips and keeps named script functions on them. onClick sets its listener under
 * one shared key, which is how a second call replaces the first answer and how offClick finds it;
 * it also settles which children take the mouse. The two forms of offer for plain functions bind
 * the clip and pass on to the first form, which stores the function on the clip and gives its
 * caller an empty Value.
 */
#include "clips/Buttons.h"

#include <utility>

#include "engine/flow/Task.h"
#include "engine/state/ClipProperties.h"

namespace {

constexpr char listener = 0;  // its address is the key under which all scripts listen

// Words and pictures let the mouse through to the button that they lie on. Without a button, all is one
// target.
void makeOneTarget(Clip& clip) {
    bool hasButton = false;
    // All children are looked at before one is changed, because a button may come after the words
    // that lie on it.
    for (int i = 0; i < clip.childCount(); ++i) hasButton |= clip.childAt(i)->kind() == Clip::Kind::Button;
    if (!hasButton) return clip.setChildrenTakeMouse(false);
    for (int i = 0; i < clip.childCount(); ++i)
        if (clip.childAt(i)->kind() != Clip::Kind::Button) letMouseThrough(clip.childAt(i));
}

}  // namespace

void onClick(Clip* clip, std::function<void()> answer) {
    if (!clip) return;
    clip->setHandCursor(true);
    // Only a clip of kind Clip has its children sorted out; other kinds just get the hand and the
    // listener.
    if (clip->kind() == Clip::Kind::Clip) makeOneTarget(*clip);
    clip->listen(stage::EventType::Click, &listener,
                 [answer = std::move(answer)](stage::Event&) { answer(); });
}

void offClick(Clip* clip) {
    if (clip) clip->unlisten(stage::EventType::Click, &listener);
}

void letMouseThrough(Clip* clip) {
    if (clip) clip->setMouse(false);
}

void closeEndsTask(const Clip& screen) {
    Clip* close = screen.child("mcCloseScreen");
    if (!close) return;
    offer(*close, "closeCallback", [&screen](const stage::List&) {
        // The task is looked up at the click, not at the wiring, so a screen that has no task by
        // then does nothing.
        if (Task* task = taskOf(&screen)) task->Finish();
    });
}

void setChecked(Clip* box, bool checked) {
    if (!box) return;
    box->gotoAndStop(checked ? 2 : 1);
    makeOneTarget(*box);  // the new frame has brought its own picture
}

void offer(Clip& clip, std::string_view operation, std::function<void(const stage::List&)> script) {
    clip.set(operation, stage::Function([script = std::move(script)](const stage::List& arguments) {
                 script(arguments);
                 return Value();
             }));
}

void offer(Clip& clip, std::string_view operation, void (*script)(Clip&)) {
    // The clip is held by reference in a function that is stored on that same clip.
    offer(clip, operation, [&clip, script](const stage::List&) { script(clip); });
}

void offer(Clip& clip, std::string_view operation, void (*script)(Clip&, const Value&)) {
    offer(clip, operation, [&clip, script](const stage::List& arguments) {
        // A call without arguments hands the script an empty Value; arguments after the first are
        // ignored.
        script(clip, arguments.empty() ? Value() : arguments.front());
    });
}
