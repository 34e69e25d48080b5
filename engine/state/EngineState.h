#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/state/LanguageRecord.h"
#include "engine/state/Registry.h"
#include "engine/state/Resettable.h"
#include "engine/state/Types.h"
#include "stage/Sound.h"

class AttemptTracker;
class BlockAdmin;
class DataSlot;
class Dialog;
class Friend;
class Gesture;
class Item;
class ItemCounter;
class LineGroup;
class LineVariant;
class MiniGame;
class MovieCharacter;
class Scene;
class SceneGroup;
class SortRule;
class Task;
class Tips;
class Voice;

// The whole state of the game, reached as Engine::curScene and so on. Lists of item names are texts joined by
// ";". All clocks count frames of the tick.
class EngineState : public Resettable<EngineState> {
  public:
    static constexpr int STATE_LOADING = 100, STATE_RUNNING = 101, STATE_PAUSED = 102;
    static constexpr int SecondsAutoSave = 300;
    static constexpr int AutoSaveToleranciaSeconds = 60;  // how long an autosave waits for a running friend
    static constexpr double HiddenSceneY = -3000;
    static constexpr int ScenesPerPage = 5, ItemsPerChunk = 80, nLoadSteps = 13, ScanRowsPerCall = 5;
    static constexpr int AdTimerSeconds = 15;
    static constexpr std::string_view DefaultSlot = "Player1";

    // Separators of the saved game
    static constexpr std::string_view SavePartSeparator = "_$#|_", SaveNameSeparator = "_$|#_";
    static constexpr std::string_view RecordSeparator = "#@&", IndexSeparator = "%&%", ValueSeparator = "%";
    static constexpr std::string_view ArrayItemSeparator = "#", ArrayValueSeparator = "&";
    static constexpr std::string_view SignatureSeparator = "°";
    static constexpr std::string_view CRLF = "\r\n", LineSeparator = "\r\n", CR = "\r";

    // Registries: they own their records, which are never removed. Saved games know a record by its number,
    // so the order of making is part of their format.
    FIELD(Registry<Scene>, Scenes);
    FIELD(Registry<Item>, Items);
    FIELD(Registry<MovieCharacter>, MovieCharacters);
    FIELD(Registry<Task>, Tasks);
    FIELD(Registry<Friend>, Friends);
    FIELD(Registry<SortRule>, SortRules);
    FIELD(Registry<SceneGroup>, SceneGroups);
    FIELD(Registry<MiniGame>, MiniGames);
    FIELD(Registry<DataSlot>, DataSlots);
    FIELD(Registry<Voice>, Voices);
    FIELD(Registry<Dialog>, Dialogs);
    FIELD(Registry<Gesture>, Gestures);
    FIELD(Registry<ItemCounter>, Counters);
    FIELD(std::vector<std::shared_ptr<LineGroup>>, LineGroups);
    FIELD(Numbered<LanguageRecord>, Languages);

    using NumbersByName = std::map<std::string, int, std::less<>>;
    FIELD(NumbersByName, ItemIndex);  // made once all rooms are built

    // Lists of who takes part in something now
    FIELD(std::vector<std::string>, Actions);  // the flags that are set
    FIELD(Numbered<std::string>, DynamicVars);
    FIELD(Numbered<std::string>, DynamicVarsValue);  // side by side with the names
    FIELD(Numbered<MovieCharacter*>, WalkingMovieCharacters);
    FIELD(Numbered<Friend*>, FreeFlows);
    FIELD(Numbered<Scene*>, EventScenes);
    FIELD(Numbered<Item*>, ConditionalItems);
    FIELD(Numbered<MovieCharacter*>, ConditionalCharacters);
    FIELD(Numbered<Task*>, SoundHolders);
    FIELD(Numbered<ClipRef>, MaskedMovies);
    FIELD(Numbered<ClipRef>, MaskMovies);
    FIELD(Numbered<ClipRef>, FrozenMovies);
    FIELD(Numbered<int>, FrozenFrames);
    FIELD(Numbered<std::string>, RestrictionExceptions);

    // Who and what is current; null for none
    FIELD(Scene*, curScene);
    FIELD(Scene*, PrevScene);
    FIELD(Scene*, NewScene);
    FIELD(Scene*, ActivatedScene);
    FIELD(std::string, StartSceneName);
    FIELD(std::string, StartCharacterMovieName);
    FIELD(Friend*, curFlowFriend);    // the main friend
    FIELD(Friend*, FriendToLunch);    // queued to run next
    FIELD(int, curFramesDelay);       // frames that it has waited ...
    FIELD(double, TotalFramesDelay);  // ... and has to
    FIELD(Friend*, SkipIntroFriend);
    FIELD(Friend*, NoFriendHandle);  // for drops that no friend takes
    FIELD(Friend*, FlowAux);
    FIELD(Task*, GlobalTask);  // clips with nobody to report to report to it
    FIELD(Task*, DialogTask);
    FIELD(Task*, PanelTask);
    FIELD(Task*, PanelTaskFreeFlow);
    FIELD(Task*, ScreenTask);
    FIELD(Task*, MenuSceneTask);
    FIELD(Task*, MenuInvTask);
    FIELD(Task*, SceneChangeTask);
    FIELD(Task*, RestrictionTask);
    FIELD(Task*, SoundTask);
    FIELD(Task*, TimerTask);
    FIELD(Task*, ShareTask);
    FIELD(Task*, AdWaitTask);                         // waits for an advert to load
    FIELD(Task*, AdWaitTask2);                        // waits for an advert to close
    FIELD(std::shared_ptr<BlockAdmin>, DialogAdmin);  // made by the first tick
    FIELD(ClipRef, DialogWindow);
    FIELD(ClipRef, curMovieScreen);
    FIELD(ClipRef, LastMovieScreen);
    FIELD(ClipRef, CurWalkingMovie);  // the character whose depth is being sorted
    FIELD(MovieCharacter*, LastActiveMovieChar);
    FIELD(Item*, RolledCharacterItem);
    FIELD(std::string, LastSceneGroupUsed);

