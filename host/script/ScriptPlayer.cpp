/*
 * Turns a line of script into taps on the running game, and tells why if they don't work. perform
 * finds the action in a table and calls its method, and most methods hand an attempt to until,
 * which repeats it frame by frame. An attempt returns an empty text when it is done, a reason to
 * wait, or a mistake that no waiting mends; the last reason becomes the fault. As attempts are
 * repeated, they must look at the game afresh each time and tap only when a tap can count.
 */
#include "host/script/ScriptPlayer.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <sstream>
#include <utility>

#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Block.h"
#include "engine/talk/BlockAdmin.h"
#include "host/script/Situation.h"

namespace {

constexpr int longest = 100'000;  // frames for one action, whatever goes on beside it

struct Action {
    std::string_view name, usage;
    size_t fewest, most;  // words behind the name
    std::string (ScriptPlayer::*perform)(const ScriptPlayer::Words&);
};

// A new action needs a row here. The counts only catch lines that are too short or too long; words
// that have to be there, such as the "on" of drop, are checked by the methods themselves.
constexpr Action actions[] = {
    {"click", "click ITEM", 1, 1, &ScriptPlayer::click},
    {"tap", "tap ITEM", 1, 1, &ScriptPlayer::tap},
    {"drop", "drop HELD on ITEM", 3, 3, &ScriptPlayer::drop},
    {"walk", "walk CLIP", 1, 1, &ScriptPlayer::walk},
    {"press", "press CLIP", 1, 1, &ScriptPlayer::press},
    {"choose", "choose N", 1, 1, &ScriptPlayer::choose},
    {"code", "code [DIGITS]", 0, 1, &ScriptPlayer::code},
    {"skip", "skip", 0, 0, &ScriptPlayer::skip},
    {"wait", "wait N | free | flag F | scene S | clip C L | end", 1, 3, &ScriptPlayer::wait},
    {"expect", "expect scene S | [no] flag F | [not] held I", 2, 3, &ScriptPlayer::expect},
    {"given", "given flag F | held THING", 2, 2, &ScriptPlayer::given},
    {"save", "save", 0, 0, &ScriptPlayer::save},
    {"restart", "restart", 0, 0, &ScriptPlayer::restart},
    {"picture", "picture FILE [grid]", 1, 2, &ScriptPlayer::picture},
};

bool isAtLabel(std::string_view label) { return Main::Root->frame() == Main::Root->labelFrame(label); }

Item* itemNamed(const std::string& name) { return Engine::Items.at(Engine::FindItemIndex(name)); }

Clip* clipNamed(const std::string& path) {
    // The root goes first, so a path found there wins over the same one in the scene.
    Clip* clip = descendantOf(Main::Root, path);
    return clip || !Engine::curScene ? clip : descendantOf(Engine::curScene->Movie, path);
}

const Clip* boxOf(const Item* item) {
    const int box = Inventario::boxOfItem(item);
    return box < 0 ? nullptr : Inventario::Boxes[size_t(box)].mc.get();
}

// In the segment that begins there
bool standsAt(const Clip& clip, const std::string& label) {
    // With labels at frames 10 and 20, the first one holds from 10 to 19, for at 20 the other
    // label lies between start and the current frame. A label the clip lacks should be ruled out
    // before, as wait does with hasLabel.
    const int start = clip.labelFrame(label);
    return clip.frame() >= start &&
           std::none_of(clip.labels().begin(), clip.labels().end(), [&](const stage::Label& other) {
               return other.frame > start && other.frame <= clip.frame();
           });
}

// A finger's width beside the picture is near enough. What is seen of an exit is its doorway, too.
bool isSeenAt(const Item& item, Point place) {
    // Tries a grid of 7 by 7 points, from 30 to the left and above to 30 to the right and below,
    // and is content with the first hit. An exit, or an item without mcGraph, counts as seen
    // everywhere.
    constexpr int reach = 30, step = 10;
    const Clip* picture = isExit(item) ? nullptr : item.mc->find("mcGraph");
    for (int x = -reach; picture && x <= reach; x += step)
        for (int y = -reach; y <= reach; y += step)
            if (picture->hitsShape({place.x + x, place.y + y})) return true;
    return !picture;
}

// What a tap anywhere may cut short; 0 for nothing
int shownLine() {
    if (Engine::DialogTask) {
        const Block* line = Engine::DialogAdmin->curBlock;
        // A line that has had its full time no longer counts, as there is nothing left to cut
        // short.
        return line && line->BlockType == "B" && line->curTalkDelay < line->TalkDelay ? line->Index : 0;
    }
    const Task* panel = Engine::PanelTask ? Engine::PanelTask : Engine::PanelTaskFreeFlow;
    // Negative, so that a panel isn't taken for a line of dialogue with the same index: skip
    // compares the numbers before and after its tap, and 3 must differ from -3.
    return panel ? -panel->Index : 0;
}

}  // namespace

