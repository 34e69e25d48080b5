/*
 * Passes the host's calls on to the page's scripts, with texts as places and lengths in memory.
 * For an answer in text it hands over the address of a local string; the page calls space() with
 * the length before the import returns, and writes to the place it gets. A yes or no comes back as
 * an int.
 */
#include "host/browser/PageHost.h"

#include "engine/state/Configuration.h"
#include "host/browser/Page.h"
#include "stage/Movie.h"

namespace {

int size(std::string_view text) { return int(text.size()); }

}  // namespace

extern "C" FOR_PAGE(space) char* space(std::string* text, int length) {
    // The place holds only until the string is resized or destroyed, so the page must fill it at
    // once.
    text->resize(size_t(length));
    return text->data();
}

// Gives 0 for a name that the movie doesn't have. The sound is passed as the address of the
// movie's own entry, not as a copy.
int PageHost::play(std::string_view name, double start, int times, double volume) {
    const auto sound = movie_.sounds.find(name);
    if (sound == movie_.sounds.end()) return 0;
    return pagePlay(&sound->second, sound->second.seconds, start, times, volume);
}

void PageHost::stop(int handle) { pageStop(handle); }
void PageHost::setVolume(int handle, double volume) { pageVolume(handle, volume); }
bool PageHost::playing(int handle) const { return pagePlaying(handle); }
double PageHost::position(int handle) const { return pagePosition(handle); }

std::optional<std::string> PageHost::readFile(std::string_view path) {
    std::string bytes;
    // An empty file gives an empty string, a failed read nullopt. The condition comes first, so
    // bytes is filled before it is moved.
    return pageRead(path.data(), size(path), &bytes) ? std::optional(std::move(bytes)) : std::nullopt;
}

bool PageHost::replaceFile(std::string_view path, std::string_view bytes) {
    return pageWrite(path.data(), size(path), bytes.data(), size(bytes));
}

bool PageHost::moveFile(std::string_view from, std::string_view to) {
    return pageMove(from.data(), size(from), to.data(), size(to));
}

bool PageHost::deleteFile(std::string_view path) { return pageErase(path.data(), size(path)); }

std::vector<std::string> PageHost::listFiles(std::string_view folder) {
    std::string lines;
    pageList(folder.data(), size(folder), &lines);
    std::vector<std::string> names;
    // Each name, the last one too, must end with a line break: two names of one letter are read at
    // 0 and 2, and the loop ends at 4. An empty answer gives no names.
    for (size_t at = 0; at < lines.size();) {
        const size_t end = lines.find('\n', at);
        names.push_back(lines.substr(at, end - at));
        at = end + 1;
    }
    return names;
}

bool PageHost::keepsFiles() const { return pageKeeps(); }

double PageHost::now() const { return pageClock(); }

void PageHost::after(double seconds, std::function<void()> then) {
    // On the page's steady clock, by which advance() in Module.cpp runs the timers; now() is
    // calendar time, which can be set.
    timers.add(pageTime() + seconds, std::move(then));
}

// The game's own pages lie where this one does.
bool PageHost::openAddress(std::string_view url, std::string_view window) {
    const std::string own = "http://" + std::string(configuration::gameSite) + "/";
    // What remains is relative to this page; other addresses pass unchanged.
    if (url.starts_with(own)) url.remove_prefix(own.size());
    return pageOpen(url.data(), size(url), window.data(), size(window));
}

std::string PageHost::language() const {
    std::string code;
    pageLanguage(&code);
    return code;
}

void PageHost::keepAwake() { pageAwake(); }

std::optional<std::string> PageHost::call(std::string_view script) {
    std::string answer;
    return pageCall(script.data(), size(script), &answer) ? std::optional(std::move(answer)) : std::nullopt;
}

std::string PageHost::parameter(std::string_view name) const {
    std::string value;
    pageParameter(name.data(), size(name), &value);
    return value;
}

std::string PageHost::address() const {
    std::string text;
    pageAddress(&text);
    return text;
}
