/*
 * Gives the host tests a small game whose stage and events are known exactly. movie() builds the
 * room, the constructor ties the stage to the host, and start() sets the root and listens to it
 * and to both boxes. What they hear goes into a list of words, in the order it happened, which the
 * tests compare. A request to exit is noted and refused.
 */
#pragma once

#include <string>
#include <vector>

#include "host/Game.h"
#include "host/Host.h"
#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

// A game of one box in the middle of the stage, and another parked beside it. It notes what happens to them.
class OneBox final : public Game {
  public:
    static stage::Movie movie() {
        MovieBuilder builder;
        // Centred on its own origin, so the box at (400, 300) covers 350 to 450 across and 250 to
        // 350 down.
        builder.clip("Box").box({-50, -50, 100, 100});
        builder.clip("Room")
            .child("Box", "mcBox", {.x = 400, .y = 300})
            .child("Box", "mcParked", {.x = 860, .y = 300});
        return builder.build();
    }

    OneBox(Host& host, const stage::Movie& movie) : stage_(movie, &host) {}

    stage::Stage& stage() override { return stage_; }

    void start() override {
        using stage::EventType;
        stage::Clip* root = stage_.setRoot("Room");
        const auto note = [&](stage::Clip* clip, EventType type, const std::string& what) {
            // The text is captured by copy, since the listener lives longer than this call.
            clip->listen(type, this, [this, what](stage::Event& event) {
                // A key's code is added to the word, as in "key 27"; events without one leave the
                // word alone.
                happened.push_back(event.key ? what + " " + std::to_string(event.key) : what);
            });
        };
        for (const char* name : {"mcBox", "mcParked"}) {
            note(root->child(name), EventType::RollOver, std::string("over ") + name);
            note(root->child(name), EventType::RollOut, std::string("out ") + name);
            note(root->child(name), EventType::Click, std::string("click ") + name);
        }
        note(root, EventType::KeyDown, "key");
        note(root, EventType::KeyUp, "key up");
        note(root, EventType::Activate, "active");
        note(root, EventType::Deactivate, "inactive");
        root->listen(EventType::Exiting, this, [this](stage::Event& event) {
            happened.push_back("exiting");
            // Keeps the game open on a request, so a test can see what the host does next.
            event.prevented = true;
        });
    }

    std::vector<std::string> happened;

  private:
    stage::Stage stage_;
};
