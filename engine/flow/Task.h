#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/InputLocks.h"
#include "engine/flow/TaskBranch.h"
#include "engine/flow/TaskCodes.h"
#include "engine/flow/TaskOption.h"
#include "engine/scene/ItemOrName.h"
#include "engine/state/Registry.h"
#include "engine/state/Types.h"
#include "stage/Sound.h"

class Friend;
class Item;
class Scene;
struct TaskType;

// A Task is one action of a Friend: show a clip, walk, say a line, wait. Room scripts make it with
// Friend::AddTask and then set its properties by name. It starts when its parents have finished, acts, and
// ends with Finish, which lets its children start. It is made once and may run many times.
//
// Texts: an empty text is one that nobody has set. Optional numbers and switches are unset until a script or
// the engine sets them; the comment says what unset means.
class Task : public stage::Object, public InputLocks {
  public:
    // How it lives. Saved games hold these numbers.
    //
    //     Ready -> Running or PerFrame -> Finish() -> [InPostDelay] -> Finished
    //
    // Finish() ends what the task does, but its children start only when it is Finished. In between it may
    // count its post-delay. A task that changes the ground goes back to Running first, or to
    // WaitingForTerrain; from there the scheduler leads it over RefreshingTerrain to the post-delay and the
    // end.
    enum : int {
        Ready = 0,
        Running = 1,            // waits: for a clip, a walk, the player
        RefreshingTerrain = 2,  // its item's cells on the walk grid are blocked again in this frame
        Finished = 3,
        InPostDelay = 4,
        PerFrame = 10,  // takes a step in every frame
        WaitingForTerrain = 20,
    };

    // `after` names the parent; START and START_INV make a start task, "" one that is only started by name.
    Task(std::string_view name, std::string_view type, const Value& subtype, const Value& value,
         ::Friend* flow, std::string_view after);
    static bool IsType(std::string_view type);

    // Building
    void AddParent(std::string_view name);        // all parents must have finished ...
    void AddFinishParent(std::string_view name);  // ... or any one of these
    void AddParent2(std::string_view name) { AddParent(name); }
    void AddFinishParent2(std::string_view name) { AddFinishParent(name); }
    TaskBranch* AddBranch(std::string_view condition, std::string_view target);
    TaskOption* AddOption(std::string_view text, std::string_view target);
    void AddTranslation(std::string_view text);  // the next language's text
    int ResolveParentTasks();                    // -2: a parent that may not be one
    void ResolveFinishParents();

    // Running
    void Start(bool poll = false);      // poll: a held-back timer only counts (EVENT)
    void Finish(bool stopped = false);  // stopped: the walk was broken off, its end position is not taken
    void StartTaskByName(std::string_view name);
    void ApplyExpression(std::string_view expression = {}, bool keep = false, ::Item* item = nullptr);
    void OnFinishInput();
    void DerefValue();
    bool HasNotRunYet() const;  // since its friend was started anew

    bool CanStop() const { return pCanStop; }
    void setCanStop(bool on) { pCanStop = on, CanStopState = 2; }
    bool RefreshTerrain() const { return pRefreshTerrain; }
    void setRefreshTerrain(bool on) { pRefreshTerrain = on, RefreshTerrainState = 2; }

    // Sounds of a SOUND task (engine/tasks/Sounds.cpp)
    void PauseSound();
    void ResumeSound();
    void WatchSound();
    void OnSoundComplete();

    // Event tasks (engine/tasks/Events.cpp)
    void EnableEventTask();
    void DisableEventTask();
    void SetOnlyInFlows(std::string_view friends);  // a ";" list: never while one of these is the main one
    void SetSkipWhenFlowOnItems(std::string_view items);  // nor while the main one is of one of these
    void SetRunInFlows(std::string_view friends);         // these don't count for OnlyWithoutMainFlow
    bool InRunFlows() const;
    bool ActionsMatch() const;
    void TickTimer();
    void ResetTimer();
    void StartTimer();
    void RunTimer();
    void PauseTimer();
    void StopTimer();
    void HideTimer();
    std::string TimerText() const;  // minutes and seconds

    // What several types look up
    bool FindMovie(bool finishOnFailure);         // MovieName into CurrentMovie
    bool FindItemTarget(bool finishOnFailure);    // ItemName into Item, CurrentMovie and mcTarget
    Clip* FindClip(std::string_view path) const;  // from the root, else in the current scene
    void SortDepthsSoon() const;                  // at the end of the frame, if it wants that

    // Who it is. Set when it is made.
    int Index = 0;  // number in Engine::Tasks
    std::string ID;
    std::string Type;
    std::string SubType;
    Value val;
    ::Friend* Flow = nullptr;
    const TaskType* Kind;  // what it does
    bool IsStartTask = false;
    std::string ParentMode{NORMAL};  // MANUAL: only started by name

