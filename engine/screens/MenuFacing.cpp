/*
 * Chooses the side a character turns to, and carries out a click on a verb. GetFacingToTarget
 * compares the character's feet with the target's box and gives FRONT, BACK, LEFT or RIGHT.
 * OnMenuSceneClick uses that to turn the hero before it starts the chosen task and finishes the
 * menu's own.
 */
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

namespace {

// Returns a reference, so the empty name for an unknown button has to be static.
const std::string& taskOfVerb(const Task& menu, std::string_view button) {
    static const std::string none;
    if (button == "mcMouth" || button == "mcTouchMouth") return menu.MouthTask;
    if (button == "mcHand" || button == "mcTouchHand") return menu.HandTask;
    if (button == "mcEye" || button == "mcTouchEye") return menu.EyeTask;
    return none;
}

}  // namespace

// The base is preferred to the picture. The target's clip must not be null, which OnMenuSceneClick
// checks first.
std::string Engine::GetFacingToTarget(Clip* character, const Item* target) {
    Clip* base = childOf(target->mc, "mcBase");
    return GetFacingToTarget(character, base ? base : target->mc->find("mcGraph"));
}

// The side to which the target lies further off. Up counts as the back, since the player looks from the
// front.
std::string Engine::GetFacingToTarget(Clip* character, Clip* target) {
    if (!character || !target) return std::string(FRONT);
    const Rect box = target->bounds(nullptr);
    const Point feet = character->toStage({0, 0});
    const bool isLeft = feet.x<box.left(), isRight = feet.x> box.right();
    const bool isAbove = feet.y<box.top(), isBelow = feet.y> box.bottom();

    const std::string_view side = isLeft ? RIGHT : LEFT;
    // Level with the box, the side decides. Inside it, the centre does: feet at y 280 and a centre
    // at 300 give FRONT.
    if (!isAbove && !isBelow) {
        if (isLeft || isRight) return std::string(side);
        return std::string(box.centre().y > feet.y ? FRONT : BACK);
    }
    const std::string_view ahead = isAbove ? FRONT : BACK;
    if (!isLeft && !isRight) return std::string(ahead);
    // Past a corner, the distances to the nearest edges decide. Feet at (100, 200) and a box with
    // left 180 and top 230 give 80 and 30, so the side wins: RIGHT. Equal distances go to FRONT or
    // BACK.
    DeltaX = std::abs(feet.x - (isLeft ? box.left() : box.right()));
    DeltaY = std::abs(feet.y - (isAbove ? box.top() : box.bottom()));
    return std::string(DeltaX > DeltaY ? side : ahead);
}

void Engine::OnMenuSceneClick(stage::Event& event) {
    Task* menu = taskOf(event.current->parent());
    Item* hero = curScene ? curScene->CurCharacterItem : nullptr;
    if (!menu) return;

    if (hero) {
        (void)wearFace(hero, hero->mc, hero->NormalExpresion);
        const Item* target = menu->Flow->TargetItem;
        if (menu->FaceTarget && target && target->mc)
            curScene->StandCharacter(GetFacingToTarget(hero->mc, target), hero);
    }
    menu->StartTaskByName(taskOfVerb(*menu, event.current->name()));
    menu->Finish();
    if (hero) NotifyEvent("MENU_STAND", true, hero->MovieCharacter);
}