ScriptPlayer::ScriptPlayer(const stage::Movie& movie, std::unique_ptr<PrivateFiles> files,
                           const std::string& language)
    : movie_(movie), host_(std::move(files)), hand_(host_) {
    host_.deviceLanguage = language;
    // Set before the game starts, and so it asks each time whether there is a reader, a watch or a
    // recorder: they are made later, if at all. The hook holds this, so the player must stay where
    // it is in memory.
    host_.afterFrame = [this] {
        if (afterFrame) afterFrame(host_.stage());
        if (reader_) reader_->look();
        if (people_) people_->look();
        if (recorder_) recorder_->frame(1 / host_.stage().frameRate());
    };
    host_.start(makeGame(host_, movie_));
}

std::string ScriptPlayer::beginAtTitle() {
    return until([]() -> Missing { return isAtLabel("BeginGame2") ? "" : "no title comes"; });
}

std::string ScriptPlayer::beginIn(const std::string& scene) {
    // Both are set before wait lets more frames pass. A scene that doesn't exist is reported by
    // wait as soon as the scenes are known.
    Main::skipPresentation = true;
    Main::StartSceneName = scene;
    return wait({"scene", scene});
}

void ScriptPlayer::readAlong() {
    reader_ = std::make_unique<ReadingWatch>([](const std::string& fault) { std::puts(fault.c_str()); });
}

void ScriptPlayer::watchPeople() { people_ = std::make_unique<PeopleWatch>(movie_); }
std::string ScriptPlayer::whoVanished() const { return people_ ? people_->fault() : ""; }

std::string ScriptPlayer::record(const std::string& name) {
    recorder_ = std::make_unique<Recorder>(movie_, name);
    host_.listener = recorder_.get();
    return recorder_->opened() ? "" : name + " can't be written";
}

int ScriptPlayer::readingFaults() { return reader_ ? reader_->finish() : 0; }

std::string ScriptPlayer::perform(const std::string& line) {
    std::istringstream text(line);
    std::string name;
    text >> name;
    if (name.empty() || name.starts_with('#')) return {};
    const auto* action = std::find_if(std::begin(actions), std::end(actions),
                                      [&](const Action& one) { return one.name == name; });
    if (action == std::end(actions)) return "there is no action \"" + name + "\"";
    // The stream has already given up the action's name, so these are the words behind it: "drop
    // KEY on DOOR" leaves three. They are split at white space, so no name can contain any.
    const Words words{std::istream_iterator<std::string>(text), {}};
    if (words.size() < action->fewest || words.size() > action->most)
        return "it should say: " + std::string(action->usage);
    return (this->*action->perform)(words);
}

std::string ScriptPlayer::until(const std::function<Missing()>& attempt) {
    // The attempt comes before the first frame, so what works at once takes no time. idle counts
    // the frames in a row that left progress() unchanged, and one change sets it back to 0; a slow
    // scene may thus take long while a game that stands still is given up after patience frames.
    // As something may go on moving for ever, longest ends the wait in any case.
    uint64_t last = progress();
    for (int frames = 0, idle = 0;; ++frames) {
        const Missing missing = attempt();
        if (missing.text.empty() || missing.mistake) return missing.text;
        // Asked after the attempt, so an action that is already done still counts as done when the
        // game has been left.
        if (host_.exitCode) return "the game has been left; " + missing.text;
        if (idle == patience || frames == longest)
            return missing.text + " (waited " + std::to_string(frames) + " frames)";
        host_.frames();
        const uint64_t now = progress();
        // exchange keeps the new value for the next round and gives back the old one to compare
        // with.
        idle = std::exchange(last, now) == now ? idle + 1 : 0;
    }
}

// Taps

ScriptPlayer::Missing ScriptPlayer::tapClip(const Clip* clip, const std::string& name) {
    // Neither this nor a covered clip is a mistake, since both may change in a later frame, and
    // until tries again.
    if (!clip) return "there is no clip " + name;
    const auto place = hand_.placeOn(*clip);
    if (!place) return hand_.whyNot(*clip);
    hand_.tap(*place);
    return {};
}

