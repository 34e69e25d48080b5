#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/flow/TaskCodes.h"
#include "engine/loop/MiniGame.h"
#include "engine/save/EngineStorage.h"
#include "engine/state/EngineInterface.h"
#include "engine/state/EngineState.h"
#include "engine/state/EngineWalk.h"

// The engine: builds all scenes when the game loads, then runs friends and tasks frame by frame. A static
// class, because there is one game; its state stands in EngineState.h, and its operations stand in the folder
// of their job: EngineWalk, EngineInterface, EngineStorage, and here.
class Engine : public EngineState, public EngineWalk, public EngineInterface, public EngineStorage {
  public:
    // Start-up
    static void InitEngine();  // on the game frame, once
    static void InitNativeApp();
    static void AddLoaderListeners();  // until a game begins
    static void RemoveLoaderListeners();
    static void AddMouseListenersEngine();
    static void RemoveMouseListenersEngine();
    static void ReadAppVersion();
    static void setStartButton(Clip* button);
    static void setLoadingBar(Clip* bar);
    static void OnStartButtonClick(stage::Event& event);
    static void InitDialogWindow(Clip* window);
    static void QuitDialog();  // the quit buttons

    // The staged loader
    static int ProcessLoadingStep();  // -2: fatal mistake in a room
    static void BuildScenesPage();
    static void SetupScenesPage();
    static void BuildItemIndex();
    static int FindItemIndex(std::string_view itemId);  // -1: no such item
    static void InitItemsInitialState();
    static void AddTerrainMap(std::string_view sceneId, WalkRunList walk, WalkRunList ground);
    static void AddItemBaseCache(std::string_view itemId, std::string_view shape);
    static void CollectEventScenes();

    // The tick
    static void OnEnterFrame(stage::Event& event);
    static void OnExitFrame(stage::Event& event);
    static void OnLoaderEnterFrame(stage::Event& event);
    static void OnLoaderExitFrame(stage::Event& event);
    static void stopAll(Clip* container);
    static void CheckStuckWalk(std::string_view label);

    // Back key, pause menu, exit
    static void HandleBackPressed();  // asks for the menu to open or close
    static bool ControlBackPressedDuringLoad();
    static int ControlBackPressedMobile();  // 0 play on; 1, 2: the tick ends here
    static void ToggleExitMenu();
    static void CheckAppDeactivate();
    static void OnBackKeyDown(stage::Event& event);
    static void OnBackKeyUp(stage::Event& event);
    static void OnSetupGameMouseDown(stage::Event& event);
    static void StartDelayFastTesting();

    // The mouse on the stage
    static void OnStageMouseDown(stage::Event* event = nullptr);
    static void OnStageMouseUp(stage::Event& event);
    static void OnKeyDown(stage::Event& event);
    static void ClosePanel(bool endFriend);
    static void ClosePanelFreeFlow(bool endFriend);

    // Flows
    static void InitTasks(Friend* flow, std::string_view startTaskName = {}, Item* target = nullptr,
                          bool free = false);
    static void ProcessFlows();
    static bool CheckEventTaskAction(
        std::string_view action);  // true: the name was a command to an event task
    static ItemCounter* FindItemCounter(std::string_view name);
    static void LaunchPendingFriend();
    static void FinishFriend(Friend* flow = nullptr, bool stop = false);         // null: the main friend
    static void StopAllTasks(Friend* flow = nullptr, bool keepWalking = false);  // null: every friend
    static void FinishAllFlows();
    static void AddFreeFlow(Friend* flow);
    static void RemoveFreeFlow(Friend* flow);
    static bool IsFreeFlowRunning(Friend* flow);
    static bool IsAnyoneWalking(bool mouseWalkOnly = false);
    static void StopWalking(bool finishFlows = true);
    static void StopAllCharacters();
    static void AddRestrictionException(std::string_view itemId);
    static void RemoveRestrictionException(std::string_view itemId);
    static bool IsRestrictionException(std::string_view itemId);
    static bool MatchRestrictionException(std::string_view itemId);
    static void HideMenuInv();
    static void HideMenuScene();
    static void HideTaskScreen();
    static void HideDialogOptions();

    // Scenes and items. CreateItem puts the item into curScene; the clip may be null.
    static Scene* CreateScene(std::string_view sceneId, Clip* clip, std::string_view ambientalSound);
    static Item* CreateItem(Clip* clip, std::string_view name, std::string_view kind,
                            std::string_view hoverText = {}, bool hideShadow = false);
    static Item* CreateItem(std::string_view childName, std::string_view name, std::string_view kind,
                            std::string_view hoverText = {}, bool hideShadow = false);
    static Scene* FindScene(std::string_view sceneId);
    static Scene* FindSceneByMovie(std::string_view clipName);
    static Item* FindItem(std::string_view name, const Task* task = nullptr);  // on whose behalf it looks
    static std::string SceneMovieName(std::string_view sceneId);  // CUARTO_INICIO: mcCuartoInicio
    static std::string CamelCase(std::string_view text);
    static std::string Capitalize(std::string_view text);
    static std::string DotsToSlashes(std::string_view path);
    static void SyncItemSubMovies(Clip* itemClip);
    static void SyncSubMovieFrame(Clip* marker, const Clip* reference);

