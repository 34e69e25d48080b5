#include "stage/Movie.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "stage/Packing.h"

namespace stage {

namespace {

// The file begins with this, its last character counting the changes of the form; then come the sizes and
// checksums of both parts, a checksum of all that, and the parts.
constexpr std::string_view signature = "TOBALMV1";
constexpr size_t headSize = 48;
constexpr uint32_t mostThings = 1'000'000;  // far beyond any movie

struct Head {
    uint32_t partSizes[2] = {};
    uint32_t clips = 0, shapes = 0;  // of both parts together
    uint64_t partSums[2] = {};
};

// In a lasting order, so that the same movie gives the same file.
using Glyphs = std::map<char32_t, Font::Glyph>;

void fields(auto& file, auto& head) {
    for (auto& size : head.partSizes) file.plain(size);
    file.plain(head.clips);
    file.plain(head.shapes);
    for (auto& sum : head.partSums) file.plain(sum);
}

void textFields(auto& file, auto& style) {
    file.decimal(style.width, 100);
    file.decimal(style.height, 100);
    file.decimal(style.size, 100);
    file.plain(style.colour);
    file.choice(style.align, TextStyle::Align::Right);
    file.choice(style.wrap, true);
    file.choice(style.multiline, true);
    file.text(style.text);
}

void clipFields(auto& file, auto& clip) {
    file.choice(clip.kind, ClipDef::Kind::Text);
    file.text(clip.name);
    file.choice(clip.area, true);
    file.whole(clip.frames);
    file.list(clip.labels, [&](auto& label) {
        file.text(label.name);
        file.whole(label.frame);
    });
    file.list(clip.marks, [&](auto& mark) {
        file.whole(mark.frame);
        file.text(mark.kind);
        file.text(mark.argument);
    });
    file.list(clip.tracks, [&](auto& track) {
        file.choice(track.makes, Track::Makes::Clip);
        file.whole(track.index);
        file.text(track.name);
        file.whole(track.first);
        file.whole(track.last);
        motion(file, track.keys, track.first);
        file.text(track.maskedBy);
    });
    if (clip.kind == ClipDef::Kind::Text) textFields(file, clip.text);
}

void fontFields(auto& file, auto& font, auto& glyphs) {
    file.decimal(font.ascent, 10000);
    file.decimal(font.descent, 10000);
    file.decimal(font.lineHeight, 10000);
    file.map(
        glyphs, [&](auto& character) { file.whole(character); },
        [&](auto& glyph) {
            file.whole(glyph.shape);
            file.decimal(glyph.advance, 10000);
        });
}

void contentFields(auto& file, auto& movie) {
    const auto name = [&](auto& key) { file.text(key); };
    file.map(movie.sounds, name, [&](auto& sound) {
        file.plain(sound.seconds);
        file.text(sound.ogg);
    });
    file.map(movie.texts, name, [&](auto& languages) {
        for (auto& text : languages) file.text(text);
    });
    for (auto* prints : {&movie.treePrints, &movie.areaPrints}) {
        file.map(*prints, name, [&](auto& print) { file.plain(print); });
    }
}

// Puts drawings and clips into the order of the file: children before their parents. Drawings that look the
// same become one, and those that nothing shows are left out.
class Order {
  public:
    explicit Order(const Movie& movie)
        : movie_(movie), shapePlaces_(movie.shapes.size(), none), clipPlaces_(movie.clips.size(), none) {}