ScriptPlayer::Missing ScriptPlayer::tapItem(const std::string& name) {
    // Comes before the search, so that a name not found while the game loads isn't called a
    // mistake.
    if (Engine::GameState == Engine::STATE_LOADING) return whyBusy();
    const Item* item = itemNamed(name);
    if (!item) return {"there is no item " + name, true};
    const Scene* scene = item->Scene;
    if (!isHeld(item) && scene != Engine::curScene)
        return {name + " is in " + scene->Name + ", not in " + Engine::curScene->Name, isFree()};
    if (isHeld(item)) return tapClip(boxOf(item), name);
    const auto place = item->mc ? hand_.placeOn(*item->mc) : std::nullopt;
    if (place && !isSeenAt(*item, *place)) return name + " answers where it isn't seen";
    // Cleared before the tap, or the answer to an earlier one could be taken for the answer to
    // this. If the item isn't noted there afterwards, the text below makes until tap again in a
    // later frame.
    Inventario::LastItemTargeted = nullptr;  // the engine notes there who has answered
    const Missing missing = tapClip(item->mc, name);
    const bool ignored = missing.text.empty() && Inventario::LastItemTargeted != item;
    return ignored ? name + " does not answer" : missing;
}

ScriptPlayer::Missing ScriptPlayer::tapGround(const std::string& marker) {
    const Clip* clip = clipNamed(marker);
    if (!clip) return {"there is no clip " + marker, true};
    const Rect area = clip->bounds(nullptr);
    const Point place{area.x + area.width / 2, area.y + area.height / 2};
    const Clip* reached = host_.stage().clipAt(place);
    // The tap goes to the middle of the marker, and only the walking ground may receive it: any
    // other clip on top would take it for itself, and the hero would stay where he is.
    if (!reached || reached->name() != "mcWalkRange")
        return marker + " lies under " + (reached ? pathOf(*reached) : "nothing that takes taps");
    if (!Engine::curScene->PointIsWalkable(place.x, place.y, true, false))
        return "nobody can walk to " + marker;
    hand_.tap(place);
    return {};
}

std::string ScriptPlayer::click(const Words& words) {
    return until([&]() -> Missing { return isFree() ? tapItem(words[0]) : whyBusy(); });
}

std::string ScriptPlayer::tap(const Words& words) {
    return until([&]() -> Missing {
        const std::string halted = whyHalted();
        // Unlike click, which waits until the game is free, this may interrupt a walk, so that a
        // script can change its mind on the way.
        if (!halted.empty()) return halted;
        // A walk gives way to a tap, and nothing else that is going on does.
        const bool mayTap = !Engine::curFlowFriend || Engine::FindWalkingCharacterOfMouse();
        return mayTap ? tapItem(words[0]) : whyBusy();
    });
}

std::string ScriptPlayer::walk(const Words& words) {
    return until([&]() -> Missing { return isFree() ? tapGround(words[0]) : whyBusy(); });
}

std::string ScriptPlayer::press(const Words& words) {
    return until([&] { return tapClip(clipNamed(words[0]), words[0]); });
}

// Things that are held

ScriptPlayer::Missing ScriptPlayer::pickUp(const std::string& name) {
    if (const std::string halted = whyHalted(); !halted.empty()) return halted;
    const Item* item = itemNamed(name);
    if (!item) return {"there is no item " + name, true};
    // The only success. The tap below returns a text even when it has landed, so that until lets a
    // frame pass and the next attempt finds the item in the hand.
    if (Inventario::Dragging && Inventario::ItemDragged == item) return {};
    if (!isFree()) return whyBusy();
    // Only a mistake once the game is free, as the line above has made sure; before that the item
    // may still be on its way to the hero.
    if (!isHeld(item)) return {name + " is not held", true};
    const Missing missing = tapClip(boxOf(item), name);
    return missing.text.empty() ? "the hand does not take " + name : missing;  // it does in the next frame
}

