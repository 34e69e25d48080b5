#include "engine/screens/PointedAt.h"

#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"

namespace {

bool takesClick(const Clip* clip) {
    const Clip* at = Main::_stage->clipAtPointer();
    while (at && at != clip) at = at->parent();
    return at;
}

void lightAnswers() {
    constexpr int spent = 5;
    for (Clip* answer : Engine::DialogAdmin->OptionClips) {
        if (!isShown(answer) || answer->frame() == spent) continue;
        const Clip* button = Engine::TouchMode ? answer->find("mcButton") : answer;
        answer->gotoAndStop(int(answer->get(takesClick(button) ? "OverFrame" : "OutFrame").number()));
    }
}

void lightLines(const Clip& menu) {
    for (const std::string number : {"1", "2", "3", "4"}) {
        const Clip* line = menu.child("mcOpcion" + number);
        if (Clip* ground = childOf(line, "mcFondo")) ground->setAlpha(takesClick(line) ? 1 : 0);
    }
}

void lightVerbs(const Clip& menu) {
    for (const std::string verb : {"Eye", "Hand", "Mouth"}) {
        Clip* picture = menu.child("mc" + verb);
        const Clip* button = Engine::TouchMode ? menu.child("mcTouch" + verb) : picture;
        if (picture && button) picture->gotoAndStop(takesClick(button) ? 2 : 1);
    }
}

}  // namespace

bool isUnderPointer(const Clip* clip) { return clip && clip->hitsShape(Main::_stage->pointer()); }

void lightPointedAt() {
    if (Engine::DialogAdmin->DialogWindowVisible) lightAnswers();
    if (const Clip* menu = Main::child("mcMenuInv"); isShown(menu)) lightLines(*menu);
    if (const Clip* menu = Main::child("mcMenuScene"); isShown(menu)) lightVerbs(*menu);
}