    uint32_t addShape(uint32_t index) {
        if (index >= shapePlaces_.size()) return none;
        if (shapePlaces_[index] == none) {
            Packer packed;
            drawing(packed, movie_.shapes[index]);
            const auto [known, isNew] = known_.emplace(std::string(packed.bytes.begin(), packed.bytes.end()),
                                                       uint32_t(shapes_.size()));
            if (isNew) shapes_.push_back(&known->first);
            shapePlaces_[index] = known->second;
        }
        return shapePlaces_[index];
    }
    void addClip(uint32_t index) {
        if (index >= clipPlaces_.size() || clipPlaces_[index] != none) return;
        clipPlaces_[index] = entered;
        ClipDef clip = movie_.clips[index];
        for (Track& track : clip.tracks) {
            if (track.makes == Track::Makes::Shape) {
                track.index = addShape(track.index);
            } else {
                addClip(track.index);
                track.index = track.index < clipPlaces_.size() ? clipPlaces_[track.index] : none;
            }
        }
        clipPlaces_[index] = uint32_t(clips_.size());
        clips_.push_back(std::move(clip));
    }
    // Writes what was added since the last time.
    void write(Packer& part) {
        part.list(
            std::span(shapes_).subspan(std::exchange(shapesWritten_, shapes_.size())),
            [&](const auto* packed) { part.bytes.insert(part.bytes.end(), packed->begin(), packed->end()); });
        part.list(std::span(clips_).subspan(std::exchange(clipsWritten_, clips_.size())),
                  [&](const ClipDef& clip) { clipFields(part, clip); });
    }
    uint32_t shapes() const { return uint32_t(shapes_.size()); }
    uint32_t clips() const { return uint32_t(clips_.size()); }

