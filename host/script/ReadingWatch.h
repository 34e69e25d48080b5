#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "stage/Clip.h"

class Item;

// Reads along while a script plays, and finds what a player couldn't read: words that leave the stage or
// don't fit their field, a bubble that hides a face, the countdown or another bubble or points at somebody
// else, a last line of one short word.
class ReadingWatch {
  public:
    using Tell = std::function<void(const std::string& fault)>;

    explicit ReadingWatch(Tell tell) : tell_(std::move(tell)) {}

    void look();   // once a frame
    int finish();  // the number of faults

  private:
    struct Bubble {
        std::string words;
        std::string scene;
        std::map<std::string, int> faults;  // what it has covered or pointed at, for how many frames
    };

    void watch(Bubble& bubble, const stage::Clip* popUp, bool speaks, const std::string& words);
    void endBubble(Bubble& bubble);
    void findCutTexts(const stage::Clip& clip);
    void report(const std::string& words, const std::string& fault);

    Tell tell_;
    Bubble first_, second_;
    std::set<std::string> told_;
    int frame_ = 0;
};
