/*
 * Carries out tasks that change the game's state: variables, advert and debug switches,
 * visibility, proximity, and whether an item takes the mouse. Most set something and finish in the
 * same call. An advert leaves the task in Engine::AdWaitTask2, and StepWaitForAction is called
 * repeatedly until its flag or its limit comes. PerformVariable reads the old value, lets
 * newValueOf work out the next one, and writes it only if that is set.
 */
#include <cmath>

#include "engine/debug/DebugView.h"
#include "engine/flow/Task.h"
#include "engine/inventory/AttemptTracker.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"

namespace {

// The number with which a text begins: 7 for "7" and for "7 llaves".
std::optional<double> leadingNumber(const std::string& text) {
    // The longest beginning is tried first, so "12 llaves" gives 12 and not 1. The test for a
    // digit keeps blanks or a word from passing as a number.
    for (size_t length = text.size(); length > 0; --length) {
        const double number = stage::textNumber(std::string_view(text).substr(0, length));
        if (std::isfinite(number) && text.find_first_of("0123456789") < length) return number;
    }
    return {};
}

// A missing item gives an unset value, which leaves the variable as it was instead of setting it
// to 0.
Value stockOf(const Task& task) {
    const std::string name = Engine::ExpandText(task.ItemName, &task).text();
    const Item* item = Engine::FindItem(name, &task);
    if (!item) Main::Log("2...El item: " + name + " NO EXISTE!!!!");
    return item ? Value(item->InvMultipleCount) : Value();
}

// What the variable becomes; unset when it stays as it is.
Value newValueOf(const Task& task, const Value& current) {
    const std::string_view operation = task.SubType;
    const std::string& operand = task.VarOperand;
    if (operation == SET) return Engine::ExpandText(operand, &task).text();
    // Gives a whole number from 1 to the operand as long as next() is at least 0 and below 1. With
    // 6, a draw of 0 gives 6, 0.5 gives 3 and 0.99 gives 1; subtracting from 1 is what keeps 0
    // out.
    if (operation == SET_RANDOM) return std::ceil(stage::textNumber(operand) * (1 - Random::next()));
    if (operation == SAVE_STOCK) return stockOf(task);
    if (operation == SAVE_DRAGGED_ITEM)
        return Inventario::LastItemDragged ? Inventario::LastItemDragged->ID : "";
    if (operation == SAVE_CURRENT_SCENE) return Engine::curScene->Name;

    const bool adds = operation == ADD;
    if (!adds && operation != INC && operation != DEC) return task.val;
    const std::optional<double> number = leadingNumber(current.text());
    // INC, DEC and ADD leave a variable alone if its text doesn't begin with a number. "7 llaves"
    // with INC becomes 8, so the words after the number are lost.
    if (!number) return {};
    if (adds) return *number + Engine::ExpandText(operand, &task).number();
    return *number + (operation == INC ? 1 : -1);
}

// Must name the same operations as newValueOf. One that is missing here would be taken for the
// name of a variable, and its result stored under that name.
bool isVariableOperation(std::string_view subtype) {
    for (std::string_view operation :
         {SET, SET_RANDOM, SAVE_STOCK, SAVE_DRAGGED_ITEM, SAVE_CURRENT_SCENE, INC, ADD, DEC})
        if (subtype == operation) return true;
    return false;
}

}  // namespace

void Task::PerformShowAd() {
    if (!Main::ShowAds) {
        Finish();
        return Main::Log("Anuncio no mostrado porque no ShowAds=false");
    }
    Main::Log("Empieza la tarea: PerformShowAd");
    // Both are set before the call, so that they are in place should the advert report back during
    // it.
    Engine::AdShowing = true;
    Engine::AdWaitTask2 = this;  // finished when the advert closes, or when there is none
    Engine::ShowInterstitialAd();
}

void Task::PerformTestMode() {
    DebugView::setShowDebugMap(val.flag());
    Finish();
}

void Task::PerformScoreTimer() {
    if (SubType == START) Engine::ProcessScoreTimer = true;
    if (SubType == STOP) Engine::ProcessScoreTimer = false;
    Finish();
}

