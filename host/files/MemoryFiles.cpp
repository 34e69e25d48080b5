/*
 * Decides which paths are acceptable, and keeps files in a sorted map from full path to content.
 * Folders exist merely as the beginnings of paths, so list finds them by prefix.
 */
#include <set>

#include "host/files/PrivateFiles.h"

bool staysInside(std::string_view path) {
    if (path.empty() || path.find('\0') != std::string_view::npos) return false;
    while (true) {
        const size_t slash = path.find('/');
        const std::string_view part = path.substr(0, slash);
        // An empty part covers "/a", "a//b" and "a/" alike; in "a/../b" the second part is
        // refused.
        if (part.empty() || part == "." || part == "..") return false;
        if (slash == std::string_view::npos) return true;
        path.remove_prefix(slash + 1);
    }
}

std::optional<std::string> MemoryFiles::read(std::string_view path) {
    const auto found = files_.find(path);
    return found == files_.end() ? std::nullopt : std::optional(found->second);
}

bool MemoryFiles::replace(std::string_view path, std::string_view bytes) {
    if (!staysInside(path)) return false;
    files_.insert_or_assign(std::string(path), std::string(bytes));
    return true;
}

bool MemoryFiles::move(std::string_view from, std::string_view to) {
    const auto found = files_.find(from);
    if (found == files_.end() || !staysInside(to)) return false;
    // Taken out before the entry is erased, so that moving a file onto itself keeps it.
    std::string bytes = std::move(found->second);
    files_.erase(found);
    files_.insert_or_assign(std::string(to), std::move(bytes));
    return true;
}

bool MemoryFiles::remove(std::string_view path) {
    if (!staysInside(path)) return false;
    // A file that isn't there counts as removed.
    if (const auto found = files_.find(path); found != files_.end()) files_.erase(found);
    return true;
}

std::vector<std::string> MemoryFiles::list(std::string_view folder) {
    const std::string start = folder.empty() ? "" : std::string(folder) + "/";
    std::set<std::string> names;
    // Keys are sorted, so those in the folder stand together. For "a", both "a/b/1" and "a/b/2"
    // give "b", which the set keeps once. Without a further slash the count is huge and takes the
    // rest of the name.
    for (auto file = files_.lower_bound(start); file != files_.end() && file->first.starts_with(start);
         ++file)
        names.insert(file->first.substr(start.size(), file->first.find('/', start.size()) - start.size()));
    return {names.begin(), names.end()};
}
