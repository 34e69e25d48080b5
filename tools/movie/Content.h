#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "stage/Movie.h"
#include "tools/movie/Mistakes.h"

namespace movie {

// What the clip files say, word for word, before anything is baked. docs/drawing.md explains the words.

enum class Ease { Both, In, Out, Even, Back, Bounce, Hold, Flow };

struct Place {
    double x = 0, y = 0, scaleX = 1, scaleY = 1, turn = 0, alpha = 1;
    bool hidden = false;
    bool operator==(const Place&) const = default;
};

struct Key {
    int frame = 1;
    Place place;
    Ease ease = Ease::Both;
};

struct FrameRange {
    int first = 1, last = 0;  // last 0: to the clip's end
};

// What a pose says about one part; what it leaves out stays as the pose that it builds on has it.
struct PartPose {
    Where where;
    std::optional<double> turn, x, y, scaleX, scaleY, stretch, alpha;
    std::optional<std::string> draw;  // another picture, "" for the part's own
    std::optional<bool> blink;
    std::string over, under;
};

struct PoseText {
    Where where;
    std::string from;  // another pose; the word for a pose that is just a name
    bool mirror = false;
    std::string view;
    std::vector<std::string> plant;  // parts, or "none"
    std::vector<std::pair<std::string, PartPose>> parts;
};

struct ActText {
    struct Key {
        double frame = 1;  // whole as written; an act that is fitted into other frames has fractions
        PoseText pose;
        Ease ease = Ease::Both;
    };
    Where where;
    std::string name;  // of an act written elsewhere; then there are no keys
    std::vector<Key> keys;
    int times = 0;  // above 0: the named act is played so often over all frames that there are
    std::optional<double> groundX, groundY;  // how far the figure walks in a frame
    bool loop = false;                       // plays for ever in a clip of its own
};

struct PuppetText {
    Where where;
    std::string className;  // the clip whose figure this is; empty for one of its own
    std::string drawing;
    std::map<std::string, std::string> named;  // part → instance name
    bool breathes = true, blinks = true, speaks = true;
};

struct AreaText {
    enum class Kind { Rect, Point, Polygon } kind = Kind::Rect;
    std::vector<double> numbers;
};

struct TextText {
    std::string key;  // of the texts; a field may have none
    stage::TextStyle style;
};

struct Body;

struct Child {
    enum class Kind { Draw, Clip, Body, Button, Caption, Field, Area, Figure };
    Where where;
    Kind kind = Kind::Draw;
    std::string name;   // instance name; empty when no script addresses it
    std::string what;   // the drawing or class
    std::string plate;  // the drawing under a caption
    // Of a clip that has a file: the areas that only this one has
    std::unique_ptr<Body> body;
    std::vector<AreaText> areas;
    TextText text;
    Place place;
    std::vector<FrameRange> frames;
    std::vector<Key> keys, loop;
    std::string mask;
    std::string on;       // a part of the figure
    bool behind = false;  // the figure, or that part
};

struct Segment {
    Where where;
    std::vector<std::string> labels;  // all on its first frame
    int first = 0, last = 0;          // 0: follows from the segment before and from the act
    std::string ends;                 // mark on the last frame: "cue", "walk Front"
    std::optional<ActText> act;
    std::vector<Child> children;
    std::vector<Child> looping;  // the unnamed ones beside a loop: they go round with it
};

// A clip, in a file of its own or written where it is placed.
struct Body {
    Where where;
    int frames = 0;
    std::vector<Child> children, texts, areas;
    std::vector<Segment> segments;
    std::map<int, std::string> marks;
    std::optional<PuppetText> puppet;
    std::optional<ActText> act;  // of the whole clip
    std::map<std::string, PoseText> poses;
    std::map<std::string, ActText> acts;
    std::map<std::string, std::vector<std::pair<std::string, PoseText>>> labels;  // of named parts
    double figureWidth = 0, figureHeight = 0;
    bool inventory = false;
    Place inventoryPlace;
};

using Content = std::map<std::string, Body>;  // by class name

}  // namespace movie
