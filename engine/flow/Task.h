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

// A Task is one action of a Friend: show a clip, walk, say a line, wait. Room scripts make it with
// Friend::AddTask and then set its properties by name. It starts when its parents have finished, acts, and
// ends with Finish, which lets its children start. It is made once and may run many times.
//
// Texts: an empty text is one that nobody has set. Optional numbers and switches are unset until a script or
// the engine sets them; the comment says what unset means.
class Task : public stage::Object, public InputLocks {
  public:
    // Saved games hold these numbers.
    enum : int {
        Ready = 0,
        Running = 1,
        RefreshingTerrain = 2,
        Finished = 3,
        InPostDelay = 4,
        PerFrame = 10,  // Process runs every frame
        WaitingForTerrain = 20,
    };

    // `after` names the parent; START and START_INV make a start task, "" one that is only started by name.
    Task(std::string_view name, std::string_view type, const Value& subtype, const Value& value,
         ::Friend* flow, std::string_view after);
    static bool IsType(std::string_view type);

    // Building
    void AddParent(std::string_view name);        // all parents must have finished ...
    void AddFinishParent(std::string_view name);  // ... or any one of these
    TaskBranch* AddBranch(std::string_view condition, std::string_view target);
    TaskOption* AddOption(std::string_view text, std::string_view target);
    void AddTranslation(std::string_view text);  // the next language's text
    int ResolveParentTasks();                    // -2: a parent that may not be one
    void ResolveFinishParents();

    // Running
    void Start(bool poll = false);  // poll: a held-back timer only counts (EVENT)
    void Process();
    void Finish(bool stopped = false);  // stopped: the walk was broken off, its end position is not taken
    void StartTaskByName(std::string_view name);
    void ApplyExpression(std::string_view expression = {}, bool keep = false, ::Item* item = nullptr);
    void OnFinishInput();
    void DerefValue();

    bool CanStop() const { return pCanStop; }
    void setCanStop(bool on) { pCanStop = on, CanStopState = 2; }
    bool RefreshTerrain() const { return pRefreshTerrain; }
    void setRefreshTerrain(bool on) { pRefreshTerrain = on, RefreshTerrainState = 2; }

    // Sounds of a SOUND task
    void PauseSound();
    void ResumeSound();
    void WatchSound();
    void OnSoundComplete();

    // Event tasks
    void EnableEventTask();
    void DisableEventTask();
    void SetOnlyInFlows(std::string_view friends);  // ";" lists
    void SetSkipWhenFlowOnItems(std::string_view items);
    void SetRunInFlows(std::string_view friends);
    bool MainFlowIsListed() const;
    bool MainFlowOnListedItem() const;
    bool InRunFlows() const;
    bool ActionsMatch() const;
    bool ScaleSignMatches() const;
    void TickTimer();
    void ResetTimer();
    void StartTimer();
    void RunTimer();
    void PauseTimer();
    void StopTimer();
    void HideTimer();
    std::string TimerText() const;  // minutes and seconds
    void StopAfterTrigger();

    // What each type does; the table in TaskStart.cpp calls these.
    void PerformWalk();
    void PerformTalk();
    void PerformScreen();
    void PerformSay();
    void PerformMove();
    void PerformInventory();
    void PerformAction();
    void PerformMovie();
    void PerformItem();
    void PerformFlowMessage();
    void PerformNop();
    void PerformScene();
    void PerformMenuScene();
    void PerformMenuInv();
    void PerformSound();
    void PerformDelay();
    void PerformCondition();
    void PerformExpression();
    void PerformMouseState();
    void PerformOrientation();
    void PerformFinishGame();
    void PerformJumpFlow();
    void PerformEvent(bool countOnly = false);
    void PerformStartDrag();
    void PerformWatch();
    void PerformSortRule();
    void PerformSystem();
    void PerformAlign();
    void PerformTypewriter();
    void PerformFreeze();
    void PerformItemRestriction();
    void PerformZoom();
    void PerformCharacter();
    void PerformDisableItem();
    void PerformEnableItem();
    void PerformCharacterPosition();
    void PerformProximity();
    void PerformVisibility();
    void PerformVariable();
    void PerformPool();
    void PerformScoreTimer();
    void PerformTestMode();
    void PerformFreeFlow();
    void PerformFinishMainFlow();
    void PerformData();
    void PerformMask();
    void PerformShowAd();
    void PerformRequestAd();
    void PerformShare();
    void PerformMap();
    void PerformLauncher();
    void PerformDisguise();
    void PerformWaitForAction();
    void PerformLink();
    void PerformFrameRate();
    void PerformItemGraph();    // ITEM DESCRIPTION and GRAPH_LABEL
    void PerformChangeOwner();  // ITEM CHANGE_OWNER
    void PerformRestore();      // INVENTORY RESTORE
    void ChangeScene();

