#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "roomkit/Vocabulary.h"

// How an exit leads into the next room.
struct Entry {
    std::string_view facing = {};  // when the hero doesn't walk on in the same direction
    bool onMap = false;            // the map shows that room from now on
};

// Builds a room while the game loads: its things in their order, below each its flows, then the rest. Saved
// games number things, flows and tasks by the order in which they are made: with another one, players can't
// continue theirs.
class Room {
  public:
    explicit Room(std::string_view sceneId);  // the things that follow belong to this scene
    Scene& scene() const { return *scene_; }

    // What every room begins with, in this order
    void startKit(Flow flow = {{NOP, START, nop()}});  // when a new game starts here
    void sequences();                                  // the item DELAY_…, which holds the scripted flows
    void ground();                                     // a click on it walks there
    void ground(Flow flow);
    Item* hero();

    // Things. Their settings are fields of the item: room.thing(…)->AlwaysForward = true.
    Item* thing(std::string_view item, std::string_view clip, std::string_view caption = "");
    Item* scenery(std::string_view item, std::string_view clip, std::string_view caption = "");  // no clicks
    Item* person(std::string_view item, std::string_view clip);  // a click does nothing
    Item* linkButton(std::string_view item, std::string_view clip);

    // Exits are the arrows FLECHA_DERECHA_…, FLECHA_ABAJO_… after the way in which the hero leaves. He comes
    // in by the arrow opposite.
    Item* arrow(std::string_view facing);
    void exit(std::string_view facing, std::string_view scene, const Entry& entry = {});
    void exitIntoIntro(std::string_view facing, std::string_view scene);  // its own sequence lets him in

    // What happens to the thing above. A thing without a flow ignores clicks and drops.
    Friend* flow(std::string_view trigger, Flow flow);
    void goOn(Flow flow);  // more tasks of the flow above: for an end that several flows share
    void onClick(Flow flow = {}) { this->flow(MOUSE, flow); }
    void onDrop(std::string_view item, Flow flow) { this->flow(item, flow); }
    void onUse(Flow flow) { this->flow(INVENTORY, flow); }  // a click while it is held
    void pickUp(std::string_view facing, std::string_view label, std::string_view caption);
    // The flags ACTIVA_name, DESACTIVA_name and PAUSA_name switch it.
    void countdown(std::string_view name, double seconds, std::string_view flowAtZero);
    // ACTIVA_name and DESACTIVA_name switch it. It starts the flow as soon as the hero stands on the clip.
    void dangerZone(std::string_view name, std::string_view clip, std::string_view flowWhenCaught);

    // After the last thing
    void hideClips(std::initializer_list<std::string_view> clips);
    void frontToBack(std::string_view rule, std::initializer_list<std::string_view> items);

    // Dialogues. `look` is the hero's face in all lines.
    void dialogue(std::string_view look, std::initializer_list<SpokenLine> lines);
    void choice(std::string_view block, std::initializer_list<Answer> answers);

  private:
    void make(std::string_view clip, std::string_view item, std::string_view kind,
              std::string_view text = "");

    std::string id_;      // CUARTO_INICIO
    std::string suffix_;  // CuartoInicio
    Scene* scene_;
    Item* thing_ = nullptr;   // the last one
    Friend* flow_ = nullptr;  // its last one
};
