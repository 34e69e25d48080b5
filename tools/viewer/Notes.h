#pragma once

#include <string>

#include "stage/Drawing.h"
#include "stage/Movie.h"
#include "stage/Stage.h"

// Writes into a still what players don't see: areas, each kind in its colour, and names.
class Notes {
  public:
    // `toStill` leads from the stage to the still.
    Notes(const stage::Movie& movie, const stage::Matrix& toStill, double scale, stage::Drawing& still)
        : movie_(movie), toStill_(toStill), scale_(scale), still_(still) {}

    void areas(const stage::Clip& clip);   // in it and in all its parts
    void things(const stage::Clip& clip);  // the names of its children, and of their areas that lie outside

  private:
    void area(const stage::Clip& clip, const stage::ClipDef& def);
    void write(const std::string& text, stage::Point middle, stage::Colour colour);

    const stage::Movie& movie_;
    stage::Matrix toStill_;
    double scale_;
    stage::Drawing& still_;
};
