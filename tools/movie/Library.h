#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "stage/Movie.h"
#include "tools/movie/SvgReader.h"

namespace movie {

// The movie while it is being made. What is asked for twice is made once.
class Library {
  public:
    stage::Movie movie;

    uint32_t shape(const Part& drawing);                // with all its parts at rest
    uint32_t shape(const Part& drawing, size_t piece);  // its own paths there
    uint32_t shape(std::vector<stage::Path> paths);
    static std::vector<stage::Path> paths(const Part& drawing);

    // A clip has its number before it is filled in, so that clips can hold each other in any order.
    uint32_t reserve(const std::string& className);
    const uint32_t* find(std::string_view className) const;
    uint32_t add(stage::ClipDef clip);
    std::string unusedName(const std::string& className) const;  // that name, or with a number
    // A clip that is known by what it holds.
    uint32_t* known(const std::string& content) {
        const auto found = contents_.find(content);
        return found == contents_.end() ? nullptr : &found->second;
    }
    void know(const std::string& content, uint32_t clip) { contents_.emplace(content, clip); }

  private:
    std::map<std::string, uint32_t, std::less<>> shapes_, clips_, contents_;
};

// What stands on one frame of a clip: a shape or a clip, and where.
struct Sprite {
    stage::Track::Makes makes = stage::Track::Makes::Shape;
    uint32_t index = 0;
    std::string name;  // instance name
    std::string role;  // what an unnamed clip gets its lasting number from
    std::string maskedBy;
    stage::Pose pose;
};

// Back to front, compared number by number. Things that never stand side by side may share an order.
using Order = std::vector<int>;

// Gathers a clip's sprites frame by frame and makes tracks of them: the same thing on the next frame is the
// same child.
class Rows {
  public:
    void put(const Order& order, int frame, Sprite sprite);  // frames must grow within an order
    std::vector<stage::Track> tracks() const;

  private:
    struct Row {
        Sprite sprite;
        stage::Track track;
    };
    std::map<Order, std::vector<Row>> rows_;
};

// The name of a clip that the author left unnamed: "mc" and a number.
bool isNumbered(std::string_view name);

uint64_t fingerprint(std::string_view text);

}  // namespace movie
