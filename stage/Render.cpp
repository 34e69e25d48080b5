/*
 * Turns the tree of clips into a flat list of draw items, back to front. Stage::draw keeps that
 * list and hands it out again until something has changed. The Painter goes down from the root,
 * multiplying matrices on its way, and writes shapes between opening items (Group, Mask, Masked)
 * and End items. An opening item is written before it is known whether it is needed, so endGroup()
 * and masked() look back at what followed and may take it out again. Items hold the addresses of
 * shapes, not copies, so a shape has to outlive the list that names it.
 */
#include <algorithm>
#include <cmath>

#include "stage/StageState.h"

namespace stage {

namespace {

using Op = DrawItem::Op;

constexpr Rect stageArea{0, 0, Stage::width, Stage::height};

// One unit wide and high: what lies behind selected words
const Shape& selection() {
    // Static because the items keep its address after the Painter is gone.
    static const Shape square = [] {
        Shape shape;
        uint32_t version = 0;
        Pen pen(shape, version);
        pen.fill(0x4a63c8ff);
        pen.rect(0, 0, 1, 1);
        return shape;
    }();
    return square;
}

// Writes down what is to be painted, back to front.
class Painter {
  public:
    explicit Painter(Drawing& items) : items_(items) {}

    void paint(const Clip::State& clip, const Matrix& parent) {
        // A clip that serves as a mask is passed over here; masked() reaches it through content(),
        // which doesn't make this check.
        if (!clip.visible || clip.alpha <= 0 || clip.masks || clip.isArea()) return;
        const size_t start = items_.size();
        if (clip.alpha < 1) add(Op::Group, float(clip.alpha));
        // While a mask is being written, the masks of clips inside it are ignored, so one Mask
        // section never holds another.
        if (clip.extras && clip.extras->mask && !inMask_) {
            masked(clip, parent * clip.matrix(), Clip::State::of(*clip.extras->mask));
        } else {
            content(clip, parent * clip.matrix());
        }
        if (clip.alpha < 1) endGroup(start);
    }

  private:
    void add(Op op, float alpha = 1) {
        items_.emplace_back();
        items_.back().op = op;
        items_.back().alpha = alpha;
    }

    void masked(const Clip::State& clip, const Matrix& matrix, const Clip::State& mask) {
        const size_t start = items_.size();
        add(Op::Mask);
        inMask_ = true;
        // The mask stands where its own toStage() puts it, not under the matrix of the clip it
        // masks.
        content(mask, mask.toStage());  // hidden or not
        inMask_ = false;
        // One item is the Mask itself; more means the mask painted something. Behind an empty mask
        // nothing of the clip shows, so its content is left out.
        const bool shows = items_.size() > start + 1;
        add(Op::End);
        add(Op::Masked);
        const size_t inside = items_.size();
        if (shows) content(clip, matrix);
        if (items_.size() > inside) {
            add(Op::End);
        } else {
            // Takes the mask out too, so that a group around it counts nothing for this clip.
            items_.resize(start);
        }
    }

    void content(const Clip::State& clip, const Matrix& matrix) {
        if (clip.shape) shape(*clip.shape, 0, matrix);
        // What is drawn at run time can change under the same address, so its version goes along.
        // Other shapes pass 0.
        if (clip.extras && clip.extras->drawn)
            shape(clip.extras->drawn->shape, clip.extras->drawn->version, matrix);
        if (const auto* text = clip.laidOutText()) letters(*text, matrix);
        for (const Ref<Clip>& child : clip.children) paint(Clip::State::of(*child), matrix);
    }

    void select(const Clip::State::Text& text, const Matrix& matrix) {
        const TextLayout& layout = text.layout;
        // Each round takes a run of glyphs with the same line number and lays one rectangle behind
        // it.
        for (auto first = layout.glyphs.begin(); first != layout.glyphs.end();) {
            const auto next = std::find_if(first, layout.glyphs.end(),
                                           [first](const auto& glyph) { return glyph.line != first->line; });
            const double end = (next - 1)->x + (next - 1)->shape->bounds.right() * text.style.size;
            // A glyph's y is its baseline, so the rectangle starts above it: with a line height of
            // 20, a baseline of 15 and y at 15 it covers 0 to 20.
            shape(selection(), 0,
                  matrix *
                      Matrix{end - first->x, 0, 0, layout.lineHeight, first->x, first->y - layout.baseline});
            first = next;
        }
    }

