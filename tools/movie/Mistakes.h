#pragma once

#include <iosfwd>
#include <string>
#include <vector>

namespace movie {

// A place in a source file; line 0 means the file as a whole.
struct Where {
    std::string file;
    int line = 0;
    bool operator==(const Where&) const = default;
};

// All mistakes of a run are gathered and listed at the end, so that one run shows everything there is to
// mend. Readers go on after a mistake with a harmless stand-in.
class Mistakes {
  public:
    void add(const Where& where, std::string text);
    void warn(const Where& where, std::string text);  // the movie is made; listed only without mistakes
    bool any() const { return count_ > 0; }
    int count() const { return count_; }
    void print(std::ostream& out);  // by file and line: "art/clips/mcLamp.yaml:3: …"

  private:
    struct Entry {
        Where where;
        std::string text;
        bool warning;
    };
    std::vector<Entry> entries_;
    int count_ = 0;
};

}  // namespace movie
