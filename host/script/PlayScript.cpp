#include "host/script/PlayScript.h"

#include <fstream>
#include <sstream>

#include "engine/core/Random.h"
#include "host/script/ScriptPlayer.h"

namespace {

ScriptPlayer::Words wordsOf(const std::string& line) {
    std::istringstream text(line);
    ScriptPlayer::Words words;
    for (std::string word; text >> word;) words.push_back(word);
    return words;
}

std::unique_ptr<PrivateFiles> filesIn(const std::string& folder) {
    if (folder.empty()) return std::make_unique<MemoryFiles>();
    return std::make_unique<FolderFiles>(folder);
}

}  // namespace

std::string PlayScript::run(const stage::Movie& movie) const {
    std::ifstream text(file);
    if (!text) return "Cannot read the script " + file;
    ScriptPlayer player(movie, filesIn(keep));
    if (seed) Random::seed(*seed);
    std::string fault = scene.empty() ? player.beginAtTitle() : player.beginIn(scene);
    if (!fault.empty()) return file + ": " + fault;

    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        const ScriptPlayer::Words words = wordsOf(line);
        if (words.empty() || words.front().starts_with('#')) continue;
        fault = player.perform(words);
        if (!fault.empty()) return file + ":" + std::to_string(number) + ": " + line + ": " + fault;
    }
    return {};
}
