/*
 * Wins by reasoning backwards: goOn() starts from "@END", and want() and wantAccess() follow needs
 * and closed doors back until they meet feats that can be done at once. One of these is chosen,
 * travelled to and performed, and then its promised facts are checked. The plan lives in
 * possible_, wanted_, missing_ and reachable_, which are rebuilt for each attempt, as any act may
 * change the facts. reachable_ has to be filled before want() is called, and settle() comes before
 * all planning.
 */
#include "tools/wanderer/Winner.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Random.h"
#include "host/script/Situation.h"
#include "tools/wanderer/Wanderer.h"

namespace {

const std::string peeping = "+FLECHA_SALIR_HUECO_MONO";  // through the hole behind the monkey
constexpr int attempts = 12;                             // at the same feat, before he calls it impossible

// Needs a current scene whose name is at least as long as the prefix, otherwise substr throws.
// CUARTO_RALA becomes RALA.
std::string here() { return Engine::curScene->Name.substr(std::string("CUARTO_").size()); }

std::string arrowOf(const Way& way) { return "FLECHA_" + way.direction + "_CUARTO_" + way.from; }

// A visible arrow alone isn't enough: where the way names a flag, that has to be set as well.
bool isOpen(const Way& way) {
    return (way.safeWith.empty() || holds("=" + way.safeWith)) && holds("+" + arrowOf(way));
}

// Nobody gets past Charlie: whoever is there has to leave as he has come.
bool leadsOn(const Way& way, bool isFromLeft) {
    // A route never passes through CHARLIE, it can only begin there. From there RALA is always
    // allowed; coming from the left adds PREVIO_CHARLIE, coming from the other side adds whatever
    // isn't PREVIO_CHARLIE.
    if (way.from != "CHARLIE") return true;
    return here() == "CHARLIE" && (way.to == "RALA" || (way.to == "PREVIO_CHARLIE") == isFromLeft);
}

std::string trimmed(const std::string& text) {
    // For a text of nothing but spaces the search gives npos; the minimum turns that into the
    // text's length, so the result is empty instead of an exception.
    return text.substr(std::min(text.find_first_not_of(' '), text.size()));
}

}  // namespace

// Only lines that worked enter the script. The fault is returned with its line in front, since
// goOn() collects several of them.
std::string Winner::act(const std::string& line) {
    const std::string fault = player_.perform(line);
    if (fault.empty()) script.push_back(line);
    return fault.empty() ? "" : line + ": " + fault;
}

bool Winner::tapWhenThere(const Clip* clip) {
    const auto place = clip && clip->onStage() ? player_.hand().placeOn(*clip) : std::nullopt;
    if (place) player_.hand().tap(*place);
    return place.has_value();
}

// What lies over the room, or keeps him out of it
void Winner::closeSomething() {
    // One tap at most per call, and the loss comes first. Its press is the only one recorded here,
    // and only once in a row, because settle() may call again before the screen has gone.
    const std::string again = "mcPerdiste.mcVolverJuegoGameOver", press = "press " + again;
    if (tapWhenThere(descendantOf(Main::Root, again))) {
        if (script.empty() || script.back() != press) script.push_back(press);  // the script loses here, too
        return;
    }
    for (const char* button : {"mcScreen.mcCloseScreen", "mcIngresoCodigo.mcCloseScreen",
                               "mcDialogWindow.mcOption1Button", "mcExit.mcContinue", "mcSkipIntroText"})
        if (tapWhenThere(descendantOf(Main::Root, button))) return;
    if (Engine::curScene && tapWhenThere(childOf(Engine::curScene->Movie, "btnCerrar"))) return;  // the map
    if (holds(peeping)) {
        // The fact without its plus sign is the item's ID.
        tapWhenThere(Engine::FindItem(peeping.substr(1))->mc);
    } else if (isShown(Main::child("mcMenuInv")) || isShown(Main::child("mcMenuScene"))) {
        player_.hand().tap(player_.hand().emptyPlace());
    }
}

