/*
 * Holds two tables of rows, one for the engine's variables and one for Inventario, and hands them
 * to saved::write and saved::read. A record has one encoded value a line, without names, so the
 * place of a row is what ties a line to its field. Reading goes straight into the live variables,
 * row by row, and stops at the first line that is missing or refused. The names of the rows are
 * listed separately for the fingerprint.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/save/SavedFields.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"

// What saved games keep of the engine and of the inventory. The order of rows is their format.

namespace {

// Engine is a namespace, so no object owns its variables, but Field needs an owner type. The
// address of such a variable is a plain pointer, and saved::in follows it without using the owner.
struct Vars {};  // those of the engine
// Written and read back. An empty string is written as unset, "U%", and an unset value empties the
// field again.
#define ENGINE_KEPT(field) saved::kept<Vars, &Engine::field>(#field)
// A number out of bounds is moved to the nearest bound instead of failing the load: a frame rate
// of 0 becomes 1, and 5000 becomes 1000. A value that is no number still fails.
#define ENGINE_WITHIN(field, least, most) saved::within<Vars, &Engine::field, least, most>(#field)
// The line is there but reading ignores it, so the running game keeps its own setting.
#define ENGINE_WRITTEN(field) saved::written<Vars, &Engine::field>(#field)
// Stores the length of a list under its name with an n in front: Actions gives nActions. Reading
// ignores it, as the lists get their length from their own elements or from the game that was
// built.
#define ENGINE_COUNTED(list) saved::counted<Vars, &Engine::list>("n" #list)

// Adding, removing or moving a row shifts the lines after it, and a shifted line may still fit its
// new field by kind and load without an error. UNUSED rows therefore keep their places with a
// constant: pais is written as "N%0", swWalking as "B%f", curWalking as "N%-1" and curWalkMode as
// "U%". Objects are stored by their number in the engine's lists, so the scenes have to be built
// before this is read.
constexpr Field<Vars> fieldsOfEngine[] = {
    ENGINE_KEPT(WalkingMovieCharacters),
    ENGINE_WITHIN(GameFrameRate, 1, 1000),
    ENGINE_WRITTEN(SecondsAutoSave),
    ENGINE_WRITTEN(AutoSaveToleranciaSeconds),
    ENGINE_KEPT(LastSceneGroupUsed),
    ENGINE_KEPT(MouseStateCharacterMode),
    ENGINE_KEPT(JustProcessMiniGames),
    ENGINE_KEPT(DisabledMenuItems),
    ENGINE_KEPT(NotDraggableItems),
    ENGINE_KEPT(SceneDragBlocked),
    ENGINE_KEPT(EnabledSceneDragItems),
    ENGINE_KEPT(DisabledSceneDragItems),
    ENGINE_KEPT(InventoryDragBlocked),
    ENGINE_KEPT(EnabledInventoryDragItems),
    ENGINE_KEPT(DisabledInventoryDragItems),
    ENGINE_KEPT(PlayingSceneMusic),
    ENGINE_KEPT(CanProcessExitFrame),
    ENGINE_KEPT(CanProcessExitFrame3),
    ENGINE_KEPT(ProcessingExitFrame),
    ENGINE_KEPT(Puntaje),
    ENGINE_KEPT(NewVersion),
    ENGINE_KEPT(NewVersionSaved),
    ENGINE_KEPT(NewVersion2),
    UNUSED(Vars, pais, 0),
    ENGINE_KEPT(AnyItemAdded),
    UNUSED(Vars, curSceneIndex, 0),
    ENGINE_KEPT(PrevAmbSound),
    ENGINE_KEPT(swDrag),
    ENGINE_KEPT(DialogsLocked),
    UNUSED(Vars, VWalkCounter, 0),
    UNUSED(Vars, HWalkCounter, 0),
    ENGINE_KEPT(SobreItem),
    ENGINE_KEPT(DeltaX),
    ENGINE_KEPT(DeltaY),
    UNUSED(Vars, i, 0),
    UNUSED(Vars, j, 0),
    UNUSED(Vars, swWalking, false),
    UNUSED(Vars, curWalking, -1),
    ENGINE_KEPT(StartRow),
    ENGINE_KEPT(StartCol),
    ENGINE_KEPT(EndRow),
    ENGINE_KEPT(EndCol),
    UNUSED(Vars, curWalkMode, nullptr),
    UNUSED(Vars, MouseX, 0),
    UNUSED(Vars, MouseY, 0),
    ENGINE_COUNTED(DynamicVars),
    ENGINE_KEPT(TimerRunning),
    ENGINE_KEPT(ReleaseXMouse),
    ENGINE_KEPT(ReleaseYMouse),
    ENGINE_KEPT(VisibilityDisabled),
    ENGINE_KEPT(curFramesDelay),
    ENGINE_KEPT(TotalFramesDelay),
    ENGINE_COUNTED(FreeFlows),
    ENGINE_KEPT(LastCheckEventDelayFrame),
    ENGINE_KEPT(curDelay),
    ENGINE_KEPT(curDelayTexto),
    ENGINE_KEPT(curDelayFreeFlow),
    ENGINE_KEPT(curDelayTextoFreeFlow),
    ENGINE_KEPT(ProcessScoreTimer),
    ENGINE_KEPT(LastPopUpSource),
    ENGINE_KEPT(LastPopUpSourceFreeFlow),
    ENGINE_KEPT(MouseBlocked),
    ENGINE_KEPT(MouseDisabled),
    ENGINE_KEPT(WalkBlocked),
    ENGINE_KEPT(MenuSceneBlocked),
    ENGINE_KEPT(EnabledMenuItems),
    ENGINE_KEPT(InventoryBlocked),
    ENGINE_KEPT(DraggableItems),
    ENGINE_COUNTED(Actions),
    ENGINE_COUNTED(Friends),
    ENGINE_COUNTED(Tasks),
    ENGINE_COUNTED(MovieCharacters),
    ENGINE_KEPT(CheckProximity),
    ENGINE_KEPT(MultiCharacterMode),
    ENGINE_KEPT(CharacterAlwaysForward),
    ENGINE_KEPT(CharacterAlwaysBackward),
    ENGINE_KEPT(CheckVisibilityEnterFrame),
    ENGINE_KEPT(GameOver),
    ENGINE_KEPT(curScene),
    ENGINE_KEPT(NewScene),
    ENGINE_KEPT(PrevScene),
    ENGINE_KEPT(SoundTask),
    UNUSED(Vars, DelayTask, nullptr),
    ENGINE_KEPT(curFlowFriend),
    ENGINE_KEPT(FriendToLunch),
    UNUSED(Vars, WalkTask, nullptr),
    ENGINE_KEPT(DialogTask),
    ENGINE_KEPT(ScreenTask),
    ENGINE_KEPT(MenuSceneTask),
    ENGINE_KEPT(MenuInvTask),
    ENGINE_KEPT(SceneChangeTask),
    ENGINE_KEPT(PanelTask),
    ENGINE_KEPT(PanelTaskFreeFlow),
    ENGINE_KEPT(NoFriendHandle),
    ENGINE_KEPT(ActivatedScene),
    ENGINE_KEPT(TimerTask),
    ENGINE_KEPT(curMovieScreen),
    ENGINE_KEPT(LastMovieScreen),
    ENGINE_KEPT(CurWalkingMovie),
    ENGINE_KEPT(DynamicVars),
    ENGINE_KEPT(DynamicVarsValue),
    ENGINE_KEPT(FreeFlows),
    ENGINE_KEPT(Actions),
    ENGINE_COUNTED(Voices),
    ENGINE_COUNTED(SortRules),
    ENGINE_COUNTED(Dialogs),
    ENGINE_COUNTED(Gestures),
    ENGINE_KEPT(SkipIntroVisible),
    ENGINE_KEPT(mcPopUp_visible),
    ENGINE_KEPT(mcPopUp_x),
    ENGINE_KEPT(mcPopUp_y),
    ENGINE_KEPT(mcPopUp_height),
    ENGINE_KEPT(mcPopUp_width),
    ENGINE_KEPT(mcPopUp_fondo),
    ENGINE_KEPT(mcPopUp_rounded),
    ENGINE_KEPT(mcPopUp_texto),
    ENGINE_KEPT(mcPopUp_font_size),
    ENGINE_KEPT(mcPopUp_shadow),
    ENGINE_KEPT(mcPopUp2_visible),
    ENGINE_KEPT(mcPopUp2_x),
    ENGINE_KEPT(mcPopUp2_y),
    ENGINE_KEPT(mcPopUp2_height),
    ENGINE_KEPT(mcPopUp2_width),
    ENGINE_KEPT(mcPopUp2_rounded),
    ENGINE_KEPT(mcPopUp2_fondo),
    ENGINE_KEPT(mcPopUp2_texto),
    ENGINE_KEPT(mcPopUp2_font_size),
    ENGINE_KEPT(mcPopUp2_shadow),
    ENGINE_KEPT(mcTimerVisible),
    ENGINE_KEPT(mcTimerVisible2),
    ENGINE_KEPT(mcTimerText),
    ENGINE_KEPT(mcTimerText2),
    ENGINE_KEPT(btnAlcanzarVisible),
    ENGINE_KEPT(btnPausarVisible),
    ENGINE_KEPT(btnContinuarVisible),
    ENGINE_KEPT(TextoIngresoCodigo),
    ENGINE_KEPT(CodigoIngresado),
    ENGINE_KEPT(LastActiveMovieChar),
    ENGINE_COUNTED(WalkingMovieCharacters),
};

// Written out by hand because its upper bound is the number of boxes at run time, while
// saved::within takes constants. With 9 boxes, -1 to 8 are accepted and 9 fails the load; -1 means
// that no box is dragged. The bound matters because restoreInventory uses the number as an index
// into Boxes.
constexpr Field<Inventario> boxDragged = {
    "BoxDragged", [](const Inventario&) { return Value(Inventario::BoxDragged); },
    [](Inventario&, const Value& value) {
        int& box = Inventario::BoxDragged;
        return saved::take(box, value) && box >= -1 && box < int(Inventario::Boxes.size());
    }};

// Items has two rows: its length, which reading ignores, and near the end the list itself.
// References in the list to items that the game no longer has are left out, so the restored list
// may be shorter than the stored length.
constexpr Field<Inventario> fieldsOfInventario[] = {
    KEPT(Inventario, nBoxesVisible),
    KEPT(Inventario, ConMsgInvBorde),
    KEPT(Inventario, LabelFromDragHit),
    KEPT(Inventario, AnulaBoxOnPress),
    KEPT(Inventario, AnularDragBoxOnPress),
    KEPT(Inventario, LastBoxPressed),
    KEPT(Inventario, AuxRelease),
    KEPT(Inventario, swAuxDrag),
    KEPT(Inventario, Dragging),
    boxDragged,
    KEPT(Inventario, ItemDragged),
    KEPT(Inventario, LastItemDragged),
    KEPT(Inventario, LastItemTargeted),
    KEPT(Inventario, FirstIndex),
    COUNTED(Inventario, Items),
    COUNTED(Inventario, Boxes),
    KEPT(Inventario, DisplayOwner),
    KEPT(Inventario, CurTargetItem),
    KEPT(Inventario, CurFriend),
    KEPT(Inventario, ItemRolled),
    KEPT(Inventario, Visible),
    KEPT(Inventario, Items),
};

}  // namespace

std::string SaveCodec::SaveEngineVars() { return saved::write(Vars(), fieldsOfEngine); }
// On false the rows before the refused one have already been set, so the caller must not go on
// with this state.
bool SaveCodec::LoadEngineVars(std::string_view text) {
    Vars all;
    return saved::read(text, all, fieldsOfEngine);
}

// The temporary object merely names the owner type; static members are reached without it.
std::string SaveCodec::SaveInventory() { return saved::write(Inventario(), fieldsOfInventario); }
bool SaveCodec::LoadInventory(std::string_view text) {
    Inventario all;
    return saved::read(text, all, fieldsOfInventario);
}

// Both tables count, engine first. Renaming a field changes this text even though the values would
// still fit, and LoadGame refuses a saved game whose fingerprint differs.
std::string SaveCodec::fieldNamesOfEngine() {
    return saved::namesOf(fieldsOfEngine) + saved::namesOf(fieldsOfInventario);
}
