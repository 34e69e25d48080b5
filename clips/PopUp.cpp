/*
 * Draws a speech bubble and its tip at run time, to fit the text's background box. stylePopup
 * clears the old drawing, sets the text's look and draws the bubble; pointAt then reads the
 * bubble's bounds and draws the tip towards a point on the stage. That order matters, as styling
 * wipes the tip and the tip needs a bubble to start from.
 */
#include "clips/PopUp.h"

#include <algorithm>
#include <cmath>

#include "clips/Buttons.h"
#include "clips/LanguageFrame.h"

namespace {

constexpr stage::Colour white = 0xffffffff, black = 0x000000ff;
constexpr double glowWidth = 8, lineWidth = 2, rimWidth = 3, cornerRadius = 20;

// The hero's bubble has a rim of gold, all others have one of lilac. The tip has the rim's colour, so that
// one sees at a glance who speaks.
struct Colours {
    stage::Colour fill, rim;
};
Colours coloursOf(std::string_view kind) {
    return kind == "A" ? Colours{0xffffccff, 0xffc83dff} : Colours{white, 0xb9a2f0ff};
}

// Both layers are cleared, because the last bubble may have had the other shape.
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
    pen.line(lineWidth, black);
    if (rounded) {
        constexpr double margin = 2, inset = rimWidth + lineWidth / 2;
        // A box of 200 by 100 gives an outline of 204 by 98.8. The inset is 3 + 2 / 2 = 4, so the
        // inner shape is 196 by 90.8 with corners of 16.
        const double width = box->width() + 2 * margin, height = 0.95 * (box->height() + 2 * margin);
        layer->setPosition(box->x() - margin, box->y() - 1.2 * margin);
        pen.roundRect(0, 0, width, height, cornerRadius);
        pen.line(0, black);
        // Painted over the rim's colour, so that just a ring of it remains between the outline and
        // the fill.
        pen.fill(colours.fill);
        pen.roundRect(inset, inset, width - 2 * inset, height - 2 * inset, cornerRadius - inset);
    } else {
        layer->setPosition(box->x() - 3, box->y() - 5);
        pen.rect(0, 0, box->width(), box->height());
    }
}

double between(double value, double low, double high) {
    // In a bubble no wider than its two corners the limits meet, or cross by rounding, and
    // std::clamp must not get a low above its high; the middle serves instead.
    return low < high ? std::clamp(value, low, high) : (low + high) / 2;
}

// Straight out of the outline, where that is nearest to the target: a tip that leaves a side at a flat angle
// is but a thorn. Nothing when the target lies in the bubble.
void drawTip(stage::Clip& tip, const stage::Rect& bubble, stage::Point target, stage::Colour fill) {
    constexpr double halfBase = 8, longest = 90;
    // The outline lies `round` away from an inner rectangle, and `centre` is that rectangle's
    // nearest point to the target. For a bubble of 200 by 100 at 0, 0 and a target at 100, 160,
    // round is 20, centre is 100, 80 and the distance is 80.
    const double round = std::min({cornerRadius, bubble.width / 2, bubble.height / 2});
    const stage::Point centre{between(target.x, bubble.left() + round, bubble.right() - round),
                              between(target.y, bubble.top() + round, bubble.bottom() - round)};
    const double distance = std::hypot(target.x - centre.x, target.y - centre.y);
    // This also keeps a distance of zero from the division below.
    if (distance <= round) return;
    const stage::Point out{(target.x - centre.x) / distance, (target.y - centre.y) / distance};
    // The foot begins one line's width inside the outline, so no gap shows at the join. In the
    // same example foot is 18 and length 60: the base runs from 92, 98 to 108, 98 and the end is
    // at 100, 158, just short of the target.
    const double foot = round - lineWidth, length = std::min(distance - round, longest);
    const auto at = [&](double away, double aside) {
        return stage::Point{centre.x + (foot + away) * out.x + aside * out.y,
                            centre.y + (foot + away) * out.y - aside * out.x};
    };
    const stage::Point left = at(0, -halfBase), right = at(0, halfBase), end = at(length, 0);
    // The bends lie unequally far from the axis, 2 on one side and 4 on the other, which gives the
    // tip a slight sweep.
    const stage::Point bendLeft = at(length / 3, -halfBase / 4), bendRight = at(length / 3, halfBase / 2);
    stage::Pen pen = tip.pen();
    pen.fill(fill);
    pen.line(lineWidth, black);
    pen.moveTo(left.x, left.y);
    pen.curveTo(bendLeft.x, bendLeft.y, end.x, end.y);
    pen.curveTo(bendRight.x, bendRight.y, right.x, right.y);
}

}  // namespace

void PopUp::firstFrame(stage::Clip& popUp) {
    offer(popUp, "stylePopup", [&popUp](const stage::List& look) {
        if (look.size() >= 3) stylePopup(popUp, look[0].text(), look[1].flag(), look[2].flag());
    });
    offer(popUp, "pointAt", [&popUp](const stage::List& aim) {
        if (aim.size() >= 3) pointAt(popUp, {aim[0].number(), aim[1].number()}, aim[2].text());
    });
    showLanguageGroupFrame(popUp);
}

void PopUp::stylePopup(stage::Clip& popUp, std::string_view kind, bool rounded, bool outlined) {
    clearBubbles(popUp);
    if (stage::Clip* text = popUp.child("txtPopUp")) {
        stage::TextStyle style = text->textStyle();
        style.colour = outlined ? white : black;
        text->setTextStyle(style);
        text->setTextGlow(outlined ? glowWidth : 0, black);
    }
    // Outlined text stands without a bubble: white letters with a black glow.
    if (!outlined) drawBubble(popUp, rounded, coloursOf(kind));
}

void PopUp::pointAt(stage::Clip& popUp, stage::Point onStage, std::string_view kind) {
    // Only the rounded layer is measured, so a square bubble, drawn on the other one, gives the
    // tip nothing to start from.
    const stage::Clip* bubble = popUp.child("mc_globe_mcx");
    stage::Clip* tip = popUp.child("mcPunta");
    if (!bubble || !tip) return;
    tip->pen().clear();
    // Bounds and target are both brought into the pop-up's own coordinates, so that they can be
    // compared.
    const stage::Rect box = bubble->bounds(&popUp);
    if (!box.empty()) drawTip(*tip, box, popUp.toOwn(onStage), coloursOf(kind).rim);
}
