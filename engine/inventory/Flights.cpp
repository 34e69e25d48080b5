#include "engine/inventory/Flights.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Effects.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/Speech.h"

namespace {

constexpr int flightFrames = 15, landingFrames = 5;
constexpr int reachFrames = 10;  // for which he holds out his hand: what he uses is in it by then
constexpr int atOnce = 3;        // frames between a companion's going and the picture that stands for him

const Clip* heroClip() { return Engine::curScene ? Engine::curScene->Personaje.get() : nullptr; }

// Gifts come from the one he talks with; else the hero has the thing in his hand, a little below his chin.
Point handOf(Clip* partner) {
    Clip* who = partner ? partner : Engine::curScene->Personaje.get();
    const Rect face = Speech::faceOf(who);
    if (!face.empty()) return {face.centre().x, face.bottom() + 0.4 * face.height};
    const Rect body = who ? Engine::GetVisibleRect(who) : Rect{400, 300, 0, 0};
    return {body.centre().x, body.top() + 0.6 * body.height};
}

// Else he throws, and has it in his hand first.
bool isInReach(const Rect& taker) {
    constexpr double arm = 100;
    const Clip* hero = heroClip();
    const Rect body = hero ? Engine::GetVisibleRect(hero) : taker;
    return std::max(taker.left() - body.right(), body.left() - taker.right()) < arm;
}

std::string_view poseOf(const Clip& clip) {
    std::string_view pose;
    for (const stage::Label& label : clip.labels())
        if (label.frame <= clip.frame()) pose = label.name;
    return pose;
}

// What he uses comes into his hand as he walks, stands or reaches out. In any other pose he holds it already,
// and so does whoever is drawn in his place.
bool holdsItAlready() {
    const Clip* hero = heroClip();
    if (!hero || !hero->visible()) return hero;
    const std::string_view pose = poseOf(*hero);
    constexpr std::string_view free[] = {"Walk", "Stand", "Estira", "Agacha", "Empina"};
    return !pose.empty() && std::none_of(std::begin(free), std::end(free),
                                         [&](std::string_view start) { return pose.starts_with(start); });
}

// Over the room, under all else
void addOverRoom(Clip* clip) {
    const Clip* bar = Main::child("mcFondoInventario");
    Main::Root->addChildAt(clip, bar ? Main::Root->indexOf(bar) : Main::Root->childCount());
}

ClipRef puff(const Rect& where) {
    constexpr double tall = 290;  // as it is drawn
    ClipRef smoke = Main::_stage->create("mcHumoSeVa");
    if (!smoke) return nullptr;
    addOverRoom(smoke);
    smoke->setPosition(where.centre().x, where.bottom());
    smoke->setScaleX(where.height / tall);
    smoke->setScaleY(where.height / tall);
    smoke->setMouse(false);
    Effects::play("humo");
    return smoke;
}

void hold(Flight& flight, const ClipRef& picture) {
    flight.picture = picture;
    flight.rest = {picture->x(), picture->y()};
    flight.scaleX = picture->scaleX();
    flight.scaleY = picture->scaleY();
    flight.inside = Engine::GetVisibleRect(picture).centre();
}

void scale(const Flight& flight, double size) {
    flight.picture->setScaleX(flight.scaleX * size);
    flight.picture->setScaleY(flight.scaleY * size);
}

void place(const Flight& flight, Point middle, double size) {
    Clip& picture = *flight.picture;
    scale(flight, size);
    const Clip* around = picture.parent();
    const Point now = around->toOwn(Engine::GetVisibleRect(&picture).centre()), then = around->toOwn(middle);
    picture.setPosition(picture.x() + then.x - now.x, picture.y() + then.y - now.y);
}

int lasts(const Flight& flight) { return flight.leaves ? reachFrames : flightFrames; }

// A hop, and down into the box; the other way round it is thrown out.
void fly(const Flight& flight) {
    const double time = std::max(0.0, double(flight.frame) / lasts(flight)),
                 way = flight.leaves ? 1 - time : time;
    const double done = way * way * (3 - 2 * way);
    const double hop = 60 * std::sin(std::numbers::pi * std::pow(way, 0.8));
    place(flight,
          {flight.outside.x + (flight.inside.x - flight.outside.x) * done,
           flight.outside.y + (flight.inside.y - flight.outside.y) * way * way - hop},
          flight.size + (1 - flight.size) * done);
}

void end(const Flight& flight) {
    if (flight.leaves) return Main::Root->removeChild(flight.picture);
    flight.picture->setPosition(flight.rest.x, flight.rest.y);
    scale(flight, 1);
}

// False once it is over.
bool goOn(Flight& flight) {
    if (!flight.leaves) {
        const ClipRef& box = flight.item->InventoryBox;
        if (!flight.item->InInventory) return false;  // used up before it has landed
        if (!box || !box->parent()) return false;     // no box shows it
        end(flight);
        hold(flight, box);  // which may be another one by now
    }
    const bool toHisHand = flight.leaves && !flight.aimed;
    if (toHisHand) flight.outside = handOf(nullptr);  // he may be walking
    const bool flies = flight.frame > 0 || !toHisHand || !holdsItAlready();
    if (flies && ++flight.frame <= lasts(flight)) {
        fly(flight);
        const bool lands = flight.frame == lasts(flight) && (flight.joins || !flight.leaves);
        if (lands) Effects::play(flight.joins ? "combina" : "guarda");
        return true;
    }
    const int landed = flight.frame - flightFrames;
    if (flight.leaves || landed >= landingFrames) {
        end(flight);
        return false;
    }
    constexpr double bounces[landingFrames] = {1.22, 1.1, 0.94, 0.98, 1};
    place(flight, flight.inside, bounces[landed - 1]);
    return true;
}

double sizeOutside(const Rect& outside, const Clip& picture) {
    const double box = std::max(Engine::GetVisibleRect(&picture).height, 1.0);
    return std::clamp(outside.height / box, 0.7, 3.0);
}

}  // namespace

