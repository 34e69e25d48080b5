/*
 * Writes a movie as a file in parts and reads it back while it is still arriving. The same field
 * functions serve the Packer and the Unpacker, so both sides keep one order of fields. write has
 * Order number clips and drawings anew, children first, and spreads them over the parts. read
 * checks the head, then hands each complete part that isn't loaded yet to readPart, which checks
 * all of it before the movie changes. It can be called again with a longer beginning of the same
 * file.
 */
#include "stage/Movie.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "stage/Packing.h"

namespace stage {

namespace {

// The file begins with this, its last character counting the changes of the form; then comes what Head tells,
// a checksum of all that, and the parts.
constexpr std::string_view signature = "TOBALMV2";
// Holds for the totals in the head, before room is reserved for them.
constexpr uint32_t mostThings = 1'000'000;  // far beyond any movie

// The preloader is the first part. The rest comes in several, which are read while others are on their way;
// the last has what is heard and said.
struct Part {
    // In bytes. The parts follow one another without gaps, so the sizes also tell where each one
    // starts.
    uint32_t size = 0;
    uint32_t clips = 0, shapes = 0;  // with those of the parts before
    uint64_t sum = 0;
};
struct Head {
    Part parts[12];
    const Part& last() const { return *std::rbegin(parts); }
};
// A part takes 4 + 4 + 4 + 8 = 20 bytes, so the head is 8 + 12 * 20 + 8 = 256 bytes long.
constexpr size_t headSize = signature.size() + std::size(Head().parts) * 20 + sizeof(uint64_t);

// In a lasting order, so that the same movie gives the same file.
using Glyphs = std::map<char32_t, Font::Glyph>;

// The order of these calls is the form of the file, here and in the functions below. Whoever
// changes it must also change the last character of the signature, or old files will be misread.
void fields(auto& file, auto& head) {
    for (auto& part : head.parts) {
        file.plain(part.size);
        file.plain(part.clips);
        file.plain(part.shapes);
        file.plain(part.sum);
    }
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
        // The keys are packed with the help of the first frame, so that must be read before them.
        motion(file, track.keys, track.first);
        file.text(track.maskedBy);
    });
    // The kind comes first in the file, so the reader already knows whether a text follows.
    if (clip.kind == ClipDef::Kind::Text) textFields(file, clip.text);
}

// The letters come separately from the font: the writer passes a sorted copy with new drawing
// numbers, and the reader fills a map of its own.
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

    // Gives the drawing's place in the file, or none if the movie has no such drawing.
    uint32_t addShape(uint32_t index) {
        if (index >= shapePlaces_.size()) return none;
        if (shapePlaces_[index] == none) {
            Packer packed;
            drawing(packed, movie_.shapes[index]);
            // The size before adding is the next free place. If the same bytes are known already,
            // emplace keeps the older entry and its place.
            const auto [known, isNew] = known_.emplace(std::string(packed.bytes.begin(), packed.bytes.end()),
                                                       uint32_t(shapes_.size()));
            // Points to the key in the map, which stays where it is when the map grows.
            if (isNew) shapes_.push_back(&known->first);
            shapePlaces_[index] = known->second;
        }
        return shapePlaces_[index];
    }
    // Goes down into the children first, and does nothing for a clip that has its place already.
    void addClip(uint32_t index) {
        if (index >= clipPlaces_.size() || clipPlaces_[index] != none) return;
        // Marked before going down, so a clip that holds itself ends the descent instead of
        // repeating it forever.
        clipPlaces_[index] = entered;
        // A copy, because its tracks get the new numbers while the movie stays as it is.
        ClipDef clip = movie_.clips[index];
        for (Track& track : clip.tracks) {
            if (track.makes == Track::Makes::Shape) {
                track.index = addShape(track.index);
            } else {
                addClip(track.index);
                track.index = track.index < clipPlaces_.size() ? clipPlaces_[track.index] : none;
            }
        }
        // Given only after the children have theirs. If clip 0 shows clip 3, then 3 gets place 0
        // and 0 gets place 1.
        clipPlaces_[index] = uint32_t(clips_.size());
        clips_.push_back(std::move(clip));
    }
    // Goes on writing, up to so many clips and the drawings that they show; with all clips, all drawings.
    void write(Packer& part, size_t upTo) {
        // upTo mustn't be less than what is written already.
        size_t shapes = upTo == clips_.size() ? shapes_.size() : shapesWritten_;
        const auto clips = std::span(clips_).subspan(clipsWritten_, upTo - clipsWritten_);
        // Drawings go out in one run up to the highest that these clips show. With 10 written and
        // clips that show 4 and 14, the part gets 10 to 14.
        for (const ClipDef& clip : clips)
            for (const Track& track : clip.tracks)
                if (track.makes == Track::Makes::Shape && track.index < shapes_.size())
                    shapes = std::max(shapes, size_t(track.index) + 1);
        // The drawings were packed when they were compared, so their bytes are copied as they are.
        part.list(
            std::span(shapes_).subspan(shapesWritten_, shapes - shapesWritten_),
            [&](const auto* packed) { part.bytes.insert(part.bytes.end(), packed->begin(), packed->end()); });
        part.list(clips, [&](const ClipDef& clip) { clipFields(part, clip); });
        shapesWritten_ = shapes, clipsWritten_ = upTo;
    }
    size_t clips() const { return clips_.size(); }
    uint32_t shapesWritten() const { return uint32_t(shapesWritten_); }
    uint32_t clipsWritten() const { return uint32_t(clipsWritten_); }

  private:
    // A child that is missing, or that holds its own parent, gets a place that the reader refuses.
    static constexpr uint32_t none = ~0u, entered = none - 1;
    const Movie& movie_;
    // Owns the packed bytes that shapes_ points to.
    std::unordered_map<std::string, uint32_t> known_;  // by the packed drawing
    std::vector<const std::string*> shapes_;
    std::vector<ClipDef> clips_;
    // From the number in the movie to the place in the file.
    std::vector<uint32_t> shapePlaces_, clipPlaces_;
    size_t shapesWritten_ = 0, clipsWritten_ = 0;
};

