#pragma once

#include <deque>
#include <string>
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
        Clip& label(std::string name, int frame);
        Clip& mark(int frame, std::string kind, std::string argument = "");
        // Above the children before it; from frame `first` to `last`, where 0 is the last of all.
        Clip& child(std::string className, std::string name, stage::Pose pose = {}, int first = 1,
                    int last = 0);
        // A filled rectangle, without a clip of its own.
        Clip& box(stage::Rect rect, int first = 1, int last = 0);
        // Moves the child made last.
        Clip& key(int frame, stage::Pose pose);
        Clip& maskedBy(std::string name);
        Clip& area();
        Clip& button();
        Clip& text(stage::TextStyle style);

      private:
        friend class MovieBuilder;

        Clip& track(stage::Track::Makes makes, std::string name, stage::Pose pose, int first, int last);

        stage::ClipDef def_;
        std::vector<std::string> classes_;  // of the tracks; empty for boxes
        std::vector<stage::Rect> boxes_;
    };

    Clip& clip(std::string className, int frames = 1);

    void sound(const std::string& name, double seconds) { movie_.sounds[name].seconds = seconds; }

    // Letters are blocks, half as wide as the text is high.
    void letters(std::string_view letters);

    // A track of a class that was never made points nowhere.
    stage::Movie build();

  private:
    uint32_t drawing(const stage::Rect& r);

    uint32_t indexOf(const std::string& className) const;

    stage::Movie movie_;
    std::deque<Clip> clips_;
};
