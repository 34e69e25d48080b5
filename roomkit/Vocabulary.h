#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/ConditionCodes.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/talk/Block.h"

// The words in which rooms are written; roomkit/Room.h puts them together, docs/rooms.md shows how. A flow is
// a table of tasks, one a line: its name, what it waits for, what it does. Texts are keys of texts/*.yaml, a
// `clip` is a path in the room or from "Main.Root.", `who` and `item` are items.

// What a task waits for: START and START_INV, the name of another task, "A;B" for both of them, and
inline constexpr std::string_view THEN = "THEN";  // the task above
inline constexpr std::string_view ALSO = "ALSO";  // what the task above waits for: they start together
inline constexpr std::string_view CALLED = "";    // nothing: a branch, a dialogue or another flow starts it
struct WaitsFor {
    WaitsFor(const char* tasks) : names(tasks) {}
    WaitsFor(std::string_view tasks) : names(tasks) {}
    std::string_view names;
    bool any = false;
};
WaitsFor anyOf(std::string_view tasks);  // "A;B": the first to finish starts it

inline constexpr std::string_view hero = CURRENT_CHARACTER;
inline constexpr std::string_view NADA = "NADA";  // a branch that leads nowhere: nothing more happens

// What is set on a record once it is made. `with` takes any of its fields; the others are short for what is
// often wanted of speech bubbles.
template <class Record, class Self>
class Settings {
  public:
    template <class Owner, class Field, class Given>
    Self& with(Field Owner::*field, const Given& value) {
        return change([field, value = Field(value)](Record& record) { record.*field = value; });
    }
    Self& at(double right, double down) {  // of where it would be
        return with(&Record::DeltaX, right).with(&Record::DeltaY, down);
    }
    Self& margin(double width) { return with(&Record::PanelMargin, width); }
    Self& fontSize(double size) { return with(&Record::FontSize, size); }
    Self& unhurried() { return with(&Record::ClickSkips, false); }  // a tap doesn't end it

    void applyTo(Record& record) const {
        for (const auto& change : changes_) change(record);
    }

  protected:
    Self& change(std::function<void(Record&)> change) {
        changes_.push_back(std::move(change));
        return static_cast<Self&>(*this);
    }

  private:
    std::vector<std::function<void(Record&)>> changes_;
};

// What a task does: its codes, and its properties. For what has no word below: Deed(ITEM, FLIP).with(…).
class Deed : public Settings<Task, Deed> {
  public:
    explicit Deed(std::string_view type, Value subtype = "", Value value = "");
    Deed& hold(int frames) { return with(&Task::PostDelay, frames); }  // before what waits for it starts
    Deed& when(std::string_view condition, std::string_view task);
    Deed& otherwise(std::string_view task) { return when(ELSE, task); }
    Deed& option(std::string_view text, std::string_view task);  // of a menu; DRAG picks the thing up
    Deed& text(std::string_view key);

    std::string_view type;
    Value subtype, value;
};

struct TaskLine {
    std::string_view name;
    WaitsFor waitsFor;
    Deed does;
};
using Flow = std::initializer_list<TaskLine>;

// Joints and branches. The first branch whose condition holds is taken, and the last one is `otherwise`.
Deed nop();
Deed launch();  // starts all that wait for it in the same frame
Deed when(std::string_view condition, std::string_view task);
Deed unlessBusy(std::string_view task);  // leads nowhere in a countdown, or while something else goes on

// People
Deed walkTo(std::string_view clip, std::string_view facing, std::string_view walkerClip = "");
Deed walkToItem(std::string_view item, std::string_view facing);
Deed walkToClicked(std::string_view facing);
Deed walkUpTo(std::string_view personClip, std::string_view guideInClip, std::string_view walkerClip);
Deed turn(std::string_view facing, std::string_view who = "");
Deed place(std::string_view item, std::string_view clip);           // at once
Deed look(std::string_view expression, std::string_view who = "");  // until the next one
Deed lockFace(std::string_view expression, std::string_view who = hero);
Deed freeFace(std::string_view who = hero);
Deed bringToScene(std::string_view personClip, std::string_view scene);
Deed activate(std::string_view personClip);  // the player controls him now

// Things, and the clips of people
Deed play(std::string_view item, std::string_view label);  // and waits for the end
Deed stopAt(std::string_view item, std::string_view label);
Deed show(std::string_view item);
Deed hide(std::string_view item);
Deed bringToFront(std::string_view item);
Deed keepInFront(std::string_view item, bool on = true);
Deed fadeIn(std::string_view item, int frames);
Deed fadeOut(std::string_view item, int frames);
Deed picture(std::string_view item, std::string_view label);  // in the room and in the inventory
Deed caption(std::string_view item, std::string_view text);
Deed disable(std::string_view item);  // it can't be clicked any more
Deed enable(std::string_view item);

// Clips that are no items
Deed showClip(std::string_view clip);
Deed hideClip(std::string_view clip);
Deed playClip(std::string_view clip, std::string_view label);  // and waits for the end
Deed stopClipAt(std::string_view clip, std::string_view label);
Deed bringClipToFront(std::string_view clip);
Deed mask(std::string_view clip, std::string_view maskClip);
Deed unmask(std::string_view clip);

// What the player has and knows
Deed gain(std::string_view item);
Deed lose(std::string_view item);
Deed showInventory();
Deed hideInventory();
Deed setFlag(std::string_view flags);
Deed dropFlag(std::string_view flags);
Deed markOnMap(std::string_view scene);
Deed crossOnMap(std::string_view scene);  // its danger is over

// Speech and screens
Deed remark(std::string_view text, std::string_view who = "");
Deed talk(std::string_view block);  // the dialogue can't be left before its end
Deed menu();                        // over a held thing: menu().option(…).option(…)
Deed screen(std::string_view clip, std::string_view label);
Deed gameOver(std::string_view label);  // until the player tries again

// Scenes, flows and input
Deed enter(std::string_view scene, std::string_view facing = "", std::string_view clip = "");
Deed queue(std::string_view item, std::string_view flow);  // as soon as this flow has ended
Deed queueIntro(std::string_view scene);
Deed startBeside(std::string_view item, std::string_view flow);
Deed endBeside(std::string_view item, std::string_view flow);
Deed lockInput();
Deed freeInput();
Deed zoomTo(std::string_view clip, int frames);
Deed zoomBack(int frames);
Deed endZoom();  // at once

// Sounds
Deed sound(std::string_view name);
Deed music(std::string_view name);                            // of this scene, from now on
Deed musicIn(std::string_view scene, std::string_view name);  // from his next visit on
Deed resumeMusic();

// Dialogues are tables, too: a line's name, who says it, its text, and what follows. The hero's line without
// a text is the answer that the player has just chosen.
class Follows : public Settings<Block, Follows> {
  public:
    explicit Follows(std::string_view nextBlock) : block(nextBlock) {}
    Follows& flag(std::string_view name) { return with(&Block::FlagName, name); }  // set at its end
    Follows& starts(std::string_view task) { return with(&Block::StartAction, task); }
    Follows& faces(std::string_view expression,
                   std::string_view after);  // the hero's, in place of the table's

    std::string_view block;
};

struct SpokenLine {
    std::string_view name, who, text;
    Follows then;
};

Follows next();  // the line below
Follows next(std::string_view block);
Follows lastChoice();  // back to the answers
Follows end();

struct Answer {
    std::string_view text, block;
    std::string_view condition = {};  // else it isn't offered
};