std::string Winner::settle() {
    // Patience counts frames without progress, not frames in all: whenever progress() changes, the
    // count starts again. Taps fall on frames 5, 15, 25 and so on, which leaves the game time to
    // react to each.
    constexpr int patience = 4000, framesToATap = 10;
    uint64_t last = progress();
    for (int idle = 0, frame = 0; idle < patience; ++idle, ++frame) {
        if (isFree() && Engine::curScene->Name != "CUARTO_MAPA" && !holds(peeping)) return {};
        // Compares with the exact wording of whyBusy(), so the two have to change together. An
        // empty result may therefore also mean victory, and goOn() looks at won_ too.
        if (whyBusy() == "no game is on" && holds("=DERROTO_CHARLIE")) return won_ = true, "";
        // Has to come before closeSomething(), which may tap the loss away.
        if (isShown(Main::child("mcPerdiste"))) noteLoss();
        if (frame % framesToATap == framesToATap / 2) closeSomething();
        player_.host().frames();
        if (player_.host().exitCode) return "the game has been left";
        if (const uint64_t now = progress(); now != last) idle = 0, last = now;
    }
    return "it hangs: " + whyBusy();
}

std::set<std::string> Winner::reachableRooms() const {
    std::set<std::string> rooms{here()};
    // Goes over all ways again until a round adds no room, so the order of the ways doesn't
    // matter. From which side he came to CHARLIE is ignored here; only wayTo() heeds it.
    for (size_t before = 0; before != rooms.size();) {
        before = rooms.size();
        for (const Way& way : ways)
            if (rooms.count(way.from) && (way.from != "CHARLIE" || here() == "CHARLIE") && isOpen(way))
                rooms.insert(way.to);
    }
    return rooms;
}

void Winner::wantAccess(const std::string& room) {
    // The bare "@" key marks rooms, while want() puts "fact " before its own. Without that
    // difference, the want() for a feat that gives "@" and this room would find its key taken and
    // return at once. The marks also end the recursion where rooms lead round in a circle.
    if (room.empty() || reachable_.count(room) || !wanted_.insert("@" + room).second) return;
    for (const Way& way : ways) {
        if (way.to != room) continue;
        if (!way.safeWith.empty() && !holds("=" + way.safeWith)) want("=" + way.safeWith);
        if (!holds("+" + arrowOf(way))) want("+" + arrowOf(way));
        wantAccess(way.from);
    }
    for (const Feat& feat : feats)
        if (feat.gives == "@" + room) want(feat.gives);
}

void Winner::want(const std::string& fact) {
    if (fact != "@END" && holds(fact)) return;
    // Facts may need each other in a circle; each is followed up only once per plan.
    if (!wanted_.insert("fact " + fact).second) return;
    bool known = false;
    for (const Feat& feat : feats) {
        const auto gives = words(feat.gives);
        if (std::find(gives.begin(), gives.end(), fact) == gives.end()) continue;
        known = true;
        bool ready = true;
        // Doesn't stop at the first need that fails: every one that is lacking is pursued, so that
        // all feats possible now are found.
        for (const std::string& need : words(feat.needs))
            if (!holds(need)) ready = false, want(need);
        if (!feat.room.empty() && !reachable_.count(feat.room)) ready = false, wantAccess(feat.room);
        // The thing that is tapped has to be there.
        const auto first = words(words(feat.script, ';')[0]);
        const std::string target = first[0] == "drop" ? first[3] : first[1];
        const bool comesAlong = target == "GORDO_CUARTO_GORDO";  // one clip for three rooms
        if (ready && !comesAlong && !holds(target) && !holds("+" + target)) {
            ready = false;
            missing_.insert(target + " (for " + fact + ")");
        }
        // One feat may give several wanted facts, but is listed once, so that it doesn't get a
        // greater chance in choose().
        if (ready && std::find(possible_.begin(), possible_.end(), &feat) == possible_.end())
            possible_.push_back(&feat);
    }
    // No feat gives this fact, so it is named in goOn()'s message if nothing is possible.
    if (!known) missing_.insert(fact);
}

