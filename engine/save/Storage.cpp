/*
 * Stands between the game and the host's files: it builds the paths, and scrambles texts on their
 * way out and back. SaveFile and LoadFile ask the same question of the path, so a file can be read
 * as long as its name and the switches are those it was written with. While storage is closed,
 * saving fails, lists are empty and loading gives "".
 */
#include "engine/save/Storage.h"

#include <algorithm>

#include "engine/save/FileCodec.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/Host.h"

namespace {

bool isScrambled(std::string_view path) {
    const std::string_view name = Storage::GetLastPathPart(path);
    return Engine::ScrambleFiles && !Main::TestVersion && name != "log.txt" && name != "log_2.txt";
}

bool isOpen() { return Engine::LocalStorageEnabled && Main::host; }

}  // namespace

std::string Storage::GameFolder() {
    return GetSubFolder(Main::TestVersion ? configuration::testFolder : "", configuration::gameId);
}

std::string Storage::GetSubFolder(std::string_view parent, std::string_view name) {
    return std::string(parent) + std::string(name) + "/";
}

std::string_view Storage::GetLastPathPart(std::string_view path) {
    const size_t slash = path.rfind('/');
    return slash == path.npos ? "" : path.substr(slash + 1);
}

bool Storage::SaveFile(std::string_view path, std::string_view text) {
    if (!isOpen()) return false;
    if (!isScrambled(path)) return Main::host->replaceFile(path, text);
    // When encoding fails the host isn't called, so the file that is there stays.
    const std::optional<std::string> bytes = FileCodec::encode(text);
    return bytes && Main::host->replaceFile(path, *bytes);
}

Texts Storage::ListFiles(std::string_view folder) {
    // The last character is cut off without a look, so the folder must end with "/".
    return isOpen() ? Main::host->listFiles(folder.substr(0, folder.size() - 1)) : Texts();
}

bool Storage::IsThere(std::string_view path) {
    const std::string_view name = GetLastPathPart(path);
    const Texts names = ListFiles(path.substr(0, path.size() - name.size()));
    return std::find(names.begin(), names.end(), name) != names.end();
}

std::optional<std::string> Storage::LoadFile(std::string_view path) {
    std::optional<std::string> bytes = isOpen() ? Main::host->readFile(path) : std::nullopt;
    // Without bytes, only the list of the folder tells a missing file from an unreadable one: a
    // listed name gives nothing, another gives "".
    if (!bytes) return isOpen() && IsThere(path) ? std::nullopt : std::optional<std::string>("");
    return isScrambled(path) ? FileCodec::decode(*bytes) : std::move(bytes);
}
