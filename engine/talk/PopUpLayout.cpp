/*
 * Moves a finished pop-up step by step to its place without changing its size. placePopUp sets it
 * in or above the anchor, shifts it away from the speaker where that is wanted, adds the offsets,
 * and finally looks for the nearest spot that hides no face, sign or other pop-up. Each step
 * starts from where the one before left the clip, and clamping in between keeps it on the stage,
 * so the order matters. Words are moved off faces at the end, while captions are not.
 */
#include "engine/talk/PopUpLayout.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Block.h"
#include "engine/talk/Speech.h"

// A pop-up stands near whoever speaks, on the stage, and leaves the speaker's face free.

namespace {

constexpr double edge = 10;  // free at the edge of the stage

double rightOf(const Clip& popUp) { return popUp.x() + popUp.width(); }
double bottomOf(const Clip& popUp) { return popUp.y() + popUp.height(); }
Rect boxOf(const Clip& popUp) { return {popUp.x(), popUp.y(), popUp.width(), popUp.height()}; }
void move(Clip& popUp, double x, double y) { popUp.setPosition(popUp.x() + x, popUp.y() + y); }

void centreUpright(Clip& popUp, const Rect& on) { popUp.setY(on.centre().y - popUp.height() / 2); }

// Each of the two words moves one axis, and an unknown word leaves its axis as it was. A setting
// that doesn't have exactly two parts is logged and replaced by BOTTOM;CENTER.
void standIn(Clip& popUp, const Rect& area, std::string_view alignment) {
    constexpr double overlap = 1.1;  // the bubble's line covers the area's edge
    Texts words = Engine::Split(alignment.empty() ? "BOTTOM;CENTER" : alignment, ";");
    if (words.size() != 2) {
        Main::Log(
            "FATAL ERROR la propiedad: PanelAligment debe tener dos parametros separados por ;   EJEMPLO: "
            "'BOTTOM;CENTER'");
        words = {"BOTTOM", "CENTER"};
    }
    const std::string &vertical = words[0], &horizontal = words[1];
    if (vertical == "BOTTOM") popUp.setY(area.bottom() - popUp.height() + overlap);
    if (vertical == "TOP") popUp.setY(area.top() + overlap);
    if (vertical == "MID") centreUpright(popUp, area);
    if (horizontal == "CENTER") popUp.setX(area.centre().x - popUp.width() / 2);
    if (horizontal == "LEFT") popUp.setX(area.left());
    if (horizontal == "RIGHT") popUp.setX(area.right() - popUp.width());
}

// A caption overlaps the anchor by 10 and spoken words stay 10 above it. With the anchor's top at
// 300 and a height of 60, a caption ends at 310 and a bubble at 290.
void standAbove(Clip& popUp, const Rect& anchor, std::string_view kind) {
    const bool isCaption = kind == ITEM_LABEL || kind == INVENTORY_LABEL;
    popUp.setPosition(anchor.centre().x - popUp.width() / 2,
                      anchor.top() - popUp.height() + (isCaption ? edge : -edge));
}

// Empty without a scene or a hero, which callers treat as facing neither way.
std::string facingOfHero() {
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    return hero ? hero->get(property::Facing).text() : "";
}

// Words stand behind the back of whoever speaks, so that the one spoken to can be seen.
void shiftLine(Clip& popUp, const PopUpPlace& place, const Rect& anchor) {
    // A side set in the line goes before all else; a value other than RIGHT, LEFT or DEFAULT
    // leaves the bubble where it is.
    const std::string_view side = place.line ? std::string_view(place.line->ArrowSide) : DEFAULT;
    const double width = popUp.width();
    if (side == RIGHT) return move(popUp, width / 1.5, 40);
    if (side == LEFT) return move(popUp, -width / 1.5, 40);
    if (side != DEFAULT) return;

    const bool own = place.style == "A";
    const std::string facing = facingOfHero();
    if (facing == LEFT || facing == RIGHT) {
        // The sum of both halves brings a centred bubble right beside the anchor: 200 and 80 wide
        // give 140. A bubble that is clear of the anchor moves only 80 and stays partly above it.
        const double shift = anchor.meets(boxOf(popUp)) ? (width + anchor.width) / 2 : width / 2.5;
        // When the hero faces right, his own words go left and the other's go right, as if the two
        // faced each other.
        return move(popUp, (facing == RIGHT) == own ? -shift : shift, 0);
    }
    const std::string_view panelSide =
        Engine::DialogTask ? std::string_view(Engine::DialogTask->PanelSide) : "none";
    // Reached only when the hero faces neither left nor right. Then the dialogue's setting may put
    // the bubble 20 beside the anchor, at the same height.
    const bool left = panelSide == (own ? "CHAR_LEFT" : "OTHER_LEFT");
    const bool right = panelSide == (own ? "CHAR_RIGHT" : "OTHER_RIGHT");
    if (!left && !right) return;
    popUp.setX(left ? anchor.left() - width - 20 : anchor.right() + 20);
    centreUpright(popUp, anchor);
}

void shiftRemark(Clip& popUp, const PopUpPlace& place, const Rect& anchor) {
    const std::string_view side = place.task ? std::string_view(place.task->ArrowSide) : DEFAULT;
    const double onLeft = anchor.left() - popUp.width(), onRight = anchor.right();
    if (side == RIGHT) return popUp.setPosition(onRight + 20, popUp.y() + 40);
    if (side == LEFT) return popUp.setPosition(onLeft - 20, popUp.y() + 40);
    // A bubble that ends above the anchor covers nothing and stays. One that clamping at the top
    // has pushed down onto the anchor goes on to the side.
    if (side != DEFAULT || bottomOf(popUp) <= anchor.top()) return;

    constexpr double middle = stage::Stage::width / 2;
    bool right = anchor.left() < middle;
    // The hero's words go behind his back, and if he faces neither way, towards the wider half of
    // the stage. A remark with a movie path goes by the anchor's left edge alone, for the hero may
    // not be the one seen there.
    if (place.style == "A" && (!place.task || place.task->MovieName.empty())) {
        const std::string facing = facingOfHero();
        right = facing == LEFT || (facing != RIGHT && anchor.centre().x < middle);
    }
    popUp.setX(right ? onRight : onLeft);
}

// Above the speaker when that takes the shorter way, else beside him
void keepOffSpeaker(Clip& popUp, const Rect& anchor, const Rect& graph) {
    constexpr double side = 25;
    // The zone adds 25 at each side and 10 at the top, but nothing at the bottom.
    const Rect zone{graph.x - side, graph.y - edge, graph.width + 2 * side, graph.height + edge};
    if (!zone.meets(boxOf(popUp))) return;

    const double left = popUp.x(), right = rightOf(popUp);
    // How far up the bubble must go to clear the picture, against how far sideways. With a picture
    // from 400 to 500 and a bubble from 450 to 650 the span is 50, so a depth of 60 sends it to
    // the side.
    const double depth = bottomOf(popUp) - graph.top();
    double span = popUp.width();
    if (left > zone.left() && left < zone.right())
        span = graph.right() - left;
    else if (right > zone.left() && right < zone.right())
        span = right - graph.left();
    else if (left <= zone.left() && right >= zone.right())
        span = graph.width;

    if (depth <= span) popUp.setY(std::max(graph.top() - popUp.height() - edge, edge));
    // The stage's top may have stopped the bubble short of clearing the zone; then it has to go
    // sideways after all.
    if (depth <= span && !zone.meets(boxOf(popUp))) return;
    // An anchor that reaches beyond the picture's right edge shows on which side the bubble
    // belongs.
    if (anchor.right() > graph.right())
        popUp.setX(std::max(popUp.x(), graph.right() + side));
    else
        popUp.setX(std::min(popUp.x(), graph.left() - side - popUp.width()));
}

bool isOnStage(const Rect& box) {
    constexpr double free = edge - 0.01;  // moved to the edge, it may lie a hair's breadth beyond
    return box.left() >= free && box.top() >= free && box.right() <= stage::Stage::width - free &&
           box.bottom() <= stage::Stage::height - free;
}

// People and things stand below, so a bubble goes down only where that is much shorter.
double effort(Point way) { return std::abs(way.x) + (way.y > 0 ? 3 * way.y : -way.y); }

// The easiest way off all of them that stays on the stage. False: there is none.
bool leaveFree(Clip& popUp, const std::vector<Rect>& taken) {
    constexpr double gap = 1;
    const Rect box = boxOf(popUp);
    // Tries staying put, and the places just beside, above or below each taken box, in all
    // combinations. Three boxes give 7 shifts along each axis and so 49 places. With nothing taken
    // only the present place is tried, and the result is true.
    std::vector<double> aside{0}, upright{0};
    for (const Rect& one : taken) {
        aside.insert(aside.end(), {one.left() - box.right() - gap, one.right() - box.left() + gap});
        upright.insert(upright.end(), {one.top() - box.bottom() - gap, one.bottom() - box.top() + gap});
    }
    std::optional<Point> easiest;
    for (const double y : upright) {
        for (const double x : aside) {
            const Rect there{box.x + x, box.y + y, box.width, box.height};
            // The present place counts even when it isn't wholly on the stage, as with a bubble
            // too big for it.
            const bool stays = x == 0 && y == 0;
            const bool isFree = (stays || isOnStage(there)) &&
                                std::none_of(taken.begin(), taken.end(),
                                             [&there](const Rect& one) { return one.meets(there); });
            // Staying costs 0 and comes first, so a free bubble never moves. Going 30 down costs
            // 90, so 80 up is preferred.
            if (isFree && (!easiest || effort({x, y}) < effort(*easiest))) easiest = Point{x, y};
        }
    }
    if (easiest) move(popUp, easiest->x, easiest->y);
    return easiest.has_value();
}

// Nobody, or a figure without a visible head, yields a width of 0 and adds nothing.
void addFace(Clip* who, std::vector<Rect>& faces) {
    constexpr double room = 8;  // heads nod
    const Rect face = Speech::faceOf(who);
    if (face.width > 0)
        faces.push_back({face.x - room, face.y - room, face.width + 2 * room, face.height + 2 * room});
}

// The countdowns and the buttons that lie over the room
void addSigns(std::vector<Rect>& taken) {
    for (const std::string_view name : {"mcTimer", "mcTimer2", "mcSkipIntroText", "mcSetupGame"})
        if (const Clip* sign = Main::child(name); isShown(sign))
            taken.push_back(Engine::GetVisibleRect(sign));
}

// What is said hides no face, no countdown, and nothing of what the other pop-up says. Where there is no room
// for all that, at least whoever speaks is seen.
void leaveOthersFree(Clip& popUp, const Item* speaker) {
    std::vector<Rect> own, taken;
    addFace(speaker ? speaker->mc : nullptr, own);
    if (Engine::curScene)
        for (const Item* item : Engine::curScene->Items) addFace(item->mc, taken);
    addSigns(taken);
    const Clip* other = Main::child(popUp.name() == "mcPopUp" ? "mcPopUp2" : "mcPopUp");
    if (isShown(other)) taken.push_back(boxOf(*other));
    // A failed first try leaves the bubble in place, so the second starts from the same spot. If
    // that fails too, it stays there.
    if (!leaveFree(popUp, taken)) leaveFree(popUp, own);
}

}  // namespace

