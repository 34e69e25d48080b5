/*
 * Plays a script line by line on one ScriptPlayer and returns the first fault as text, or an empty
 * string at the end. The watches and the recorder are set up before the game is led to its title
 * or scene, so they follow it there, too. Faults that only the whole run can tell, such as texts
 * that can't be read, are asked for last.
 */
#include "host/script/PlayScript.h"

#include <fstream>

#include "engine/state/Random.h"
#include "host/script/ScriptPlayer.h"
#include "roomkit/Slips.h"

namespace {

// Null: another copy of the game has the folder.
std::unique_ptr<PrivateFiles> filesIn(const std::string& folder) {
    if (folder.empty()) return std::make_unique<MemoryFiles>();
    auto files = std::make_unique<FolderFiles>(folder);
    return files->claim() ? std::move(files) : nullptr;
}

}  // namespace

std::string PlayScript::run(const stage::Movie& movie) const {
    std::ifstream text(file);
    text.peek();  // a folder can be opened, but not read
    if (!text) return "Cannot read the script " + file;
    std::unique_ptr<PrivateFiles> files = filesIn(keep);
    if (!files) return "Another copy of the game uses " + keep;
    ScriptPlayer player(movie, std::move(files), language);
    player.watchPeople();
    player.afterFrame = afterFrame;
    if (readsAlong) player.readAlong();
    if (!recording.empty())
        if (std::string unwritten = player.record(recording); !unwritten.empty()) return unwritten;
    if (seed) Random::seed(*seed);
    std::string fault = scene.empty() ? player.beginAtTitle() : player.beginIn(scene);
    if (!fault.empty()) return file + ": " + fault;

    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        fault = player.perform(line);
        if (fault.empty()) fault = player.whoVanished();
        if (!fault.empty()) return file + ":" + std::to_string(number) + ": " + line + ": " + fault;
    }
    if (!Slips::all.empty()) return file + ": " + Slips::all.front();
    const int unread = player.readingFaults();
    return unread ? file + ": " + std::to_string(unread) + " texts can't be read, or hide a face" : "";
}
