#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ground/WalkGrid.h"
#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Friend;
class Item;
class SortRule;
class Task;

// A Scene is a room: its clip, its items and its walk grid. Scene clips never leave the stage; one is shown
// at a time, and those not yet visited are parked. Made by Engine::CreateScene.
class Scene : public stage::Object {
  public:
    Scene(std::string_view name, Clip* movie, std::string_view ambientalSound);

    // Items
    void RegisterItem(Item* item) { Items.add(item); }
    bool hasItem(Clip* clip, std::string_view id) const;
    Item* FindItem(std::string_view id) const;
    Item* itemByClipName(std::string_view clipName) const;
    Clip* findClip(std::string_view path) const;  // below the scene's clip
    void collectProcessItems();
    int UpdateGraphRects();  // -2: an item's clip has no graph
    void processVoices();
    void RegisterAnimatedItem(Item* item);
    void NotifyEvent(std::string_view event, Item* item = nullptr);

    // View and mouse
    void Start(bool playAmbient);
    void park();         // out of sight until its first visit; the stored view stays
    void saveView();     // stores where the clip stands, and takes its mouse away
    void restoreView();  // puts it back there, and gives it the mouse
    void disableUnflaggedMouse();
    void enableFlaggedMouse();

    // Sound (engine/sound/SceneSound.cpp); an absent one is the scene's own
    void playAmbientSound(std::optional<std::string> sound = {}, bool makeDefault = false,
                          bool force = false);
    void stopAmbientSound();
    void setAmbientSound(std::string_view sound) { AmbientalSound = sound; }
    void changeAmbientSound(std::string_view sound) { setAmbientSound(sound); }
    void changeAmbientSoundNow(std::string_view sound, bool makeDefault, bool force) {
        playAmbientSound(std::string(sound), makeDefault, force);
    }

    // Characters (engine/people/SceneCharacters.cpp)
    void placeStartCharacter(std::string_view itemId, std::string_view expression, std::string_view direction,
                             Clip* guide, std::string_view flip);
    void StandCharacter(std::string_view direction, Item* item = nullptr, bool force = false,
                        std::string_view labelPrefix = "Stand");
    void ChangeCharacter(std::string_view itemId, bool skipPlacement = false, bool unblockBase = true,
                         bool skipLocks = false);
    void ActivateCharacter(std::string_view itemId);
    void deactivateCharacter();
    void applyCharacterLocks();

    // Depth order (engine/depth/SceneSort.cpp)
    SortRule* AddSortRule(std::string_view name);
    SortRule* sortRuleByName(std::string_view name) const;
    void collectSortCharacters();
    void sortCharacters();

    // The walk grid (engine/ground/SceneGrid.cpp). Points are in the scene clip's coordinates, but
    // PointIsWalkable's on the stage.
    void InitMap();
    void decodeTerrain();
    bool PointIsWalkable(double x, double y, bool useBlockers, bool log = true) const;
    bool isCellBlocked(double x, double y) const;
    bool openTargetCells(double x, double y);  // a way to a blocked target, until closeTargetCells
    void closeTargetCells();
    void hideWalkBlocks();
    std::string mapText(std::optional<Point> point = {}) const;

    int Index = 0;  // number in Engine::Scenes
    std::string Name;
    ClipRef Movie;
    std::string AmbientalSound;  // empty for none
    std::string SceneFamily;     // its scene group
    bool MaxDepth = false;
    bool Parked = false;  // out of sight since the game began

    Numbered<Item*> Items;
    Item* MouseItem = nullptr;
    Item* InventoryItem = nullptr;
    Numbered<Item*> ProcessItems;  // those that take part in depth order
    std::string CurCharacter;      // the item that the player controls here
    Item* CurCharacterItem = nullptr;
    ClipRef Personaje;                 // its clip
    int nVisibleChars = 0;             // whose CurrentScene it is
    Numbered<Item*> ConditionalItems;  // with costume parts
    bool HasStartFlow = false;
    Friend* StartFlow = nullptr;  // runs when a game starts here
    bool SortOnStart = true;
    Numbered<Task*> EventTasks;
    bool ReleaseNearBases = true, FreeTargetPointIfBlocked = true;

    Numbered<SortRule*> SortRules;
    SortRule* MainSortRule = nullptr;
    bool HasFrontCompuestoItems = false;
    bool MultiCharacterSort = false;
    bool UseSceneSort = true;
    Numbered<Item*> SortCharacters, VisibleSorted;

    double HomeX = 0, HomeY = 0, HomeXScale = 1, HomeYScale = 1;  // unzoomed
    double Width = 0, Height = 0;
    double CurrentX = 0, CurrentY = 0, CurrentXScale = 1, CurrentYScale = 1;  // the stored view
    bool InZoom = false;
    int NewVersionSube = 0;

    std::optional<Rect> WalkBounds;  // of mcWalkRange, in the scene clip
    bool FineGrid = false;
    double CellWidth = 7, CellHeight = 5;
    int nCols = 0, nRows = 0;
    bool Mapped = false;
    WalkGrid Terrain;
    WalkGrid TerrainMask;  // the ground alone, without the bases that block it
    WalkRunList TerrainData, WalkRuns;
    std::vector<Cell> openedCells;
    int curBaseItem = 0;  // progress of the base scan at load

    bool HasProximityLines = false;
    ClipRef ProximityLineFront, ProximityLineBottom;
    double ProximityPercent = 15;  // how much smaller a character is at the far line
    bool TunedSorted = false;
};