// The left margin is applied after the right one, so a pop-up too wide for the stage keeps its
// beginning in view. Upright it is the bottom that comes last.
void Engine::ClampPopUp(Clip* popUp) {
    if (rightOf(*popUp) > stage::Stage::width) popUp->setX(stage::Stage::width - popUp->width() - edge);
    popUp->setX(std::max(popUp->x(), edge));
    popUp->setY(std::max(popUp->y(), edge));
    if (bottomOf(*popUp) > stage::Stage::height) popUp->setY(stage::Stage::height - popUp->height() - edge);
}

// The anchor must not be null, and text and size must be final.
void placePopUp(Clip* popUp, const PopUpPlace& place) {
    const Rect anchor = Engine::GetVisibleRect(place.anchor);
    const bool speaks = place.kind == TALK || place.kind == PANEL;
    if (place.anchored)
        standIn(*popUp, anchor, place.alignment);
    else
        standAbove(*popUp, anchor, place.kind);
    // Needed before shifting, because the shifts test whether the clamped bubble covers the
    // anchor.
    Engine::ClampPopUp(popUp);

    if (speaks && !place.anchored && place.avoidsSpeaker) {
        (place.kind == TALK ? shiftLine : shiftRemark)(*popUp, place, anchor);
        Engine::ClampPopUp(popUp);
    }
    const std::string row = place.anchor->get(property::Position).text();  // of an inventory box
    // Replaces the height found so far by a fixed distance above the box, whatever the pop-up's
    // own height.
    if (!row.empty()) popUp->setY(anchor.top() - (row == "UP" ? 35 : 25));
    Engine::ClampPopUp(popUp);

    if (place.avoidsSpeaker && place.anchored && place.graph)
        keepOffSpeaker(*popUp, anchor, Engine::GetVisibleRect(place.graph));
    // Added after the automatic steps, so that they don't undo the offsets; only clamping and the
    // search for a free spot may still change the place.
    move(*popUp, place.deltaX, place.deltaY);
    Engine::ClampPopUp(popUp);
    if (speaks) leaveOthersFree(*popUp, place.speaker);
}