    // The state of the game
    FIELD(int, GameState, STATE_LOADING);
    FIELD(bool, Started);
    FIELD(bool, GameOver);
    FIELD(bool, ContinueGame);
    FIELD(bool, NewGameChosen);
    FIELD(bool, LoadingGame);
    FIELD(bool, JustProcessMiniGames);
    FIELD(bool, AnyItemAdded);
    FIELD(bool, BuildError);  // a room script made a fatal mistake
    FIELD(std::string, EndLabel);
    FIELD(std::string, EndSceneName);
    FIELD(double, Puntaje);  // the final score

    // Clocks
    FIELD(int, NewVersion);       // frames of play
    FIELD(int, NewVersionSaved);  // the same at the last save
    FIELD(int, NewVersion2);      // frames of play that count for the score
    FIELD(double, SecondsSinceSave);
    FIELD(double, GameFrameRate, 25);
    FIELD(int, LastMouseUpFrame, -1);
    FIELD(int, LastCheckEventDelayFrame, -1);  // when an event last queued a friend
    FIELD(bool, ProcessScoreTimer, true);
    FIELD(bool, TimerRunning);  // an event timer counted in this frame
    FIELD(bool, FirstTick, true);
    FIELD(bool, CanProcessExitFrame);
    FIELD(bool, CanProcessExitFrame3);
    FIELD(bool, ProcessingExitFrame);

    // The saved game, as the storage found it at the start
    FIELD(int, nSavedGames);           // 0 or 1
    FIELD(int, SavedGameVersion, -1);  // the major version that wrote it

    // Loading
    FIELD(int, LoadStep, 1);
    FIELD(int, LoadPage);
    FIELD(int, nLoadPages);
    FIELD(int, LoadChunk);
    FIELD(int, nLoadChunks);
    FIELD(int, PrepareSceneIndex, 1);
    FIELD(ClipRef, LoadingBarMovie);
    FIELD(double, LoadingBarWidth);
    FIELD(double, LoadingBarUnit);
    FIELD(ClipRef, StartButtonMovie);
    FIELD(int, TerrainExportState);
    FIELD(int, ItemBaseExportState);
    FIELD(int, TerrainExportScene, 1);
    FIELD(int, ItemBaseExportScene, 1);

    // Pause, save and exit
    FIELD(bool, FullPause);
    FIELD(int, PauseStep);
    FIELD(bool, BackPressed);
    FIELD(int, BootBackFrame);
    FIELD(bool, ExitMenuOpening);
    FIELD(bool, ExitMenuClosing);
    FIELD(bool, SavingGame);
    FIELD(int, SaveFrameCounter);
    FIELD(bool, ExitAfterSave);
    FIELD(bool, AutoSavePending);
    FIELD(bool, AppDeactivate);
    FIELD(bool, BackOnActivate);
    FIELD(bool, SaveWhenPaused);         // the player has left the game
    FIELD(double, RateBeforeMenu, 25);   // of the stage, when the menu opened during loading
    FIELD(double, LastBackKeyTime, -1);  // seconds
    FIELD(bool, BackKeyRepeat);
    FIELD(bool, EscapeHeld);
    FIELD(bool, DevPauseClick);
    FIELD(bool, AdShowing);
    FIELD(bool, AdTimedOut);
    FIELD(int, AdTimer);  // counts the timers that were started
    FIELD(bool, AdTimerRunning);
    FIELD(bool, ShareAllowed);

    // The player's settings
    FIELD(bool, AmbientalSoundEnabled, true);
    FIELD(bool, SoundEffectsEnabled, true);
    FIELD(int, TextTime, 1);  // 0 short, 1 normal, 2 long
    FIELD(bool, AutoSave, true);
    FIELD(double, SavedVolume, 1);
    FIELD(int, LanguageIndex);
    FIELD(std::string, LanguageLetter);

    // Switches set from outside
    FIELD(bool, TouchMode, true);
    FIELD(bool, UseTerrainMaps, true);
    FIELD(bool, SkipTerrain);
    FIELD(bool, SceneTransitions, true);
    FIELD(bool, LocalStorageEnabled);
    FIELD(bool, AutoSaveAllowed, true);
    FIELD(bool, FastPanel);
    FIELD(bool, FastTestingChosen);
    FIELD(bool, AbortFlowRequested);

