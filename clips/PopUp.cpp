#include "clips/PopUp.h"

#include <algorithm>
#include <cmath>

#include "clips/LanguageFrame.h"

namespace {

constexpr stage::Colour white = 0xffffffff, ink = 0x190f2bff;
constexpr double glowWidth = 8, lineWidth = 2, rimWidth = 3;

// The hero's bubble has a rim of gold, all others have one of lilac. The tip has the rim's colour, so that
// one sees at a glance who speaks.
struct Colours {
    stage::Colour fill, rim;
};
Colours coloursOf(std::string_view kind) {
    return kind == "A" ? Colours{0xffffccff, 0xffc83dff} : Colours{white, 0xb9a2f0ff};
}

void clearBubbles(const stage::Clip& popUp) {
    for (const std::string_view name : {"mc_globe_mcx", "mc_globe_mcx2", "mcPunta"})
        if (stage::Clip* layer = popUp.child(name)) layer->pen().clear();
}

void drawBubble(const stage::Clip& popUp, bool rounded, const Colours& colours) {
    const stage::Clip* box = popUp.child("mcBarFondo2");
    stage::Clip* layer = popUp.child(rounded ? "mc_globe_mcx" : "mc_globe_mcx2");
    if (!box || !layer) return;
    stage::Pen pen = layer->pen();
    pen.fill(rounded ? colours.rim : colours.fill);
    pen.line(lineWidth, ink);
    if (rounded) {
        constexpr double radius = 20, margin = 2, inset = rimWidth + lineWidth / 2;
        const double width = box->width() + 2 * margin, height = 0.95 * (box->height() + 2 * margin);
        layer->setPosition(box->x() - margin, box->y() - 1.2 * margin);
        pen.roundRect(0, 0, width, height, radius);
        pen.line(0, ink);
        pen.fill(colours.fill);
        pen.roundRect(inset, inset, width - 2 * inset, height - 2 * inset, radius - inset);
    } else {
        layer->setPosition(box->x() - 3, box->y() - 5);
        pen.rect(0, 0, box->width(), box->height());
    }
}

double between(double value, double low, double high) {
    return low < high ? std::clamp(value, low, high) : (low + high) / 2;
}

// From the edge that is nearest to the target; nothing when that lies in the bubble.
void drawTip(stage::Clip& tip, const stage::Rect& bubble, stage::Point target, stage::Colour fill) {
    constexpr double longest = 42, halfBase = 8, corner = 22;
    const bool above = target.y<bubble.top(), below = target.y> bubble.bottom();
    const bool onLeft = target.x<bubble.left(), onRight = target.x> bubble.right();
    if (!above && !below && !onLeft && !onRight) return;
    const bool upright = above || below;
    stage::Point foot{between(target.x, bubble.left() + corner, bubble.right() - corner),
                      between(target.y, bubble.top() + corner, bubble.bottom() - corner)};
    if (upright)
        foot.y = above ? bubble.top() + lineWidth : bubble.bottom() - lineWidth;
    else
        foot.x = onLeft ? bubble.left() + lineWidth : bubble.right() - lineWidth;

    const double x = target.x - foot.x, y = target.y - foot.y, distance = std::hypot(x, y);
    const double length = std::clamp(distance - lineWidth, 0.0, longest) / distance;
    const stage::Point end{foot.x + x * length, foot.y + y * length};
    const double wide = upright ? halfBase : 0, high = upright ? 0 : halfBase;
    stage::Pen pen = tip.pen();
    pen.fill(fill);
    pen.line(lineWidth, ink);
    pen.moveTo(foot.x - wide, foot.y - high);
    pen.curveTo(foot.x - wide / 4 + x * length / 3, foot.y - high / 4 + y * length / 3, end.x, end.y);
    pen.curveTo(foot.x + wide / 2 + x * length / 3, foot.y + high / 2 + y * length / 3, foot.x + wide,
                foot.y + high);
}

}  // namespace

void PopUp::firstFrame(stage::Clip& popUp) {
    popUp.set("stylePopup", stage::Function([&popUp](const stage::List& arguments) {
                  if (arguments.size() >= 3)
                      stylePopup(popUp, arguments[0].text(), arguments[1].flag(), arguments[2].flag());
                  return stage::Value();
              }));
    popUp.set("pointAt", stage::Function([&popUp](const stage::List& arguments) {
                  if (arguments.size() >= 3)
                      pointAt(popUp, {arguments[0].number(), arguments[1].number()}, arguments[2].text());
                  return stage::Value();
              }));
    showLanguageGroupFrame(popUp);
}

void PopUp::stylePopup(stage::Clip& popUp, std::string_view kind, bool rounded, bool outlined) {
    clearBubbles(popUp);
    if (stage::Clip* text = popUp.child("txtPopUp")) {
        stage::TextStyle style = text->textStyle();
        style.colour = outlined ? white : ink;
        text->setTextStyle(style);
        text->setTextGlow(outlined ? glowWidth : 0, ink);
    }
    if (!outlined) drawBubble(popUp, rounded, coloursOf(kind));
}

void PopUp::pointAt(stage::Clip& popUp, stage::Point onStage, std::string_view kind) {
    const stage::Clip* bubble = popUp.child("mc_globe_mcx");
    stage::Clip* tip = popUp.child("mcPunta");
    if (!bubble || !tip) return;
    tip->pen().clear();
    const stage::Rect box = bubble->bounds(&popUp);
    if (!box.empty()) drawTip(*tip, box, popUp.toOwn(onStage), coloursOf(kind).rim);
}
