#include "clips/Buttons.h"

#include <utility>

namespace {

constexpr char scripts = 0;  // its address is the key under which all of them listen

void freeButtonsIn(const Clip& clip) {
    for (int i = 0; i < clip.childCount(); ++i)
        if (Clip* child = clip.childAt(i); child->kind() != Clip::Kind::Button) child->setMouse(false);
}

}  // namespace

void onClick(Clip* clip, std::function<void()> answer) {
    if (!clip) return;
    clip->setHandCursor(true);
    if (clip->kind() == Clip::Kind::Clip) freeButtonsIn(*clip);
    clip->listen(stage::EventType::Click, &scripts,
                 [answer = std::move(answer)](stage::Event&) { answer(); });
}

void offClick(Clip* clip) {
    if (clip) clip->unlisten(stage::EventType::Click, &scripts);
}

void letMouseThrough(Clip* clip) {
    if (clip) clip->setMouse(false);
}

void setChecked(Clip* box, bool checked) {
    if (!box) return;
    box->gotoAndStop(checked ? 2 : 1);
    freeButtonsIn(*box);  // the new frame has brought its own picture
}

bool isChecked(const Clip* box) { return box && box->frame() == 2; }

void offer(Clip& clip, std::string_view operation, void (*script)(Clip&)) {
    clip.set(operation, stage::Function([&clip, script](const stage::List&) {
                 script(clip);
                 return Value();
             }));
}

void offer(Clip& clip, std::string_view operation, void (*script)(Clip&, const Value&)) {
    clip.set(operation, stage::Function([&clip, script](const stage::List& arguments) {
                 script(clip, arguments.empty() ? Value() : arguments.front());
                 return Value();
             }));
}
