/*
 * Writes the state of the game as texts, one for each table row, and reads them back into the
 * registered objects. Lists that are kept whole go through writeAll and readAll, where the place
 * in the text is the record's number. Of friends and tasks only some are saved, so writeNumbered
 * puts the number in front. The list readers change objects as they go: when one returns false,
 * the records before the bad one are loaded already.
 */
#include "engine/save/GameRecords.h"

#include "engine/depth/SortRule.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/SceneGroup.h"
#include "engine/save/Escape.h"
#include "engine/save/SaveCodec.h"
#include "engine/save/SceneRecords.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Voice.h"

namespace {

constexpr std::string_view recordEnd = Engine::RecordSeparator;

// All records of a list in their order: the first text is the first one's.
template <class T, class Write>
std::string writeAll(const Registry<T>& list, Write write) {
    std::string text;
    for (T* record : list) text.append(write(*record)).append(recordEnd);
    return text;
}
template <class T, class Read>
bool readAll(std::string_view text, const Registry<T>& list, Read read) {
    int number = 0;
    for (const std::string& piece : Engine::Split(text, recordEnd)) {
        ++number;
        // An empty piece is passed over but still counted, so the following ones keep their
        // numbers. Fewer pieces than records is no failure; the remaining records stay as they
        // are.
        if (piece.empty()) continue;
        T* record = list.at(number);
        if (!record || !read(piece, *record)) return false;
    }
    return true;
}

// Some records, each with its number in front.
template <class T, class Write>
std::string writeNumbered(const std::vector<T*>& records, Write write) {
    std::string text;
    for (const T* record : records)
        text.append(std::to_string(record->Index))
            .append(Engine::IndexSeparator)
            .append(write(*record))
            .append(recordEnd);
    return text;
}
template <class T, class Read>
bool readNumbered(std::string_view text, const Registry<T>& list, Read read) {
    for (const std::string& piece : Engine::Split(text, recordEnd)) {
        if (piece.empty()) continue;
        const size_t split = piece.find(Engine::IndexSeparator);
        const double number = stage::textNumber(std::string_view(piece).substr(0, split));
        // The range is checked on the double, before it is cut to an int; a value that is no
        // number fails the comparison and gives null.
        T* record = number >= 1 && number <= list.count() ? list[int(number)] : nullptr;
        // Without a separator split is npos, and the sum below would not mark the start of the
        // record.
        if (!record || split == piece.npos) return false;
        if (!read(std::string_view(piece).substr(split + Engine::IndexSeparator.size()), *record))
            return false;
    }
    return true;
}

// The friends that run, and those that wait for an event. All others start anew in any case.

std::vector<Friend*> runningFriends() {
    std::vector<Friend*> all(Engine::FreeFlows.begin(), Engine::FreeFlows.end());
    if (Engine::curFlowFriend) all.insert(all.begin(), Engine::curFlowFriend);
    return all;
}
std::vector<Task*> waitingEvents() {
    std::vector<Task*> all;
    for (const Scene* scene : Engine::Scenes)
        all.insert(all.end(), scene->EventTasks.begin(), scene->EventTasks.end());
    return all;
}

std::string writeFriends() {
    std::vector<Friend*> all = runningFriends();
    // A friend with several waiting events is listed once for each. As the number stands in front,
    // the repeated record is just read onto the same friend again.
    for (const Task* task : waitingEvents()) all.push_back(task->Flow);
    return writeNumbered(all, SaveCodec::saveFriend);
}
std::string writeTasks() {
    std::vector<Task*> all;
    // Running friends save all their tasks, waiting ones just the tasks that wait for an event.
    for (const Friend* flow : runningFriends()) all.insert(all.end(), flow->Tasks.begin(), flow->Tasks.end());
    for (Task* task : waitingEvents()) all.push_back(task);
    return writeNumbered(all, SaveCodec::saveTask);
}

// The cells under an item go with it, as text.

bool keepsItsCells(const Item& item) { return item.PerformBaseCache && item.BaseCached; }

std::string writeItems() {
    return writeAll(Engine::Items, [](Item& item) {
        // The cells must be encoded before saveItem, which takes the item as it stands.
        if (keepsItsCells(item)) item.ZipBaseCacheBuffer = item.EncodeBaseCache();
        return SaveCodec::saveItem(item);
    });
}
bool readItems(std::string_view text) {
    return readAll(text, Engine::Items, [](std::string_view piece, Item& item) {
        if (!SaveCodec::loadItem(piece, item)) return false;
        // Asked after loadItem, so that the item as loaded decides, and its buffer is the one from
        // the saved game.
        if (keepsItsCells(item)) item.LoadBaseCache(item.ZipBaseCacheBuffer);
        return true;
    });
}

std::string writeWalkers() {
    std::string text;
    for (const MovieCharacter* character : Engine::WalkingMovieCharacters)
        text.append(std::to_string(character->Index)).append(recordEnd);
    return text;
}
bool readWalkers(std::string_view text) {
    // The saved list replaces the present one. It holds numbers in MovieCharacters; one out of
    // range makes the record fail.
    Engine::WalkingMovieCharacters.clear();
    for (const std::string& piece : Engine::Split(text, recordEnd)) {
        const double number = stage::textNumber(piece);
        if (number >= 1 && number <= Engine::MovieCharacters.count())
            Engine::WalkingMovieCharacters.add(Engine::MovieCharacters[int(number)]);
        else if (!piece.empty())
            return false;
    }
    return true;
}

// The sheet on which letters are typed

Clip* sheetText() { return childOf(Main::child("mcXFiles"), "txtTexto1"); }

std::string writeSheet() {
    const Clip* text = sheetText();
    // What was typed may hold a separator itself. Escaping it lets readSheet take the first
    // recordEnd as the border between the text and the flag.
    return escaped(text ? text->text() : "", {recordEnd, Engine::SavePartSeparator}) +
           std::string(recordEnd) + (isShown(Main::child("mcXFiles")) ? "1" : "0");
}
bool readSheet(std::string_view text) {
    const size_t split = text.find(recordEnd);
    if (split == text.npos) return false;
    const bool shown = text.substr(split + recordEnd.size()) == "1";
    show(Main::child("mcXFiles"), shown);
    // The text comes back only with a shown sheet; for a hidden one it is dropped and the field
    // keeps what it has.
    if (Clip* field = sheetText(); field && shown) field->setText(unescaped(text.substr(0, split)));
    return true;
}

// Makes a table row for a list that is saved whole. The registry and both functions are template
// arguments, so the lambdas capture nothing and can become the plain function pointers of
// GameRecord.
template <auto registry, auto write, auto read>
constexpr GameRecord list(std::string_view name) {
    return {name, [] { return writeAll(*registry, write); },
            [](std::string_view text) { return readAll(text, *registry, read); }};
}

constexpr GameRecord ofClips[] = {
    {"playing.txt", SavePlayingMovies, LoadPlayingMovies},
    {"mask.txt", SaveMasks, LoadMasks},
};

using C = SaveCodec;
// The rows for BlockAdmin and Blocks dereference Engine::DialogAdmin, so it must be set before
// they are written or read.
constexpr GameRecord ofState[] = {
    {"terrain.txt", SaveTerrains, LoadTerrains},
    {"Engine.txt", C::SaveEngineVars, C::LoadEngineVars},
    {"Inventario.txt", C::SaveInventory, C::LoadInventory},
    list<&Engine::SceneGroups, C::saveSceneGroup, C::loadSceneGroup>("SceneGroups.txt"),
    {"Items.txt", writeItems, readItems},
    list<&Engine::MovieCharacters, C::saveMovieCharacter, C::loadMovieCharacter>("MovieCharacters.txt"),
    {"WalkingMovieCharacters.txt", writeWalkers, readWalkers},
    list<&Engine::Scenes, C::saveScene, C::loadScene>("Scenes.txt"),
    {"Friends.txt", writeFriends,
     [](std::string_view text) { return readNumbered(text, Engine::Friends, C::loadFriend); }},
    list<&Engine::Voices, C::saveVoice, C::loadVoice>("Voices.txt"),
    list<&Engine::SortRules, C::saveSortRule, C::loadSortRule>("SortRules.txt"),
    {"Tasks.txt", writeTasks,
     [](std::string_view text) { return readNumbered(text, Engine::Tasks, C::loadTask); }},
    {"BlockAdmin.txt", [] { return C::SaveBlockAdmin(*Engine::DialogAdmin); },
     [](std::string_view text) { return C::LoadBlockAdmin(text, *Engine::DialogAdmin); }},
    {"xFiles.txt", writeSheet, readSheet},
    {"Blocks.txt", [] { return writeAll(Engine::DialogAdmin->Blocks, C::saveBlock); },
     [](std::string_view text) { return readAll(text, Engine::DialogAdmin->Blocks, C::loadBlock); }},
    list<&Engine::MiniGames, C::saveMiniGame, C::loadMiniGame>("Minigames.txt"),
};

}  // namespace

// The spans view constant tables of static lifetime, so callers may keep them.
std::span<const GameRecord> clipRecords() { return ofClips; }
std::span<const GameRecord> stateRecords() { return ofState; }
