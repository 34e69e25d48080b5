#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/state/LanguageRecord.h"
#include "engine/state/Types.h"

class Friend;
class Item;
class ItemCounter;
class LineGroup;
class Scene;
class Task;

// The engine's operations for flags, languages, speech, menus and screens. Call them as Engine::AddFlag() and
// so on.
class EngineInterface {
  public:
    // Flags. A name that switches an event task on or off is a command, and not stored.
    static void AddFlag(std::string_view name);
    static void RemoveFlag(std::string_view name);
    static bool HasFlag(std::string_view name);
    static void AddFlags(std::string_view list);  // joined by ";"
    static void RemoveFlags(std::string_view list);
    static void RefreshCharactersInScene();
    static void RefreshScene();

    // Languages
    static void InitLanguages();
    static void AddLanguage(std::string_view name, std::string_view letter, int index,
                            std::string_view isoCode);
    static const LanguageRecord* FindLanguage(std::string_view name);
    static void SetCurrentLanguage();  // takes Main::Language

    // The loader's passes
    static void InitStartScene();
    static void InitCostumes();
    static void InitInventoryBoxes();
    static void InitItemsPass1();
    static void InitItemsChunk();
    static int InitItemsPass3();  // -2: fatal mistake in a room
    static void InitDialogOptions();
    static void InitDialogOptionFrames();
    static void InitPopUpText(Clip* popUp);
    static void InitMenuInvOption(Clip* option, int frameA, int frameB, int number);
    static void InitMenuSceneButton(Clip* button);

    // Speech and captions. Pop-up 1 serves the main friend, pop-up 2 (`second`) the free friends.
    static bool ShowPopUp(std::string_view text, Clip* anchor, std::string_view kind,
                          std::string_view style = {}, Task* task = nullptr, std::optional<bool> rounded = {},
                          bool second = false, std::string_view alignment = {});  // false: a panel stays
    static bool HidePopUp(std::string_view kind = {}, bool second = false);       // false: a panel stays
    static void HidePopUps(bool second = false);
    static void RestorePopUps();                   // as a saved game has recorded them
    static Rect GetVisibleRect(const Clip* clip);  // on the stage
    static void ClampPopUp(Clip* popUp);
    static void ShowPanel(Task* task);
    static int GetReadingDelay(std::string_view text);  // frames
    static void RefreshCaption(bool skip = false, bool force = false);

    // Dialogues
    static void ShowDialogQuitButtons(bool locked);
    static void InitOptionButton(Clip* option, int overFrame, int outFrame, int optionIndex = 0);
    static void RemoveOptionListeners(Clip* option, Clip* button);
    static void ChooseDialogOption(int optionIndex);
    static LineGroup* GetLineGroup(std::string_view name);   // made when there is none
    static LineGroup* FindLineGroup(std::string_view name);  // null when there is none

    // Menus and screens
    static void ShowMenuInv(Friend* flow, Task* task);
    static void ShowMenuScene(Item* target, Task* task);
    static void ClampMenu(Clip* menu);
    static void OnMenuInvOptionClick(stage::Event& event);
    static void ShowScreen(Task* task);
    static void BeginIntro();
    static void EndIntro();
    static void OnSkipIntroClick();
    static bool IsMouseOverMenuScene();
    static bool IsMouseOverMenuInv();
    static bool IsMouseOverItem();

    // Once a frame
    static void ProcessInventoryMouse();
    static void ProcessDialog();
    static void ProcessPanelTimers();
    static void ProcessTips();

    static void BlockMouse();
    static void UnblockMouse();
    static ItemCounter* AddCounter(std::string_view name);
    static Scene* SceneOfCharacter(std::string_view clipName);
    static bool CompareValues(const Value& left, std::string_view sign, const Value& right);
    static std::string ReplaceAll(std::string_view text, std::string_view search,
                                  std::string_view replacement);
    static bool HasFrameLabel(const Clip* clip, std::string_view label);
};
