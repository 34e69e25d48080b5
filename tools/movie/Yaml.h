#pragma once

#include <yaml-cpp/yaml.h>

#include <string>
#include <utility>
#include <vector>

#include "tools/movie/Mistakes.h"

namespace movie {

// Reads values out of one YAML file. A wrong value is noted with its line and read as a harmless one.
class Yaml {
  public:
    Yaml(std::string shownPath, Mistakes& mistakes) : file_(std::move(shownPath)), mistakes_(mistakes) {}

    YAML::Node load(const std::string& path);  // an empty map when it can't be read
    Where where(const YAML::Node& node) const { return {file_, node.Mark().line + 1}; }
    void wrong(const YAML::Node& node, std::string text) { mistakes_.add(where(node), std::move(text)); }

    using Entries = std::vector<std::pair<std::string, YAML::Node>>;
    Entries entries(const YAML::Node& map);  // a word that stands twice is a mistake
    std::string text(const YAML::Node& node);
    double number(const YAML::Node& node);
    int whole(const YAML::Node& node);
    bool flag(const YAML::Node& node);
    std::vector<double> numbers(const YAML::Node& node, size_t least, size_t most);  // "[1, 2]", "1 2" or "1"
    static bool isNumber(const std::string& text, double& number);

  private:
    std::string file_;
    Mistakes& mistakes_;
};

}  // namespace movie
