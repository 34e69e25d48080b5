#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/InputLocks.h"
#include "engine/people/CostumePart.h"
#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Item;
class Scene;
class Task;

// Somebody who walks from scene to scene. One record for all his clips, which share one name; each scene has
// an item for him, and CurItem is the one where he is.
class MovieCharacter : public stage::Object, public InputLocks {
  public:
    explicit MovieCharacter(std::string_view movieName) : MovieName(movieName) {}

    void setAllLocks(bool value);  // and empties the lists
    void splitPath();              // fPath into fPath1 and fPath2, for the saved game
    void joinPath();
    void AddDisfraz(std::string_view clipPath, std::string_view condition);
    void ApplyDisfraces();
    void StopWalking();

    int Index = 0;  // number in Engine::MovieCharacters
    std::string MovieName;

    // At the start of a game
    std::string StartScene;
    bool StartCharacter = false;  // the one that the player controls
    std::string Expresion = "Normal";
    std::string Position = "Front";
    std::string StartGuide;
    ClipRef StartGuideClip;
    std::string StartFlip;

    // His art
    std::string LateralArtFacing = "LEFT";
    bool NoFrontView = false;
    bool SingleLateral = true;
    std::string WalkFacing;
    std::string WalkAlias;  // "@" and this end the labels of his walks and stands
    std::string PanelAligment;
    Numbered<std::shared_ptr<CostumePart>> Disfraces;

    Scene* CurrentScene = nullptr;
    Item* CurItem = nullptr;
    ClipRef CurMovie;
    bool ProcessProximity = true;

    // His walk
    bool swWalking = false;
    Task* WalkTask = nullptr;
    std::vector<Point> fPath;  // target first
    std::vector<double> fPath1, fPath2;
    int curWalking = -1;              // the point he stands on
    double MouseX = -1, MouseY = -1;  // the exact target
    std::string curWalkMode;          // "Front", "Back", "Lateral"
    std::string LastWalkMode;         // the same in capitals, kept for standing
    int VWalkCounter = 0;             // steps straight up or down, one after the other
};
