#pragma once

#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "stage/Movie.h"
#include "stage/ShapeHits.h"

// A small movie made by code, so that a test shows all of what it runs on:
//
//     MovieBuilder builder;
//     builder.clip("Lamp", 2).box({0, 0, 10, 10}).label("On", 2).mark(2, "cue");
//     builder.clip("Room").child("Lamp", "mcLamp", {.x = 100});
//     const stage::Movie movie = builder.build();
class MovieBuilder {
  public:
    class Clip {
      public:
        Clip& label(std::string name, int frame) {
            def_.labels.push_back({std::move(name), uint16_t(frame)});
            return *this;
        }
        Clip& mark(int frame, std::string kind, std::string argument = "") {
            def_.marks.push_back({uint16_t(frame), std::move(kind), std::move(argument)});
            return *this;
        }
        // Above the children before it; from frame `first` to `last`, where 0 is the last of all.
        Clip& child(std::string className, std::string name, stage::Pose pose = {}, int first = 1,
                    int last = 0) {
            classes_.push_back(std::move(className));
            return track(stage::Track::Makes::Clip, std::move(name), pose, first, last);
        }
        // A filled rectangle, without a clip of its own.
        Clip& box(stage::Rect rect, int first = 1, int last = 0) {
            classes_.emplace_back();
            boxes_.push_back(rect);
            return track(stage::Track::Makes::Shape, "", {}, first, last);
        }
        // Moves the child made last.
        Clip& key(int frame, stage::Pose pose) {
            def_.tracks.back().keys.push_back({uint16_t(frame), pose});
            return *this;
        }
        Clip& maskedBy(std::string name) {
            def_.tracks.back().maskedBy = std::move(name);
            return *this;
        }
        Clip& area() {
            def_.area = true;
            return *this;
        }
        Clip& button() {
            def_.kind = stage::ClipDef::Kind::Button;
            return *this;
        }
        Clip& text(stage::TextStyle style) {
            def_.kind = stage::ClipDef::Kind::Text;
            def_.text = std::move(style);
            return *this;
        }

      private:
        friend class MovieBuilder;

        Clip& track(stage::Track::Makes makes, std::string name, stage::Pose pose, int first, int last) {
            stage::Track track;
            track.makes = makes;
            track.name = std::move(name);
            track.first = uint16_t(first);
            track.last = last ? uint16_t(last) : def_.frames;
            track.keys = {{track.first, pose}};
            def_.tracks.push_back(std::move(track));
            return *this;
        }

        stage::ClipDef def_;
        std::vector<std::string> classes_;  // of the tracks; empty for boxes
        std::vector<stage::Rect> boxes_;
    };

    Clip& clip(std::string className, int frames = 1) {
        Clip& made = clips_.emplace_back();
        made.def_.name = std::move(className);
        made.def_.frames = uint16_t(frames);
        return made;
    }

    void sound(const std::string& name, double seconds) { movie_.sounds[name].seconds = seconds; }

    // Letters are blocks, half as wide as the text is high.
    void letters(std::string_view letters) {
        for (const char letter : letters) {
            const bool blank = letter == ' ';
            movie_.font.glyphs[char32_t(letter)] = {
                drawing(blank ? stage::Rect{} : stage::Rect{0, -0.7, 0.4, 0.7}), 0.5f};
        }
    }

    // A track of a class that was never made points nowhere.
    stage::Movie build() {
        for (Clip& clip : clips_) {
            size_t box = 0;
            for (size_t i = 0; i < clip.classes_.size(); ++i) {
                stage::Track& track = clip.def_.tracks[i];
                track.index =
                    clip.classes_[i].empty() ? drawing(clip.boxes_[box++]) : indexOf(clip.classes_[i]);
            }
            movie_.clips.push_back(clip.def_);
        }
        movie_.index();
        return std::move(movie_);
    }

  private:
    uint32_t drawing(const stage::Rect& r) {
        stage::Shape shape;
        if (!r.empty()) {
            stage::Path path;
            path.fill = {
                .kind = stage::Paint::Kind::Solid, .colour = 0x808080ff, .gradient = {}, .stops = {}};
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

    uint32_t indexOf(const std::string& className) const {
        uint32_t index = 0;
        while (index < clips_.size() && clips_[index].def_.name != className) ++index;
        return index;
    }

    stage::Movie movie_;
    std::deque<Clip> clips_;
};
