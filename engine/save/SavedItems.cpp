/*
 * Turns items and characters into texts and back by means of two tables. A row has a name, a
 * function that gets the value and one that puts it back and tells whether it was acceptable.
 * Writing and reading are given the same table, so both go by the same rows. Two rows are written
 * by hand: the frame, which may be a label or a number, and the scene, which is kept by its name.
 */
#include "engine/depth/SortRule.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/save/SavedFields.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/talk/Voice.h"

// What saved games keep of items and characters. The order of rows is their format.

namespace {

// Anything but a number passes as it is, while a number has to lie from 1 to 65535: 1 and 65535
// are taken, 0 and 65536 are refused.
constexpr Field<Item> graphFrame = {"curGraphFrame", [](const Item& item) { return item.curGraphFrame; },
                                    [](Item& item, const Value& value) {
                                        // The value is stored before it is checked, so after a
                                        // refusal the item already holds the refused one.
                                        item.curGraphFrame = value;  // a label, or a frame's number
                                        return value.kind() != Value::Kind::Number ||
                                               (value.number() >= 1 && value.number() <= 65535);
                                    }};

// A pointer means nothing in the next run of the program, so the scene is kept by its name. A
// character that is in no scene gives an unset value, which keeps that case apart from a name that
// no scene has.
constexpr Field<MovieCharacter> currentScene = {
    "CurrentScene",
    [](const MovieCharacter& character) {
        return character.CurrentScene ? Value(character.CurrentScene->Name) : Value();
    },
    [](MovieCharacter& character, const Value& value) {
        character.CurrentScene = Engine::FindScene(value.text());
        // An unset value is accepted whatever the search gave. A set one passes only if a scene
        // was found; else CurrentScene is null and the row fails.
        return !value.isSet() || character.CurrentScene;
    }};

// Messages and FrontBlocks have two rows each, in opposite order: the COUNTED row comes second for
// Messages and first for FrontBlocks. Making the pairs alike would change the format, as would
// sorting the rows by name or putting a new one in the middle.
constexpr Field<Item> fieldsOfItem[] = {
    KEPT(Item, WalkItemBases),
    KEPT(Item, CheckingWalkItemBases),
    KEPT(Item, InvMultipleCount),
    KEPT(Item, Messages),
    COUNTED(Item, Messages),
    WRITTEN(Item, Voice),
    KEPT(Item, AlwaysWalkable),
    KEPT(Item, ActiveCharacter),
    KEPT(Item, MouseBlocked),
    KEPT(Item, BlockedDrag),
    KEPT(Item, Frozen),
    KEPT(Item, HitFrontVisibility),
    KEPT(Item, HasMouseEvents),
    KEPT(Item, RefreshPanel),
    graphFrame,
    KEPT(Item, BoxIndex),
    WRITTEN(Item, Scene),
    KEPT(Item, InInventory),
    KEPT(Item, Used),
    WRITTEN(Item, Tipo),
    KEPT(Item, HaveRule),
    KEPT(Item, RuleName),
    KEPT(Item, SortRule),
    KEPT(Item, StartX),
    KEPT(Item, StartY),
    KEPT(Item, StartWidth),
    KEPT(Item, StartHeight),
    KEPT(Item, StartXScale),
    KEPT(Item, StartYScale),
    KEPT(Item, StartAlpha),
    WRITTEN(Item, ExportMovieName),
    COUNTED(Item, FrontBlocks),
    KEPT(Item, FrontBlocks),
    KEPT(Item, ItemTable),
    KEPT(Item, ItemTableObject),
    KEPT(Item, NormalExpresion),
    KEPT(Item, LockedExpresion),
    KEPT(Item, SortValidated),
    KEPT(Item, SortType),
    KEPT(Item, SincroSize),
    KEPT(Item, SincroSizeFilter),
    KEPT(Item, AlwaysBackward),
    KEPT(Item, AlwaysForward),
    KEPT(Item, PerformBaseCache),
    KEPT(Item, BaseCached),
    KEPT(Item, ZipBaseCacheBuffer),
    KEPT(Item, BlockWalkOnBase),
    KEPT(Item, ReScanBase),
    KEPT(Item, Owner),
    KEPT(Item, ForceOwner),
    KEPT(Item, MovieCharacter),
    KEPT(Item, BaseBlocked),
    KEPT(Item, AlwaysFirstInInventory),
    KEPT(Item, AlwaysSecondInInventory),
    KEPT(Item, AlwaysThirdInInventory),
    KEPT(Item, AdjustPanelPosition),
    KEPT(Item, AdjustPanelWidth),
    KEPT(Item, HasFrontCompuesto),
    KEPT(Item, HitGraph),
    KEPT(Item, Front_xMin),
    KEPT(Item, Front_xMax),
    KEPT(Item, Front_yxMax),
    KEPT(Item, Front_yxMin),
    KEPT(Item, Front_yMax),
    KEPT(Item, Front_yMin),
    KEPT(Item, ComplexFront_Type),
    KEPT(Item, Front_m),
    KEPT(Item, Front_b),
    KEPT(Item, UseComplexFrontLine),
    KEPT(Item, HitCharacterSortRule),
    KEPT(Item, HitCharacterSortRuleDirect),
    KEPT(Item, HitCharacterSortRuleIndirect),
    KEPT(Item, SortAsCharacter),
    KEPT(Item, InitialFrame),
    KEPT(Item, FaceToFaceAction),
};

// HWalkCounter is marked as unused but still has a row, since taking it out would move up all rows
// after it. The bounds of curWalking begin at -1, those of VWalkCounter at 0.
constexpr Field<MovieCharacter> fieldsOfMovieCharacter[] = {
    KEPT(MovieCharacter, WalkAlias),
    currentScene,
    KEPT(MovieCharacter, swWalking),
    KEPT(MovieCharacter, WalkTask),
    WITHIN(MovieCharacter, curWalking, -1, 1000000),
    KEPT(MovieCharacter, LastWalkMode),
    KEPT(MovieCharacter, curWalkMode),
    WITHIN(MovieCharacter, VWalkCounter, 0, 1000000),
    UNUSED(MovieCharacter, HWalkCounter, 0),
    KEPT(MovieCharacter, MouseX),
    KEPT(MovieCharacter, MouseY),
    KEPT(MovieCharacter, fPath1),
    KEPT(MovieCharacter, fPath2),
    KEPT(MovieCharacter, CurItem),
    KEPT(MovieCharacter, CurMovie),
    KEPT(MovieCharacter, WalkBlocked),
    KEPT(MovieCharacter, MenuSceneBlocked),
    KEPT(MovieCharacter, InventoryBlocked),
    KEPT(MovieCharacter, EnabledMenuItems),
    KEPT(MovieCharacter, EnabledInventoryItems),
    KEPT(MovieCharacter, DisabledMenuItems),
    KEPT(MovieCharacter, DisabledInventoryItems),
    KEPT(MovieCharacter, SceneDragBlocked),
    KEPT(MovieCharacter, EnabledSceneDragItems),
    KEPT(MovieCharacter, DisabledSceneDragItems),
    KEPT(MovieCharacter, InventoryDragBlocked),
    KEPT(MovieCharacter, EnabledInventoryDragItems),
    KEPT(MovieCharacter, DisabledInventoryDragItems),
    KEPT(MovieCharacter, ProcessProximity),
};

}  // namespace

// saveItem and loadItem have to name the same table, or rows would be read into other fields than
// they were written from.
std::string SaveCodec::saveItem(const Item& item) { return saved::write(item, fieldsOfItem); }
bool SaveCodec::loadItem(std::string_view text, Item& item) { return saved::read(text, item, fieldsOfItem); }

std::string SaveCodec::saveMovieCharacter(const MovieCharacter& character) {
    return saved::write(character, fieldsOfMovieCharacter);
}
bool SaveCodec::loadMovieCharacter(std::string_view text, MovieCharacter& character) {
    return saved::read(text, character, fieldsOfMovieCharacter);
}

// Built from the tables themselves, items first, so a row that is added or renamed there needs no
// change here.
std::string SaveCodec::fieldNamesOfItems() {
    return saved::namesOf(fieldsOfItem) + saved::namesOf(fieldsOfMovieCharacter);
}
