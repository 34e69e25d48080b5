#include "host/paint/Painter.h"

#include <cmath>
#include <unordered_map>
#include <unordered_set>
#include <utility>

namespace paint {

namespace {

using stage::DrawItem;
using stage::Matrix;

// Only what has stood for a while is kept: else a blink would have the room behind it painted anew, twice.
constexpr int standsFor = 10;         // pictures
constexpr double large = 0.1;         // of the frame
constexpr double roomSized = 0.7;     // of the frame: what may take everything along in a zoom
constexpr double fastestZoom = 1.25;  // from one picture to the next
constexpr int fewPaths = 3;           // quicker to paint than to keep
constexpr double wasted = 0.2;        // of the frame: worth a picture of its own

}  // namespace

Painter::~Painter() {
    if (picture_) cairo_surface_destroy(picture_);
}

void Painter::setView(int width, int height, const Matrix& toPixels, stage::Colour ground) {
    if (picture_) cairo_surface_destroy(picture_);
    picture_ = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    frame_ = {0, 0, width, height};
    toPixels_ = toPixels;
    ground_ = ground;
    settled_ = false;
    drawing_.clear();
    seen_.clear();
    album_.setView(toPixels, frame_);
    changes_.clear();
    changes_.add(frame_);
}

const std::vector<PixelBox>& Painter::paint(const stage::Drawing& drawing) {
    if (shows(drawing)) {
        changes_.clear();
        return changes_.boxes();
    }
    std::vector<Seen> now = see(drawing, {}, toPixels_, frame_);
    const std::vector<int> again = findAgain(seen_, now);
    if (!seen_.empty()) changes_.clear();
    addChanges(seen_, now, again, changes_);
    age(drawing, now, again);
    runs_.clear();
    if (keeps_) keepRuns(drawing, now);

    const Composer composer(drawing, now, toPixels_, runs_);
    for (const PixelBox& box : changes_.boxes()) composer.paint(picture_, box, ground_);
    drawing_ = drawing;
    seen_ = std::move(now);
    return changes_.boxes();
}

bool Painter::changesMuch() const {
    double changed = 0;
    for (const PixelBox& box : changes_.boxes()) changed += box.area();
    return changed > frame_.area() / 2;
}

// Finds out what stands still and what only moves with the whole room.
void Painter::age(const stage::Drawing& drawing, std::vector<Seen>& now,
                  const std::vector<int>& again) const {
    std::unordered_map<uint64_t, const Seen*> gone;  // by kind
    std::vector<bool> found(seen_.size());
    for (const int before : again)
        if (before >= 0) found[size_t(before)] = true;
    for (size_t i = 0; i < seen_.size(); ++i)
        if (!found[i]) gone.emplace(seen_[i].kind, &seen_[i]);

    std::unordered_set<uint64_t> known;
    for (const Seen& before : seen_) known.insert(before.thing);
    const auto isNew = [&](const Seen& s) { return s.paths && !known.contains(s.thing); };

    const Seen* room = nullptr;
    int paths = 0, unseenPaths = 0;
    for (size_t i = 0; i < now.size(); ++i) {
        paths += now[i].paths;
        if (again[i] >= 0) {
            const Seen& before = seen_[size_t(again[i])];
            now[i].stillFor = before.stillFor + 1;
            now[i].driftedAgo = std::min(before.driftedAgo + 1, Seen::longAgo);
            continue;
        }
        unseenPaths += now[i].paths;
        if (isNew(now[i])) {
            if (now[i].box.area() > large * frame_.area()) now[i].stillFor = standsFor - 1;
        } else if (gone.contains(now[i].kind) && now[i].paths &&
                   now[i].box.area() > roomSized * frame_.area() &&
                   (!room || now[i].box.area() > room->box.area())) {
            room = &now[i];
        }
    }

    const Matrix step = room ? room->matrix * gone[room->kind]->matrix.inverse() : Matrix{};
    // A zoom is gradual. What jumps is another thing of the same shape, or another view of the room.
    const double zoom = std::sqrt(std::abs(step.a * step.d - step.b * step.c));
    if (!room || zoom < 1 / fastestZoom || zoom > fastestZoom) {
        const bool cut = changesMuch() && unseenPaths > paths / 2;
        for (size_t i = 0; cut && i < now.size(); ++i)
            if (again[i] < 0) now[i].stillFor = standsFor;  // until it moves, so that it is painted only once
        return;
    }
    std::unordered_map<uint64_t, const Seen*> expected;
    for (size_t i = 0; i < seen_.size(); ++i)
        if (!found[i]) expected.emplace(lookOf(seen_[i].kind, step * seen_[i].matrix), &seen_[i]);
    for (size_t i = 0; i < now.size(); ++i) {
        if (again[i] < 0 && drawing[i].op == DrawItem::Op::Masked) {
            // It looks new because its mask has moved: it stands as long as that does.
            now[i].stillFor = standsFor;
            for (size_t j = i - 1; now[j].last != now[i].last; --j)
                now[i].stillFor = std::min(now[i].stillFor, now[j].stillFor);
            now[i].driftedAgo = 0;
            continue;
        }
        const auto before = again[i] < 0 && now[i].paths ? expected.find(now[i].look) : expected.end();
        if (before == expected.end()) continue;
        now[i].stillFor = before->second->stillFor + 1;
        now[i].driftedAgo = 0;
    }
}

// Runs of neighbours that stand still; also inside a group that doesn't, such as a room that fades.
void Painter::findRuns(const stage::Drawing& drawing, const std::vector<Seen>& now, int first, int last) {
    const auto stands = [](const Seen& s) { return s.stillFor >= standsFor; };
    const auto drifts = [](const Seen& s) { return s.driftedAgo < Seen::longAgo; };
    // The menu's button and the box below the room have much between them that is empty.
    const auto areFar = [&](const PixelBox& a, const PixelBox& b) {
        return a.with(b).area() - a.area() - b.area() > wasted * frame_.area();
    };
    bool open = false, openDrifts = false;
    for (int i = first; i <= last; ++i) {
        const int end = now[size_t(i)].last;
        const auto from = now.begin() + i, to = now.begin() + end + 1;
        if (std::all_of(from, to, stands)) {
            const bool itDrifts = std::any_of(from, to, drifts);
            PixelBox box;
            for (auto s = from; s != to; ++s) box = box.with(s->box);
            if (!open || itDrifts != openDrifts || areFar(runs_.back().box, box))
                runs_.push_back({i, end, nullptr, {}});
            runs_.back().last = end;
            runs_.back().box = runs_.back().box.with(box);
            open = true;
            openDrifts = itDrifts;
        } else {
            open = false;
            int inside = i + 1;
            if (drawing[size_t(i)].op == DrawItem::Op::Mask)
                while (drawing[size_t(inside - 1)].op != DrawItem::Op::Masked ||
                       now[size_t(inside - 1)].last != end)
                    ++inside;
            if (end > i) findRuns(drawing, now, inside, end - 1);
        }
        i = end;
    }
}

void Painter::keepRuns(const stage::Drawing& drawing, const std::vector<Seen>& now) {
    findRuns(drawing, now, 0, int(now.size()) - 1);
    album_.nextFrame();
    const bool wasSettled = std::exchange(settled_, true);
    for (Run& run : runs_) {
        const size_t first = size_t(run.first), count = size_t(run.last - run.first) + 1;
        const std::span<const Seen> seen = std::span(now).subspan(first, count);
        const PixelBox& box = run.box;
        int paths = 0;
        for (const Seen& s : seen) paths += s.paths;
        if (box.empty()) continue;
        if ((wasSettled && !changes_.meet(box)) || (paths <= fewPaths && box.area() < large * frame_.area()))
            continue;
        run.kept = album_.take(std::span(drawing).subspan(first, count), seen, box, !wasSettled);
        const KeptPicture* kept = run.kept;
        if (kept && (!kept->sharp(toPixels_) || (!wasSettled && !kept->ready(box, toPixels_))))
            settled_ = false;
    }
    if (settled_ && !wasSettled) changes_.add(frame_);  // all can be shown sharp now
    std::erase_if(runs_, [](const Run& run) { return !run.kept; });
    for (const Run& run : runs_)
        for (const PixelBox& change : changes_.boxes()) run.kept->prepare(change.within(run.box), toPixels_);
}

bool Painter::writePng(const std::string& path) const {
    return cairo_surface_write_to_png(picture_, path.c_str()) == CAIRO_STATUS_SUCCESS;
}

}  // namespace paint