    int State = Ready;
    int StartFrame = 0;
    ItemOrName Item;  // what it acts on; a script may put a name here
    ::Scene* Scene = nullptr;
    ::Item* ItemCharacter = nullptr;  // the item of CharacterName, found at each start
    ::Scene* ParentScene = nullptr;   // EVENT: the scene that it belongs to
    bool pCanStop = false;
    int CanStopState = 1;  // 2 once a script has set it
    bool pRefreshTerrain = false;
    int RefreshTerrainState = 1;  // 2 once a script has set it
    bool WaitTerrainUntilFinish = false;
    bool SortDepths = true;

    // Time, in frames
    int PostDelay = 0;
    int WaitFramesAtEnd = 0;
    int curWaitFramesAtEnd = 0;
    double DelayFrames = 0;

    // Parents, by the names that scripts give and as found at load; a name not found leaves a null
    Texts ParentNames;
    std::vector<Task*> Parents;
    Texts FinishParentNames;
    std::vector<Task*> FinishParents;

    // Texts, branches and options
    Numbered<std::string> Messages;  // by language
    std::string Text;                // PANEL, in the current language
    std::vector<std::unique_ptr<TaskBranch>> Branches;
    Numbered<std::shared_ptr<TaskOption>> Options;

    // What it acts on, by name. Most of these may hold variables between "<" and ">".
    std::string ItemName;
    std::string CharacterName;       // an item
    std::string CharacterMovieName;  // a character's clip
    std::string MovieName;           // a clip or its path
    std::string Position;            // a facing
    std::string Label;
    std::string SceneName;
    std::string ScaleSign;  // POSITIVE, NEGATIVE
    std::string Expresion;
    std::optional<bool> ProcessProximity;  // unset: on for characters

    // ITEM and MOVIE
    std::string WaitMode{NO_WAIT};
    std::string ItemSubType;
    std::string GraphLabel;
    Value VisibleValue;
    std::string AlphaMode{DIRECT};
    double AlphaFrom = 0, AlphaTo = 100;  // percent
    int Frames = 0;                       // 0: not given

    // MOVE
    std::string MoveMode{DIRECT};
    std::string TargetMovieName;
    std::string TargetItemName;
    double OffsetX = 0, OffsetY = 0;

    // WALK
    std::string TargetMovieCharacter;
    std::optional<bool> Teleport;                                    // unset: arrows decide
    std::optional<bool> ReleaseNearBases, FreeTargetPointIfBlocked;  // unset: the scene's, from loading on

    // SCENE and SOUND
    bool StartScene = true;
    std::string SoundName;
    bool SoundFlag = true;
    int Loops = 1;
    std::optional<bool> StopAllSounds;  // unset: off here, on for FINISH_GAME

    // PANEL and TALK
    double Duration = 0;  // frames; 0: as long as reading takes
    std::string PanelKind;
    std::string PanelAligment;
    bool UsePanelAnchor = true, ForcePanelAnchor = false;
    std::optional<double> FontSize;
    std::optional<double> PanelMargin;
    std::optional<bool> AdjustPanelPosition;
    bool ClickSkips = true;
    std::string BlockName;
    bool DialogLocked = false;
    bool UseVoice = true;

    // INVENTORY
    std::string InventoryOp;
    std::optional<bool> RefreshInventory;  // unset is on; for GRAPH_LABEL it is off

    // EVENT, DELAY and FREE_FLOW
    std::string FriendToLunch;
    std::string EnableAction, DisableAction, PauseAction;
    bool HasEnableAction = false, HasDisableAction = false;
    bool Waiting = false;
    int CheckCode = 0;  // 5: it fired in this pass
    bool OnlyInOwnScene = true, OnlyWithoutMainFlow = false;
    double TimerSeconds = 0;  // counts of 26 frames
    ClipRef mcTimer;
    std::string TimerState = "S";  // "S" stopped, "E" counting, "P" paused
    double TimerCounter = 0;
    int TimerFrameCounter = 0;
    std::string HitMovieName;

    // Single types
    std::string TargetCharacterMovieName;            // WATCH
    std::string LockState;                           // INPUT_LOCK, with the locks above
    Value ScreenParam;                               // SCREEN
    int ZoomFrames = 0;                              // ZOOM
    std::string FunctionName;                        // SYSTEM
    std::string ActionList;                          // FLAG
    std::string EndLabel, EndSceneName = "Scene 2";  // FINISH_GAME

    // While it runs
    bool OnlyCounts = false;    // EVENT: it may not fire now
    bool GroundIsDone = false;  // ITEM: it has seen to the walk grid itself
    ClipRef MovingClip, CurrentMovie, AniMovieTarget, mcTarget, TargetMovie, TargetCharMovie;
    ClipRef mcMenuInv, mcMenuScene;
    double DeltaX = 0, DeltaY = 0;  // the step of moves, resizes and zooms
    double DistanceX = 0, DistanceY = 0;
    double TargetX = 0, TargetY = 0;
    double CurrentX = 0, CurrentY = 0;
    double DeltaAlpha = 0;  // 0: not given
    double DeltaXScale = 0, DeltaYScale = 0, TargetXScale = 0, TargetYScale = 0;
    double TargetWidth = 0, TargetHeight = 0, DeltaWidth = 0, DeltaHeight = 0;
    int CurZoomFrame = 0;
    int CurScreenDelay = 0;
    stage::Ref<stage::Channel> SoundChannel;
    bool PlayingSound = false;
    std::string PlayingSoundID;
    double PlayingSoundPosition = 0;  // seconds
    int StuckSoundFrames = 0;
    double LastSoundPosition = -1;

