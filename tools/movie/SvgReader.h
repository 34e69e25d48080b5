#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "stage/Movie.h"
#include "tools/movie/Mistakes.h"

namespace movie {

// A drawing, or a part of a puppet: painted pieces and nested parts, back to front, around its joint at
// (0,0).
struct Part {
    struct Piece {  // either paths or a part
        std::vector<stage::Path> paths;
        std::unique_ptr<Part> part;
    };
    std::string name;     // "armNear"; a drawing's own name for the drawing itself
    std::string address;  // "tobal#side.armNear"
    Where where;
    stage::Matrix rest;  // from its joint to that of the part around it
    std::vector<Piece> pieces;
    std::map<std::string, std::unique_ptr<Part>, std::less<>> variants;  // other pictures: "open"

    const Part* find(std::string_view part) const;  // this one or one inside it; null when there is none
};

class Drawings {
  public:
    void read(const std::string& path, const std::string& shownPath, Mistakes& mistakes);
    // "hall#lamp", "tobal#side.head" or "tobal#side.mouth-open"; null when there is none.
    const Part* find(std::string_view address) const;

  private:
    std::map<std::string, std::unique_ptr<Part>, std::less<>> drawings_;
};

}  // namespace movie