// What would lead the stage astray.
std::string faultOf(const ClipDef& clip, size_t clipsBefore, size_t shapes) {
    // Frames count from 1, and the last one is allowed.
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
        // A clip may show only clips that stand before it in the file, which also rules out
        // circles. Drawings may come from this part or an earlier one.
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
std::string readPart(std::span<const uint8_t> bytes, const Head& head, const Part& which, Movie& movie) {
    // Told by address, so the part must be an element of this very head.
    const bool first = &which == &head.parts[0], last = &which == &head.last();
    // Everything is read into this first, so that a fault leaves nothing half done in the movie.
    Movie part;
    Glyphs glyphs;
    Unpacker file(bytes);
    file.list(part.shapes, [&](Shape& shape) { drawing(file, shape); });
    file.list(part.clips, [&](ClipDef& clip) { clipFields(file, clip); });
    if (first) {
        fontFields(file, part.font, glyphs);
    } else if (last) {
        contentFields(file, part);
    }
    if (file.left() > 0) file.fail("there is more than its content");

    const size_t shapes = movie.shapes.size() + part.shapes.size();
    const size_t clips = movie.clips.size() + part.clips.size();
    // The head counts with the parts before, so the sums must match exactly. That also catches
    // parts read out of order.
    if (shapes != which.shapes || clips != which.clips || shapes > head.last().shapes ||
        clips > head.last().clips)
        file.fail("it holds too much or too little");
    for (size_t i = 0; i < part.clips.size() && file.fault.empty(); ++i) {
        // Clips of this same part count too, but only those before this one.
        file.fault = faultOf(part.clips[i], movie.clips.size() + i, shapes);
    }
    for (const auto& [character, glyph] : glyphs) {
        if (glyph.shape >= shapes) file.fail("a letter has no drawing");
    }
    if (!file.fault.empty()) return file.fault;

    // Clips on the stage point to what is there already, so it must not move when other parts come.
    movie.shapes.reserve(head.last().shapes);
    movie.clips.reserve(head.last().clips);
    std::move(part.shapes.begin(), part.shapes.end(), std::back_inserter(movie.shapes));
    std::move(part.clips.begin(), part.clips.end(), std::back_inserter(movie.clips));
    movie.index();
    if (first) {
        // The font is moved first, because the letters were read into a map of their own and would
        // be overwritten.
        movie.font = std::move(part.font);
        movie.font.glyphs.insert(glyphs.begin(), glyphs.end());
    } else if (last) {
        movie.sounds = std::move(part.sounds);
        movie.texts = std::move(part.texts);
        movie.treePrints = std::move(part.treePrints);
        movie.areaPrints = std::move(part.areaPrints);
    }
    return {};
}

}  // namespace

// Gives null for an unknown name, also for a clip whose part hasn't been read yet.
const ClipDef* Movie::find(std::string_view className) const {
    const auto found = byName_.find(className);
    return found == byName_.end() ? nullptr : &clips[found->second];
}

void Movie::index() {
    byName_.clear();
    // emplace keeps what is there, so of several clips with the same name the first is found.
    for (size_t i = 0; i < clips.size(); ++i) byName_.emplace(clips[i].name, uint32_t(i));
}