    // ---- What no room sets yet. It works, and a new room may use it. ----

    // All types
    std::string ResetTaskOnStart, ResetTaskOnFinish;
    bool UnblockMouseOnStart = false, BlockMouseOnStart = false;
    bool UnblockMouseOnFinish = false, BlockMouseOnFinish = false;
    bool SkipStartMouseFlags = false, SkipFinishMouseFlags = false;
    bool ReleaseFlowLocks = false;

    // ITEM: play on from the label, and change its size
    std::string GraphMode{STOP};
    bool SyncShadow = false;
    double ResizeWidth = 10, ResizeHeight = 10;
    double ResizeScaleX = 0, ResizeScaleY = 0;  // 0: not given

    // MOVE and WALK
    bool UseTargetClip = true;
    bool BringCharacter = true;  // ITEM, too
    bool KeepX = false, KeepY = false, KeepX2 = false, KeepY2 = false;
    bool FixX = false, FixY = false;
    bool FaceToFace = true, TurnTarget = true;
    bool TryLateral = true, TryVertical = false, CheckFarPoint = true;
    std::string WalkSpeed{NORMAL};
    std::string WalkFacing;
    bool WalkOption = true;
    std::function<bool(double x, double y)> ValidateFunction;

    // SCENE
    std::string SceneNameVar;
    std::string SceneFamily;
    bool Fade = false;
    std::string FadeSpeed{NORMAL};
    bool CarryCharacter = true, ShowCharacter = true, KeepAlpha = true;
    bool PlayAmbient = true;
    bool RememberAmbient = false;

    // PANEL and TALK
    std::string ArrowSide{DEFAULT};
    std::string PanelSide = "none";
    std::optional<bool> SingleLine;
    bool NoSkip = false, SkipEndsFlow = false;
    std::string GestureName;
    std::optional<bool> PopupFlag = true;
    bool AdjustPanelWidth = true;
    bool messageFlag167 = true;
    bool DialogFlag = true;
    std::string DialogMovie;

    // SCREEN
    bool SuspendScene = true, ShowBackground = true, HideInventory = true, HideOnFinish = true;
    int ScreenFrames = 0;

    // INVENTORY and CHANGE_OWNER
    std::string InsertBefore;
    std::string Owner;
    Value InvMultipleCount;
    bool ClearStack = false;
    bool RefreshInventoryOnOwner = true;

    // EVENT
    bool LaunchAsFreeFlow = false, StopOnlyMainFlow = false;
    bool AutoStart = false;
    std::string RunInFlows, SkipFlowsText, SkipItemsText;
    Texts RunFlows, SkipFlows, SkipItems;  // the same, split
    std::string RequiredAction, ForbiddenAction;
    std::string ActionsOnTrigger;         // one flag
    std::string ActionsRemovedOnTrigger;  // a ";" list
    std::function<void()> OnTimerFunction;
    std::string HitMovie1, HitMovie2;
    bool HitByPoint = false;
    std::string ScaleSignMovie, ScaleSignValue;
    std::string FrameMovie;
    int FrameFrom = 0, FrameTo = 0;
    std::string XValueMovie;
    double XValue = 0;
    std::string Family;

    // Single types
    std::string DraggableItems;                     // INPUT_LOCK, joined by ";"
    int SoundDelay = 0;                             // SOUND: frames, in place of one that can't play
    bool AllWithClip = true, ShowRelocated = true;  // CHARACTER
    std::string DepthMovie1, DepthMovie2;           // SYSTEM
    std::string VarName, VarOperand;                // VARIABLE
    int WaitForActionFrames = 0;                    // WAIT_FOR_ACTION
    int CurWaitForActionFrames = 0;
    std::string SortRuleName;                     // SORT_RULE
    std::string MouthTask, HandTask, EyeTask;     // MENU_SCENE
    bool FaceTarget = true;                       // MENU_SCENE
    std::string PositionType;                     // ORIENTATION
    std::string FlowNameValue, FlowMessageValue;  // FLOW_MESSAGE
    std::string TargetFlowName, StartTaskName;    // JUMP_FLOW
    std::string TypewriterText;                   // XFILESTEXT, in the current language
    int TypewriterHold = 0, TextoXFilesCurDelay = 0;
    int curCharXFiles = -1, CharXFileDelay = 0, CharXFileCurDelay = 0;
};
