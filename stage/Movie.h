#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "stage/Geometry.h"

namespace stage {

// The movie is everything that is seen, heard and read: one file, made at build time by tools/movie from art/
// and texts/. After loading it never changes. Positions are in stage units, angles in degrees, frames count
// from 1.

struct Paint {
    enum class Kind : uint8_t { None, Solid, Linear, Radial };
    struct Stop {
        float offset;
        Colour colour;
    };
    Kind kind = Kind::None;
    Colour colour = 0;
    Matrix gradient;  // from the unit gradient (linear: x 0 to 1; radial: circle of radius 1) to the shape
    std::vector<Stop> stops;
};

// One outline with its fill and stroke; round joins and caps unless it says otherwise.
struct Path {
    enum Verb : uint8_t { Move, Line, Curve, Close };  // Curve is cubic: three points
    enum class Cap : uint8_t { Round, Butt, Square };
    enum class Join : uint8_t { Round, Miter, Bevel };
    Paint fill, stroke;
    float strokeWidth = 0;
    Cap cap = Cap::Round;
    Join join = Join::Round;
    bool evenOdd = false;
    std::vector<uint8_t> verbs;
    std::vector<float> points;  // x, y, x, y ...
    Rect box;                   // encloses the outline and its stroke
};

// A drawing. Hits and sizes come from the paths themselves, so that every host answers alike. `bounds` and
// each path's `box` are set by `measure` (ShapeHits.h): call it once the paths are complete.
struct Shape {
    std::vector<Path> paths;
    Rect bounds;  // of everything filled or stroked
};

struct Pose {
    float x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, alpha = 1;
    bool visible = true;
    bool operator==(const Pose&) const = default;
};

// One child of a clip for a stretch of frames. Tracks are stored back to front.
struct Track {
    enum class Makes : uint8_t { Shape, Clip };
    Makes makes = Makes::Shape;
    uint32_t index = 0;  // into shapes or clips
    std::string name;    // instance name; empty for shapes
    uint16_t first = 1, last = 1;
    struct Key {
        uint16_t frame;
        Pose pose;
    };
    std::vector<Key> keys;  // a pose holds until the next key; motion has a key on every frame
    std::string maskedBy;   // instance name of the sibling that masks it
};

// What happens on a frame besides its look. The game gives each kind a handler (Stage::handleMark).
struct Mark {
    uint16_t frame;
    std::string kind;      // "rest", "cue", "walk" ...
    std::string argument;  // "Front" for "walk"
};

struct Label {
    std::string name;
    uint16_t frame;
};

struct TextStyle {
    double width = 100, height = 20, size = 15;
    Colour colour = 0x190f2bff;
    enum class Align : uint8_t { Left, Centre, Right } align = Align::Left;
    bool wrap = false, multiline = false;
    std::string text;  // what it shows at first
};

// What a clip is made of. A button has the three frames normal, pointed at, pressed.
struct ClipDef {
    enum class Kind : uint8_t { Clip, Button, Text } kind = Kind::Clip;
    std::string name;   // class name; unique
    bool area = false;  // a marker: it has bounds and can be hit, but is never painted
    uint16_t frames = 1;
    std::vector<Label> labels;
    std::vector<Mark> marks;
    std::vector<Track> tracks;
    TextStyle text;
};

// U+FFFD is shown for characters that the font lacks.
struct Font {
    struct Glyph {
        uint32_t shape;  // drawn for size 1 with the baseline at y 0; colour comes from the text
        float advance;
    };
    std::unordered_map<char32_t, Glyph> glyphs;
    float ascent = 0.8f, descent = 0.2f, lineHeight = 1.2f;  // for size 1
};

struct SoundData {
    std::vector<uint8_t> ogg;
    double seconds = 0;
};

constexpr int languageCount = 7;  // in which each text is given

class Movie {
  public:
    Movie() = default;
    Movie(Movie&&) = default;  // not copied: clips on the stage point into it
    Movie& operator=(Movie&&) = default;

    std::vector<Shape> shapes;
    std::vector<ClipDef> clips;
    Font font;
    std::map<std::string, SoundData, std::less<>> sounds;
    std::map<std::string, std::array<std::string, languageCount>, std::less<>> texts;  // "inicio.hola"
    // By scene clip: the tree of named clips, for saved games, and the areas, for walk grids.
    std::map<std::string, uint64_t, std::less<>> treePrints, areaPrints;
    // The game's own notes on the rooms, which come in a file of their own: the game has to run to make them.
    std::string walkGrids;

    const ClipDef* find(std::string_view className) const;
    void index();  // call after the clips have changed

    // The file comes in parts: first what the preloader shows, then the rest, bit by bit. `read` takes as
    // much as there is and may be called again with more; it says what is wrong in one line, or nothing. What
    // stands on the stage stays valid meanwhile.
    enum class Loaded { Nothing, Preloader, All };
    Loaded loaded() const { return loaded_; }
    std::string read(std::span<const uint8_t> file);
    std::vector<uint8_t> write(std::span<const std::string> preloaderClips) const;

  private:
    std::unordered_map<std::string_view, uint32_t> byName_;
    Loaded loaded_ = Loaded::Nothing;
};

}  // namespace stage
