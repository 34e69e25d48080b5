/*
 * Poses people in a scene and decides which of them the player controls. StandCharacter turns a
 * direction into a frame label and a mirroring, stops the clip there, and then brings face,
 * costume and size up to date for the new pose. ChangeCharacter hands control over with listeners,
 * blocking and locks, while ActivateCharacter only moves the references and the active mark.
 * CurCharacter, CurCharacterItem and Personaje describe one person and are changed together.
 */
#include "engine/people/Facings.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// A still frame, and what it means for the character
struct Stand {
    std::string label;
    std::string_view facing;  // empty for labels that tell none
};

// Side views are drawn to one side and mirrored for the other, or each side has art of its own. A mirrored
// clip has a negative scale.
Stand sideStand(const MovieCharacter& character, std::string_view prefix, bool toTheLeft) {
    std::string label = std::string(prefix) + "_Lateral";
    if (!character.SingleLateral) label += toTheLeft ? "_I" : "_D";
    return {label, toTheLeft ? LEFT : RIGHT};
}

Stand findStand(const MovieCharacter& character, Clip* clip, std::string_view direction,
                std::string_view prefix) {
    const std::string side = upperCase(direction);
    const bool drawnToTheLeft = character.LateralArtFacing == LEFT;
    if (side == FRONT || side == BACK) {
        if (!character.NoFrontView) mirror(clip, false);
        const bool front = side == FRONT;
        return {std::string(prefix) + (front ? "_Front" : "_Back"), front ? FRONT : BACK};
    }
    if (side == LEFT || side == RIGHT) {
        const bool left = side == LEFT;
        // Art drawn to the left is mirrored only for RIGHT: left is then false, drawnToTheLeft is
        // true, and they differ.
        mirror(clip, left != drawnToTheLeft);
        return sideStand(character, prefix, left);
    }
    // LATERAL keeps the mirroring he has and reads the side from it: art drawn to the left with a
    // negative scale gives RIGHT.
    if (side == LATERAL) return sideStand(character, prefix, (clip->scaleX() < 0) != drawnToTheLeft);
    if (side.empty()) return {std::string(prefix) + "_Lateral", ""};
    // Any other word is taken as a whole label, without the prefix.
    return {std::string(direction), ""};
}

void holdStand(Clip* clip, std::string label, const std::string& alias) {
    if (!alias.empty()) label += "@" + alias;
    if (!clip->gotoAndStop(label)) {
        Main::Log("FATAL ERROR STANDCHARACTER: No se encontró el label : " + label +
                  " en el caracter: " + clip->name() + " !!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!");
        clip->gotoAndStop(1);
    }
    setPlaying(clip, false);
}

// Whoever the player no longer controls is an ordinary person again, who can be clicked and stands in the
// way.
void releaseCharacter(Scene* scene, Item* old) {
    old->AddMouseListeners();
    const MovieCharacter* character = old->MovieCharacter;
    const Item* hero = Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr;
    // In the current scene CurCharacterItem is still the old one here, so he stays visible. Hiding
    // comes first because the next line blocks his base according to his visibility.
    if (character && character->CurrentScene != scene && old != hero) old->mc->setVisible(false);
    if (!old->AlwaysWalkable) Engine::BlockItemBase(scene, old, old->mc->visible(), true);
    old->ActiveCharacter = false;
}

}  // namespace

void Scene::StandCharacter(std::string_view direction, Item* item, bool force, std::string_view labelPrefix) {
    if (!item) item = CurCharacterItem;
    if (!item || !item->mc || (item->Frozen && !force)) return;
    Clip* clip = item->mc;
    MovieCharacter* character = Engine::FindMovieCharacter(clip->name());
    if (!character) return;

    const Stand stand = findStand(*character, clip, direction, labelPrefix);
    if (!stand.facing.empty()) clip->set(property::Facing, stand.facing);
    // An empty direction leaves the stored facing alone, but StopWalking can later fall back on
    // this side view.
    if (direction.empty()) character->LastWalkMode = LATERAL;
    holdStand(clip, stand.label, character->WalkAlias);
    if (Clip* panel = clip->child("mcPanel")) panel->setVisible(false);
    // During a dialogue faces are left alone, as in RefreshCharacterHeads.
    if (!Engine::DialogTask) showWornFace(*item);
    refreshCostume("STAND_CHARACTER", item);
    if (character->Disfraces.empty() && !item->Disfraces.empty())
        Main::Log("FATAL ERROR!!!!! Los disfraces de los caracteres deben añadirse en InitCharacters!!!!!! " +
                  item->ID);

    item->UpdateGraphRect();
    // Sizes the clip where he is now, which may be another than the one just posed.
    if (character->CurItem) Engine::ProcessProximity(character->CurItem->mc);
    Engine::CheckVisibilityEnterFrame = true;
}