ScriptPlayer::Missing ScriptPlayer::dropOn(const std::string& name) {
    if (const std::string halted = whyHalted(); !halted.empty()) return halted;
    const Item* item = itemNamed(name);
    if (!item) return {"there is no item " + name, true};
    const Clip* whole = isHeld(item) ? item->InventoryBox : item->mc;
    const Clip* area = childOf(whole, "mcDrag");
    if (!area) return {name + " takes no drops", true};
    // Each parent is asked too, for a visible clip inside a hidden one can't be seen.
    for (const Clip* part = whole; part; part = part->parent())
        if (!part->visible()) return hand_.whyNot(*whole);
    const Rect bounds = area->bounds(nullptr);
    const Point origin =
        area->toStage({});  // the nearest one takes it; who is mirrored has it at his right edge
    // The right and lower edges no longer belong to the area, hence the 1. With an area from 100
    // to 150 and the origin at 150, the drop lands at 149.
    hand_.tap({std::clamp(origin.x, bounds.x, bounds.x + bounds.width - 1),
               std::clamp(origin.y, bounds.y, bounds.y + bounds.height - 1)});
    return {};
}

std::string ScriptPlayer::drop(const Words& words) {
    if (words[1] != "on") return "it should say: drop HELD on ITEM";
    // Two waits, one after the other: the drop is tried only when the item is in the hand, and
    // each has its own patience.
    const std::string fault = until([&] { return pickUp(words[0]); });
    return fault.empty() ? until([&] { return dropOn(words[2]); }) : fault;
}

// Speech, menus and locks

std::string ScriptPlayer::choose(const Words& words) {
    return until([&]() -> Missing {
        // An open menu goes before a dialogue. "choose 2" taps mcMenuInv.mcOpcion2 there, and
        // mcDialogWindow.mcOption2Button otherwise.
        if (isShown(Main::child("mcMenuInv"))) {
            const std::string line = "mcMenuInv.mcOpcion" + words[0];
            return tapClip(clipNamed(line), line);
        }
        const Block* page = Engine::DialogTask ? Engine::DialogAdmin->curBlock : nullptr;
        if (!page || !page->OptionsShowed) return "there is nothing to choose";
        const std::string button = "mcDialogWindow.mcOption" + words[0] + "Button";
        return tapClip(clipNamed(button), button);
    });
}

std::string ScriptPlayer::code(const Words& words) {
    const Clip* room = Main::child("mcCuartoPrevioGallina");
    // Without digits the solution is read from the room itself, so a script works whatever code
    // was drawn. If the room isn't there, no digit is pressed, only the last button.
    const std::string digits =
        words.empty() ? room ? room->get("mcSolucionCarta2").text() : "" : words.front();
    // Each digit waits for its own button, and the first that fails ends the whole action before
    // the code is confirmed.
    for (const char digit : digits)
        if (std::string fault = press({std::string("mcIngresoCodigo.btnNum") + digit}); !fault.empty())
            return fault;
    return press({"mcIngresoCodigo.btnAceptarTablero"});
}

std::string ScriptPlayer::skip(const Words&) {
    constexpr int enough = 5;  // the first ones may come too early
    int taps = 0;
    return until([&]() -> Missing {
        const int line = shownLine();
        if (!line) return "nobody says anything";
        hand_.tap(hand_.emptyPlace());
        // The tap has worked if another line, or none, is shown right after it. If not, a later
        // frame tries again, and the fifth tap in vain is a mistake.
        if (shownLine() != line) return "";
        return {"the line can't be cut short", ++taps == enough};
    });
}

// Waiting and looking

std::string ScriptPlayer::wait(const Words& words) {
    const std::string& what = words[0];
    // A plain number goes first and runs exactly that many frames, with no regard to patience, so
    // it can also sit through a long silence. Parts of a frame are dropped: 12.7 waits for 12.
    if (const double frames = stage::textNumber(what); words.size() == 1 && std::isfinite(frames)) {
        if (frames < 0 || frames > longest) return "it should be 0 to " + std::to_string(longest) + " frames";
        host_.frames(int(frames));
        return {};
    }
    if (words.size() == 1 && what == "free") return until([]() -> Missing { return whyBusy(); });
    if (words.size() == 1 && what == "end")
        return until([]() -> Missing { return isAtLabel("Ganaste") ? "" : "the end doesn't come"; });
    if (words.size() == 2 && what == "flag")
        return until([&]() -> Missing { return Engine::HasFlag(words[1]) ? "" : words[1] + " is not set"; });
    if (words.size() == 2 && what == "scene")
        return until([&]() -> Missing {
            // No scenes at all means that they are still to be loaded, so a name can be called
            // wrong only when there are some.
            if (!Engine::Scenes.empty() && !Engine::FindScene(words[1]))
                return {"there is no scene " + words[1], true};
            return isSeen(words[1]) ? "" : words[1] + " is not seen";
        });
    if (words.size() == 3 && what == "clip")
        return until([&]() -> Missing {
            const Clip* clip = clipNamed(words[1]);
            if (!clip) return "there is no clip " + words[1];
            // A missing clip may still appear, but one that is there without the label is a
            // mistake.
            if (!clip->hasLabel(words[2])) return {words[1] + " has no label " + words[2], true};
            return standsAt(*clip, words[2]) ? "" : words[1] + " is not at " + words[2];
        });
    return "it should say: wait N | free | flag F | scene S | clip C L | end";
}

