#pragma once

#include <string>
#include <string_view>

#include "engine/state/Types.h"

class Block;
class BlockAdmin;
class Friend;
class Item;
class MiniGame;
class MovieCharacter;
class Scene;
class SceneGroup;
class SortRule;
class Task;
class Voice;

// Turns values into short texts and back: "N%7.5" is a number, "I%12" the item registered 12th,
// "M%mcHall.mcDoor" a clip, "A%S&abc#B&f" a list. A reader gets objects and clips of the running game, which
// has built all its scenes in the same order as the game that wrote the text.
class SaveCodec {
  public:
    // `name` is that of the field. A clip stored under its own name is a fixed part of its holder, and a
    // marker without a value stands for it: isMarker tells these.
    static std::string encodeValue(const Value& value, std::string_view name = {},
                                   std::string_view separator = "%");
    static Value GetVarValue(std::string_view text, std::string_view separator = {});  // none: "%"
    static bool isMarker(std::string_view encoded);

    // Records of whole objects: a value a line, by position. Reading tells whether the text was one.
    static std::string fieldNames() {  // of all of them, a line each
        return fieldNamesOfEngine() + fieldNamesOfItems() + fieldNamesOfScenes() + fieldNamesOfSpeech() +
               fieldNamesOfTasks();
    }
    static std::string SaveEngineVars();
    static std::string SaveInventory();
    static std::string saveItem(const Item& item);
    static std::string saveMovieCharacter(const MovieCharacter& character);
    static std::string saveScene(const Scene& scene);
    static std::string saveSceneGroup(const SceneGroup& group);
    static std::string saveFriend(const Friend& flow);
    static std::string saveTask(const Task& task);
    static std::string saveSortRule(const SortRule& rule);
    static std::string saveVoice(const Voice& voice);
    static std::string SaveBlockAdmin(const BlockAdmin& runner);
    static std::string saveBlock(const Block& block);
    static std::string saveMiniGame(const MiniGame& game);

    [[nodiscard]] static bool LoadEngineVars(std::string_view text);
    [[nodiscard]] static bool LoadInventory(std::string_view text);
    [[nodiscard]] static bool loadItem(std::string_view text, Item& item);
    [[nodiscard]] static bool loadMovieCharacter(std::string_view text, MovieCharacter& character);
    [[nodiscard]] static bool loadScene(std::string_view text, Scene& scene);
    [[nodiscard]] static bool loadSceneGroup(std::string_view text, SceneGroup& group);
    [[nodiscard]] static bool loadFriend(std::string_view text, Friend& flow);
    [[nodiscard]] static bool loadTask(std::string_view text, Task& task);
    [[nodiscard]] static bool loadSortRule(std::string_view text, SortRule& rule);
    [[nodiscard]] static bool loadVoice(std::string_view text, Voice& voice);
    [[nodiscard]] static bool LoadBlockAdmin(std::string_view text, BlockAdmin& runner);
    [[nodiscard]] static bool loadBlock(std::string_view text, Block& block);
    [[nodiscard]] static bool loadMiniGame(std::string_view text, MiniGame& game);

  private:
    static std::string fieldNamesOfEngine(), fieldNamesOfItems(), fieldNamesOfScenes(), fieldNamesOfSpeech(),
        fieldNamesOfTasks();
};
