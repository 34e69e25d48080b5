/*
 * Takes an item's picture out of its inventory box, swings it to and fro under a clip of its own
 * and puts it back. letGo() notes the item and a spot, and a later refuse() starts the shake
 * there; refuseInBox() starts one without a spot. start() shows the first frame at once through
 * goOn(), and Process() moves the running shakes on, one step a call. A shake remembers its item
 * and not its box, since a refresh of the bar may put the item elsewhere.
 */
#include "engine/inventory/HeadShakes.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <utility>

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/sound/Effects.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

// One value a frame, used both as the shift to the side and as the rotation. A further value makes
// the shake a frame longer; now it takes 11 frames, or 11 + 7 = 18 with the way home.
constexpr double aside[] = {-10, -18, -11, 7, 18, 11, -6, -15, -8, 5, 7};
constexpr int shakeFrames = std::size(aside), homeFrames = 7;
constexpr double large = 2.1, half = 50;  // outside its box

// A finger hides what lies under it and below: then the thing is seen above it, or beside it at the upper
// edge. In the bar it leaves the tapped box and its name free.
Point bestSeen(Point tapped) {
    const double finger = Main::_stage->fingertip();
    // With a fingertip of 20 the picture goes 50 + 60 = 110 above the tap. For a tap at y = 30
    // that gives -80, less than 50, so it also moves 110 towards the middle, and the clamp brings
    // y back to 50.
    const double above =
        std::max(Inventario::boxAtPointer() < 0 ? 8 : half + 52, finger > 0 ? half + 3 * finger : 0);
    Point place{tapped.x, tapped.y - above};
    if (finger > 0 && place.y < half) place.x += tapped.x < stage::Stage::width / 2 ? above : -above;
    return {std::clamp(place.x, half, stage::Stage::width - half),
            std::clamp(place.y, half, stage::Stage::height - half)};
}

const InventoryBox* boxOf(const HeadShake& shake) {
    const int number = Inventario::boxOfItem(shake.item);
    return number < 0 ? nullptr : &Inventario::Boxes[size_t(number)];
}

// Its box is empty meanwhile.
void lift(const HeadShake& shake, const InventoryBox& box) {
    shake.head->addChild(box.DragClip);
    box.ShowClip->setVisible(false);
}

void end(const HeadShake& shake) {
    // An item that has left the bar has no box to give the picture back to, but the head must go
    // all the same.
    if (const InventoryBox* box = boxOf(shake)) {
        box->DragBox->addChild(box->DragClip);
        box->ShowClip->setVisible(true);
    }
    Main::Root->removeChild(shake.head);
}

void place(const HeadShake& shake, Point middle, double size, double turn = 0) {
    shake.head->setPosition(middle.x, middle.y);
    shake.head->setScaleX(size);
    shake.head->setScaleY(size);
    shake.head->setRotation(turn);
}

void flyHome(const HeadShake& shake, Point home) {
    // Runs from 1/7 at frame 11 to 7/7 at frame 17. There the size is 1 and the hop is 0, so the
    // picture doesn't jump when end() puts it back.
    const double way = double(shake.frame - shakeFrames + 1) / homeFrames, done = way * way;
    const Point from = *shake.where;
    const double hop = 50 * std::sin(std::numbers::pi * way);
    place(shake, {from.x + (home.x - from.x) * done, from.y + (home.y - from.y) * done - hop},
          large + (1 - large) * done);
}

// False once it is over.
bool goOn(HeadShake& shake) {
    const InventoryBox* box = boxOf(shake);
    const int frames = shakeFrames + (shake.where ? homeFrames : 0);
    if (!box || shake.frame == frames) {
        if (box && shake.where) Effects::play("guarda");
        end(shake);
        return false;
    }
    // Done anew each frame, because Inventario::refresh() replaces both copies while a shake is
    // running.
    lift(shake, *box);
    const Point home = box->ShowBox->toStage({});
    if (shake.frame < shakeFrames) {
        const double size = shake.where ? large : 1, by = aside[shake.frame] * (shake.where ? 1 : 0.6);
        const Point middle = shake.where.value_or(home);
        place(shake, {middle.x + by, middle.y}, size, by);
    } else {
        flyHome(shake, home);
    }
    ++shake.frame;
    return true;
}

// Over everything but the pause menu
void addOverAll(Clip* clip) {
    const Clip* menu = Main::child("mcExit");
    Main::Root->addChildAt(clip, menu ? Main::Root->indexOf(menu) : Main::Root->childCount());
    clip->setMouse(false);
}

}  // namespace

void HeadShakes::letGo(const Item& item) {
    LetGo = &item;
    Where = bestSeen(Main::_stage->pointer());
}

void HeadShakes::refuse() {
    if (LetGo) start(*LetGo, Where);
}

void HeadShakes::refuseInBox(const Item& item) { start(item, {}); }

void HeadShakes::start(const Item& item, std::optional<Point> where) {
    Effects::play("no_sirve");
    // Both shakes would carry the same DragClip, and the old one, ending later, would take it from
    // the new head.
    std::erase_if(Running, [&item](const HeadShake& other) {
        if (other.item == &item) end(other);
        return other.item == &item;
    });
    if (!Inventario::isSeen()) return;
    HeadShake shake{&item, Main::_stage->create("mcNiega"), where};
    if (!shake.head) shake.head = Main::_stage->createEmpty();
    addOverAll(shake.head);
    // False here means that the item is in no box; goOn() has then removed the head already.
    if (goOn(shake)) Running.push_back(std::move(shake));
}

void HeadShakes::Process() {
    if (!Inventario::isSeen() || Effects::losesNow())
        for (const HeadShake& shake : std::exchange(Running, {})) end(shake);
    std::erase_if(Running, [](HeadShake& shake) { return !goOn(shake); });
}
