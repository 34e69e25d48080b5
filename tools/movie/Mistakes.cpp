/*
 * Collects mistakes and warnings in one list and prints them sorted and without repeats. Warnings
 * don't raise the count, so any() stays false when there is nothing else.
 */
#include "tools/movie/Mistakes.h"

#include <algorithm>
#include <ostream>
#include <tuple>

namespace movie {

void Mistakes::add(const Where& where, std::string text) {
    entries_.push_back({where, std::move(text), false});
    count_++;
}

void Mistakes::warn(const Where& where, std::string text) {
    entries_.push_back({where, std::move(text), true});
}

void Mistakes::print(std::ostream& out) {
    // Sorting and the search for repeats share this key: equal entries end up side by side, so
    // comparing with the last one is enough.
    auto key = [](const Entry& e) { return std::tie(e.where.file, e.where.line, e.text); };
    std::stable_sort(entries_.begin(), entries_.end(),
                     [&](const Entry& a, const Entry& b) { return key(a) < key(b); });
    const Entry* last = nullptr;
    for (const Entry& e : entries_) {
        if (last && key(*last) == key(e)) continue;  // a figure used ten times is wrong once
        last = &e;
        if (e.warning && any()) continue;  // worth reading once nothing is wrong
        out << e.where.file << ':';
        if (e.where.line) out << e.where.line << ':';
        out << (e.warning ? " warning: " : " ") << e.text << '\n';
    }
}

}  // namespace movie
