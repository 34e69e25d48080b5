/*
 * Draws the grid on one overlay clip for each room, which the room keeps under its GridOverlay
 * property and which is cleared and drawn again. ShowWalkGrid paints in layers, so what comes
 * later covers what came before: blocked cells, free cells, walks, and marker frames in the debug
 * view. HideWalkGrid empties the overlay and makes the ground clip transparent.
 */
#include "engine/debug/DebugView.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// The developer's view of the walk grid: blocked cells red, free cells green, and the cells of the last
// walks. The debug view also frames the markers of things.

namespace {

// The last byte is the opacity: 4d is 77 of 255, so the room shows through the cells, while the
// walks at ff cover it.
constexpr stage::Colour red = 0xcc00004d, green = 0x99ff994d, opaqueRed = 0xcc0000ff, black = 0x000000ff,
                        blue = 0x35d0ffff;

Clip* overlayOf(Clip* room) {
    if (Clip* overlay = room->get(property::GridOverlay).clip()) return overlay;
    const ClipRef made = room->stage().createEmpty();
    // The overlay lies above everything in the room and would otherwise take the clicks meant for
    // it.
    made->setMouse(false);
    made->set("ExcludeFromSave", true);  // a loaded game has none
    room->addChild(made);
    room->set(property::GridOverlay, made);
    return made;
}

void drawCells(stage::Pen& pen, const Scene& scene, bool open) {
    for (int row = 0; row < int(scene.Terrain.size()); ++row) {
        for (int col = 0; col < int(scene.Terrain[size_t(row)].size()); ++col) {
            // A value other than zero in Terrain means a free cell. Each call draws only one kind,
            // since the pen has one fill at a time.
            if (bool(scene.Terrain[size_t(row)][size_t(col)]) != open) continue;
            // With the left edge at 40 and cells 10 wide, column 3 starts at 70.
            pen.rect(scene.WalkBounds->left() + col * scene.CellWidth,
                     scene.WalkBounds->top() + row * scene.CellHeight, scene.CellWidth, scene.CellHeight);
        }
    }
}

void drawWays(stage::Pen& pen, const Scene& scene) {
    for (const MovieCharacter* character : Engine::MovieCharacters) {
        if (character->CurrentScene != &scene) continue;
        // The points of a path are the middles of cells, so half a cell is taken off: 75 with a
        // width of 10 starts at 70.
        for (const Point point : character->fPath)
            pen.rect(point.x - scene.CellWidth / 2, point.y - scene.CellHeight / 2, scene.CellWidth,
                     scene.CellHeight);
    }
}

void frameMarkers(stage::Pen& pen, const Scene& scene) {
    for (const Item* item : scene.Items) {
        for (const std::string_view name : markers) {
            const Clip* marker = isShown(item->mc) ? item->mc->child(name) : nullptr;
            if (!marker) continue;
            // Measured within the room, because the overlay is a child of the room and draws in
            // that space.
            const Rect area = marker->bounds(scene.Movie);
            pen.rect(area.x, area.y, area.width, area.height);
        }
    }
}

}  // namespace

void Engine::ShowWalkGrid(bool force) {
    const Scene* scene = Engine::curScene;
    Clip* ground = scene ? childOf(scene->Movie, "mcWalkRange") : nullptr;
    if (!ground) return Main::Log("Sale de SHOWMAP");
    Clip* overlay = overlayOf(scene->Movie);
    // Needed at each drawing, as the depth sort lifts other children of the room to the top.
    overlay->bringToTop();
    stage::Pen pen = overlay->pen();
    pen.clear();
    ground->setAlpha(0.7);
    if (!DebugView::ShowDebugMap() && !force)
        return Main::Log("Para mostrar el mapa debe usar el parámetro Force en true");

    pen.line(0.2, black);
    pen.fill(red);
    drawCells(pen, *scene, false);
    pen.fill(green);
    drawCells(pen, *scene, true);
    pen.fill(opaqueRed);
    drawWays(pen, *scene);
    // A forced drawing outside the debug view ends here, without the frames.
    if (!DebugView::ShowDebugMap()) return;
    // A fill without opacity leaves just the outline, so the things under the markers stay
    // visible.
    pen.fill(0);
    pen.line(1, blue);
    frameMarkers(pen, *scene);
}

void Engine::RefreshWalkGrid() {
    // With ShowMapAtFlowEnd set, single changes do not redraw the grid.
    if (DebugView::ShowDebugMap() && !DebugView::ShowMapAtFlowEnd) ShowWalkGrid();
}

void Engine::HideWalkGrid() {
    Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    if (!room) return;
    // Looks the overlay up directly, since overlayOf would make one only to clear it.
    if (Clip* overlay = room->get(property::GridOverlay).clip()) overlay->pen().clear();
    if (Clip* ground = room->child("mcWalkRange")) ground->setAlpha(0);
}