void Scene::placeStartCharacter(std::string_view itemId, std::string_view expression,
                                std::string_view direction, Clip* guide, std::string_view flip) {
    Item* item = Engine::FindItem(itemId);
    if (!item || !item->mc) return;
    Clip* clip = item->mc;
    if (item->StartScene) {
        if (guide) clip->setPosition(guide->x(), guide->y());
        // The face goes first, since StandCharacter shows again whatever face the figure
        // remembers.
        if (!wearFace(item, clip, expression))
            Main::Log("FATAL ERROR!!!!! .... El caracter: " + clip->name() +
                      ".mcCabeza no tiene el label: " + std::string(expression));
        StandCharacter(direction.empty() ? FRONT : direction, item);
        // Only after standing, which may set the mirroring itself; a sign other than POSITIVE
        // mirrors.
        if (!flip.empty()) mirror(clip, flip != POSITIVE);
    } else {
        clip->setVisible(false);
    }

    if (item->StartCharacter) item->IsObstacle = false;
    hideTouchArea(clip->find("mcGraph"));
    if (Clip* body = clip->child("mcBlock")) body->setVisible(false);
    item->HideHelpers();
}

void Scene::ChangeCharacter(std::string_view itemId, bool skipPlacement, bool unblockBase, bool skipLocks) {
    const bool applyLocks = !skipLocks && this == Engine::curScene;
    // If he already has control, only his place and the locks are brought up to date.
    if (itemId == CurCharacter && CurCharacterItem) {
        if (!skipPlacement) Engine::PlaceCharacterInScene(CurCharacterItem->mc->name(), this);
        if (applyLocks) applyCharacterLocks();
        return;
    }
    Item* item = Engine::FindItem(itemId);
    if (!item || !item->mc)
        return Main::Log("CHANGECHARACTER .... NO EXISTE EL ITEM : " + std::string(itemId));

    if (unblockBase) Engine::BlockItemBase(this, item, false, true);
    item->RemoveMouseListeners();
    // Must run before CurCharacterItem is overwritten, since releaseCharacter needs the old item
    // and may compare it with that field.
    if (CurCharacterItem) releaseCharacter(this, CurCharacterItem);
    CurCharacter = item->ID;
    CurCharacterItem = item;
    Personaje = item->mc;
    item->ActiveCharacter = true;
    if (applyLocks) applyCharacterLocks();
}

void Scene::ActivateCharacter(std::string_view itemId) {
    Main::Log("-------------------------------Entra a ActivateCharacter para " + std::string(itemId));
    Item* item = Engine::FindItem(itemId);
    if (!item) return;
    // Cleared before the new item is marked, so that choosing the same person again leaves him
    // active.
    if (CurCharacterItem) CurCharacterItem->ActiveCharacter = false;
    CurCharacter = item->ID;
    CurCharacterItem = item;
    // The clip is not checked here, so Personaje can become null.
    Personaje = item->mc;
    item->ActiveCharacter = true;
}

void Scene::deactivateCharacter() {
    if (Item* item = CurCharacterItem) {
        item->ActiveCharacter = false;
        const MovieCharacter* character = item->MovieCharacter;
        // He is hidden only when his record places him elsewhere; someone without a record stays
        // as he is.
        if (item->mc && character && character->CurrentScene != this) item->mc->setVisible(false);
    }
    CurCharacter.clear();
    CurCharacterItem = nullptr;
    Personaje = nullptr;
}

void Scene::applyCharacterLocks() {
    const MovieCharacter* own = CurCharacterItem ? CurCharacterItem->MovieCharacter : nullptr;
    if (Engine::MouseStateCharacterMode && own) own->applyLocks();
}
