/*
 * Boils the registered things down to one number, written as text, by which two builds of the game
 * can be compared. ofGame feeds names, kinds and links, list by list, into a Sum, whose value
 * depends on the order of what is added. lineForBuild puts that number on a line of its own, and
 * fromBuild reads it back from the start of the movie's walkGrids text.
 */
#include "engine/save/Fingerprint.h"

#include <cstdint>

#include "engine/depth/SortRule.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/Gesture.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/SceneGroup.h"
#include "engine/save/DataSlot.h"
#include "engine/save/SaveCodec.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Dialog.h"
#include "engine/talk/Voice.h"

namespace {

constexpr std::string_view lineStart = "game ";

class Sum {
  public:
    void add(std::string_view text) {
        for (const char letter : text) addByte(uint8_t(letter));
        addByte(0);  // "ab" and "c" are not "a" and "bc"
    }
    void add(uint64_t number) {
        // Eight bytes, lowest first, so the sum is the same on machines of either byte order.
        for (int shift = 0; shift < 64; shift += 8) addByte(uint8_t(number >> shift));
    }
    template <class Record>
    void addNumberOf(const Record* record) {
        add(uint64_t(record ? record->Index : 0));
    }
    uint64_t total() const { return total_; }

  private:
    void addByte(uint8_t byte) { total_ = (total_ ^ byte) * 0x100000001b3; }

    uint64_t total_ = 0xcbf29ce484222325;
};

// The names and frames of the clips in a room
uint64_t treeOf(const Clip* room) {
    // A room without a clip counts as 0, so a sum taken before the rooms are built can differ from
    // a later one.
    if (!room) return 0;
    const auto& prints = room->stage().movie().treePrints;
    const auto found = prints.find(room->className());
    return found == prints.end() ? 0 : found->second;
}

void addScenes(Sum& sum) {
    for (const Scene* scene : Engine::Scenes) {
        sum.add(scene->Name);
        sum.add(treeOf(scene->Movie));
    }
    for (const Item* item : Engine::Items) {
        sum.add(item->ID);
        sum.add(item->Tipo);
        sum.add(item->ExportMovieName);
        sum.addNumberOf(item->Scene);
    }
    for (const MovieCharacter* character : Engine::MovieCharacters) sum.add(character->MovieName);
    for (const SceneGroup* group : Engine::SceneGroups) sum.add(group->ID);
    for (const SortRule* rule : Engine::SortRules) sum.add(rule->Name);
}

void addFlows(Sum& sum) {
    for (const Friend* flow : Engine::Friends) {
        sum.add(flow->Name);
        sum.addNumberOf(flow->Item);
    }
    for (const Task* task : Engine::Tasks) {
        sum.add(task->ID);
        sum.add(task->Type);
        sum.addNumberOf(task->Flow);
    }
}

void addSpeech(Sum& sum) {
    // Of voices and gestures only the number counts; one exchanged for another leaves the sum as
    // it was.
    sum.add(uint64_t(Engine::Voices.count()));
    sum.add(uint64_t(Engine::Gestures.count()));
    for (const Dialog* track : Engine::Dialogs) sum.add(track->ID);
    if (!Engine::DialogAdmin) return;
    for (const Block* block : Engine::DialogAdmin->Blocks) {
        sum.add(block->Name);
        sum.add(block->BlockType);
    }
}

}  // namespace

std::string Fingerprint::ofGame() {
    Sum sum;
    addScenes(sum);
    addFlows(sum);
    addSpeech(sum);
    for (const MiniGame* game : Engine::MiniGames) sum.add(game->Name);
    for (const DataSlot* slot : Engine::DataSlots) sum.add(slot->Name);
    // The field names go in as well, so that a change in them also shows in the sum.
    sum.add(SaveCodec::fieldNames());
    return std::to_string(sum.total());
}

std::string Fingerprint::lineForBuild() { return std::string(lineStart) + ofGame() + "\n"; }

std::string Fingerprint::fromBuild() {
    const std::string_view notes = Main::_stage ? std::string_view(Main::_stage->movie().walkGrids) : "";
    if (!notes.starts_with(lineStart)) return {};
    // In "game 123" with a line end at 8, the length is 8 - 5 = 3. Without a line end the rest of
    // the text is taken.
    return std::string(notes.substr(lineStart.size(), notes.find('\n') - lineStart.size()));
}
