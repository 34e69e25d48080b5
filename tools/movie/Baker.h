#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "tools/movie/Content.h"
#include "tools/movie/Library.h"
#include "tools/movie/Puppet.h"

namespace movie {

// Makes the movie's clips out of the clip files: every motion becomes a pose for each frame, what lies still
// and has no name melts together.
class Baker {
  public:
    Baker(const Content& content, const Drawings& drawings, Library& library, Mistakes& mistakes);
    void bakeAll();

  private:
    struct Timeline;  // the clip that is being baked
    void bake(const Body& body, const std::string& className, uint32_t index);
    void layOut(Timeline& timeline);
    void placeFigure(Timeline& timeline);
    void placeMarks(Timeline& timeline);

    // The clip's children, or a segment's: `first` to `last` are the frames that they count from.
    void placeChildren(Timeline& timeline, const std::vector<Child>& children, int first, int last,
                       std::array<int, 3> layer, int step);
    void placeChild(Timeline& timeline, const Child& child, int first, int last, std::array<int, 3> layer);
    size_t placeStill(Timeline& timeline, const std::vector<Child>& children, size_t at, int first, int last,
                      std::array<int, 3> layer);

    // A figure's pose on each frame of an act. `on` is where the figure stands in the clip.
    struct Acting {
        const ActText* text = nullptr;
        std::vector<const Body*> clips;  // that know its poses
        Puppet* puppet = nullptr;
        int first = 1, last = 1;
        std::array<int, 3> layer{};
        bool named = false;  // parts that scripts address bear their names
        bool stops = false;  // the clip stops on the last frame
        bool loops = false;
        const std::vector<Child>* looping = nullptr;  // what goes round with a loop
        const Child* child = nullptr;                 // for a figure that is a child; its own keys move it
        int counted = 1;                              // the frame from which those keys count
    };
    void act(Timeline& timeline, const Acting& acting);
    Puppet* puppetOf(const Body& user);
    void takeAfterClasses();
    bool holdItself();  // any clips, directly or through others; notes which
    uint32_t loopingAct(const Timeline& timeline, Acting acting, int frames);

    bool make(const Timeline& timeline, const Child& child, Sprite& sprite);
    uint32_t looping(const std::string& className, const Child& child, Sprite inner);

    const Content& content_;
    const Drawings& drawings_;
    Library& library_;
    Mistakes& mistakes_;
    std::map<const Body*, std::unique_ptr<Puppet>> puppets_;  // by the clip that describes them
    std::vector<std::pair<uint32_t, uint32_t>> placed_;  // clips that have only their own areas yet; classes
    std::vector<std::pair<uint32_t, Place>> inventory_;  // clips whose second frame is still to be fitted
};

}  // namespace movie
