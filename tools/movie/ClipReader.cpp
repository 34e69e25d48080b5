/*
 * Turns the YAML of a clip file into a Body. read hands each top-level word to readBodyWord;
 * children, states, segments and graph lead to readNamed, and a child's map in readChildWords may
 * hold body words again, so clips nest. The readers of single words return false for a word that
 * they do not know, which lets a caller try the next reader and complain only when none takes it.
 * Complaints go through yaml_, and the code after them carries on with some usable value.
 */
#include "tools/movie/ClipReader.h"

#include <algorithm>
#include <iterator>

#include "tools/movie/Motion.h"
#include "tools/movie/PoseReader.h"
#include "tools/movie/SvgPaint.h"
#include "tools/movie/SvgPath.h"

namespace movie {

namespace {

// Instance names begin in one of these ways; no word of the format does.
bool isName(const std::string& word) {
    return word.starts_with("mc") || word.starts_with("btn") || word.starts_with("txt") ||
           word == "PuertaPayaso";
}

// What each does is told in clips/Marks.h.
bool isMark(const std::string& mark) {
    constexpr std::string_view kinds[] = {"none", "rest", "cue",   "stop",    "sound",
                                          "walk", "step", "floor", "language"};
    // Only the first word is tested: "sound door" passes as sound, whatever follows. Without a
    // space, find gives npos and the whole text is compared.
    return std::ranges::find(kinds, std::string_view(mark).substr(0, mark.find(' '))) != std::end(kinds);
}

// The # is what sets a drawing apart from a clip's name when readNamed meets a bare word.
bool isDrawing(const std::string& address) { return address.find('#') != std::string::npos; }

}  // namespace

Body ClipReader::read(const std::string& path) {
    const YAML::Node file = yaml_.load(path);
    Body body;
    body.where = {yaml_.where(file).file, 1};
    for (const auto& [word, value] : yaml_.entries(file))
        if (!readBodyWord(word, value, body)) yaml_.wrong(value, "unknown word \"" + word + "\"");
    return body;
}

// Serves the top of a file as well as a clip written inside a child, for which readChildWords
// passes on the words that are not the child's own.
bool ClipReader::readBodyWord(const std::string& word, const YAML::Node& value, Body& body) {
    if (word == "frames") {
        body.frames = yaml_.whole(value);
    } else if (word == "children") {
        // Added at the end and not assigned, since graph may already have put mcGraph at the front
        // of the list.
        for (Child& child : readChildren(value)) body.children.push_back(std::move(child));
    } else if (word == "texts") {
        for (const auto& [name, settings] : yaml_.entries(value))
            body.texts.push_back(readNamed(name, settings));
    } else if (word == "areas") {
        for (const auto& [name, area] : yaml_.entries(value)) body.areas.push_back(readArea(name, area));
    } else if (word == "segments") {
        if (!value.IsSequence()) yaml_.wrong(value, "segments are a list: - {label: …, frames: …}");
        for (const YAML::Node& segment : value) readSegment(segment, body);
    } else if (word == "states") {
        readStates(value, body);
    } else if (word == "graph") {
        readGraph(value, body);
    } else if (word == "inventory") {
        // A map means yes and also places the thing; any other value is only the flag.
        body.inventory = value.IsMap() || yaml_.flag(value);
        if (value.IsMap())
            for (const auto& [w, v] : yaml_.entries(value))
                if (!readPlaceWord(w, v, body.inventoryPlace)) yaml_.wrong(v, "unknown word \"" + w + "\"");
    } else if (word == "marks") {
        readMarks(value, body);
    } else if (word == "puppet") {
        body.puppet = readPuppet(value);
    } else if (word == "figure") {
        const std::vector<double> size = yaml_.numbers(value, 2, 2);
        body.figureWidth = size[0], body.figureHeight = size[1];
    } else if (word == "poses") {
        for (const auto& [name, pose] : yaml_.entries(value)) body.poses[name] = readPose(yaml_, pose);
    } else if (word == "acts") {
        for (const auto& [name, act] : yaml_.entries(value)) body.acts[name] = readAct(yaml_, act);
    } else if (word == "labels") {
        for (const auto& [name, labels] : yaml_.entries(value))
            for (const auto& [label, pose] : yaml_.entries(labels))
                body.labels[name].emplace_back(label, readPose(yaml_, pose));
    } else {
        return readActWord(word, value, body.act);
    }
    return true;
}

// The three words share one optional, a body's or a segment's; a second one is reported and then
// replaces the first. A pose is stored as an act with a single key on frame 1, and a loop as an
// act with its flag set, so one form covers all three.
bool ClipReader::readActWord(const std::string& word, const YAML::Node& value, std::optional<ActText>& act) {
    if (word != "act" && word != "pose" && word != "loop") return false;
    if (act) yaml_.wrong(value, "only one of act, pose and loop can stand here");
    if (word == "pose") {
        act.emplace();
        act->where = yaml_.where(value);
        act->keys.push_back({1, readPose(yaml_, value), Ease::Both});
    } else {
        act = readAct(yaml_, value);
        act->loop = word == "loop";
    }
    return true;
}

// Goes to the front wherever graph stands in the file, so mcGraph comes before the other children.
// As the child has a name, the bare word figure would mean a clip here.
void ClipReader::readGraph(const YAML::Node& value, Body& body) {
    Child graph = readNamed("mcGraph", value);
    body.children.insert(body.children.begin(), std::move(graph));
}

// Each state becomes a segment with one label and no frames of its own. A list gives several
// children, an empty value gives a segment without children, and anything else is read as one
// child.
void ClipReader::readStates(const YAML::Node& value, Body& body) {
    for (const auto& [label, picture] : yaml_.entries(value)) {
        Segment segment;
        segment.where = yaml_.where(picture);
        segment.labels.push_back(label);
        if (picture.IsSequence())
            segment.children = readChildren(picture);
        else if (!picture.IsNull())
            segment.children.push_back(readChild(picture));
        body.segments.push_back(std::move(segment));
    }
}

void ClipReader::readSegment(const YAML::Node& value, Body& body) {
    Segment segment;
    segment.where = yaml_.where(value);
    for (const auto& [word, v] : yaml_.entries(value)) {
        if (word == "label") {
            if (v.IsSequence())
                for (const YAML::Node& one : v) segment.labels.push_back(yaml_.text(one));
            else
                segment.labels.push_back(yaml_.text(v));
        } else if (word == "frames") {
            const std::vector<FrameRange> ranges = readFrames(v);
            // A stretch that cannot be read is missing from the list, so the list may be empty;
            // first and last then keep their defaults. Of several stretches the first one counts.
            if (ranges.size() != 1) yaml_.wrong(v, "a segment has one stretch of frames");
            if (!ranges.empty()) segment.first = ranges[0].first, segment.last = ranges[0].last;
        } else if (word == "ends") {
            segment.ends = yaml_.text(v);
            const bool known = segment.ends == "cue" || segment.ends.starts_with("walk ");
            if (!known) yaml_.wrong(v, "a segment ends with cue or with walk and its direction");
        } else if (word == "children") {
            segment.children = readChildren(v);
        } else if (!readActWord(word, v, segment.act)) {
            yaml_.wrong(v, "unknown word \"" + word + "\"");
        }
    }
    // Done after all words are read, because loop and children may come in either order. The
    // partition keeps the order within both groups and returns where the nameless children begin;
    // these move to `looping`. From mcA, a nameless drawing and mcB, children keeps mcA and mcB,
    // and looping gets the drawing.
    if (segment.act && segment.act->loop) {
        const auto named = std::stable_partition(segment.children.begin(), segment.children.end(),
                                                 [](const Child& child) { return !child.name.empty(); });
        std::move(named, segment.children.end(), std::back_inserter(segment.looping));
        segment.children.erase(named, segment.children.end());
    }
    body.segments.push_back(std::move(segment));
}

void ClipReader::readMarks(const YAML::Node& value, Body& body) {
    for (const auto& [frame, mark] : yaml_.entries(value)) {
        double n = 0;
        if (!Yaml::isNumber(frame, n) || n < 1 || n != int(n))
            yaml_.wrong(mark, "a mark stands on a frame: {7: cue}");
        // Stored before it is tested, so a mark that is reported as unknown is in the body all the
        // same.
        const std::string& text = body.marks[int(n)] = yaml_.text(mark);
        if (!isMark(text)) yaml_.wrong(mark, "there is no mark \"" + text + "\"");
    }
}

PuppetText ClipReader::readPuppet(const YAML::Node& value) {
    PuppetText puppet;
    puppet.where = yaml_.where(value);
    // A single word is kept as a class name and ends the reading here; the demand for a drawing
    // below concerns only the map form.
    if (value.IsScalar()) {
        puppet.className = value.Scalar();
        return puppet;
    }
    for (const auto& [word, v] : yaml_.entries(value)) {
        if (word == "drawing") {
            puppet.drawing = yaml_.text(v);
        } else if (word == "named") {
            for (const auto& [part, name] : yaml_.entries(v)) puppet.named[part] = yaml_.text(name);
        } else if (word == "breathes") {
            puppet.breathes = yaml_.flag(v);
        } else if (word == "blinks") {
            puppet.blinks = yaml_.flag(v);
        } else if (word == "speaks") {
            puppet.speaks = yaml_.flag(v);
        } else {
            yaml_.wrong(v, "unknown word \"" + word + "\"");
        }
    }
    if (puppet.drawing.empty()) yaml_.wrong(value, "a puppet needs its drawing");
    return puppet;
}

std::vector<Child> ClipReader::readChildren(const YAML::Node& list) {
    std::vector<Child> children;
    if (!list.IsSequence() && !list.IsNull()) yaml_.wrong(list, "children are a list: - …");
    for (const YAML::Node& entry : list) children.push_back(readChild(entry));
    return children;
}

// "hall#lamp", "figure", {draw: …} or {mcCaja: …}
Child ClipReader::readChild(const YAML::Node& entry) {
    // Only a map with a single entry can carry the name as its key: {mcCaja: hall#box} has a name,
    // {draw: hall#box} has none because draw does not begin like one. With a second entry beside
    // it, mcCaja would be reported as an unknown word.
    if (entry.IsMap() && entry.size() == 1 && entry.begin()->first.IsScalar() &&
        isName(entry.begin()->first.Scalar()))
        return readNamed(entry.begin()->first.Scalar(), entry.begin()->second);
    return readNamed("", entry);
}

Child ClipReader::readNamed(const std::string& name, const YAML::Node& value) {
    Child child;
    child.where = yaml_.where(value);
    child.name = name;
    if (value.IsScalar()) {
        child.what = value.Scalar();
        // Only a nameless child can be the figure; {mcCaja: figure} places a clip called figure.
        child.kind = isDrawing(child.what)                    ? Child::Kind::Draw
                     : child.what == "figure" && name.empty() ? Child::Kind::Figure
                                                              : Child::Kind::Clip;
        return child;
    }
    readChildWords(value, child);
    return child;
}

void ClipReader::readChildWords(const YAML::Node& map, Child& child) {
    // The child's own words are tried first and the rest go to this body, which is kept only if
    // something was meant for it. So frames is taken as the child's stretches and does not reach
    // the inner body as its number of frames.
    auto body = std::make_unique<Body>();
    body->where = child.where;
    bool hasBody = false, hasPicture = false;
    auto picture = [&](Child::Kind kind, const YAML::Node& value) {
        if (hasPicture)
            yaml_.wrong(value,
                        "a child is one thing: only one of draw, clip, button, caption, field and area");
        child.kind = kind;
        hasPicture = true;
    };
    // Looked up before the loop since the words come in any order. With puppet, loop is the
    // figure's act and not the child's keys; with clip, areas are added to the clip that is
    // placed.
    const bool isPuppet = map.IsMap() && map["puppet"], isPlaced = map.IsMap() && map["clip"];
    for (const auto& [word, value] : yaml_.entries(map)) {
        if (word == "draw" || word == "clip" || word == "button") {
            picture(word == "draw"   ? Child::Kind::Draw
                    : word == "clip" ? Child::Kind::Clip
                                     : Child::Kind::Button,
                    value);
            child.what = yaml_.text(value);
        } else if (word == "area") {
            picture(Child::Kind::Area, value);
            child.areas.push_back(readAreaShape(yaml_.text(value), value));
        } else if (word == "caption" || word == "field") {
            picture(word == "caption" ? Child::Kind::Caption : Child::Kind::Field, value);
            if (word == "caption") {
                child.text.key = yaml_.text(value);
            } else {
                const std::vector<double> box = yaml_.numbers(value, 2, 2);
                child.text.style.width = box[0], child.text.style.height = box[1];
            }
        } else if (word == "plate") {
            child.plate = yaml_.text(value);
        } else if (word == "frames") {
            child.frames = readFrames(value);
        } else if (word == "keys") {
            child.keys = readKeys(value);
        } else if (word == "loop" && !isPuppet) {
            child.loop = readKeys(value, true);
        } else if (word == "mask") {
            child.mask = yaml_.text(value);
        } else if (word == "on") {
            child.on = yaml_.text(value);
        } else if (word == "behind") {
            child.behind = yaml_.flag(value);
        } else if (!readPlaceWord(word, value, child.place) && !readTextWord(word, value, child)) {
            // Areas beside clip do not count as a body: {clip: mcCaja, areas: …} stays a Clip
            // whose body holds just the areas. Any other word that gets this far makes the child a
            // clip written in place.
            hasBody |= word != "areas" || !isPlaced;
            if (!readBodyWord(word, value, *body)) yaml_.wrong(value, "unknown word \"" + word + "\"");
        }
    }
    if (hasBody && hasPicture)
        yaml_.wrong(map,
                    "a child is one thing: a clip written here has no draw, clip, button or text of its own");
    // When a body and a picture were both given, the body wins after the complaint.
    if (hasBody) child.kind = Child::Kind::Body;
    if (hasBody || !body->areas.empty()) child.body = std::move(body);
    // The name alone is enough for a text field, so {txtNombre: {size: 12}} needs no field word.
    if (!hasBody && !hasPicture && child.name.starts_with("txt"))
        child.kind = Child::Kind::Field, hasPicture = true;
    if (!hasBody && !hasPicture) yaml_.wrong(map, "this child has no picture: draw, clip, children …");
    // A figure without a name acts on the frames of the clip that it stands in.
    if (isPuppet && child.name.empty() && child.body->act && !child.body->act->loop &&
        child.body->children.empty() && child.body->segments.empty() && child.body->areas.empty())
        child.kind = Child::Kind::Figure;
}

bool ClipReader::readTextWord(const std::string& word, const YAML::Node& value, Child& child) {
    stage::TextStyle& style = child.text.style;
    if (word == "box") {
        const std::vector<double> box = yaml_.numbers(value, 2, 2);
        style.width = box[0], style.height = box[1];
    } else if (word == "size") {
        style.size = yaml_.number(value);
    } else if (word == "color") {
        // readColour puts its result into the style and returns what was wrong, or an empty text.
        if (std::string wrong = readColour(yaml_.text(value), style.colour); !wrong.empty())
            yaml_.wrong(value, wrong);
    } else if (word == "align") {
        const std::string align = yaml_.text(value);
        if (align != "left" && align != "centre" && align != "right")
            yaml_.wrong(value, "left, centre or right");
        using Align = stage::TextStyle::Align;
        // A word that was reported above ends up as centre.
        style.align = align == "left" ? Align::Left : align == "right" ? Align::Right : Align::Centre;
    } else if (word == "wrap") {
        style.wrap = style.multiline = yaml_.flag(value);
    } else if (word == "text") {
        child.text.key = yaml_.text(value);
    } else {
        return false;
    }
    return true;
}

// "rect 0 0 10 10", a list of such, or {rect: 0 0 10 10, keys: {…}}
Child ClipReader::readArea(const std::string& name, const YAML::Node& value) {
    Child child;
    if (value.IsMap()) {
        for (const auto& [word, v] : yaml_.entries(value)) {
            // The word goes back in front of its numbers, so that every way of writing an area
            // passes through readAreaShape: {rect: 0 0 10 10} becomes "rect 0 0 10 10". Several
            // shapes in one map or list make up a single child.
            if (word == "rect" || word == "point" || word == "polygon")
                child.areas.push_back(readAreaShape(word + " " + yaml_.text(v), v));
            else if (word == "keys")
                child.keys = readKeys(v);
            else if (!readPlaceWord(word, v, child.place))
                yaml_.wrong(v, "unknown word \"" + word + "\"");
        }
    } else if (value.IsSequence()) {
        for (const YAML::Node& one : value) child.areas.push_back(readAreaShape(yaml_.text(one), one));
    } else {
        child.areas.push_back(readAreaShape(yaml_.text(value), value));
    }
    if (child.areas.empty()) yaml_.wrong(value, "an area is a rect, a point or a polygon");
    child.where = yaml_.where(value);
    child.name = name;
    child.kind = Child::Kind::Area;
    return child;
}

AreaText ClipReader::readAreaShape(const std::string& text, const YAML::Node& value) {
    // Without a space this is the text's size and not npos, so the substr below gives an empty
    // rest instead of throwing.
    const size_t space = std::min(text.find(' '), text.size());
    const std::string kind = text.substr(0, space);
    AreaText area;
    area.kind = kind == "point"     ? AreaText::Kind::Point
                : kind == "polygon" ? AreaText::Kind::Polygon
                                    : AreaText::Kind::Rect;
    // A rect takes exactly 4 numbers and a point 2. A polygon takes 6 or more and an even count,
    // so three corners are the least and 7 numbers fail.
    const size_t least = kind == "rect" ? 4 : kind == "point" ? 2 : 6;
    const bool known = kind == "rect" || kind == "point" || kind == "polygon";
    const bool good = known && readNumbers(text.substr(space), area.numbers) &&
                      area.numbers.size() >= least &&
                      (kind == "polygon" ? area.numbers.size() % 2 == 0 : area.numbers.size() == least);
    if (!good)
        yaml_.wrong(value, "an area is \"rect x y width height\", \"point x y\" or \"polygon x,y x,y x,y\"");
    // Zeros fill an area that was reported, so that it still has as many numbers as its kind
    // needs.
    if (!good) area.numbers.assign(least, 0);
    return area;
}

// Changes only what the word speaks of. Children, areas, keys and the inventory place all share it
// and try it beside their own words.
bool ClipReader::readPlaceWord(const std::string& word, const YAML::Node& value, Place& place) {
    if (word == "at") {
        const std::vector<double> at = yaml_.numbers(value, 2, 2);
        place.x = at[0], place.y = at[1];
    } else if (word == "turn") {
        place.turn = yaml_.number(value);
    } else if (word == "scale") {
        const std::vector<double> scale = yaml_.numbers(value, 1, 2);
        // One number serves both directions: 2 gives 2 and 2, while a pair of 2 and 3 gives scaleX
        // 2 and scaleY 3.
        place.scaleX = scale[0], place.scaleY = scale.back();
    } else if (word == "alpha") {
        place.alpha = yaml_.number(value);
    } else if (word == "hidden") {
        place.hidden = yaml_.flag(value);
    } else {
        return false;
    }
    return true;
}

std::vector<Key> ClipReader::readKeys(const YAML::Node& value, bool loops) {
    std::vector<Key> keys;
    Ease usual = Ease::Both;
    int every = 1;
    // A first pass finds ease and every, because they hold for all keys wherever they stand in the
    // map. A key's own ease still replaces the usual one.
    for (const auto& [word, v] : yaml_.entries(value)) {
        if (word == "ease") usual = readEase(yaml_, v);
        if (word != "every") continue;
        const double n = yaml_.number(v);
        if (n < 2 || n > 100 || n != int(n)) yaml_.wrong(v, "every: 8 moves it on every eighth frame");
        // Keeps a reported value within bounds, so 250 becomes 100.
        every = std::clamp(int(n), 1, 100);
    }
    for (const auto& [frame, settings] : yaml_.entries(value)) {
        if (frame == "ease" || frame == "every") continue;
        Key key;
        key.ease = usual;
        double n = 0;
        if (!Yaml::isNumber(frame, n) || n < 1 || n != int(n))
            yaml_.wrong(settings, "a key stands on a frame: {10: {…}}");
        key.frame = int(n);
        for (const auto& [word, v] : yaml_.entries(settings)) {
            if (word == "ease")
                key.ease = readEase(yaml_, v);
            else if (!readPlaceWord(word, v, key.place))
                yaml_.wrong(v, "unknown word \"" + word + "\"");
        }
        // Frames must rise strictly; a second key on the same frame is reported too.
        if (!keys.empty() && keys.back().frame >= key.frame)
            yaml_.wrong(settings, "keys stand in the order of their frames");
        keys.push_back(key);
    }
    // Without every the keys go back as they were written. `loops` is only handed on to inSteps,
    // so it has no effect on plain keys.
    return every > 1 && !keys.empty() ? inSteps(keys, every, loops) : keys;
}

std::vector<FrameRange> ClipReader::readFrames(const YAML::Node& value) {
    std::vector<FrameRange> ranges;
    auto readOne = [&](const YAML::Node& node) {
        const std::string text = yaml_.text(node);
        const size_t dash = text.find('-');
        double first = 0, last = 0;
        // A text without a dash is a single frame, so "7" gives 7 for both ends and "7-12" gives 7
        // and 12.
        const bool good =
            Yaml::isNumber(text.substr(0, dash), first) &&
            (dash == text.npos ? (last = first, true) : Yaml::isNumber(text.substr(dash + 1), last));
        if (!good || first < 1 || last < first || last > 60000) {
            yaml_.wrong(node, "frames are written like 7 or 7-12");
            return;
        }
        // Neighbours must not share a frame: 1-5 and 6-9 pass, 1-5 and 5-9 are reported. Unlike an
        // unreadable stretch, one out of order is still added.
        if (!ranges.empty() && ranges.back().last >= first)
            yaml_.wrong(node, "stretches stand in their order");
        ranges.push_back({int(first), int(last)});
    };
    if (value.IsSequence())
        for (const YAML::Node& one : value) readOne(one);
    else
        readOne(value);
    return ranges;
}

}  // namespace movie