    // One frame's work of the types that need it
    void StepScreen();
    void StepMove();
    void StepTypewriter();
    void StepAlpha();
    void StepPlay();
    void StepResize();
    void StepZoom();
    void StepWaitForAction();

    // What several types look up
    bool FindMovie(bool finishOnFailure);         // MovieName into CurrentMovie
    bool FindItemTarget(bool finishOnFailure);    // ItemName into Item, CurrentMovie and mcTarget
    Clip* FindClip(std::string_view path) const;  // from the root, else in the current scene
    void SortDepthsSoon() const;                  // at the end of the frame, if it wants that
    bool OriginBlocked(::Item* item) const;
    void ReleaseOrigin(::Item* item);

    // Who it is. Set when it is made.
    int Index = 0;  // number in Engine::Tasks
    std::string ID;
    std::string Type;
    std::string SubType;
    Value val;
    ::Friend* Flow = nullptr;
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
    int SoundDelay = 0;
    double DelayFrames = 0;
    std::string ResetTaskOnStart, ResetTaskOnFinish;

    // Parents, by the names that scripts give and as found at load; a name not found leaves a null
    Texts ParentNames;
    std::vector<Task*> Parents;
    Texts FinishParentNames;
    std::vector<Task*> FinishParents;

    // The mouse at start and finish
    bool UnblockMouseOnStart = false, BlockMouseOnStart = false;
    bool UnblockMouseOnFinish = false, BlockMouseOnFinish = false;
    bool SkipStartMouseFlags = false, SkipFinishMouseFlags = false;
    bool ReleaseFlowLocks = false;

    // Texts, branches and options
    Numbered<std::string> Messages;  // by language
    std::string Text;                // PANEL, in the current language
    std::string TypewriterText;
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
    std::string SceneNameVar;
    std::string SceneFamily;
    std::string ScaleSign;  // POSITIVE, NEGATIVE
    std::string Expresion;
    bool UseTargetClip = true;
    bool BringCharacter = true;
    std::optional<bool> ProcessProximity;  // unset: on for characters

    // ITEM and MOVIE
    std::string WaitMode{NO_WAIT};
    std::string ItemSubType;
    std::string GraphLabel;
    std::string GraphMode{STOP};
    Value VisibleValue;
    std::string AlphaMode{DIRECT};
    double AlphaFrom = 0, AlphaTo = 100;  // percent
    int Frames = 0;                       // 0: not given
    bool SyncShadow = false;
    double ResizeWidth = 10, ResizeHeight = 10;
    double ResizeScaleX = 0, ResizeScaleY = 0;  // 0: not given
    std::string TargetMovieName;

    // MOVE and ALIGN
    std::string MoveMode{DIRECT};
    double OffsetX = 0, OffsetY = 0;
    bool KeepX = false, KeepY = false, KeepX2 = false, KeepY2 = false;
    bool FixX = false, FixY = false;
    std::string TargetItemName;

    // WALK
    std::string TargetMovieCharacter;
    bool FaceToFace = true, TurnTarget = true;
    bool TryLateral = true, TryVertical = false, CheckFarPoint = true;
    std::optional<bool> Teleport;  // unset: arrows decide
    std::string WalkSpeed{NORMAL};
    std::string WalkFacing;
    bool WalkOption = true;
    std::function<bool(double x, double y)> ValidateFunction;
    std::optional<bool> ReleaseNearBases, FreeTargetPointIfBlocked;  // unset: the scene's, from loading on

    // SCENE
    bool Fade = false;
    std::string FadeSpeed{NORMAL};
    bool CarryCharacter = true, ShowCharacter = true, KeepAlpha = true;
    bool StartScene = true, PlayAmbient = true;
    std::string SoundName;
    bool SoundFlag = true;
    bool RememberAmbient = false;

    // SOUND
    int Loops = 1;
    std::optional<bool> StopAllSounds;  // unset: off here, on for FINISH_GAME

    // PANEL and TALK
    double Duration = 0;  // frames; 0: as long as reading takes
    std::string PanelKind;
    std::string ArrowSide{DEFAULT};
    std::string PanelSide = "none";
    std::string PanelAligment;
    bool UsePanelAnchor = true, ForcePanelAnchor = false;
    std::optional<double> FontSize;
    std::optional<bool> SingleLine;
    std::optional<double> PanelMargin;
    double DeltaX = 0, DeltaY = 0;  // also the step of moves, resizes and zooms
    bool ClickSkips = true, NoSkip = false, SkipEndsFlow = false;
    std::string GestureName;
    std::optional<bool> PopupFlag = true;
    bool AdjustPanelWidth = true;
    std::optional<bool> AdjustPanelPosition;
    bool messageFlag167 = true;
    std::string BlockName;
    bool DialogLocked = false;
    bool UseVoice = true;
    bool DialogFlag = true;
    std::string DialogMovie;

