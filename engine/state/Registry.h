#pragma once

#include <algorithm>
#include <cassert>
#include <cstddef>
#include <initializer_list>
#include <memory>
#include <utility>
#include <vector>

// Lists whose entries are numbered from 1, as saved games and room scripts number them. Only `for` loops and
// the operator know that the memory below starts at 0.

// A list of values or of pointers that somebody else owns.
template <class T>
class Numbered {
  public:
    Numbered() = default;
    Numbered(std::initializer_list<T> entries) : entries_(entries) {}

    int count() const { return int(entries_.size()); }
    bool empty() const { return entries_.empty(); }

    T& operator[](int number) {
        assert(number >= 1 && number <= count());
        return entries_[size_t(number - 1)];
    }
    const T& operator[](int number) const {
        assert(number >= 1 && number <= count());
        return entries_[size_t(number - 1)];
    }
    // The entry, or an empty one outside the list: for numbers that come from a saved game.
    T at(int number) const { return number >= 1 && number <= count() ? (*this)[number] : T{}; }

    int add(T entry) {  // gives its number
        entries_.push_back(std::move(entry));
        return count();
    }
    int find(const T& entry) const {  // its number, 0 when it is not there
        auto found = std::find(entries_.begin(), entries_.end(), entry);
        return found == entries_.end() ? 0 : int(found - entries_.begin()) + 1;
    }
    bool contains(const T& entry) const { return find(entry) != 0; }
    void removeAt(int number) { entries_.erase(entries_.begin() + (number - 1)); }  // the later ones move up
    bool remove(const T& entry) {
        int number = find(entry);
        if (number) removeAt(number);
        return number != 0;
    }
    void clear() { entries_.clear(); }

    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

  private:
    std::vector<T> entries_;
};

// The records of one kind, which live until the game is reset. Each knows its number in its field `Index`.
template <class T>
class Registry {
  public:
    int count() const { return int(records_.size()); }
    bool empty() const { return records_.empty(); }

    T* operator[](int number) const {
        assert(number >= 1 && number <= count());
        return records_[size_t(number - 1)].get();
    }
    T* at(int number) const { return number >= 1 && number <= count() ? (*this)[number] : nullptr; }

    T* add(std::unique_ptr<T> record) {
        record->Index = count() + 1;
        records_.push_back(std::move(record));
        return records_.back().get();
    }
    template <class... Arguments>
    T* make(Arguments&&... arguments) {
        return add(std::make_unique<T>(std::forward<Arguments>(arguments)...));
    }
    template <class Test>
    T* first(Test test) const {  // the first record that passes, or null
        for (T* record : *this)
            if (test(*record)) return record;
        return nullptr;
    }

    // Goes by number, so that records may be added meanwhile.
    class Iterator {
      public:
        Iterator(const Registry* registry, int number) : registry_(registry), number_(number) {}
        T* operator*() const { return (*registry_)[number_]; }
        Iterator& operator++() { return ++number_, *this; }
        bool operator!=(const Iterator& other) const { return number_ != other.number_; }

      private:
        const Registry* registry_;
        int number_;
    };
    Iterator begin() const { return {this, 1}; }
    Iterator end() const { return {this, count() + 1}; }

  private:
    std::vector<std::shared_ptr<T>>
        records_;  // shared, so that T need not be complete where a registry stands
};
