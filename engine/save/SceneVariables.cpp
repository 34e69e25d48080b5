/*
 * Writes the properties of a room's clips as text, and sets them again on the clips that their
 * dotted paths lead to. Saving walks down the tree of clips and ends with the room; loading takes
 * the lines in the same order, so the room's own properties come last. A line whose clip isn't
 * found is passed over. Loading removes nothing: a property that the text lacks stays as it is.
 */
#include "engine/flow/TaskCodes.h"
#include "engine/save/ClipAddress.h"
#include "engine/save/Escape.h"
#include "engine/save/SaveCodec.h"
#include "engine/save/SceneRecords.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

// What scripts and the engine keep on the clips of a room. A line a clip: "mcDoor.mcGraph@IsPlaying%B%t|",
// and last the room itself, as "SCENE".

namespace {

constexpr std::string_view pairEnd = "|";

void addLine(const Clip& clip, const std::string& path, std::string& text) {
    std::string pairs;
    for (const auto& [name, value] : clip.properties()) {
        const std::string encoded = SaveCodec::encodeValue(value, name);
        // A value whose code is a marker is left out, and a clip with no other values gets no
        // line. The rest are escaped, because loading cuts the text at CRLF and "|" before it
        // unescapes a value.
        if (!SaveCodec::isMarker(encoded))
            pairs += name + "%" + escaped(encoded, {pairEnd, Engine::CRLF}) + std::string(pairEnd);
    }
    if (!pairs.empty()) text += path + "@" + pairs + std::string(Engine::CRLF);
}

void CollectDynVars(const Clip& container, const std::string& prefix, std::string& text) {
    for (int i = container.childCount(); i-- > 0;) {
        const Clip& child = *container.childAt(i);
        if (child.kind() != Clip::Kind::Clip) continue;
        const std::string path = prefix + child.name();
        if (ClipAddress::isNamed(child.name()) && !child.get("ExcludeFromSave").flag())
            addLine(child, path, text);
        // A clip that gets no line itself is still searched, and its name still stands in the
        // paths of its children.
        CollectDynVars(child, path + ".", text);
    }
}

void loadPairs(std::string_view pairs, Clip& clip) {
    for (const std::string& pair : Engine::Split(pairs, pairEnd)) {
        // Only the first "%" parts name from value: "a%b%c" sets "a" to what "b%c" stands for.
        const size_t end = pair.find('%');
        if (end == pair.npos) continue;  // what follows the last pair
        clip.set(pair.substr(0, end),
                 SaveCodec::GetVarValue(unescaped(std::string_view(pair).substr(end + 1))));
    }
    if (isPlaying(&clip)) setPlaying(&clip, true);  // also in a room that nobody sees
}

}  // namespace

std::string SaveSceneDynVars(const Clip& room) {
    std::string text;
    CollectDynVars(room, "", text);
    addLine(room, std::string(SCENE), text);
    return text;
}

void LoadSceneDynVars(std::string_view text, Clip& room) {
    for (const std::string& line : Engine::Split(text, Engine::CRLF)) {
        const size_t end = line.find('@');
        if (end == line.npos) continue;
        const std::string path = line.substr(0, end);
        Clip* clip = path == SCENE ? &room : ClipAddress::ResolveDottedPath(&room, path);
        if (clip) loadPairs(std::string_view(line).substr(end + 1), *clip);
    }
}
