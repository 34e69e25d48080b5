#include "engine/talk/Dialog.h"

#include "engine/flow/Task.h"
#include "engine/talk/Voice.h"

namespace {

// The stretch of the recording that the position lies in: the mouth moves in the even ones.
int sectionAt(const Numbered<double>& points, double milliseconds) {
    int section = 0;
    while (section < points.count() && milliseconds >= points[section + 1]) ++section;
    return section;
}

}  // namespace

Dialog::Dialog(std::string_view id, Numbered<double> points, bool expression)
    : ID(id), Points(std::move(points)), Expression(expression) {}

void Dialog::Start() {
    PointIndex = 0;
    MovieState = 1;
    if (Parent->movBoca) Parent->movBoca->gotoAndPlay(1);
}

void Dialog::stopMouth() {
    if (Parent->movBoca) Parent->movBoca->gotoAndStop(1);
    State = ENDING;
}

void Dialog::Process() {
    if (State == ENDING) {
        if (CurDelay++ < Delay) return;
        State = FINISHED;
        Parent->CurDialog = nullptr;
        if (Parent->Task) Parent->Task->Finish();
        return;
    }
    if (State != SPEAKING || !Parent->movBoca || !Parent->objSound_Ready || !Parent->SoundChannel) return;
    // A new recording may still report where the last one was cut.
    const double position = 1000 * Parent->SoundChannel->position();
    const double cutAt = std::exchange(Parent->SoundLastPosition, 0);
    if (cutAt > 0 && position == cutAt) return;

    PointIndex = sectionAt(Points, position);
    const int moves = PointIndex % 2 == 0;
    if (moves == MovieState) return;
    MovieState = moves;
    if (moves)
        Parent->movBoca->gotoAndPlay(1);
    else
        Parent->movBoca->gotoAndStop(1);
}