    void letters(const Clip::State::Text& text, const Matrix& matrix) {
        const double size = text.style.size;
        const auto all = [&](Colour colour, double glow) {
            for (const PlacedGlyph& glyph : text.layout.glyphs) {
                if (glyph.shape)
                    shape(*glyph.shape, 0, matrix * Matrix{size, 0, 0, size, glyph.x, glyph.y}, colour, glow);
            }
        };
        // The glow's width is in the text's units, the item's in the stage's. The root of the
        // area's growth serves as the mean scale: 2 across and 8 down give 4.
        const double scale = std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c));
        // Selected text gets no glow. Either goes in before the letters, which have to lie on top.
        if (text.selected)
            select(text, matrix);
        else if (text.glowWidth > 0)
            all(text.glow, text.glowWidth * scale);
        all(text.style.colour, 0);
    }

    void shape(const Shape& shape, uint32_t version, const Matrix& matrix, Colour tint = 0, double glow = 0) {
        if (shape.bounds.empty()) return;
        Rect box = matrix.apply(shape.bounds);
        // `glow` is in stage units already, so it is added after the transform. Letters just off
        // the stage stay in when their glow reaches it.
        box = {box.x - glow, box.y - glow, box.width + 2 * glow, box.height + 2 * glow};
        if (!box.meets(stageArea)) return;
        items_.push_back(
            {.shape = &shape, .version = version, .matrix = matrix, .tint = tint, .glowWidth = float(glow)});
    }

    // Only several things together need fading as one picture; a single thing fades by itself, and so do
    // letters, which don't overlap.
    void endGroup(size_t start) {
        // Without the Group item itself.
        const size_t count = items_.size() - start - 1;
        const auto first = items_.begin() + std::ptrdiff_t(start) + 1;
        const bool letters = std::all_of(first, items_.end(), [](const DrawItem& item) {
            return item.op == Op::Shape && item.tint && item.glowWidth == 0;
        });
        if (count > 1 && !letters && !isOneGroup(start + 1)) return add(Op::End);
        const float alpha = items_[start].alpha;
        // Two groups, one right inside the other, become one: 0.5 around 0.4 leaves a single group
        // at 0.2.
        if (count > 0 && first->op == Op::Group) {
            first->alpha *= alpha;
        } else {
            std::for_each(first, items_.end(), [&](DrawItem& item) { item.alpha *= alpha; });
        }
        // Only now, since `first` and `alpha` come from the list as it was. An empty group goes
        // without a trace.
        items_.erase(first - 1);
    }

    // Whether the group that opens at `start` closes with the very last item. Group, Shape, End,
    // Shape gives false: the depth is back at 0 one item too early.
    bool isOneGroup(size_t start) const {
        if (items_[start].op != Op::Group) return false;
        int depth = 0;
        for (size_t i = start; i < items_.size(); ++i) {
            const Op op = items_[i].op;
            if (op == Op::End) {
                if (--depth == 0) return i + 1 == items_.size();
            } else if (op != Op::Shape) {
                ++depth;
            }
        }
        return false;
    }

    Drawing& items_;
    bool inMask_ = false;
};

}  // namespace

const Drawing& Stage::draw() {
    State& state = *state_;
    // Goes through them all even after a change is found; a `seen` left behind would cause another
    // repaint at the next call.
    for (Clip::State::Drawn* drawn : state.drawn) {
        if (std::exchange(drawn->seen, drawn->version) != drawn->version) state.lookStale = true;
    }
    if (!std::exchange(state.lookStale, false)) return state.drawing;
    state.drawing.clear();
    Painter(state.drawing).paint(Clip::State::of(*state.root), Matrix{});
    return state.drawing;
}

}  // namespace stage
