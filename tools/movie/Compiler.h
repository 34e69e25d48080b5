#pragma once

#include <cstdint>
#include <iosfwd>
#include <string>
#include <vector>

#include "tools/movie/Content.h"
#include "tools/movie/Library.h"
#include "tools/movie/Mistakes.h"

namespace movie {

// Reads all sources, bakes the clips and checks them.
class Compiler {
  public:
    // Sources lie in art/ and texts/ below `source`; `sounds` holds finished .ogg files and may be empty.
    Compiler(std::string source, std::string sounds)
        : source_(std::move(source)), sounds_(std::move(sounds)) {}

    bool run();  // false when there are mistakes
    Mistakes& mistakes() { return mistakes_; }
    const stage::Movie& movie() const { return library_.movie; }
    std::vector<uint8_t> write() const;
    // Every clip of a file with its labels and children, or only the named one.
    void list(std::ostream& out, const std::string& className) const;

  private:
    std::vector<std::string> files(const std::string& folder, const std::string& ending) const;
    void readSounds();
    void listInside(std::ostream& out, const stage::ClipDef& clip, const std::string& indent) const;

    std::string source_, sounds_;
    Mistakes mistakes_;
    Content content_;
    Library library_;
};

// As a file whose first part holds what is seen while the rest is on its way.
std::vector<uint8_t> writeMovie(const stage::Movie& movie);

}  // namespace movie