    // SCREEN
    bool SuspendScene = true, ShowBackground = true, HideInventory = true, HideOnFinish = true;
    int ScreenFrames = 0;
    Value ScreenParam;

    // INPUT_LOCK, with the locks above
    std::string LockState;
    std::string DraggableItems;  // joined by ";"

    // EVENT, DELAY and FREE_FLOW
    std::string FriendToLunch;
    bool LaunchAsFreeFlow = false, StopOnlyMainFlow = false;
    std::string EnableAction, DisableAction, PauseAction;
    bool AutoStart = false;
    bool HasEnableAction = false, HasDisableAction = false;
    bool Waiting = false;
    int CheckCode = 0;  // 5: it fired in this pass
    bool OnlyInOwnScene = true, OnlyWithoutMainFlow = false;
    std::string RunInFlows, SkipFlowsText, SkipItemsText;
    Texts RunFlows, SkipFlows, SkipItems;  // the same, split
    std::string RequiredAction, ForbiddenAction;
    std::string ActionsOnTrigger;         // one flag
    std::string ActionsRemovedOnTrigger;  // a ";" list
    double TimerSeconds = 0;              // counts of 26 frames
    ClipRef mcTimer;
    std::function<void()> OnTimerFunction;
    std::string TimerState = "S";  // "S" stopped, "E" counting, "P" paused
    double TimerCounter = 0;
    int TimerFrameCounter = 0;
    std::string HitMovieName, HitMovie1, HitMovie2;
    bool HitByPoint = false;
    std::string ScaleSignMovie, ScaleSignValue;
    std::string FrameMovie;
    int FrameFrom = 0, FrameTo = 0;
    std::string XValueMovie;
    double XValue = 0;
    std::string Family;

    // Single types
    bool AllWithClip = true, ShowRelocated = true;       // CHARACTER
    std::string VarName, VarOperand;                     // VARIABLE
    int WaitForActionFrames = 0;                         // WAIT_FOR_ACTION
    std::string InventoryOp, InsertBefore;               // INVENTORY
    std::optional<bool> RefreshInventory;                // INVENTORY: unset is on; GRAPH_LABEL: unset is off
    std::string Owner;                                   // INVENTORY
    Value InvMultipleCount;                              // INVENTORY
    bool ClearStack = false;                             // INVENTORY
    bool RefreshInventoryOnOwner = true;                 // CHANGE_OWNER
    std::string TargetCharacterMovieName;                // WATCH
    int ZoomFrames = 0;                                  // ZOOM
    std::string FunctionName, DepthMovie1, DepthMovie2;  // SYSTEM
    std::string SortRuleName;                            // SORT_RULE
    std::string ActionList;                              // FLAG
    std::string MouthTask, HandTask, EyeTask;            // MENU_SCENE
    bool FaceTarget = true;                              // MENU_SCENE
    std::string PositionType;                            // ORIENTATION
    std::string EndLabel, EndSceneName = "Scene 2";      // FINISH_GAME
    std::string FlowNameValue, FlowMessageValue;         // FLOW_MESSAGE
    std::string TargetFlowName, StartTaskName;           // JUMP_FLOW

    // While it runs
    ClipRef MovingClip, CurrentMovie, AniMovieTarget, mcTarget, TargetMovie, TargetCharMovie;
    ClipRef mcMenuInv, mcMenuScene;
    double DistanceX = 0, DistanceY = 0;
    double TargetX = 0, TargetY = 0;
    double CurrentX = 0, CurrentY = 0;
    double DeltaAlpha = 0;  // 0: not given
    double DeltaXScale = 0, DeltaYScale = 0, TargetXScale = 0, TargetYScale = 0;
    double TargetWidth = 0, TargetHeight = 0, DeltaWidth = 0, DeltaHeight = 0;
    int CurZoomFrame = 0;
    int CurScreenDelay = 0;
    int CurWaitForActionFrames = 0;
    int TypewriterHold = 0, TextoXFilesCurDelay = 0;
    int curCharXFiles = -1, CharXFileDelay = 0, CharXFileCurDelay = 0;
    stage::Ref<stage::Channel> SoundChannel;
    bool PlayingSound = false;
    std::string PlayingSoundID;
    double PlayingSoundPosition = 0;  // seconds
    int StuckSoundFrames = 0;
    double LastSoundPosition = -1;
};
