/*
 * Keeps a clip's place and look, and answers questions about its size and about what lies at a
 * point. Setters note in setByCode that code has chosen the value, then mark the stage's picture
 * stale, mostly through changed(). Geometry rests on matrix(), which leads from a clip's own
 * coordinates to its parent's. toStage() multiplies these up the tree, box() carries them down to
 * gather bounds, and hasSurfaceAt() takes a point down the other way, undoing each child's matrix
 * in turn.
 */
#include <cmath>
#include <numbers>

#include "stage/ClipState.h"
#include "stage/ShapeHits.h"
#include "stage/StageState.h"

namespace stage {

// Climbs towards the root and gives up at the first hidden clip, since a change inside it can't be
// seen. Once lookStale is set, further calls return at once.
void Clip::State::changed() {
    if (!stage || stage->lookStale) return;
    // A mask shapes what is seen, wherever it stands and hidden or not.
    for (const State* at = this; at && stage->masksInUse == 0; at = at->parent ? &of(*at->parent) : nullptr) {
        if (!at->visible) return;
    }
    stage->lookStale = true;
}

void Clip::State::changedFromOutside() {
    if (parent) {
        // Asking itself would fail just after hiding: changed() would stop at this clip, and its
        // disappearance would go unpainted.
        of(*parent).changed();
    } else if (stage) {
        stage->lookStale = true;
    }
}

double Clip::x() const { return state_->x; }
double Clip::y() const { return state_->y; }
double Clip::scaleX() const { return state_->scaleX; }
double Clip::scaleY() const { return state_->scaleY; }
double Clip::rotation() const { return state_->rotation; }
double Clip::alpha() const { return state_->alpha; }
bool Clip::visible() const { return state_->visible; }

void Clip::State::set(Own flag, double State::*field, double value) {
    // Comes before the comparison, so that setting the present value again still takes it from the
    // timeline.
    setByCode |= flag;
    if (this->*field == value || std::isnan(value)) return;
    this->*field = value;
    changed();
}

void Clip::setX(double x) { state_->set(State::OwnX, &State::x, x); }
void Clip::setY(double y) { state_->set(State::OwnY, &State::y, y); }
void Clip::setScaleX(double scale) { state_->set(State::OwnScaleX, &State::scaleX, scale); }
void Clip::setScaleY(double scale) { state_->set(State::OwnScaleY, &State::scaleY, scale); }
void Clip::setAlpha(double alpha) { state_->set(State::OwnAlpha, &State::alpha, alpha); }

void Clip::setPosition(double x, double y) {
    setX(x);
    setY(y);
}

void Clip::setVisible(bool visible) {
    state_->setByCode |= State::OwnVisible;
    if (state_->visible == visible) return;
    state_->visible = visible;
    state_->changedFromOutside();
}

Clip* Clip::mask() const { return state_->extras ? state_->extras->mask.get() : nullptr; }

void Clip::setMask(Clip* mask) {
    state_->setByCode |= State::OwnMask;
    state_->setMask(mask);
}

void Clip::State::setMask(Clip* mask) {
    if (mask == (extras ? extras->mask.get() : nullptr) || mask == clip) return;
    Ref<Clip>& mine = more().mask;
    if (mine) --of(*mine).masks;
    if (mask) ++of(*mask).masks;
    // Reads the old mask, so it must precede the assignment: a first mask adds 1, exchanging one
    // for another adds 0, taking it away subtracts 1.
    if (stage) stage->masksInUse += int(mask != nullptr) - int(mine != nullptr);
    // Set directly, because the clip that starts or stops being a mask may stand elsewhere in the
    // tree, where changed() wouldn't look.
    if (stage) stage->lookStale = true;
    mine = mask;
}

double Clip::width() const { return state_->box(state_->matrix()).width; }
double Clip::height() const { return state_->box(state_->matrix()).height; }
void Clip::setWidth(double width) { state_->resize(true, width); }
void Clip::setHeight(double height) { state_->resize(false, height); }

// Measures the box at the present scale and corrects in proportion: scaleX 2 with width 50 and
// target 100 gives 2 * 100 / 50 = 4. A mirrored clip stays mirrored, as -2 becomes -4.
void Clip::State::resize(bool wide, double target) {
    // Written as a negation so that NaN is refused along with negative sizes.
    if (!(target >= 0) || !std::isfinite(target)) return;
    // Turned by about a quarter, a clip's width follows its other scale.
    const double turn = std::remainder(rotation, 180);
    // At rotation 90 the width follows scaleY and the height scaleX. At 170 the remainder is -10,
    // so each follows its own scale.
    const bool across = wide != (std::abs(turn) > 45);
    double State::*const field = across ? &State::scaleX : &State::scaleY;
    const double old = this->*field;
    if (old == 0) this->*field = 1;  // a flat clip tells nothing about its size
    const double unit = this->*field;
    const Rect size = box(matrix());
    // The trial scale is taken back before set(), which compares with the true old value, and so
    // that a clip without any size keeps its scale.
    this->*field = old;
    const double present = wide ? size.width : size.height;
    if (present > 0) set(across ? OwnScaleX : OwnScaleY, field, unit * target / present);
}

// Geometry

Matrix Clip::State::matrix() const {
    if (rotation == 0) return {scaleX, 0, 0, scaleY, x, y};
    const double angle = rotation * std::numbers::pi / 180;
    // Quarter turns stay exact, and with them the sizes of upright things.
    const bool quarter = std::remainder(rotation, 90) == 0;
    // At 90 degrees std::cos gives a tiny remnant instead of 0; rounding removes it.
    const double cosine = quarter ? std::round(std::cos(angle)) : std::cos(angle);
    const double sine = quarter ? std::round(std::sin(angle)) : std::sin(angle);
    return {scaleX * cosine, scaleX * sine, -scaleY * sine, scaleY * cosine, x, y};
}

Matrix Clip::State::toStage() const {
    Matrix all = matrix();
    // The outer matrix stands on the left, so that the clip's own is applied first and the root's
    // last.
    for (const Clip* at = parent; at; at = of(*at).parent) all = of(*at).matrix() * all;
    return all;
}

// Takes a point from the parent's coordinates into the clip's own. A zero scale would mean
// dividing by zero, so the point is then left as it was.
bool Clip::State::fromParent(Point& point) const {
    if (scaleX == 0 || scaleY == 0) return false;
    if (rotation == 0) {
        point = {(point.x - x) / scaleX, (point.y - y) / scaleY};
    } else {
        point = matrix().inverse().apply(point);
    }
    return true;
}

Rect Clip::State::box(const Matrix& matrix) const {
    // Starts as an empty box at the clip's origin, which is the answer when nothing is in it.
    Rect all{matrix.tx, matrix.ty, 0, 0};
    if (shape) all = unite(all, shapeBounds(*shape, matrix));
    if (const Text* text = laidOutText())
        all = unite(all, matrix.apply(Rect{0, 0, text->style.width, text->style.height}));
    if (extras && extras->drawn) all = unite(all, shapeBounds(extras->drawn->shape, matrix));
    for (const Ref<Clip>& child : children) {
        const Rect its = of(*child).box(matrix * of(*child).matrix());
        // An empty child has only a place, which must not stretch the box.
        if (!its.empty()) all = unite(all, its);
    }
    return all;
}

Rect Clip::bounds(const Clip* in) const {
    Matrix matrix;
    const Clip* at = this;
    for (; at && at != in; at = at->parent()) matrix = at->state_->matrix() * matrix;
    // Reached when `in` is no ancestor: the climb went past the root, so `matrix` leads to the
    // stage and has to come back down into `in`.
    if (at != in) matrix = in->state_->toStage().inverse() * matrix;
    return state_->box(matrix);
}

Point Clip::toStage(Point own) const { return state_->toStage().apply(own); }

Point Clip::toOwn(Point onStage) const { return state_->toStage().inverse().apply(onStage); }

// Takes the point in the clip's own coordinates and tests its children for visibility, mouse and
// masks, but not the clip itself; that is left to the caller.
bool Clip::State::hasSurfaceAt(Point own, Counts counts) const {
    if (shape && stage::hitsShape(*shape, own)) return true;
    if (const Text* text = laidOutText()) {
        if (Rect{0, 0, text->style.width, text->style.height}.contains(own)) return true;
    }
    if (extras && extras->drawn && stage::hitsShape(extras->drawn->shape, own)) return true;
    for (const Ref<Clip>& one : children) {
        const State& child = of(*one);
        if (child.masks || (counts != Counts::All && !child.visible)) continue;
        // With only one of the two switched off, the child or something inside it can still be a
        // target.
        if (counts == Counts::TakesMouse && !child.takesMouse && !child.childrenTakeMouse) continue;
        // A fresh copy for each child, since fromParent() overwrites it.
        Point point = own;
        if (!child.fromParent(point)) continue;
        if (counts == Counts::TakesMouse && child.maskedAwayAt(point)) continue;
        if (child.hasSurfaceAt(point, counts)) return true;
    }
    return false;
}

// Masks inside masks don't count, here as in the picture: two clips might mask each other.
bool Clip::State::maskedAwayAt(Point point) const {
    if (!extras || !extras->mask) return false;
    const State& mask = of(*extras->mask);
    // Two clips may stand in different branches, so the point travels by way of the stage.
    // Counts::Seen never looks at masks, which ends the search even when two clips mask each
    // other.
    return !mask.hasSurfaceAt(mask.clip->toOwn(toStage().apply(point)), Counts::Seen);
}

bool Clip::State::hasSurfaceOnStage(Point at, Counts counts) const {
    const Matrix matrix = toStage();
    // A zero determinant means that this clip or one above it is flat, and there is no inverse to
    // take.
    if (matrix.a * matrix.d == matrix.b * matrix.c) return false;
    return hasSurfaceAt(matrix.inverse().apply(at), counts);
}

bool Clip::hitsShape(Point onStage) const { return state_->hasSurfaceOnStage(onStage, State::Counts::All); }

bool Clip::showsAt(Point onStage) const {
    // Its own visibility is asked here because hasSurfaceAt() checks only the children's.
    return visible() && state_->hasSurfaceOnStage(onStage, State::Counts::Seen);
}

bool Clip::hits(const Clip& other) const { return bounds(nullptr).meets(other.bounds(nullptr)); }

}  // namespace stage
