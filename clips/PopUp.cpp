#include "clips/PopUp.h"

#include "clips/LanguageFrame.h"

namespace {

constexpr stage::Colour white = 0xffffffff, yellow = 0xffffccff, ink = 0x190f2bff;
constexpr double rimWidth = 8, lineWidth = 2;

void clearBubbles(const stage::Clip& popUp) {
    for (const std::string_view name : {"mc_globe_mcx", "mc_globe_mcx2"})
        if (stage::Clip* layer = popUp.child(name)) layer->pen().clear();
}

void drawBubble(const stage::Clip& popUp, bool rounded, stage::Colour fill) {
    const stage::Clip* box = popUp.child("mcBarFondo2");
    stage::Clip* layer = popUp.child(rounded ? "mc_globe_mcx" : "mc_globe_mcx2");
    if (!box || !layer) return;
    stage::Pen pen = layer->pen();
    pen.fill(fill);
    pen.line(lineWidth, ink);
    if (rounded) {
        constexpr double radius = 20, margin = 2;
        layer->setPosition(box->x() - margin, box->y() - 1.2 * margin);
        pen.roundRect(0, 0, box->width() + 2 * margin, 0.95 * (box->height() + 2 * margin), radius);
    } else {
        layer->setPosition(box->x() - 3, box->y() - 5);
        pen.rect(0, 0, box->width(), box->height());
    }
}

}  // namespace

void PopUp::firstFrame(stage::Clip& popUp) {
    popUp.set("stylePopup", stage::Function([&popUp](const stage::List& arguments) {
                  if (arguments.size() >= 3)
                      stylePopup(popUp, arguments[0].text(), arguments[1].flag(), arguments[2].flag());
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
        text->setTextGlow(outlined ? rimWidth : 0, ink);
    }
    if (!outlined) drawBubble(popUp, rounded, kind == "A" ? yellow : white);
}
