/*
 * Boils a list of draw items down to hashes and pixel boxes, so that two pictures can be compared
 * without the shapes of the older one. The list is walked once with a stack of open groups, then
 * backwards to cut off what is hidden. Next, the entries of two such lists are paired by their
 * looks. From these pairs come the boxes to paint anew: those of entries without a partner, or
 * whose partner stood in other surroundings. The pairs are indices, so both lists must stay as
 * they were when paired.
 */
#include "host/paint/Seen.h"

#include <bit>
#include <cmath>
#include <unordered_map>

#include "host/paint/Fill.h"
#include "stage/Movie.h"

namespace paint {

namespace {

using stage::DrawItem;
using stage::Matrix;

// The order of mixing counts. A product carries a change only to higher bits; the shift brings it
// back down to the lower ones.
uint64_t mix(uint64_t hash, uint64_t more) {
    hash = (hash ^ more) * 0x9e3779b97f4a7c15u;
    return hash ^ hash >> 29;
}

uint64_t mix(uint64_t hash, float more) { return mix(hash, uint64_t(std::bit_cast<uint32_t>(more))); }

// Places closer than a hundredth of a pixel are the same. The odd steps keep round numbers off their borders,
// so that the last digits of a product don't matter.
uint64_t mixPlace(uint64_t hash, double value, double steps) {
    // The bits are hashed, and those of a negative zero differ from those of zero; adding 0.0
    // makes them one. With 997 steps, 10 and 10.0004 both give 9970, while 10.001 gives 9971.
    return mix(hash, std::bit_cast<uint64_t>(std::floor(value * steps + 0.37) + 0.0));
}

uint64_t kindOf(const DrawItem& item) {
    // The screen knows 255 steps from nothing to solid.
    uint64_t hash = mix(uint64_t(item.op) + 1, std::floor(item.alpha * 256));
    if (item.op != DrawItem::Op::Shape) return hash;
    // A shape counts by its address and version; its outline isn't read. One that is altered in
    // place looks new only if its version differs.
    hash = mix(hash, uint64_t(std::bit_cast<uintptr_t>(item.shape)));
    return mix(mix(hash, uint64_t(item.version) << 32 | item.tint), item.glowWidth);
}

}  // namespace

uint64_t lookOf(uint64_t kind, const Matrix& m) {
    // Turns need finer steps than shifts, since they are multiplied by the places in a shape: at
    // 1000 units from the origin, one step of 99991 moves a point by a hundredth, one of 997 by a
    // whole unit.
    for (const double turn : {m.a, m.b, m.c, m.d}) kind = mixPlace(kind, turn, 99991);
    for (const double shift : {m.tx, m.ty}) kind = mixPlace(kind, shift, 997);
    return kind;
}

std::vector<Seen> see(std::span<const DrawItem> items, const Matrix& toSpace, const Matrix& toPixels,
                      const PixelBox& frame) {
    // A group whose End hasn't come yet. Its box and content grow with each item and are handed to
    // the group around it when it closes.
    struct Open {
        size_t first;
        uint64_t around;       // for the items in it
        uint64_t content = 0;  // the looks of all of them
        PixelBox box;
        bool inMask;
        size_t mask = 0;  // of a Masked, whose content may have masks of its own
        PixelBox maskBox = {};
    };
    // The first entry stands for the list itself and is not closed by any End, so each End must
    // have its beginning in the list.
    std::vector<Open> open{{0, 0, 0, {}, false}};
    Open mask = open.back();  // closed last, for the Masked that follows at once
    std::vector<Seen> seen(items.size());

    for (size_t i = 0; i < items.size(); ++i) {
        const DrawItem& item = items[i];
        Seen& s = seen[i];
        s.last = int(i);
        s.thing = uint64_t(std::bit_cast<uintptr_t>(item.shape));
        s.kind = s.look = kindOf(item);
        s.around = open.back().around;
        if (item.op == DrawItem::Op::Shape) {
            s.matrix = toSpace * item.matrix;
            s.look = lookOf(s.kind, s.matrix);
            s.paths = item.shape ? int(item.shape->paths.size()) : 0;
            DrawItem placed = item;
            placed.matrix = s.matrix;
            // Inside a mask the box is taken as if the item were solid, but its look keeps the
            // real alpha.
            if (open.back().inMask) placed.alpha = 1;
            s.box = PixelBox::around(reach(placed, toPixels), frame);
            // Only items outside all groups may hide others: a group or a mask could let what lies
            // behind show through.
            if (open.size() == 1) s.solid = PixelBox::inside(solidPart(placed, toPixels), frame);
            open.back().box = open.back().box.with(s.box);
            open.back().content = mix(open.back().content, s.look);
        } else if (item.op != DrawItem::Op::End) {
            // The mask's content enters the look, and through it the surroundings of all that is
            // masked. So when the mask changes, the masked items count as changed though they are
            // the same.
            if (item.op == DrawItem::Op::Masked) s.look = mix(s.look, mask.content);
            const bool inMask = item.op == DrawItem::Op::Mask || open.back().inMask;
            open.push_back({i, mix(s.around, s.look), s.look, {}, inMask, mask.first, mask.box});
        } else {
            const Open closed = open.back();
            open.pop_back();
            s.around = open.back().around;
            seen[closed.first].last = int(i);
            if (items[closed.first].op == DrawItem::Op::Mask) {
                // A mask adds nothing to the group around it yet. Its content gets there by way of
                // the Masked, and its box only limits that one's.
                mask = closed;
                continue;
            }
            PixelBox box = closed.box;
            if (items[closed.first].op == DrawItem::Op::Masked) {
                // Nothing shows outside the mask, and mask and masked are one: they are painted together.
                box = box.within(closed.maskBox);
                for (size_t j = closed.first; j < i; ++j) seen[j].box = seen[j].box.within(closed.maskBox);
                seen[closed.mask].last = int(i);
                // The entry just before the Masked is the End of its mask.
                seen[closed.mask].box = seen[closed.first - 1].box = box;
            }
            seen[closed.first].box = s.box = box;
            open.back().box = open.back().box.with(box);
            open.back().content = mix(open.back().content, closed.content);
        }
    }
    // Later items lie in front, so this goes from the last to the first. Each box is cut before
    // the item's own solid part counts, or the item would hide itself. Only the largest solid box
    // so far is used.
    PixelBox front;
    for (size_t i = seen.size(); i-- > 0;) {
        seen[i].box = seen[i].box.behind(front);
        if (seen[i].solid.area() > front.area()) front = seen[i].solid;
    }
    return seen;
}

// Equal beginnings and ends are paired directly, which leaves only the middle to search. For A B C
// D before and A C D now, A pairs from the start, D and C from the end, and nothing is left to
// search.
std::vector<int> findAgain(const std::vector<Seen>& before, const std::vector<Seen>& now) {
    std::vector<int> again(now.size(), -1);
    size_t start = 0, oldEnd = before.size(), newEnd = now.size();
    while (start < oldEnd && start < newEnd && before[start].look == now[start].look) {
        again[start] = int(start);
        ++start;
    }
    while (oldEnd > start && newEnd > start && before[oldEnd - 1].look == now[newEnd - 1].look)
        again[--newEnd] = int(--oldEnd);

    // Between them: pair equal looks, then keep the longest row of pairs that is in order on both sides.
    std::unordered_map<uint64_t, std::vector<int>> places;
    // Filled backwards, so that taking from the back gives the earliest place first and equal
    // looks pair up in order.
    for (size_t i = oldEnd; i > start; --i) places[before[i - 1].look].push_back(int(i - 1));
    struct Pair {
        int before, now, previous;
    };
    std::vector<Pair> pairs;
    std::vector<int> tails;  // by length of the row, the pair that ends it earliest
    for (size_t i = start; i < newEnd; ++i) {
        const auto found = places.find(now[i].look);
        if (found == places.end() || found->second.empty()) continue;
        const int place = found->second.back();
        found->second.pop_back();
        // The row may go on after any pair with a smaller old place. For A B C before and C A B
        // now the old places are 2, 0, 1: A replaces C as the end of a row of one, B makes it two,
        // and C stays without a partner.
        const auto tail = std::lower_bound(tails.begin(), tails.end(), place,
                                           [&](int pair, int p) { return pairs[size_t(pair)].before < p; });
        pairs.push_back({place, int(i), tail == tails.begin() ? -1 : *(tail - 1)});
        if (tail == tails.end())
            tails.push_back(int(pairs.size()) - 1);
        else
            *tail = int(pairs.size()) - 1;
    }
    // Entries of `tails` get replaced along the way, so the row is followed back through the links
    // of its pairs.
    for (int pair = tails.empty() ? -1 : tails.back(); pair >= 0; pair = pairs[size_t(pair)].previous)
        again[size_t(pairs[size_t(pair)].now)] = pairs[size_t(pair)].before;
    return again;
}

void addChanges(const std::vector<Seen>& before, const std::vector<Seen>& now, const std::vector<int>& again,
                PixelBoxes& changes) {
    std::vector<bool> stays(before.size());
    for (size_t i = 0; i < now.size(); ++i) {
        const Seen* old = again[i] < 0 ? nullptr : &before[size_t(again[i])];
        // An equal look isn't enough: in a group that fades, the items look the same but must be
        // painted anew. What moves adds its new box here and its old one below.
        if (old && old->around == now[i].around) {
            stays[size_t(again[i])] = true;
        } else {
            changes.add(now[i].box);
        }
    }
    for (size_t i = 0; i < before.size(); ++i)
        if (!stays[i]) changes.add(before[i].box);
}

}  // namespace paint
