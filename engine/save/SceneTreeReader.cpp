#include <algorithm>
#include <charconv>
#include <cmath>
#include <vector>

#include "engine/save/ClipAddress.h"
#include "engine/save/SceneTree.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

using Strings = std::vector<std::string_view>;  // parts of the record

Strings split(std::string_view text, std::string_view separator) {
    Strings parts;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
        parts.push_back(text.substr(0, end));
    parts.push_back(text);
    return parts;
}

bool readNumber(std::string_view digits, int& number) {
    const auto end = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return end.ec == std::errc() && end.ptr == digits.data() + digits.size() && number >= 0;
}

// Fields joined by "$"; false when there are not so many.
template <size_t count>
bool readNumbers(std::string_view text, double (&numbers)[count]) {
    const Strings fields = split(text, "$");
    if (fields.size() != count) return false;
    std::transform(fields.begin(), fields.end(), numbers, stage::textNumber);
    return true;
}

// What is no number changes nothing.
double usable(double saved, double present) { return std::isfinite(saved) ? saved : present; }

struct Line {
    int depth = 0, index = 0;
    std::string_view name, state;  // the state of a named clip, else empty

    bool read(std::string_view text) {
        const Strings fields = split(text, "%");
        if (fields.size() < 4 || !readNumber(fields[0], depth) || !readNumber(fields[2], index)) return false;
        name = fields[1];
        if (fields[3] != "M" || !ClipAddress::isNamed(name)) return true;
        if (fields.size() == 5) state = fields[4];
        return !state.empty();
    }
    Clip* findIn(const Clip& parent) const {
        if (name.empty()) return nullptr;  // a drawing
        if (name.starts_with("instance")) return parent.childAt(index);
        const bool isSignature = name.find(Engine::SignatureSeparator) != name.npos || name == "UNIQUE_CHILD";
        return isSignature ? ClipAddress::FindMovieBySignature(parent, name) : parent.child(name);
    }
};

struct Place {
    ClipRef clip;
    double x = 0, y = 0, scaleX = 1, scaleY = 1;

    void apply() const {
        clip->setPosition(usable(x, clip->x()), usable(y, clip->y()));
        clip->setScaleX(usable(scaleX, clip->scaleX()));
        clip->setScaleY(usable(scaleY, clip->scaleY()));
    }
};

// What code has set on a clip no longer follows the timeline, so only what differs is set.
void setLook(Clip& clip, bool visible, double alpha) {
    if (clip.visible() != visible) clip.setVisible(visible);
    if (std::isfinite(alpha) && clip.alpha() != alpha) clip.setAlpha(alpha);
}

class Reader {
  public:
    explicit Reader(Clip& room) : room_(room) {}

    bool read(std::string_view text) {
        return readCount(text) && readLines(text) && putInOrder() && restoreClips() && restoreRoom();
    }

  private:
    // The number of the room's children stands right before the first line.
    bool readCount(std::string_view& text) {
        const size_t end = std::min(text.find('%'), text.size());
        const size_t length = text.substr(0, end).ends_with("-1") ? 2 : 1;  // of that line's depth
        int count = 0;
        if (end < length || !readNumber(text.substr(0, end - length), count)) return false;
        text.remove_prefix(end - length);
        const int present = SceneTree::countIn(room_);
        if (count == present) return true;
        Main::Log("Cantidad grabado movies=" + std::to_string(count));
        Main::Log("Cantidad actual numChildren=" + std::to_string(present));
        return false;
    }

    bool readLines(std::string_view text) {
        const Strings lines = split(text, Engine::CRLF);
        for (size_t i = 0; i + 1 < lines.size(); ++i)
            if (!lines_.emplace_back().read(lines[i])) return false;
        roomLine_ = lines.back();
        return true;
    }

    // Clips that code has moved among the others go to their places. The rest keep their order.
    bool putInOrder() {
        std::vector<Clip*> order(size_t(room_.childCount()));
        for (const Line& line : lines_) {
            if (line.depth > 0) continue;
            if (size_t(line.index) >= order.size() || order[size_t(line.index)]) return false;
            Clip* clip = line.name.starts_with("instance") ? nullptr : line.findIn(room_);
            if (clip && std::find(order.begin(), order.end(), clip) != order.end()) return false;
            if (clip) order[size_t(line.index)] = clip;
        }
        std::vector<Clip*> rest;
        for (int i = 0; i < room_.childCount(); ++i)
            if (std::find(order.begin(), order.end(), room_.childAt(i)) == order.end())
                rest.push_back(room_.childAt(i));
        auto next = rest.begin();
        for (size_t i = 0; i < order.size(); ++i) room_.setChildIndex(order[i] ? order[i] : *next++, int(i));
        return true;
    }

    // A clip that is not there leaves no parent for the lines below it, which are passed over with it.
    bool restoreClips() {
        parents_ = {&room_};
        for (const Line& line : lines_) {
            const size_t depth = size_t(line.depth);
            if (depth >= parents_.size()) continue;
            parents_.resize(depth + 1);
            if (depth == 0) placeTopClip();
            const ClipRef clip = line.findIn(*parents_[depth]);
            if (!clip) {
                if (!line.name.empty()) Main::Log("ChilNotFound=true");
                continue;
            }
            if (!line.state.empty() && !restore(*clip, line)) return false;
            if (clip->kind() == Clip::Kind::Clip) parents_.push_back(clip);
        }
        placeTopClip();
        return true;
    }

    // A drawing that has changed since may have fewer frames.
    bool restore(Clip& clip, const Line& line) {
        double look[3], top[10];
        const bool isTop = line.depth == 0;
        if (!(isTop ? readNumbers(line.state, top) : readNumbers(line.state, look))) return false;
        if (isTop) {
            std::copy_n(top, 3, look);
            place_ = {&clip, top[8], top[9], top[5], top[6]};
        }
        const int translated = clip.labelFrame(Main::Language);  // the player may have chosen another since
        if (look[0] >= 1 && look[0] <= clip.frameCount())
            clip.gotoAndStop(translated ? translated : int(look[0]));
        setLook(clip, look[1] == 1, look[2]);
        return true;
    }

    // Its place counts once all that is in it stands.
    void placeTopClip() {
        if (place_.clip) place_.apply();
        place_ = {};
    }

    bool restoreRoom() {
        double look[8];
        if (!roomLine_.starts_with("-1%") || !readNumbers(roomLine_.substr(3), look)) return false;
        setLook(room_, look[0] == 1, look[1]);
        Place{&room_, look[6], look[7], look[3], look[4]}.apply();
        return true;
    }

    Clip& room_;
    std::vector<Line> lines_;
    std::string_view roomLine_;
    std::vector<ClipRef> parents_;  // by the depth of their children
    Place place_;                   // of the last top clip
};

}  // namespace

bool SceneTree::read(std::string_view text, Clip& room) { return Reader(room).read(text); }