Rect Flights::placeOf(const Item& item) {
    const Clip* clip = item.mc;
    if (!clip || !clip->visible() || item.Scene != Engine::curScene) return {};
    const Clip* picture = clip->find("mcGraph");
    const Rect place = Engine::GetVisibleRect(picture ? picture : clip);
    const Rect stage{0, 0, stage::Stage::width, stage::Stage::height};
    return place.meets(stage) ? place : Rect{};  // some things wait beside the stage
}

void Flights::take(const Item& item, const Rect& from) {
    if (!Inventario::isSeen() || !item.InventoryBox) return;
    Flight flight;
    flight.item = &item;
    hold(flight, item.InventoryBox);
    flight.aimed = !from.empty();
    flight.outside = from.empty() ? handOf(Speech::partner()) : from.centre();
    flight.size = from.empty() ? 0.8 : sizeOutside(from, *flight.picture);
    start(flight);
}

void Flights::use(const Item& item, const Item* taker, const ClipRef& picture, const Rect& box) {
    if (!Inventario::isSeen() || !picture || picture->parent()) return;
    const bool joins = taker && taker != &item && taker->InInventory && taker->InventoryBox;
    const bool isSeen = taker && taker != &item && !taker->ID.starts_with("AUX_");  // else he takes it along
    Rect there = joins ? Engine::GetVisibleRect(taker->InventoryBox) : isSeen ? placeOf(*taker) : Rect{};
    if (!joins && !isInReach(there)) there = {};
    const bool isTurnedInto = LastStart == Engine::NewVersion && !InTheAir.empty() && !InTheAir.back().leaves;
    if (there.empty() && isTurnedInto) return;  // what comes of it is on its way back already
    Flight flight;
    flight.item = &item;
    flight.leaves = true;
    flight.joins = joins;
    picture->setMouse(false);
    addOverRoom(picture);
    hold(flight, picture);
    flight.inside = box.centre();
    flight.aimed = !there.empty();
    flight.outside = there.empty() ? handOf(nullptr) : there.centre();
    flight.size = 0.8;
    start(flight);
}

// What comes at once flies one after the other.
void Flights::start(const Flight& flight) {
    constexpr int between = 4;
    InTheAir.push_back(flight);
    if (LastStart == Engine::NewVersion && InTheAir.size() > 1)
        InTheAir.back().frame = InTheAir[InTheAir.size() - 2].frame - between;
    LastStart = Engine::NewVersion;
}

void Flights::see(const Item& item, const Rect& where, bool appears) {
    if (Inventario::isSeen() && item.mc != heroClip()) LastSeen = {&item, where, appears, Engine::NewVersion};
}

// What flies stands for whoever has just come or gone. Who or what comes is there already, and needs no
// flight.
void Flights::meet() {
    const Sight seen = std::exchange(LastSeen, {});
    Flight& flight = InTheAir.back();
    const Rect where = seen.appears ? placeOf(*seen.item) : seen.where;
    if (where.empty() || seen.appears != flight.leaves) return;
    const bool isGiven = std::exchange(flight.aimed, true);
    if (!isGiven) flight.outside = where.centre();
    if (seen.item->IsCharacter)
        if (const ClipRef smoke = puff(where)) Puffs.push_back(smoke);
    if (!flight.leaves || (isGiven && !seen.item->IsCharacter)) return;
    Main::Root->removeChild(flight.picture);
    InTheAir.pop_back();
}

void Flights::Process() {
    const bool together = std::abs(LastSeen.frame - LastStart) <= atOnce;
    if (LastSeen.item && !InTheAir.empty() && together) meet();
    if (Effects::losesNow())  // whose picture covers all that goes back into its place
        for (const Flight& flight : std::exchange(InTheAir, {})) end(flight);
    std::erase_if(InTheAir, [](Flight& flight) { return !goOn(flight); });
    std::erase_if(Puffs, [](const ClipRef& smoke) {
        const bool gone = smoke->frame() == smoke->frameCount();
        if (gone) Main::Root->removeChild(smoke);
        return gone;
    });
}
