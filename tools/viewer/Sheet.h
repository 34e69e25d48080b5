#pragma once

#include <string>
#include <vector>

#include "stage/Drawing.h"
#include "stage/Movie.h"

// Several stills of a clip side by side in one picture, each with its name below.
class Sheet {
  public:
    Sheet(const stage::Movie& movie, double scale, stage::Colour ground);

    double scale() const { return scale_; }
    void add(const stage::Drawing& still, const std::string& name);
    void cutToStage();  // instead of to what they show
    // All stills get the same frame around the same origin, so that they can be compared.
    [[nodiscard]] bool writePng(const std::string& path, int columns) const;

  private:
    struct Still {
        stage::Drawing drawing;
        std::string name;
    };
    stage::Rect frame() const;
    void write(stage::Drawing& drawing, const std::string& text, const stage::Rect& place) const;

    const stage::Movie& movie_;
    double scale_;
    stage::Colour ground_;
    std::vector<Still> stills_;
    stage::Shape stageArea_;  // empty unless they are cut to it
};
