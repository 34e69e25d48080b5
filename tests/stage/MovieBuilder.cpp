/*
 * Builds movies for tests out of chained calls. The calls on a Clip only collect its definition,
 * with class names and rectangles kept beside the tracks; build then turns these into indices, so
 * a clip may name a class that is made after it. Clips are written in the order they were made,
 * hence a place in clips_ is also the index in the movie.
 */
#include "tests/stage/MovieBuilder.h"

MovieBuilder::Clip& MovieBuilder::Clip::label(std::string name, int frame) {
    def_.labels.push_back({std::move(name), uint16_t(frame)});
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::mark(int frame, std::string kind, std::string argument) {
    def_.marks.push_back({uint16_t(frame), std::move(kind), std::move(argument)});
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::child(std::string className, std::string name, stage::Pose pose,
                                              int first, int last) {
    // Each track has one entry in classes_, in the same order, as build pairs the two by index.
    classes_.push_back(std::move(className));
    return track(stage::Track::Makes::Clip, std::move(name), pose, first, last);
}

MovieBuilder::Clip& MovieBuilder::Clip::box(stage::Rect rect, int first, int last) {
    classes_.emplace_back();
    boxes_.push_back(rect);
    return track(stage::Track::Makes::Shape, "", {}, first, last);
}

MovieBuilder::Clip& MovieBuilder::Clip::key(int frame, stage::Pose pose) {
    // Needs a child or box made before it, since back() of an empty list is undefined. The track
    // already has a key on its first frame.
    def_.tracks.back().keys.push_back({uint16_t(frame), pose});
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::maskedBy(std::string name) {
    def_.tracks.back().maskedBy = std::move(name);
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::area() {
    def_.area = true;
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::button() {
    def_.kind = stage::ClipDef::Kind::Button;
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::text(stage::TextStyle style) {
    def_.kind = stage::ClipDef::Kind::Text;
    def_.text = std::move(style);
    return *this;
}

MovieBuilder::Clip& MovieBuilder::Clip::track(stage::Track::Makes makes, std::string name, stage::Pose pose,
                                              int first, int last) {
    stage::Track track;
    track.makes = makes;
    track.name = std::move(name);
    track.first = uint16_t(first);
    // Can be settled at once, because the number of frames is fixed when the clip is made.
    track.last = last ? uint16_t(last) : def_.frames;
    track.keys = {{track.first, pose}};
    def_.tracks.push_back(std::move(track));
    return *this;
}

MovieBuilder::Clip& MovieBuilder::clip(std::string className, int frames) {
    // In a deque the references handed out stay valid while more clips are added at its end.
    Clip& made = clips_.emplace_back();
    made.def_.name = std::move(className);
    made.def_.frames = uint16_t(frames);
    return made;
}

void MovieBuilder::letters(std::string_view letters) {
    for (const char letter : letters) {
        // A blank has a shape without paths but the same advance of 0.5, so it takes up room like
        // a letter. Blocks are 0.4 wide, which leaves a gap of 0.1.
        const bool blank = letter == ' ';
        movie_.font.glyphs[char32_t(letter)] = {
            drawing(blank ? stage::Rect{} : stage::Rect{0, -0.7, 0.4, 0.7}), 0.5f};
    }
}

stage::Movie MovieBuilder::build() {
    for (Clip& clip : clips_) {
        size_t box = 0;
        for (size_t i = 0; i < clip.classes_.size(); ++i) {
            stage::Track& track = clip.def_.tracks[i];
            // Only tracks without a class count up box: with the classes Lamp, empty, Eye, empty,
            // the fourth track takes boxes_[1].
            track.index = clip.classes_[i].empty() ? drawing(clip.boxes_[box++]) : indexOf(clip.classes_[i]);
        }
        // Copied and not moved, since indexOf still needs the names of these clips for the ones
        // that follow.
        movie_.clips.push_back(clip.def_);
    }
    movie_.index();
    // The movie is moved out, so a builder is good for one build.
    return std::move(movie_);
}

uint32_t MovieBuilder::drawing(const stage::Rect& r) {
    stage::Shape shape;
    if (!r.empty()) {
        stage::Path path;
        path.fill = {.kind = stage::Paint::Kind::Solid, .colour = 0x808080ff, .gradient = {}, .stops = {}};
        path.verbs = {stage::Path::Move, stage::Path::Line, stage::Path::Line, stage::Path::Line,
                      stage::Path::Close};
        path.points = {float(r.left()),  float(r.top()),    float(r.right()), float(r.top()),
                       float(r.right()), float(r.bottom()), float(r.left()),  float(r.bottom())};
        shape.paths.push_back(std::move(path));
        stage::measure(shape);
    }
    movie_.shapes.push_back(std::move(shape));
    return uint32_t(movie_.shapes.size() - 1);
}

uint32_t MovieBuilder::indexOf(const std::string& className) const {
    uint32_t index = 0;
    while (index < clips_.size() && clips_[index].def_.name != className) ++index;
    // Without a match this is the number of clips, one past the last index. Of two clips with the
    // same name the first is found.
    return index;
}
