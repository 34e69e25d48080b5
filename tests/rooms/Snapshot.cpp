/*
 * Writes the state of the game as text, so that two games can be compared as strings. It begins
 * with the current scene, music, flags and inventory, then goes through the clips of every scene,
 * not just the current one. Values that may differ without meaning are rounded, sorted or left
 * out.
 */
#include "tests/rooms/Snapshot.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/script/Situation.h"

namespace {

// Decoration that nobody addresses is called "mc" and a number, and moves as it likes.
bool isDecoration(const Clip& clip) {
    // The first two letters aren't checked: "mc12" is left out, and "mcPuerta" stays. Names under
    // three letters are left out as well, which also keeps begin() + 2 within the string.
    const std::string& name = clip.name();
    return name.size() < 3 || std::all_of(name.begin() + 2, name.end(), isdigit);
}

// The label that its frame belongs to
std::string segmentOf(const Clip& clip) {
    const stage::Label* last = nullptr;
    // Takes the highest label at or before the frame, in whatever order they are listed: with
    // labels at 1, 10 and 20, frame 15 gives the one at 10. Before the first label the result is
    // empty.
    for (const stage::Label& label : clip.labels())
        if (label.frame <= clip.frame() && (!last || label.frame > last->frame)) last = &label;
    return last ? last->name : "";
}

void describe(std::ostream& out, const Clip& clip) {
    // Rounded to whole units, so tiny differences in a position don't count. Sizes are in percent,
    // and a mirrored clip shows as -100.
    out << clip.name() << (clip.visible() ? "" : " hidden") << " at " << std::lround(clip.x()) << ","
        << std::lround(clip.y());
    if (clip.alpha() != 1) out << " alpha " << clip.alpha();
    out << " size " << std::lround(100 * clip.scaleX()) << "," << std::lround(100 * clip.scaleY());
    out << " " << segmentOf(clip);
    for (const char* part : {"mcGraph", "mcCabeza"})
        if (const Clip* picture = clip.child(part)) out << " " << part << " " << segmentOf(*picture);
    const std::string facing = clip.get(property::Facing).text();
    if (!facing.empty()) out << " faces " << facing;
    out << "\n";
}

// Back to front
void describe(std::ostream& out, const Scene& scene) {
    out << "\n" << scene.Name << ", " << scene.AmbientalSound << "\n";
    for (int i = 0; i < scene.Movie->childCount(); ++i)
        if (const Clip& clip = *scene.Movie->childAt(i); !isDecoration(clip)) describe(out, clip);
}

}  // namespace

std::string snapshot() {
    std::ostringstream out;
    out << "In " << Engine::curScene->Name << ", from "
        << (Engine::PrevScene ? Engine::PrevScene->Name : "nowhere") << ", " << whyBusy() << "\n";
    out << "Music: " << (Engine::PlayingSceneMusic ? Engine::PrevAmbSound : "none") << "\n";
    // Sorted in a copy: the order in which flags were set doesn't matter here, and the game's own
    // list stays as it is.
    std::vector<std::string> flags = Engine::Actions;
    std::sort(flags.begin(), flags.end());
    out << "Flags:";
    for (const std::string& flag : flags) out << " " << flag;
    out << "\nHeld:";
    for (const Item* item : Inventario::Items)
        if (isHeld(item))
            out << " " << item->ID << " (" << item->Description() << ", " << item->curGraphFrame.text()
                << ")";
    out << (Inventario::Visible ? "" : ", hidden") << "\nBeside it:";
    for (int i = 0; i < Main::Root->childCount(); ++i)
        if (const Clip* clip = Main::Root->childAt(i); isShown(clip)) out << " " << clip->name();
    // Only their number is told, so two games with different flows but equally many look alike in
    // this line.
    out << "\nRunning beside it: " << Engine::FreeFlows.count() << "\n";
    for (const Scene* scene : Engine::Scenes) describe(out, *scene);
    return out.str();
}