    // Sound
    FIELD(bool, AudioDetected);
    FIELD(bool, PlayingSceneMusic);  // wanted; pauses and saves keep the mark
    FIELD(std::string, PrevAmbSound);
    FIELD(stage::Ref<stage::Channel>, SceneMusicChannel);
    FIELD(bool, MenuMusicOn);
    FIELD(stage::Ref<stage::Channel>, MenuMusicChannel);
    FIELD(double, PrevVolume, 1);

    // The mouse and what it may do
    FIELD(bool, MouseBlocked);  // while a main friend runs
    FIELD(bool, MouseDisabled);
    FIELD(bool, MouseStateCharacterMode);  // each character has locks of his own
    FIELD(bool, WalkBlocked);
    FIELD(bool, MenuSceneBlocked);
    FIELD(std::string, EnabledMenuItems);
    FIELD(std::string, DisabledMenuItems);
    FIELD(bool, InventoryBlocked);
    FIELD(std::string, DraggableItems);
    FIELD(std::string, NotDraggableItems);
    FIELD(bool, SceneDragBlocked);
    FIELD(std::string, EnabledSceneDragItems);
    FIELD(std::string, DisabledSceneDragItems);
    FIELD(bool, InventoryDragBlocked);
    FIELD(std::string, EnabledInventoryDragItems);
    FIELD(std::string, DisabledInventoryDragItems);
    FIELD(double, ReleaseXMouse);  // the last click on the ground or an item, on the stage
    FIELD(double, ReleaseYMouse);
    FIELD(bool, SobreItem);
    FIELD(bool, swDrag);
    FIELD(bool, DialogsLocked);  // a dialogue that can't be quit

    // Walking and depth
    FIELD(bool, CheckProximity, true);
    FIELD(bool, DirectArrowWalk, true);
    FIELD(int, StartRow);  // of the last path search
    FIELD(int, StartCol);
    FIELD(int, EndRow);
    FIELD(int, EndCol);
    FIELD(double, DeltaX);
    FIELD(double, DeltaY);
    FIELD(bool, CheckVisibilityEnterFrame);  // sort depths at the end of this frame
    FIELD(bool, VisibilityDisabled);
    FIELD(bool, MultiCharacterMode);
    FIELD(bool, CharacterAlwaysForward);
    FIELD(bool, CharacterAlwaysBackward);
    FIELD(bool, LogVisibilityOn);
    FIELD(bool, LogSortRules);
    FIELD(bool, MapShown);

    // Speech and captions: pop-up 1 serves the main friend, pop-up 2 the free friends. A counter that stands
    // one past its delay has nothing to wait for.
    FIELD(int, curDelay);
    FIELD(int, curDelayTexto, 1);
    FIELD(int, curDelayFreeFlow);
    FIELD(int, curDelayTextoFreeFlow, 1);
    FIELD(std::string, LastPopUpSource);
    FIELD(std::string, LastPopUpSourceFreeFlow);
    FIELD(double, PopUpTextWidth);
    FIELD(double, PopUp2TextWidth);
    FIELD(bool, mcPopUp_visible);
    FIELD(double, mcPopUp_x);
    FIELD(double, mcPopUp_y);
    FIELD(double, mcPopUp_width);
    FIELD(double, mcPopUp_height);
    FIELD(std::string, mcPopUp_fondo);
    FIELD(bool, mcPopUp_rounded);
    FIELD(bool, mcPopUp_shadow);
    FIELD(std::string, mcPopUp_texto);
    FIELD(double, mcPopUp_font_size);
    FIELD(bool, mcPopUp2_visible);
    FIELD(double, mcPopUp2_x);
    FIELD(double, mcPopUp2_y);
    FIELD(double, mcPopUp2_width);
    FIELD(double, mcPopUp2_height);
    FIELD(std::string, mcPopUp2_fondo);
    FIELD(bool, mcPopUp2_rounded);
    FIELD(bool, mcPopUp2_shadow);
    FIELD(std::string, mcPopUp2_texto);
    FIELD(double, mcPopUp2_font_size);
    FIELD(std::shared_ptr<LineVariant>, EmptyTextLine);
    FIELD(std::shared_ptr<AttemptTracker>, RepeatCombos);
    FIELD(bool, TrackNoFriendCombos);
    FIELD(bool, TrackRepeatCounter);
    FIELD(std::shared_ptr<Tips>, TipsEngine);
    FIELD(bool, SkipIntroVisible);

    // Recorded at a pause, for the saved game
    FIELD(bool, mcTimerVisible);
    FIELD(bool, mcTimerVisible2);
    FIELD(std::string, mcTimerText);
    FIELD(std::string, mcTimerText2);
    FIELD(bool, btnAlcanzarVisible);
    FIELD(bool, btnPausarVisible);
    FIELD(bool, btnContinuarVisible);
    FIELD(std::string, TextoIngresoCodigo);
    FIELD(std::string, CodigoIngresado);
};
