#pragma once

#include <functional>
#include <map>
#include <utility>

// One-shot timers on any clock that counts seconds.
class Timers {
  public:
    void add(double at, std::function<void()> then) { waiting_.emplace(at, std::move(then)); }

    // Runs those that are due, in their order. One that is added meanwhile waits for the next call.
    void run(double now) {
        std::multimap<double, std::function<void()>> due;
        while (!waiting_.empty() && waiting_.begin()->first <= now)
            due.insert(waiting_.extract(waiting_.begin()));
        for (auto& [at, then] : due) then();
    }

    double next(double otherwise) const { return waiting_.empty() ? otherwise : waiting_.begin()->first; }

  private:
    std::multimap<double, std::function<void()>> waiting_;
};
