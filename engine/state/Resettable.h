#pragma once

#include <functional>
#include <utility>
#include <vector>

// A static class whose state can be put back to its first state, which is what every test does first.
// Its fields are declared with FIELD, so that each start value stands in one place:
//
//     class Engine : public Resettable<Engine> {
//         FIELD(int, curDelay, 100);
//     };
//     Engine::curDelay = 3;
//     Engine::Reset();  // curDelay is 100 again
template <class Owner>
class Resettable {
  public:
    static void Reset() {
        for (auto& restore : restores()) restore();
    }

  protected:
    template <class T>
    static bool keepStart(T& field) {
        restores().push_back([&field, start = field] { field = start; });
        return true;
    }

  private:
    static std::vector<std::function<void()>>& restores() {
        static std::vector<std::function<void()>> all;
        return all;
    }
};

// Only State.cpp makes the fields: else every file would carry the code that makes them all, and compile four
// times as long. A header with fields is therefore listed there.
#ifdef MAKES_FIELDS
#define FIELD(type, name, ...)               \
    static inline type name = {__VA_ARGS__}; \
    static inline const bool name##HasStart = keepStart(name)
#else
#define FIELD(type, name, ...) static type name
#endif