std::vector<uint8_t> Movie::write(std::span<const std::string> preloaderClips) const {
    Order order(*this);
    constexpr size_t count = std::size(Head().parts);
    Packer parts[count];
    Glyphs glyphs(font.glyphs.begin(), font.glyphs.end());
    // The letters come first, so their drawings lie in the first part, where the font is checked
    // against them.
    for (auto& [character, glyph] : glyphs) glyph.shape = order.addShape(glyph.shape);
    for (uint32_t i = 0; i < clips.size(); ++i) {
        // Brings in all that these clips hold as well, so the preloader can be shown from the
        // first part alone.
        if (std::count(preloaderClips.begin(), preloaderClips.end(), clips[i].name)) order.addClip(i);
    }
    Head head;
    const auto write = [&](size_t part, size_t upTo) {
        // A middle part without new clips stays at zero bytes, without even empty lists. The
        // reader passes over it because its totals are reached already. The first and the last
        // part are always written, for their font and their sounds and texts.
        if (part == 0 || part == count - 1 || upTo > order.clipsWritten()) order.write(parts[part], upTo);
        head.parts[part].clips = order.clipsWritten(), head.parts[part].shapes = order.shapesWritten();
    };
    write(0, order.clips());
    fontFields(parts[0], font, glyphs);
    // Those of the preloader have their places already and are skipped.
    for (uint32_t i = 0; i < clips.size(); ++i) order.addClip(i);
    const size_t first = order.clipsWritten(), others = order.clips() - first;
    // With 20 clips in the first part and 110 others, part 1 goes up to 30, and the last up to
    // 130. The multiplication comes before the division, so the rounding leaves no clip behind at
    // the end.
    for (size_t part = 1; part < count; ++part) write(part, first + others * part / (count - 1));
    // Must follow the clips, since readPart expects it there.
    contentFields(parts[count - 1], *this);

    for (size_t i = 0; i < count; ++i) {
        // Sizes and sums can be filled in only now that the parts are complete.
        head.parts[i].size = uint32_t(parts[i].bytes.size());
        head.parts[i].sum = checksum(parts[i].bytes);
    }
    Packer file;
    file.bytes.assign(signature.begin(), signature.end());
    fields(file, head);
    // The sum is taken before it is added itself, so it covers the signature and the fields.
    file.plain(checksum(file.bytes));
    for (const Packer& part : parts)
        file.bytes.insert(file.bytes.end(), part.bytes.begin(), part.bytes.end());
    return std::move(file.bytes);
}

// Takes the file from its beginning, as far as it has come. An empty answer means no fault so far,
// not that everything is loaded; otherwise the answer tells what is wrong.
std::string Movie::read(std::span<const uint8_t> file) {
    const std::string_view start(reinterpret_cast<const char*>(file.data()),
                                 std::min(file.size(), signature.size()));
    // A beginning shorter than the signature passes as long as it agrees, even an empty one.
    if (!signature.starts_with(start)) {
        return start.substr(0, 7) == signature.substr(0, 7) ? "it belongs to another version of the game"
                                                            : "it is no movie";
    }
    // Too short for the head is no fault; more may still come.
    if (file.size() < headSize) return {};
    const auto headBytes = file.first(headSize);
    Unpacker unpacker(headBytes.subspan(signature.size()));
    Head head;
    uint64_t headSum = 0;
    fields(unpacker, head);
    unpacker.plain(headSum);
    // Checked before any size or count from the head is used.
    if (headSum != checksum(headBytes.first(headSize - sizeof headSum)) ||
        std::max(head.last().clips, head.last().shapes) > mostThings) {
        return "its head was altered";
    }

    file = file.subspan(headSize);
    uint64_t whole = 0;
    for (const Part& part : head.parts) whole += part.size;
    // Less than the whole is fine here, more is not.
    if (file.size() > whole) return "something was added to its end";
    for (const Part& part : head.parts) {
        // This part isn't complete yet, and those after it can't be either.
        if (file.size() < part.size) break;
        const auto bytes = file.first(part.size);
        file = file.subspan(bytes.size());
        const bool last = &part == &head.last(), begun = loaded_ != Loaded::Nothing;
        // The totals tell which parts are in already. The first part may hold no clips at all, so
        // reaching its totals counts only once something was loaded.
        const bool known = begun && clips.size() >= part.clips && shapes.size() >= part.shapes;
        // The last part may add no clips or drawings but still has sounds and texts, so reached
        // totals don't excuse it.
        if (loaded_ == Loaded::All || (known && !last)) continue;
        const std::string name = "its part " + std::to_string(&part - head.parts + 1) + " ";
        if (checksum(bytes) != part.sum) return name + "was altered";
        // Parts read before this one stay in the movie, and loaded_ still tells of them.
        if (const std::string fault = readPart(bytes, head, part, *this); !fault.empty())
            return name + "is faulty: " + fault;
        // Stays at Preloader through all the middle parts.
        loaded_ = last ? Loaded::All : Loaded::Preloader;
    }
    return {};
}

}  // namespace stage