  private:
    // A child that is missing, or that holds its own parent, gets a place that the reader refuses.
    static constexpr uint32_t none = ~0u, entered = none - 1;
    const Movie& movie_;
    std::unordered_map<std::string, uint32_t> known_;  // by the packed drawing
    std::vector<const std::string*> shapes_;
    std::vector<ClipDef> clips_;
    std::vector<uint32_t> shapePlaces_, clipPlaces_;
    size_t shapesWritten_ = 0, clipsWritten_ = 0;
};

// What would lead the stage astray.
std::string faultOf(const ClipDef& clip, size_t clipsBefore, size_t shapes) {
    const auto outside = [&](uint16_t frame) { return frame < 1 || frame > clip.frames; };
    const std::string name = "clip " + clip.name + " ";
    if (clip.frames < 1) return name + "has no frames";
    for (const Label& label : clip.labels) {
        if (outside(label.frame)) return name + "has the label " + label.name + " outside its frames";
    }
    for (const Mark& mark : clip.marks) {
        if (outside(mark.frame)) return name + "has a mark outside its frames";
    }
    for (const Track& track : clip.tracks) {
        if (track.index >= (track.makes == Track::Makes::Clip ? clipsBefore : shapes)) {
            return name + "has a child that is missing, or holds itself";
        }
        if (outside(track.first) || outside(track.last) || track.first > track.last) {
            return name + "has a child outside its frames";
        }
    }
    return {};
}

// Adds one part to the movie, or leaves the movie as it was.
std::string readPart(std::span<const uint8_t> bytes, const Head& head, bool first, Movie& movie) {
    Movie part;
    Glyphs glyphs;
    Unpacker file(bytes);
    file.list(part.shapes, [&](Shape& shape) { drawing(file, shape); });
    file.list(part.clips, [&](ClipDef& clip) { clipFields(file, clip); });
    if (first) {
        fontFields(file, part.font, glyphs);
    } else {
        contentFields(file, part);
    }
    if (file.left() > 0) file.fail("there is more than its content");

    const size_t shapes = movie.shapes.size() + part.shapes.size();
    if (shapes > head.shapes || movie.clips.size() + part.clips.size() > head.clips)
        file.fail("it holds too much");
    for (size_t i = 0; i < part.clips.size() && file.fault.empty(); ++i) {
        file.fault = faultOf(part.clips[i], movie.clips.size() + i, shapes);
    }
    for (const auto& [character, glyph] : glyphs) {
        if (glyph.shape >= shapes) file.fail("a letter has no drawing");
    }
    if (!file.fault.empty()) return file.fault;

    // Clips on the stage point to what is there already, so it must not move when the second part comes.
    movie.shapes.reserve(head.shapes);
    movie.clips.reserve(head.clips);
    std::move(part.shapes.begin(), part.shapes.end(), std::back_inserter(movie.shapes));
    std::move(part.clips.begin(), part.clips.end(), std::back_inserter(movie.clips));
    movie.index();
    if (first) {
        movie.font = std::move(part.font);
        movie.font.glyphs.insert(glyphs.begin(), glyphs.end());
    } else {
        movie.sounds = std::move(part.sounds);
        movie.texts = std::move(part.texts);
        movie.treePrints = std::move(part.treePrints);
        movie.areaPrints = std::move(part.areaPrints);
    }
    return {};
}

}  // namespace

const ClipDef* Movie::find(std::string_view className) const {
    const auto found = byName_.find(className);
    return found == byName_.end() ? nullptr : &clips[found->second];
}

void Movie::index() {
    byName_.clear();
    for (size_t i = 0; i < clips.size(); ++i) byName_.emplace(clips[i].name, uint32_t(i));
}

std::vector<uint8_t> Movie::write(std::span<const std::string> preloaderClips) const {
    Order order(*this);
    Packer parts[2];
    Glyphs glyphs(font.glyphs.begin(), font.glyphs.end());
    for (auto& [character, glyph] : glyphs) glyph.shape = order.addShape(glyph.shape);
    for (uint32_t i = 0; i < clips.size(); ++i) {
        if (std::count(preloaderClips.begin(), preloaderClips.end(), clips[i].name)) order.addClip(i);
    }
    order.write(parts[0]);
    fontFields(parts[0], font, glyphs);
    for (uint32_t i = 0; i < clips.size(); ++i) order.addClip(i);
    order.write(parts[1]);
    contentFields(parts[1], *this);

    Head head;
    head.clips = order.clips(), head.shapes = order.shapes();
    for (int i : {0, 1}) {
        head.partSizes[i] = uint32_t(parts[i].bytes.size());
        head.partSums[i] = checksum(parts[i].bytes);
    }
    Packer file;
    file.bytes.assign(signature.begin(), signature.end());
    fields(file, head);
    file.plain(checksum(file.bytes));
    for (const Packer& part : parts)
        file.bytes.insert(file.bytes.end(), part.bytes.begin(), part.bytes.end());
    return std::move(file.bytes);
}

std::string Movie::read(std::span<const uint8_t> file) {
    const std::string_view start(reinterpret_cast<const char*>(file.data()),
                                 std::min(file.size(), signature.size()));
    if (!signature.starts_with(start)) {
        return start.substr(0, 7) == signature.substr(0, 7) ? "it belongs to another version of the game"
                                                            : "it is no movie";
    }
    if (file.size() < headSize) return {};
    const auto headBytes = file.first(headSize);
    Unpacker unpacker(headBytes.subspan(signature.size()));
    Head head;
    uint64_t headSum = 0;
    fields(unpacker, head);
    unpacker.plain(headSum);
    if (headSum != checksum(headBytes.first(headSize - sizeof headSum)) ||
        std::max(head.clips, head.shapes) > mostThings) {
        return "its head was altered";
    }

    file = file.subspan(headSize);
    if (file.size() > uint64_t(head.partSizes[0]) + head.partSizes[1])
        return "something was added to its end";
    for (int i : {0, 1}) {
        if (file.size() < head.partSizes[i]) break;
        const auto bytes = file.first(head.partSizes[i]);
        file = file.subspan(bytes.size());
        if (int(loaded_) > i) continue;  // read before
        const std::string part = i == 0 ? "its first part " : "its second part ";
        if (checksum(bytes) != head.partSums[i]) return part + "was altered";
        if (const std::string fault = readPart(bytes, head, i == 0, *this); !fault.empty())
            return part + "is faulty: " + fault;
        loaded_ = Loaded(i + 1);
    }
    return {};
}

}  // namespace stage
