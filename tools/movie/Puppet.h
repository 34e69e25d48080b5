#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "tools/movie/Library.h"
#include "tools/movie/Poses.h"

namespace movie {

// Turns the poses of one figure into sprites: shapes for its parts, clips for those that scripts address, for
// eyes that blink, for mouths and heads that speak, and for whatever breathes.
class Puppet {
  public:
    // `home` is the clip that describes the figure.
    Puppet(std::string className, const Body& home, const Content& content, const Drawings& drawings,
           Library& library, Mistakes& mistakes);

    const Body& home() const { return home_; }
    const Part* view(const std::string& name) const;         // "" for the first; null when it isn't drawn
    void check(const Pose& pose, const Where& where) const;  // that all its words mean something

    struct Stand {
        int frame = 1;
        stage::Matrix matrix;  // from the figure to the clip
        double alpha = 1;
        bool hidden = false;
        bool held = false;           // the clip stops here: the figure breathes
        bool named = false;          // parts that scripts address bear their names
        std::array<int, 3> layer{};  // the first places of the clip's order
    };
    void place(const Pose& pose, const Stand& stand, const Where& where, Rows& rows);
    // Just in front of a part that the view has, or behind it, for what is fastened to it.
    Order orderAt(const Pose& pose, std::string_view part, bool behind, const Stand& stand, int number) const;

  private:
    struct Placed {
        Order order;  // inside the figure
        Sprite sprite;
        stage::Matrix matrix;
        double alpha;
        bool breathes;
        bool nods = false;  // lies in a head that moves when its owner speaks
    };
    struct View {
        std::string name;
        const Part* drawing;
        int number;
        std::map<const Part::Piece*, int> order;                        // back to front
        std::map<std::string, std::pair<int, int>, std::less<>> range;  // of whole parts
    };
    struct Walk {
        const View& view;
        const Pose& pose;
        bool named;
        std::vector<Placed> placed;
        bool rests = false;   // a face that is worn for long: an open mouth closes in silence
        stage::Point neck{};  // where the head turns
    };
    const View* viewOf(const std::string& name) const;
    static Order inClip(const Stand& stand, const View& view, const Order& order);
    static void move(const View& view, const PartState& state, Order& order);
    void number(View& view, const Part& part, int& next);
    bool shows(const Part& part, const std::string& word) const;

    void walk(Walk& walk, const Part& part, const stage::Matrix& matrix, double stretch, double alpha,
              bool still);
    void placePart(Walk& walk, const Part& part, int order, const stage::Matrix& around, double stretch,
                   double alpha, bool still);
    uint32_t blinkingEyes(const Part& part, const Part& open, const std::string& word);
    uint32_t namedPart(const View& view, const Part& part, const std::string& firstLabel);
    // Neighbours that move alike become one clip.
    static std::vector<Placed> grouped(std::vector<Placed> placed, bool Placed::*together,
                                       const std::function<Placed(const std::vector<Placed>&)>& makeOne);
    std::vector<Placed> breathing(std::vector<Placed> placed, double floor);
    std::vector<Placed> nodding(std::vector<Placed> placed, stage::Point neck);
    Placed moving(const std::vector<Placed>& group, const std::string& role, std::string content, int frames,
                  const std::function<void(int, stage::Pose&)>& pose);

    std::string className_;
    const Body& home_;
    const PuppetText& text_;
    const Content& content_;
    Library& library_;
    Mistakes& mistakes_;
    std::vector<View> views_;
};

}  // namespace movie
