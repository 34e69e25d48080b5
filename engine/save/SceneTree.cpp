/*
 * Writes down how the clips of a room stand, as one text. TreeWriter goes through the tree depth
 * first and adds a line for each child that is not marked as excluded, then record puts the count
 * in front and the room's own values at the end. A clip with an unsuitable name stops the walk,
 * and then there is no text at all.
 */
#include "engine/save/SceneTree.h"

#include <algorithm>

#include "engine/save/ClipAddress.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr std::string_view excluded = "ExcludeFromSave";  // a mark on clips that code has added

char letterOf(const Clip& clip) {
    switch (clip.kind()) {
        case Clip::Kind::Shape:
            return 'S';
        case Clip::Kind::Clip:
            return 'M';
        case Clip::Kind::Button:
            return 'B';
        case Clip::Kind::Text:
            return 'T';
    }
    return '?';
}

class TreeWriter {
  public:
    // Goes from the last child to the first. Excluded children take no index: of five children
    // with one excluded, the lines get 3, 2, 1 and 0.
    bool addChildren(const Clip& container) {
        int index = SceneTree::countIn(container);
        for (int i = container.childCount(); i-- > 0;) {
            const Clip& child = *container.childAt(i);
            if (child.has(excluded)) continue;
            // Only clips are held to the rule for names; shapes, buttons and texts pass with
            // whatever name they have.
            if (child.kind() == Clip::Kind::Clip && !hasGoodName(child)) return false;
            addLine(child, --index);
            if (child.kind() != Clip::Kind::Clip) continue;
            ++depth_;
            // depth_ is not set back on failure, which does no harm because write drops the writer
            // then.
            if (!addChildren(child)) return false;
            --depth_;
        }
        return true;
    }

    std::string record(const Clip& room) const {
        const std::string count = std::to_string(count_);
        // The count has at least three digits: 7 gives 007, and 1000 stays as it is. Without min,
        // 3 - 4 would wrap round in size_t and ask for a gigantic string. The room has -1 where
        // the lines have their depth.
        std::string text = std::string(3 - std::min<size_t>(3, count.size()), '0') + count + text_ + "-1%";
        text += room.visible() ? "1" : "0";
        const Rect size = sizeOf(room);
        for (const double number :
             {room.alpha(), size.height, room.scaleX(), room.scaleY(), size.width, room.x(), room.y()})
            text += "$" + stage::numberText(number);
        return text;
    }

  private:
    static Rect sizeOf(const Clip& clip) { return clip.bounds(clip.parent()); }  // both at once

    static bool hasGoodName(const Clip& clip) {
        const std::string& name = clip.name();
        if (ClipAddress::isNamed(name) || name.starts_with("instance") || name.starts_with("btn"))
            return true;
        Main::Log("FATAL ERROR ... HAY UN MOVIE QUE TIENE NOMBRE PERO NO COMIENZA CON MC " +
                  ClipAddress::GetMoviePath(&clip) + " CAMBIAR NOMBRE" + std::string(15, '!'));
        return false;
    }

    void addLine(const Clip& clip, int index) {
        const bool isTop = depth_ == 0;
        // Only direct children of the room are counted, though lines are written for deeper ones
        // too.
        count_ += isTop;
        text_ += std::to_string(depth_) + "%";
        text_ += isTop && clip.name() == "mcGraph" ? ClipAddress::GetMovieSignature(clip) : clip.name();
        text_ += "%" + std::to_string(index) + "%" + letterOf(clip);
        // Other lines end with the letter of their kind, so a reader can't expect a state on each
        // line.
        if (clip.kind() == Clip::Kind::Clip && ClipAddress::isNamed(clip.name())) addState(clip);
        text_ += Engine::CRLF;
    }

    void addState(const Clip& clip) {
        text_ += "%" + std::to_string(clip.frame()) + (clip.visible() ? "$1" : "$0");
        add(clip.alpha());
        // A nested clip keeps just frame, visibility and alpha: at frame 3 and visible it adds
        // %3$1$ and the alpha. Direct children of the room go on with seven more numbers, height
        // first.
        if (depth_ > 0) return;
        const Rect size = sizeOf(clip);
        for (const double number :
             {size.height, clip.rotation(), clip.scaleX(), clip.scaleY(), size.width, clip.x(), clip.y()})
            add(number);
    }
    void add(double number) { text_ += "$" + stage::numberText(number); }

    std::string text_;
    int depth_ = 0, count_ = 0;
};

}  // namespace

// Each call needs a new writer, as text, depth and count add up inside it.
std::optional<std::string> SceneTree::write(const Clip& room) {
    TreeWriter writer;
    return writer.addChildren(room) ? std::optional(writer.record(room)) : std::nullopt;
}

// Has to leave out the same children as addChildren, or the indexes would no longer end at 0.
int SceneTree::countIn(const Clip& container) {
    int count = 0;
    for (int i = 0; i < container.childCount(); ++i) count += !container.childAt(i)->has(excluded);
    return count;
}
