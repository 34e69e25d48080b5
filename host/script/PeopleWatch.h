#pragma once

#include <map>
#include <set>
#include <string>

#include "stage/Movie.h"

class Item;

// Watches the people while a script plays, and finds who is gone for a frame or two, or there for no longer:
// where one clip takes the place of another, both must not be hidden at once, and who enters unseen is hidden
// at once.
class PeopleWatch {
  public:
    explicit PeopleWatch(const stage::Movie& movie) : movie_(movie) {}

    void look();                                         // once a frame
    const std::string& fault() const { return fault_; }  // the first one

  private:
    using Shapes = std::set<const stage::Shape*>;

    // The last time somebody was seen, by frames.
    struct Sight {
        int first, last;
    };

    void look(const Item& who);
    bool isSeen(const Item& who);
    const Shapes& shapesOf(const std::string& className);

    const stage::Movie& movie_;
    std::map<std::string, Shapes> shapes_;  // by class
    std::string room_;
    std::map<const Item*, Sight> sights_;  // in this room
    int frame_ = 0;
    std::string fault_;
};