void Task::PerformPool() {
    // The reset happens for any subtype; STATE and COUNTER_STATE only add a switch to it.
    if (Engine::RepeatCombos) Engine::RepeatCombos->Reset();
    if (SubType == STATE) Engine::TrackNoFriendCombos = val.flag();
    if (SubType == COUNTER_STATE) Engine::TrackRepeatCounter = val.flag();
    Finish();
}

void Task::PerformData() { Finish(); }

// A subtype that is no operation is the variable's own name: ("CARGA", VARIABLE, "BALAS", 5) sets BALAS to 5.
void Task::PerformVariable() {
    const bool operation = isVariableOperation(SubType);
    // This overwrites the task's own VarName. In the short form with "BALAS" and 5, VarName
    // becomes "5", but it isn't used for writing: the 5 goes to SubType, which is BALAS.
    if (!val.text().empty()) VarName = val.text();
    const bool warn = operation && SubType != SET && SubType != SAVE_STOCK;
    const Value current = Engine::GetDynVar(VarName, this, warn);
    const Value next = newValueOf(*this, current);
    if (next.isSet()) Engine::SetDynVar(operation ? VarName : SubType, next);
    Finish();
}

void Task::PerformVisibility() {
    if (SubType == ENABLED) Engine::VisibilityDisabled = false;
    if (SubType == DISABLED) Engine::VisibilityDisabled = true;
    if (SubType == PROCESS) Engine::CheckVisibilityEnterFrame = true;
    Finish();
}

void Task::PerformProximity() {
    MovieCharacter* character =
        CharacterMovieName.empty()
            ? nullptr
            : Engine::FindMovieCharacter(Engine::ExpandText(CharacterMovieName, this).text());
    // ENABLED and DISABLED switch the check for the whole engine; the CHARACTER_ forms change one
    // character and do nothing if he isn't found.
    if (SubType == ENABLED) Engine::CheckProximity = true;
    if (SubType == DISABLED) Engine::CheckProximity = false;
    if (character && SubType == CHARACTER_ENABLED) character->ProcessProximity = true;
    if (character && SubType == CHARACTER_DISABLED) character->ProcessProximity = false;
    Finish();
}

// Puts a character before or behind one clip of his scene: the two change places.
void Task::PerformCharacterPosition() {
    const ::Item* character = ItemCharacter ? ItemCharacter : Engine::curScene->CurCharacterItem;
    const ::Scene* scene = ItemCharacter ? ItemCharacter->Scene : Engine::curScene;
    Clip* own = character ? character->mc : nullptr;
    Clip* other = scene && !MovieName.empty() ? scene->Movie->child(MovieName) : nullptr;
    // Indexes can only be compared between clips of one parent. With the character at 2 and the
    // other at 5, `above` is -3: FRONT swaps them and BACK leaves them, as he is already behind.
    if (own && other && own->parent() == other->parent()) {
        const int above = own->parent()->indexOf(own) - own->parent()->indexOf(other);
        if ((SubType == FRONT && above < 0) || (SubType == BACK && above > 0))
            own->parent()->swapChildren(own, other);
    }
    Finish();
    SortDepthsSoon();
}

void Task::PerformDisableItem() {
    if (::Item* item = Engine::FindItem(ItemName, this))
        item->RemoveMouseListeners();
    else
        Main::Log("No existe el item:" + ItemName);
    Finish();
}

void Task::PerformEnableItem() {
    if (::Item* item = Engine::FindItem(ItemName, this)) item->AddMouseListeners();
    Finish();
}

// Waits for a flag, but not for ever.
void Task::StepWaitForAction() {
    // The flag is tested before the limit and the count. Counting from 0 with a limit of 3, three
    // calls wait and the fourth finishes even without the flag.
    if (Engine::HasFlag(Engine::ExpandText(val.text(), this).text()) ||
        CurWaitForActionFrames >= WaitForActionFrames)
        Finish();
    else
        ++CurWaitForActionFrames;
}