// Searches breadth first, so the first way found to a room passes the fewest doors. The result is
// empty both when he is already there and when no way leads there; travel() asks only while he is
// elsewhere.
std::vector<const Way*> Winner::wayTo(const std::string& room, bool pastCharlieLeft) const {
    std::map<std::string, std::vector<const Way*>> found{{here(), {}}};
    for (std::deque<std::string> rooms{here()}; !rooms.empty(); rooms.pop_front()) {
        const std::string from = rooms.front();
        for (const Way& way : ways) {
            if (way.from != from || found.count(way.to) || !leadsOn(way, pastCharlieLeft) || !isOpen(way))
                continue;
            found[way.to] = found[from];
            found[way.to].push_back(&way);
            rooms.push_back(way.to);
        }
    }
    return found[room];
}

std::string Winner::travel(const std::string& room, bool pastCharlieLeft) {
    for (int steps = 0; here() != room; ++steps) {
        // Sought anew after every door, and only its first step is used, since arrows may come and
        // go. The limit of 60 steps ends a walk in circles.
        const auto way = wayTo(room, pastCharlieLeft);
        if (way.empty() || steps > 60) return "no way leads from " + here() + " to " + room;
        for (const std::string& line : {"click " + arrowOf(*way[0]), "wait scene CUARTO_" + way[0]->to})
            if (std::string fault = act(line); !fault.empty()) return fault;
    }
    return {};
}

// Any of those that he hasn't tried in vain; the nearest when he is in a hurry
const Feat& Winner::choose(const std::set<const Feat*>& failed) const {
    // Without hurry every feat counts 0 steps, so all that haven't failed are equally likely. In a
    // hurry, distances 3, 1 and 1 leave the last two to chance. When all have failed, they are all
    // tried again; possible_ mustn't be empty.
    std::vector<const Feat*> best;
    size_t nearest = 1000;
    for (const Feat* feat : possible_) {
        if (failed.count(feat)) continue;
        const size_t steps = hurries && !feat->room.empty() ? wayTo(feat->room, true).size() : 0;
        if (steps < nearest) {
            best.clear();
            nearest = steps;
        }
        if (steps == nearest) best.push_back(feat);
    }
    if (best.empty()) best = possible_;
    return *best[size_t(Random::next() * double(best.size()))];
}

std::string Winner::goOn() {
    std::string faults;
    std::set<const Feat*> failed;
    // Faults and failed feats are remembered for this call only. Rounds spent waiting count as
    // attempts, too.
    for (int attempt = 0; attempt < attempts; ++attempt) {
        if (std::string fault = settle(); !fault.empty() || won_) return fault;
        possible_.clear(), wanted_.clear(), missing_.clear();
        reachable_ = reachableRooms();
        want("@END");
        if (possible_.empty() && attempt < 3) {  // a fight that he will lose, or a door that opens by itself
            for (int frame = 0; frame < 500 && !isShown(Main::child("mcPerdiste")); ++frame)
                player_.host().frames();
            continue;
        }
        if (possible_.empty()) {
            std::string fault = "from " + here() + " nothing leads to the end; there is no";
            for (const std::string& fact : missing_) fault += " " + fact;
            return fault + faults;
        }
        const Feat& feat = choose(failed);
        const size_t before = script.size();
        // Attempts 0, 2, 4 assume the left, the others the right, so a wrong guess is put right by
        // the next attempt.
        const bool pastCharlieLeft = attempt % 2 == 0;  // he has forgotten from where he came
        std::string fault = feat.room.empty() ? "" : travel(feat.room, pastCharlieLeft);
        for (const std::string& line : words(feat.script, ';'))
            if (fault.empty()) fault = act(trimmed(line));
        if (feat.gives == "@END" && fault.empty()) return won_ = true, "";
        if (fault.empty()) fault = settle();
        if (fault.empty()) {
            // One of the promised facts is enough for success. Lines that ran without a fault
            // don't prove that the feat worked.
            for (const std::string& fact : words(feat.gives))
                if (holds(fact)) return ++done_, "";
            fault = feat.script + ": gave nothing";
        }
        faults += "\n    " + fault;
        failed.insert(&feat);
        script.resize(before);
    }
    return "it doesn't work out:" + faults;
}
