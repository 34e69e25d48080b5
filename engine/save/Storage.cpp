#include "engine/save/Storage.h"

#include <algorithm>

#include "engine/save/FileCodec.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/Host.h"

namespace {

bool isScrambled(std::string_view path) {
    return !Main::TestVersion && !path.ends_with("/log.txt") && !path.ends_with("/log_2.txt");
}

std::string encoded(std::string_view path, std::string_view text) {
    return isScrambled(path) ? FileCodec::encode(text) : std::string(text);
}

bool isOpen() { return Engine::LocalStorageEnabled && Main::host; }

}  // namespace

std::string Storage::GameFolder() {
    return (Main::TestVersion ? "Brivogames/" : "") + std::string(configuration::gameId) + "/";
}

bool Storage::SaveFile(std::string_view path, std::string_view text) {
    return isOpen() && Main::host->replaceFile(path, encoded(path, text));
}

void Storage::SaveFileInPlay(std::string_view path, std::string_view text, std::function<void(bool)> then) {
    if (!isOpen()) return then(false);
    Main::host->replaceFileInPlay(path, encoded(path, text), std::move(then));
}

bool Storage::IsThere(std::string_view path) {
    const size_t name = path.rfind('/') + 1;
    const std::vector<std::string> names = Main::host->listFiles(path.substr(0, name ? name - 1 : 0));
    return std::find(names.begin(), names.end(), path.substr(name)) != names.end();
}

std::optional<std::string> Storage::LoadFile(std::string_view path) {
    std::optional<std::string> bytes = isOpen() ? Main::host->readFile(path) : std::nullopt;
    if (!bytes) return isOpen() && IsThere(path) ? std::nullopt : std::optional<std::string>("");
    return isScrambled(path) ? FileCodec::decode(*bytes) : std::move(bytes);
}
