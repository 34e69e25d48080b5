/*
 * Writes and reads two records: playing clips with their frames, and masked clips with their
 * masks. Clips are stored as pipe paths from the root. FrozenMovies pairs with FrozenFrames, and
 * MaskedMovies with MaskMovies, by equal number, so both lists of a pair are cleared and extended
 * together. A line whose clip can't be found again is dropped without failing the load.
 */
#include <string>

#include "engine/save/ClipAddress.h"
#include "engine/save/SceneRecords.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Clips that were playing, and clips that got their mask in play: lines of two halves.

namespace {

std::string lineOf(const std::string& first, const std::string& second) {
    if (first.empty() || second.empty()) return {};  // a clip that is gone
    return first + std::string(Engine::ValueSeparator) + second + std::string(Engine::LineSeparator);
}

// Cuts at the first separator. A piece without one, such as an empty piece, is passed over.
template <class Take>
void forLines(std::string_view text, Take take) {
    for (const std::string& line : Engine::Split(text, Engine::LineSeparator)) {
        const size_t end = line.find(Engine::ValueSeparator);
        if (end != line.npos) take(line.substr(0, end), line.substr(end + 1));
    }
}

Clip* clipAt(const std::string& path) { return ClipAddress::ResolvePipePath(Main::Root, path); }

// Ends the climb in twinOf. A clip without a parent counts too, so the loop there can rely on
// parent().
bool isInRoom(const Clip& clip) {
    return !clip.parent() || clip.parent()->name().find("mcCuarto") != std::string::npos;
}

// A clip that somebody could end up at who looks for this one by its path. The room's own are known apart.
const Clip* twinOf(const Clip* clip) {
    // Siblings are compared at each level up to the room, so the twin may be that of an ancestor:
    // two holders of one name make the paths below them ambiguous as well.
    for (; !isInRoom(*clip); clip = clip->parent()) {
        const Clip& parent = *clip->parent();
        for (int i = 0; i < parent.childCount(); ++i)
            if (parent.childAt(i) != clip && parent.childAt(i)->name() == clip->name())
                return parent.childAt(i);
    }
    return nullptr;
}

}  // namespace

// A pause has stopped and noted them.
std::string SavePlayingMovies() {
    std::string text;
    for (int number = 1; number <= Engine::FrozenMovies.count(); ++number)
        text += lineOf(ClipAddress::GetMoviePipePath(Engine::FrozenMovies[number]),
                       std::to_string(Engine::FrozenFrames[number]));
    return text;
}

// Stops at the first twin and logs its path. gather() gives up the save on false.
bool frozenClipsHaveOwnNames() {
    for (const Clip* clip : Engine::FrozenMovies) {
        const Clip* twin = twinOf(clip);
        if (!twin) continue;
        Main::Log("NO PUEDEN HABER OTRO MOVIE CON EL MISMO NOMBRE AL MISMO NIVEL DE :  " +
                  ClipAddress::GetMoviePipePath(twin));
        return false;
    }
    return true;
}

bool LoadPlayingMovies(std::string_view text) {
    Engine::FrozenMovies.clear();
    Engine::FrozenFrames.clear();
    bool good = true;
    forLines(text, [&good](const std::string& path, const std::string& digits) {
        const double frame = stage::textNumber(digits);
        // Frames run from 1 to 65535, and a NaN fails both comparisons. Once good is false it
        // stays so: a frame of 0 in the second line keeps the first clip, skips the rest and fails
        // the record.
        good = good && frame >= 1 && frame <= 65535;
        Clip* clip = good ? clipAt(path) : nullptr;
        if (!clip || !clip->gotoAndStop(int(frame))) return;
        Engine::FrozenMovies.add(clip);
        Engine::FrozenFrames.add(int(frame));
    });
    return good;
}

std::string SaveMasks() {
    std::string text;
    for (int number = 1; number <= Engine::MaskedMovies.count(); ++number)
        text += lineOf(ClipAddress::GetMoviePipePath(Engine::MaskedMovies[number]),
                       ClipAddress::GetMoviePipePath(Engine::MaskMovies[number]));
    return text;
}

// The mask is set on the clip again and noted again, so that the next save finds the pair.
bool LoadMasks(std::string_view text) {
    Engine::MaskedMovies.clear();
    Engine::MaskMovies.clear();
    forLines(text, [](const std::string& masked, const std::string& path) {
        Clip *clip = clipAt(masked), *mask = clipAt(path);
        if (!clip || !mask) return;
        clip->setMask(mask);
        Engine::MaskedMovies.add(clip);
        Engine::MaskMovies.add(mask);
    });
    return true;
}