// Looks once and doesn't wait; what takes time needs a wait before it.
std::string ScriptPlayer::expect(const Words& words) {
    const std::string &what = words[0], &name = words.back();
    const bool negated = words.size() == 3;
    if (!negated && what == "scene") return isSeen(name) ? "" : name + " is not seen";
    // The word before the name is the same in both forms: "flag F" has it first, "no flag F"
    // second. With two words this compares the first one twice, with three it checks "no" and
    // "flag".
    if (what == (negated ? "no" : "flag") && words[words.size() - 2] == "flag") {
        // Right if set and not negated, or negated and not set.
        if (Engine::HasFlag(name) != negated) return {};
        return name + (negated ? " is set" : " is not set");
    }
    if (what == (negated ? "not" : "held") && words[words.size() - 2] == "held") {
        const Item* item = itemNamed(name);
        if (!item) return "there is no item " + name;
        if (isHeld(item) != negated) return {};
        return name + (negated ? " is held" : " is not held");
    }
    return "it should say: expect scene S | [no] flag F | [not] held I";
}

// What the hero would have by now, had he been elsewhere before.
std::string ScriptPlayer::given(const Words& words) {
    if (words[0] == "flag") return Engine::AddFlag(words[1]), "";
    if (words[0] != "held") return "it should say: given flag F | held THING";
    Item* item = itemNamed(words[1]);
    if (!item) return "there is no item " + words[1];
    Inventario::addItem(item);
    // Asks the inventory instead of trusting the call, so that a thing it didn't take is reported
    // here and not some lines later.
    return isHeld(item) ? "" : words[1] + " can't be held";
}

std::string ScriptPlayer::picture(const Words& words) {
    const bool withGrid = words.size() > 1;  // where one can walk, and the last ways
    if (withGrid && words[1] != "grid") return "it should say: picture FILE [grid]";
    if (withGrid) Engine::ShowWalkGrid(true);
    // Kept until the grid is hidden again, so that it doesn't stay in the game when the file can't
    // be written.
    const bool written = host_.writePng(words[0]);
    if (withGrid) Engine::HideWalkGrid();
    return written ? "" : words[0] + " can't be written";
}

// Saved games

std::string ScriptPlayer::save(const Words&) {
    bool failed = false;
    // The new handler refers to a variable of this call, so the old one must be back before the
    // method returns. That is why no step returns early: after skips the rest once there is a
    // fault, and control still reaches the line that puts it back.
    const auto tell = std::exchange(Main::tellSaveFailed, [&failed] { failed = true; });
    const auto after = [](std::string fault, const std::function<std::string()>& next) {
        return fault.empty() ? next() : fault;
    };
    std::string fault = until([]() -> Missing { return whyHalted(); });
    for (const std::string button : {"mcSetupGame", "mcExit.mcSave"})
        fault = after(fault, [&] { return press({button}); });
    // A failed save ends the wait at once, for the game may stay halted then. It is also told
    // before any other fault.
    fault = after(fault, [&] { return until([&]() -> Missing { return failed ? "" : whyHalted(); }); });
    Main::tellSaveFailed = tell;
    return failed ? "the game could not be saved" : fault;
}

std::string ScriptPlayer::restart(const Words&) {
    // Cleared first, or until would take the new game for one that has been left. The host keeps
    // its files, so what was saved before is there to continue from.
    host_.exitCode.reset();
    host_.start(makeGame(host_, movie_));
    for (const std::string button : {"mcPresentation.btnMainJugar", "mcPresentation.btnMainContinuar"})
        if (std::string fault = press({button}); !fault.empty()) return fault;
    return until([]() -> Missing { return whyHalted(); });
}
