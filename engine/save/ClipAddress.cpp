/*
 * Turns a clip into a text that finds its counterpart in another clip tree, and back. Both path
 * writers climb from the clip towards Main::Root through joined; the resolvers walk down again
 * from a start clip, part by part. In a pipe path a clip goes by its name when isNamed accepts it,
 * otherwise by a signature, and ResolvePipePath tells the two apart by the text itself.
 */
#include "engine/save/ClipAddress.h"

#include <cmath>

#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr std::string_view onlyChild = "UNIQUE_CHILD";
constexpr double samePlace = 0.01;

// Joins what `part` says of the clip and of all above it, below the root.
template <class Part>
std::string joined(const Clip* clip, Part part) {
    std::string path;
    for (; clip && clip != Main::Root; clip = clip->parent()) {
        // The top was reached without meeting Main::Root, so the clip hangs outside the tree and
        // has no address.
        if (!clip->parent()) return {};
        path.insert(0, part(*clip));
    }
    return path;
}

bool isNear(double number, const std::string& text) {
    return std::abs(number - stage::textNumber(text)) < samePlace;
}

}  // namespace

bool ClipAddress::isNamed(std::string_view name) { return name.starts_with("mc") || name == "PuertaPayaso"; }

std::string ClipAddress::GetMoviePath(const Clip* clip) {
    const std::string path = joined(clip, [](const Clip& one) { return one.name() + "."; });
    // Takes off the last dot; an empty path has none, and the subtraction is then of 0.
    return path.substr(0, path.size() - !path.empty());
}

Clip* ClipAddress::ResolveDottedPath(Clip* start, std::string_view path) {
    if (path.empty()) return nullptr;
    Clip* clip = start;
    // A missing or empty name makes clip null, and it stays null for the rest of the path.
    for (const std::string& name : Engine::Split(path, "."))
        clip = clip && !name.empty() ? clip->child(name) : nullptr;
    return clip;
}

std::string ClipAddress::GetMovieSignature(const Clip& clip) {
    if (clip.parent() && clip.parent()->childCount() == 1) return std::string(onlyChild);
    const std::string separator(Engine::SignatureSeparator);
    return std::to_string(clip.frameCount()) + separator + stage::numberText(clip.x()) + separator +
           stage::numberText(clip.y());
}

Clip* ClipAddress::FindMovieBySignature(const Clip& parent, std::string_view signature) {
    if (signature == onlyChild) return parent.childAt(0);
    const Texts fields = Engine::Split(signature, Engine::SignatureSeparator);
    // Children are tried in order and the first that fits is taken. Places may differ by less than
    // 0.01, so a saved 100 matches 100.005, but the frame count must be equal.
    for (int i = 0; fields.size() == 3 && i < parent.childCount(); ++i) {
        Clip* child = parent.childAt(i);
        const bool fits = child->kind() != Clip::Kind::Shape &&
                          stage::textNumber(fields[0]) == child->frameCount() &&
                          isNear(child->x(), fields[1]) && isNear(child->y(), fields[2]);
        if (fits) return child;
    }
    Main::Log("No se encontró el movie: " + std::string(signature) + "en " + parent.name());
    return nullptr;
}

std::string ClipAddress::GetMoviePipePath(const Clip* clip) {
    return joined(clip, [](const Clip& one) {
        return (isNamed(one.name()) ? one.name() : GetMovieSignature(one)) + "|";
    });
}

Clip* ClipAddress::ResolvePipePath(Clip* start, std::string_view path) {
    Clip* clip = start;
    while (clip && !path.empty()) {
        const size_t end = std::min(path.find('|'), path.size());
        const std::string_view part = path.substr(0, end);
        const bool isSignature = part == onlyChild || part.find(Engine::SignatureSeparator) != part.npos;
        clip = isSignature ? FindMovieBySignature(*clip, part) : clip->child(part);
        // The last part may lack its pipe: end is then the whole length, and end + 1 would go past
        // it.
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return clip;
}
