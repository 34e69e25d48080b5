/*
 * Declares the reader that turns one clip file into a Body, with private methods for the kinds of
 * entry in it; those that return bool answer false for a word they do not know.
 */
#pragma once

#include <string>

#include "tools/movie/Content.h"
#include "tools/movie/Yaml.h"

namespace movie {

// Reads one clip file. Only the words are checked here; whether drawings, clips and poses exist shows when
// the clip is baked.
class ClipReader {
  public:
    ClipReader(std::string shownPath, Mistakes& mistakes) : yaml_(std::move(shownPath), mistakes) {}
    Body read(const std::string& path);

  private:
    bool readBodyWord(const std::string& word, const YAML::Node& value, Body& body);
    void readGraph(const YAML::Node& value, Body& body);
    void readStates(const YAML::Node& value, Body& body);
    void readSegment(const YAML::Node& value, Body& body);
    void readMarks(const YAML::Node& value, Body& body);
    PuppetText readPuppet(const YAML::Node& value);

    Child readChild(const YAML::Node& entry);
    Child readNamed(const std::string& name, const YAML::Node& value);
    void readChildWords(const YAML::Node& map, Child& child);
    std::vector<Child> readChildren(const YAML::Node& list);
    Child readArea(const std::string& name, const YAML::Node& value);
    AreaText readAreaShape(const std::string& text, const YAML::Node& value);
    bool readTextWord(const std::string& word, const YAML::Node& value, Child& child);

    bool readPlaceWord(const std::string& word, const YAML::Node& value, Place& place);
    // `loops` is set for a child's loop and matters only when the keys are given with every.
    std::vector<Key> readKeys(const YAML::Node& value, bool loops = false);
    std::vector<FrameRange> readFrames(const YAML::Node& value);

    // `act` is a body's or a segment's own; finding it filled already is reported as a mistake.
    bool readActWord(const std::string& word, const YAML::Node& value, std::optional<ActText>& act);

    // Loads the file, converts its values and takes the complaints for all methods here.
    Yaml yaml_;
};

}  // namespace movie