    // Variables, and texts that hold them between "<" and ">"
    static void SetDynVar(std::string_view name, const Value& value);
    static int FindDynamicVar(std::string_view name);  // 0: no such variable
    static Value GetDynVar(std::string_view name, const Task* task = nullptr,
                           bool warn = true);                                    // text or unset
    static Value ExpandText(std::string_view text, const Task* task = nullptr);  // text, clip or unset
    static bool IsInList(std::string_view list, std::string_view name);          // joined by ";"
    static Texts Split(std::string_view text, std::string_view separator);       // "" gives one empty text

    // "HAVE@FLAG;DONTHAVE@OTHER": of dialogues. Branches of flows know more tests (TaskCondition.cpp).
    static bool CheckConditions(std::string_view text);

    // Scene groups and events. An event shows and hides costume parts again.
    static void AddSceneGroup(std::string_view groupId, std::string_view sceneName,
                              std::string_view characterMovieName);
    static void RefreshSceneGroups();
    static SceneGroup* FindSceneGroup(std::string_view groupId);
    static SceneGroup* FindSceneGroupOfCharacterScene(std::string_view characterMovieName,
                                                      std::string_view sceneName);
    static SceneGroup* FindSceneGroupOfCharacter(std::string_view characterMovieName);
    static SceneGroup* FindSceneGroupContaining(std::string_view sceneName);
    static SceneGroup* FindSceneGroupOfScene(std::string_view sceneName);
    static std::string GetSceneGroupCurrent(std::string_view groupId);
    static void RegisterAnimatedItem(Item* item);
    static void RegisterAnimatedCharacter(MovieCharacter* character);
    static void NotifyEvent(std::string_view event, bool force = false, MovieCharacter* character = nullptr,
                            Item* item = nullptr);

    // Pause, resume, start and end of the game
    static int StartGameAfterLoading();  // -2: a scene is not ready
    static void StartGame();
    static void PauseGame();
    static void RestartGame();
    static void FinishGame(bool stopSounds = true);
    static void StopEngine();   // for good
    static void StopTicking();  // the same for its frames alone
    static void SetAllBlocks(bool value);
    static void PauseFlows(bool pause);
    static void PauseWalking();
    static void ResumeWalking();
    static void CloseMenus();
    static void SetGlobalVolume(double volume);
    static void SetMasterVolume(double volume);
    static void MusicOn();
    static void MusicOff();
    static void PlayMenuMusic();
    static void StopMenuMusic();
    static void DetectAudio();

    // Characters
    static void InitMovieCharacters();
    static void PlaceCharacterInScene(std::string_view clipName, Scene* scene);
    static void LinkMovieCharacter(Item* characterItem);
    static MovieCharacter* FindMovieCharacter(std::string_view clipName);
    static MovieCharacter* FindWalkingCharacterOfMouse();
    static void DetectWalkLabels(MovieCharacter* character, Clip* clip);  // which ways his art can walk
    static std::string GetFacingToTarget(Clip* character, Clip* target);  // FRONT, BACK, LEFT or RIGHT
    static std::string GetFacingToTarget(Clip* character, const Item* target);
    static void OnMenuSceneClick(stage::Event& event);

    // Mini-games, data slots, tips
    static MiniGame* AddMiniGame(std::string_view name, MiniGameHooks game);
    static MiniGame* FindMiniGame(std::string_view name);
    static void PauseMiniGames();
    static void ProcessMiniGames();
    static void RestartMiniGames();
    static void ResetMiniGames();
    static DataSlot* AddData(std::string_view name);
    static int FindDataIndex(std::string_view name);  // 0: no such slot
    static void AddTip(std::string_view id, std::string_view spanish, std::string_view english,
                       std::string_view flag, std::string_view secondFlag = {});

    // Adverts
    static void ShowInterstitialAd();
    static void IMA_RequestMidRollAd();
    static void IMA_ResumeGame();
    static void StartAdTimer();
    static void StopAdTimer();

    // The developer panel
    static void SetFrameRate(double rate);
    static void OnFps1Click();
    static void OnAbortFlowClick();
    static void OnFastTestingClick();
    static void OnNormalTestingClick();
    static void OnFastPanelClick();
    static void OnNormalPanelClick();
    static void OnPauseGameClick();
    static void OnShowMapClick();
    static void OnShowVisClick();
    static void OnShowActionsClick();
};
