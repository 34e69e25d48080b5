#pragma once

#include <string>
#include <string_view>

class Item;

// An item, or only its name as long as nobody has looked it up.
class ItemOrName {
  public:
    ItemOrName() = default;
    ItemOrName(Item* item) : item_(item) {}
    ItemOrName(const char* name) : name_(name) {}
    ItemOrName(std::string_view name) : name_(name) {}

    bool isSet() const { return item_ || !name_.empty(); }
    const std::string& name() const { return name_; }  // empty once there is an item
    operator Item*() const { return item_; }
    Item* operator->() const { return item_; }

  private:
    Item* item_ = nullptr;
    std::string name_;
};
