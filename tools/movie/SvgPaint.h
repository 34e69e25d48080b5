#pragma once

#include <map>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "stage/Movie.h"

namespace movie {

// How a shape is painted, as it is handed down from group to group.
struct Look {
    std::map<std::string, std::string, std::less<>> values;  // "fill" → "#ff0000"
    double opacity = 1;
};

// A file's classes and gradients. Answers that are a text say what is wrong, or nothing.
class SvgPaint {
  public:
    SvgPaint();  // knows the classes .o, .t and .n
    std::string readStyle(std::string_view css);
    void addGradient(pugi::xml_node node);

    std::string apply(pugi::xml_node node, Look& look) const;
    // Fills in the path's paints, stroke and caps. The path is complete but for that.
    std::string paint(const Look& look, stage::Path& path) const;

  private:
    std::string paintOf(const Look& look, std::string_view which, const stage::Path& path,
                        stage::Paint& paint) const;
    std::string gradient(std::string_view id, double opacity, const stage::Path& path,
                         stage::Paint& paint) const;

    struct Rule {
        std::string name;
        std::vector<std::pair<std::string, std::string>> settings;
    };
    std::vector<Rule> rules_;
    std::map<std::string, pugi::xml_node, std::less<>> gradients_;
};

std::string readTransform(std::string_view text, stage::Matrix& matrix);
std::string readColour(std::string_view text, stage::Colour& colour);  // "#190f2b"

}  // namespace movie
