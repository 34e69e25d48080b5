/*
 * Turns a pose of a drawn figure into sprites with a place, an alpha and a drawing order. The
 * constructor finds the figure's views and numbers their pieces; `place` walks one view with a
 * pose, and `orderAt` gives other things a place among the same numbers. Parts that scripts
 * address, eyes that blink and mouths that speak become clips of their own, and what nods or
 * breathes is gathered into looping clips. Clips are kept in the library by name or by content, so
 * a pose that comes again reuses them. `check` only reports mistakes and places nothing.
 */
#include "tools/movie/Puppet.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "tools/movie/Joints.h"
#include "tools/movie/Motion.h"
#include "tools/movie/Speech.h"

namespace movie {

using stage::Matrix;
using stage::Track;

namespace {

constexpr int breathFrames = 64;
constexpr double breathDepth = 0.009;  // how much taller the figure is with its lungs full

// Only the beginning of the name counts, so "legNear" and "footLeft" stand still too. Without this
// the feet would slide while the figure breathes.
bool standsStill(const std::string& part) {
    for (const char* word : {"leg", "foot", "thigh", "shin", "shoe", "shadow", "tail", "wheel"})
        if (part.starts_with(word)) return true;
    return false;
}

const Part* picture(const Part& part, const std::string& word) {
    // No word means the part as it is drawn. An unknown word gives null, which callers have to
    // test.
    if (word.empty()) return &part;
    const auto found = part.variants.find(word);
    return found == part.variants.end() ? nullptr : found->second.get();
}

Matrix shift(double x, double y) { return {1, 0, 0, 1, x, y}; }

// Rounds to thousandths, so 0.1234 is written as "123,". Smaller differences count as the same
// content, and the comma keeps neighbouring numbers apart.
void add(std::string& text, double number) { text += std::to_string(std::lround(number * 1000)) + ","; }

}  // namespace

Puppet::Puppet(std::string className, const Body& home, const Content& content, const Drawings& drawings,
               Library& library, Mistakes& mistakes)
    : className_(std::move(className)),
      home_(home),
      text_(*home.puppet),
      content_(content),
      library_(library),
      mistakes_(mistakes) {
    // A "#" means that the name already points at one drawing. It then serves for every view, and
    // the loop stops after finding it.
    const bool one = text_.drawing.find('#') != std::string::npos;
    for (const char* name : {"front", "side", "back"}) {
        const Part* drawing = drawings.find(one ? text_.drawing : text_.drawing + "#" + name);
        if (!drawing) continue;
        // The number is the place in `views_`, so views that aren't drawn leave no gap.
        View view{name, drawing, int(views_.size()), {}, {}};
        int next = 0;
        number(view, *drawing, next);
        views_.push_back(std::move(view));
        if (one) break;
    }
    if (views_.empty())
        mistakes_.add(text_.where,
                      "there is no drawing \"" + text_.drawing + (one ? "\"" : "#front\", #side or #back"));
    // It is enough that one view has the part; an arm may well be hidden from the side.
    for (const auto& [part, name] : text_.named)
        if (std::none_of(views_.begin(), views_.end(), [&](const View& v) { return v.range.contains(part); }))
            mistakes_.add(text_.where, "the drawing has no part \"" + part + "\"");
    for (const auto& [name, labels] : home_.labels)
        if (std::none_of(text_.named.begin(), text_.named.end(),
                         [&](const auto& n) { return n.second == name; }))
            mistakes_.add(home_.where, "labels for \"" + name + "\", but no part has that name");
}

void Puppet::number(View& view, const Part& part, int& next) {
    for (const Part::Piece& piece : part.pieces) {
        // Counts depth first, in drawing order. A shape, an arm with two shapes and another shape
        // get 0, 1, 2, 3 and 4, and the arm's range is 1 to 3. The map is keyed by the piece's
        // address, so the drawings must stay where they are in memory.
        const int start = view.order[&piece] = next++;
        if (!piece.part) continue;
        number(view, *piece.part, next);
        // Other pictures of the part are numbered within its range as well, so whichever is shown
        // keeps the part's place among its neighbours.
        for (const auto& [word, other] : piece.part->variants) number(view, *other, next);
        view.range.emplace(piece.part->name, std::pair(start, next - 1));
    }
}

const Puppet::View* Puppet::viewOf(const std::string& name) const {
    // No name means the first view that was found, and a figure with a single drawing shows it
    // whatever the pose asks for.
    if (!views_.empty() && (name.empty() || text_.drawing.find('#') != std::string::npos)) return &views_[0];
    for (const View& view : views_)
        if (view.name == name) return &view;
    return nullptr;
}

const Part* Puppet::view(const std::string& name) const {
    const View* view = viewOf(name);
    return view ? view->drawing : nullptr;
}

void Puppet::check(const Pose& pose, const Where& where) const {
    // A figure without views has been reported by the constructor already; going on would only
    // repeat that for each pose.
    if (views_.empty()) return;
    const View* view = viewOf(pose.view);
    if (!view) {
        mistakes_.add(where, "the figure isn't drawn from the " + pose.view);
        return;
    }
    auto exists = [&](const std::string& part, const Where& said) {
        // Looks in all views, since a pose may name a part that can't be seen from its own view.
        const bool found = part == "all" || std::any_of(views_.begin(), views_.end(), [&](const View& v) {
                               return v.range.contains(part);
                           });
        if (!found) mistakes_.add(said, "the figure has no part \"" + part + "\"");
        return found;
    };
    for (const auto& [name, state] : pose.parts) {
        const Where& said = state.said.where ? *state.said.where : where;
        // Lent parts may be foreign to this figure, so they are passed over without a message.
        if (state.lent || !exists(name, said)) continue;
        for (const std::string* other : {&state.over, &state.under})
            if (!other->empty()) exists(*other, said);
        const std::vector<const Part*> chain = chainTo(*view->drawing, name);
        // Looks at the parts between the drawing and the named one. One that scripts address
        // becomes a clip posed by its labels, so a pose from outside can't reach anything inside
        // it.
        for (size_t i = 1; i + 1 < chain.size(); i++)
            if (text_.named.contains(chain[i]->name))
                mistakes_.add(said, "\"" + name + "\" lies in \"" + chain[i]->name +
                                        "\", which scripts address: give that a label");
        // The chain is empty when this view doesn't draw the part, and then there is no picture to
        // ask for.
        if (!state.draw.empty() && !chain.empty() && !shows(*chain.back(), state.draw))
            mistakes_.add(
                said, "part \"" + name + "\" has no picture \"" + state.draw + "\" from the " + view->name);
    }
    // "none" is accepted as a word of its own: it replaces the list of planted parts without
    // naming one.
    for (const std::string& part : pose.plant)
        if (part != "none" && !pose.part(part).lent) exists(part, where);
}

// Another picture, or a label when scripts address the part.
bool Puppet::shows(const Part& part, const std::string& word) const {
    const auto named = text_.named.find(part.name);
    const auto labels = named == text_.named.end() ? home_.labels.end() : home_.labels.find(named->second);
    if (labels == home_.labels.end()) return picture(part, word);
    return std::any_of(labels->second.begin(), labels->second.end(),
                       [&](const auto& label) { return label.first == word; });
}

void Puppet::place(const Pose& pose, const Stand& stand, const Where& where, Rows& rows) {
    const View* view = viewOf(pose.view);
    if (!view) return;
    Walk parts{*view, pose, stand.named, {}};
    walk(parts, *view->drawing, {}, 1, 1, false);
    std::vector<Placed> placed = std::move(parts.placed);
    // Nodding comes first: it makes the head one piece that can still breathe with the body. The
    // other way round the head would already be merged with the body and couldn't nod alone.
    if (stand.held && text_.speaks) placed = nodding(std::move(placed), parts.neck);
    // The figure's own origin is its floor, so it is the height 0 that breathing leaves in place.
    if (stand.held && text_.breathes) placed = breathing(std::move(placed), 0);
    // Applied only after the grouping, so the clips stay in the figure's own coordinates and serve
    // wherever it stands.
    const Matrix outer = stand.matrix * figureMatrix(pose);
    const double alpha = stand.alpha * pose.part("all").alpha;
    for (Placed& one : placed) {
        double skew = 0;
        // A sprite's pose can't hold a skew, which arises when a part turns inside one that is
        // scaled unevenly. Up to 15 degrees pass without a message.
        one.sprite.pose = poseOf(outer * one.matrix, &skew);
        one.sprite.pose.alpha = float(alpha * one.alpha);
        // A hidden figure is still put into the rows, only invisible.
        one.sprite.pose.visible = !stand.hidden;
        if (skew > 15)
            mistakes_.add(where, "a turned part is squashed too much by the scale of what it hangs on");
        rows.put(inClip(stand, *view, one.order), stand.frame, std::move(one.sprite));
    }
}

Order Puppet::inClip(const Stand& stand, const View& view, const Order& order) {
    // Orders compare from the front: the stand's layers first, then the view, then the piece. The
    // view's number is needed because each view counts its pieces from 0.
    Order whole{stand.layer[0], stand.layer[1], stand.layer[2], view.number};
    whole.insert(whole.end(), order.begin(), order.end());
    return whole;
}

// A part that a pose puts over or under another one takes everything on it along.
void Puppet::move(const View& view, const PartState& state, Order& order) {
    const bool over = !state.over.empty();
    const auto range = view.range.find(over ? state.over : state.under);
    // Put over a part with range 3 to 7, a piece gets 7, 1 in front of its order, which sorts
    // after 7, 0 and before 8, 0. Put under it, it gets 3, -1 and sorts before 3, 0. The old order
    // follows, so what moves together keeps its order within.
    if (range != view.range.end())
        order.insert(order.begin(), {over ? range->second.second : range->second.first, over ? 1 : -1});
}

Order Puppet::orderAt(const Pose& pose, std::string_view part, bool behind, const Stand& stand,
                      int number) const {
    // Needs a pose whose view exists and a part that this view draws.
    const View* view = viewOf(pose.view);
    const auto range = view->range.find(part);
    // The 2 lies beyond the 1 that `move` uses, so this comes outside even of parts that are put
    // directly over or under the same one.
    Order order{behind ? range->second.first : range->second.second, behind ? -2 : 2, number};
    const std::vector<const Part*> chain = chainTo(*view->drawing, part);
    // Goes from the part outwards, in the same sequence in which `placePart` applies the moves, or
    // the result wouldn't match the pieces already placed.
    for (size_t i = chain.size() - 1; i > 0; i--) move(*view, pose.part(chain[i]->name), order);
    return inClip(stand, *view, order);
}

void Puppet::walk(Walk& walk, const Part& part, const Matrix& matrix, double stretch, double alpha,
                  bool still) {
    for (size_t i = 0; i < part.pieces.size(); i++) {
        const Part::Piece& piece = part.pieces[i];
        const auto known = walk.view.order.find(&piece);
        const int order = known == walk.view.order.end() ? 0 : known->second;
        if (piece.part) {
            placePart(walk, *piece.part, order, matrix, stretch, alpha, still);
        } else {
            Sprite sprite;
            sprite.index = library_.shape(part, i);
            // Stretch lengthens the shape along its own y. Parts that hang here get it as a number
            // instead, for finding their joint.
            walk.placed.push_back(
                {{order, 0, 0}, std::move(sprite), matrix * Matrix{1, 0, 0, stretch, 0, 0}, alpha, !still});
        }
    }
}

void Puppet::placePart(Walk& walk, const Part& part, int order, const Matrix& around, double stretch,
                       double alpha, bool still) {
    const PartState& state = walk.pose.part(part.name);
    // Read from the right: the part turns about its own joint, is set on the part that carries it,
    // and is shifted in that one's coordinates.
    const Matrix matrix = jointOf(around * shift(state.x, state.y), stretch, part) * turned(state);
    alpha *= state.alpha;
    // An invisible part is left out together with everything on it.
    if (alpha <= 0) return;
    // Handed down, so that whatever hangs on a leg stands still with it.
    still = still || standsStill(part.name);
    // Remembers where this part's own pieces begin, for the loop at the end.
    const size_t first = walk.placed.size();
    const auto named = text_.named.find(part.name);
    const Part* shown = picture(part, state.draw);
    const bool blinks = text_.blinks && state.blink && part.name.starts_with("eye") && state.draw != "shut";
    const bool speaks = text_.speaks && speech::moves(part.name);
    if (named != text_.named.end()) {
        Sprite sprite{Track::Makes::Clip,
                      namedPart(walk.view, part, state.draw),
                      walk.named ? named->second : "",
                      named->second,
                      {},
                      {}};
        // Marked as not breathing, because `namedPart` lets the clip breathe from within and it
        // would otherwise do so twice.
        walk.placed.push_back({{order, 0, 0}, std::move(sprite), matrix, alpha, false});
    } else if (!shown) {
        return;
    } else if (blinks || speaks) {
        const uint32_t clip = blinks ? blinkingEyes(part, *shown, state.draw)
                                     : speech::speakingPart(library_, part, *shown, walk.rests);
        Sprite sprite{Track::Makes::Clip, clip, "", part.name, {}, {}};
        // These clips show a picture without walking into it, so the stretch is put on the whole
        // clip.
        walk.placed.push_back(
            {{order, 0, 0}, std::move(sprite), matrix * Matrix{1, 0, 0, state.stretch, 0, 0}, alpha, !still});
    } else {
        this->walk(walk, *shown, matrix, state.stretch, alpha, still);
    }
    // A head that scripts address nods inside its own clip, so it isn't marked again here.
    const bool nods = part.name == "head" && named == text_.named.end();
    if (nods) walk.neck = matrix.apply(stage::Point{});
    // Covers all that was placed since `first`, inner parts included. Inner parts have made their
    // own moves by now, so the outermost move ends up foremost in the order.
    for (size_t i = first; i < walk.placed.size(); i++) {
        move(walk.view, state, walk.placed[i].order);
        walk.placed[i].nods = walk.placed[i].nods || nods;
    }
}

uint32_t Puppet::blinkingEyes(const Part& part, const Part& open, const std::string& word) {
    // The picture's address is the key, so eyes that look the same in many poses share one clip.
    const std::string name = open.address + " blinking";
    if (const uint32_t* made = library_.find(name)) return *made;
    // Eyes drawn as "wide" look for "wide-shut" first and then for the plain "shut".
    const Part* shut = picture(part, word.empty() ? "shut" : word + "-shut");
    if (!shut) shut = picture(part, "shut");
    // Each figure has its own rhythm, or all would blink together.
    const int frames = 70 + int(fingerprint(className_) % 50), blink = 40;
    stage::ClipDef clip;
    clip.name = name;
    clip.frames = uint16_t(frames);
    Rows rows;
    for (int frame = 1; frame <= frames; frame++) {
        const bool closed = frame >= blink && frame < blink + 4;
        Sprite sprite;
        sprite.index = library_.shape(closed && shut ? *shut : open);
        if (closed && !shut) {
            const stage::Rect box = library_.movie.shapes[sprite.index].bounds;
            sprite.pose.scaleY = 0.12f;
            // Without a shut picture the open one is squashed about its middle. With the centre at
            // y 50, scaling moves it to 6, and the shift of 44 brings it back.
            sprite.pose.y = float(box.centre().y * (1 - 0.12));
        }
        rows.put({}, frame, std::move(sprite));
    }
    clip.tracks = rows.tracks();
    return library_.add(std::move(clip));
}

// A part that scripts address is a clip with a frame for each of its labels. New clips stand on frame 1, so
// the label that a pose asks for comes first.
uint32_t Puppet::namedPart(const View& view, const Part& part, const std::string& firstLabel) {
    // Only for parts that are in `text_.named`; the result isn't tested.
    const std::string& instance = text_.named.find(part.name)->second;
    // The first label is part of the name, since the same part starting with another label needs
    // its frames in another order.
    const std::string name =
        className_ + "." + view.name + "." + instance + (firstLabel.empty() ? "" : "." + firstLabel);
    if (const uint32_t* made = library_.find(name)) return *made;
    // Takes the index before the frames are built, because the walk below can add clips of its own
    // to the library.
    const uint32_t index = library_.reserve(name);

    // Without labels the clip has a single unlabelled frame with the part at rest.
    std::vector<std::pair<std::string, PoseText>> labels{{"", {}}};
    if (const auto found = home_.labels.find(instance); found != home_.labels.end() && !found->second.empty())
        labels = found->second;
    // Brings the wanted label to the front and leaves the others in their order; if none matches,
    // nothing moves.
    std::stable_partition(labels.begin(), labels.end(),
                          [&](const auto& label) { return label.first == firstLabel; });

    const PoseBook book(content_, {&home_}, mistakes_);
    // The figure's ground as seen from inside this part at rest, so that the part breathes from
    // the same floor as the rest of the body.
    const double floor = partMatrix(*view.drawing, {}, part.name).inverse().apply(stage::Point{}).y;
    stage::ClipDef clip;
    clip.name = name;
    clip.frames = uint16_t(labels.size());
    Rows rows;
    for (size_t i = 0; i < labels.size(); i++) {
        const auto& [label, text] = labels[i];
        if (!label.empty()) clip.labels.push_back({label, uint16_t(i + 1)});
        const Pose pose = book.pose(text);
        Walk inner{view, pose, true, {}};
        inner.rests = label != firstLabel;
        const Part* shown = picture(part, pose.part(part.name).draw);
        for (const auto& [word, state] : pose.parts) {
            // A label can pose the part itself and what lies in it, but nothing elsewhere in the
            // figure.
            const Part* posed = word == part.name ? &part : part.find(word);
            if (!posed) {
                if (!view.drawing->find(word)) continue;  // drawn in another view only
                mistakes_.add(text.where, "\"" + word + "\" doesn't lie in \"" + part.name + "\"");
            } else if (!picture(*posed, state.draw)) {
                mistakes_.add(text.where, "part \"" + word + "\" has no picture \"" + state.draw +
                                              "\" from the " + view.name);
            }
        }
        // Starts with the part's contents and not with `placePart`: its joint and turn are put on
        // the clip from outside and would count twice.
        if (shown) walk(inner, *shown, {}, 1, 1, false);
        std::vector<Placed> placed = std::move(inner.placed);
        if (text_.speaks && part.name == "head") {
            // Everything in this clip belongs to the head, and the neck is the clip's own origin.
            for (Placed& one : placed) one.nods = true;
            placed = nodding(std::move(placed), {});
        }
        if (text_.breathes && !standsStill(part.name)) placed = breathing(std::move(placed), floor);
        for (Placed& one : placed) {
            one.sprite.pose = poseOf(one.matrix);
            one.sprite.pose.alpha = float(one.alpha);
            rows.put(one.order, int(i + 1), std::move(one.sprite));
        }
    }
    clip.tracks = rows.tracks();
    if (clip.frames > 1) clip.marks.push_back({1, "rest", ""});
    // Stored by index at the end, since clips added meanwhile may have moved the list in memory.
    library_.movie.clips[index] = std::move(clip);
    return index;
}

std::vector<Puppet::Placed> Puppet::grouped(
    std::vector<Placed> placed, bool Placed::*together,
    const std::function<Placed(const std::vector<Placed>&)>& makeOne) {
    // The groups are runs of neighbours in drawing order, so the pieces have to be sorted first.
    std::stable_sort(placed.begin(), placed.end(),
                     [](const Placed& a, const Placed& b) { return a.order < b.order; });
    std::vector<Placed> result, group;
    auto close = [&] {
        if (!group.empty()) result.push_back(makeOne(group));
        group.clear();
    };
    for (Placed& one : placed) {
        if (one.*together) {
            group.push_back(std::move(one));
        } else {
            // A piece that doesn't join ends the group. Arm, leg and body with a still leg become
            // two groups with the leg between them; one group would bring the arm in front of the
            // leg or the body behind it.
            close();
            result.push_back(std::move(one));
        }
    }
    close();
    return result;
}

// They rise and sink a little for ever.
std::vector<Puppet::Placed> Puppet::breathing(std::vector<Placed> placed, double floor) {
    // The floor is part of the content, because the same pieces over another floor move
    // differently.
    std::string content = "breath ";
    add(content, floor);
    const auto breathe = [floor](int frame, stage::Pose& pose) {
        // Frame 1 has phase 0 and frame 65 would be the same again, so the loop closes without a
        // jump or a doubled frame.
        const double phase = 2 * std::numbers::pi * (frame - 1) / breathFrames;
        // Rises from 0 on frame 1 to the full depth on frame 33. Rounding to tenths leaves eleven
        // heights, so neighbouring frames often share the same pose.
        const double depth = breathDepth * std::round((0.5 - 0.5 * std::cos(phase)) * 10) / 10;
        pose.scaleY = float(1 + depth);
        // Takes back what scaling does at the floor: a point at y = floor goes to floor * (1 +
        // depth) and returns by floor * depth.
        pose.y = float(-floor * depth);
    };
    return grouped(std::move(placed), &Placed::breathes, [&](const std::vector<Placed>& group) {
        return moving(group, "breath", content, breathFrames, breathe);
    });
}

// They turn about the neck, but only when their owner speaks.
std::vector<Puppet::Placed> Puppet::nodding(std::vector<Placed> placed, stage::Point neck) {
    std::string content = "nod ";
    add(content, neck.x);
    add(content, neck.y);
    return grouped(std::move(placed), &Placed::nods, [&](const std::vector<Placed>& group) {
        Placed head = moving(group, "nod", content, speech::nodFrames,
                             [neck](int frame, stage::Pose& pose) { pose = speech::nod(frame, neck); });
        // The new clip breathes only if all its pieces do; one that has to stand still keeps the
        // whole group still.
        head.breathes =
            std::all_of(group.begin(), group.end(), [](const Placed& one) { return one.breathes; });
        // Changes the clip in the library itself. Its content begins with "nod", so a breathing
        // clip can't be the one that is found and changed.
        speech::waitForWords(library_.movie.clips[head.sprite.index]);
        return head;
    });
}

// The group as one clip that moves. `content` tells it from others.
Puppet::Placed Puppet::moving(const std::vector<Placed>& group, const std::string& role, std::string content,
                              int frames, const std::function<void(int, stage::Pose&)>& pose) {
    stage::ClipDef still;
    Rows rows;
    for (size_t i = 0; i < group.size(); i++) {
        const Placed& one = group[i];
        Sprite sprite = one.sprite;
        sprite.pose = poseOf(one.matrix);
        sprite.pose.alpha = float(one.alpha);
        // Kind, index, matrix and alpha of each piece make up the key, in drawing order.
        content += sprite.makes == Track::Makes::Clip ? " c" : " s";
        content += std::to_string(sprite.index) + ":";
        for (double n : {one.matrix.a, one.matrix.b, one.matrix.c, one.matrix.d, one.matrix.tx, one.matrix.ty,
                         one.alpha})
            add(content, n);
        rows.put({int(i)}, 1, std::move(sprite));
    }
    // The group takes the place of its first piece and must not be empty. The pieces' matrices and
    // alphas are inside the clip, so the outside starts neutral.
    Placed result{group[0].order, {}, {}, 1, false};
    result.sprite.makes = Track::Makes::Clip;
    result.sprite.role = role;
    // The same group in the same pose has been built before, so its clip is used again.
    if (const uint32_t* known = library_.known(content)) {
        result.sprite.index = *known;
        return result;
    }
    // Taken before either clip is added, so both carry the same number; the list grows with them,
    // so the next group gets another.
    const std::string number = std::to_string(library_.movie.clips.size());
    still.name = className_ + " posed " + number;
    still.tracks = rows.tracks();
    // Two layers: the pieces lie still in one clip, and the loop moves that clip as a whole. Each
    // frame then needs one pose and not one per piece.
    Sprite whole{Track::Makes::Clip, library_.add(std::move(still)), "", "pose", {}, {}};

    stage::ClipDef loop;
    loop.name = className_ + " " + role + " " + number;
    loop.frames = uint16_t(frames);
    Rows frameByFrame;
    for (int frame = 1; frame <= frames; frame++) {
        pose(frame, whole.pose);
        frameByFrame.put({}, frame, whole);
    }
    loop.tracks = frameByFrame.tracks();
    result.sprite.index = library_.add(std::move(loop));
    library_.know(content, result.sprite.index);
    return result;
}

}  // namespace movie
