#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/TaskCodes.h"
#include "engine/scene/DropTarget.h"
#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class CostumePart;
class Friend;
class MovieCharacter;
class Scene;
class SortRule;
class Voice;

// An Item is anything in a scene that the engine addresses by name: a thing, a person, the ground, or a
// holder of flows without a clip. Made by Engine::CreateItem, which puts it into the scene being built.
//
// Kinds (Tipo): "W" a clip, "T" the walkable ground, "S" the scene's start-up item, "D" scripted sequences,
// "M" the scene's mouse, "I" its inventory, "A" the one global item ANY.
class Item : public stage::Object {
  public:
    Item(Clip* clip, std::string_view id, std::string_view kind);

    // Building
    ::Friend* AddFriend(std::string_view trigger, std::string_view = {}, std::string_view = {});
    void AddTranslation(std::string_view text);  // the next language's description
    void AddDisfraz(std::string_view clipPath, std::string_view condition);
    void SetProximityMovies(std::string_view names);  // joined by ";"
    ::Voice* CreateVoice();

    // The loader's passes
    void InitItemsPass1();
    void InitItemsChunk();
    int InitItemsPass3();  // -2: a task names a parent that may not be one
    void AddToFamily(std::string_view family);
    void AddFriendLink(Item* target, Item* dragged, ::Friend* flow);

    const std::string& Description() const;  // in the current language, else in the first
    ::Friend* FindFriend(std::string_view name) const;
    void ApplyDisfraces();
    void PlayWalkCycle(std::string_view direction = {});
    void RestoreVisual();
    void HideHelpers();
    static void stopAll(Clip* container);  // with all that is in it

    // The mouse (ItemMouse.cpp)
    void AddMouseListeners(bool force = false);
    void RemoveMouseListeners(bool force = false);
    void OnRollOver(stage::Event& event);
    void OnRollOut(stage::Event& event);
    void OnTerrainDown(stage::Event& event);
    void OnClick(stage::Event& event);

    // Depth (engine/depth/ItemFront.cpp)
    int UpdateGraphRect();  // -2: the clip has no graph
    void InitFrontBlocks();
    void FitFrontLine();
    bool IsInFront(Clip* block, const Rect& blockRect,
                   bool skipLine = false) const;  // the character, that is
    bool HitsFront(Clip* clip) const;
    void ProcessSortRule();

    // The cells under its base (engine/ground/ItemBaseCache.cpp): runs "row;column;length" joined by "|"
    std::string EncodeBaseCache() const;
    void LoadBaseCache(std::string_view text);

    int Index = 0;  // number in Engine::Items
    std::string ID;
    std::string Tipo;
    ::Scene* Scene = nullptr;
    ClipRef mc;                   // null for kinds without a clip
    std::string ExportMovieName;  // the clip's class
    std::string Family;

    Numbered<std::string> Messages{""};  // descriptions by language
    std::string PanelAligment;
    std::optional<bool> AdjustPanelPosition;
    bool AdjustPanelWidth = true;

    std::vector<::Friend*> Friends;
    bool AcceptsAny = false;
    ::Friend* ClickFlow = nullptr;
    ::Friend* InventoryFlow = nullptr;
    std::vector<DropTarget> FriendLinks;  // where it can be used

    bool HasMouseEvents = false;   // it should listen
    bool WantMouseEvents = false;  // it listens now
    bool RefreshPanel = false;
    bool MouseRemoved = false;
    bool MouseBlocked = false;
    bool BlockedDrag = false;

    bool InInventory = false;
    int BoxIndex = -1;
    ClipRef InventoryBox;  // its copy in the box
    bool Used = false;
    bool Stackable = false;
    int InvMultipleCount = 0;
    std::string Owner;  // clip name of a character
    bool ForceOwner = false;
    bool AlwaysFirstInInventory = false, AlwaysSecondInInventory = false, AlwaysThirdInInventory = false;
    Value curGraphFrame = "Normal";  // a label, or a frame's number

    // The base, which blocks cells of the walk grid
    bool IsObstacle = true;
    bool AlwaysWalkable = false;
    bool BlockWalkOnBase = true;
    bool BaseBlocked = false;
    bool ReScanBase = false;
    bool CheckingWalkItemBases = false;
    std::vector<Item*> WalkItemBases;  // released for this one, newest first
    ClipRef BaseMovie;
    int BaseColStart = 0, BaseColEnd = 0, BaseRowStart = 0, BaseRowEnd = 0, ScanRow = 0;
    bool BaseScanPending = false;
    bool PerformBaseCache = true;
    bool BaseCached = false;
    std::vector<int> BaseCacheRows, BaseCacheCols;  // side by side
    std::string ZipBaseCacheBuffer;

    // Depth order
    std::optional<Rect> GraphRect;  // in the scene clip
    Numbered<ClipRef> FrontBlocks;
    bool HasFrontCompuesto = false;
    double Front_xMin = 0, Front_xMax = 0, Front_yMin = 0, Front_yMax = 0, Front_yxMin = 0, Front_yxMax = 0;
    double Front_m = 0, Front_b = 0;  // the line y = m x + b
    std::string ComplexFront_Type;    // "SLASH", "BACK_SLASH"
    bool UseComplexFrontLine = true;
    bool HitFrontVisibility = false;
    bool HitGraph = false;
    bool HitCharacterSortRule = false, HitCharacterSortRuleDirect = false,
         HitCharacterSortRuleIndirect = false;
    std::string SortType{DEFAULT};  // FRONT: the character stands in front of it; BACK: behind it
    bool SortValidated = false;
    bool AlwaysBackward = false, AlwaysForward = false;
    bool SortAsCharacter = false;
    bool HaveRule = false;
    std::string RuleName;
    ::SortRule* SortRule = nullptr;
    std::string ItemTable;  // the item that it stands on
    Item* ItemTableObject = nullptr;

    // Characters
    bool IsCharacter = false;
    ::MovieCharacter* MovieCharacter = nullptr;
    ::Voice* Voice = nullptr;
    bool StartScene = false, StartCharacter = false;
    bool ActiveCharacter = false;
    bool Frozen = false;
    std::string NormalExpresion = "Normal";
    std::string LockedExpresion;
    std::string FaceToFaceAction;  // one of the WALK_CHARACTER_ codes
    bool SincroSize = false;
    std::string SincroSizeFilter;  // scene ids joined by ";"
    bool HasProximity = false;
    std::vector<ClipRef> ProximityMovies;

    // As it was made
    double StartX = 0, StartY = 0, StartWidth = 0, StartHeight = 0;
    double StartXScale = 1, StartYScale = 1, StartAlpha = 1;
    double InitWidth = 0, InitHeight = 0;
    int InitialFrame = 0;

    Numbered<std::shared_ptr<CostumePart>> Disfraces;
};

bool isExit(const Item& item);  // an arrow in its room
