/*
 * Keeps track of the scene, clip and item in which each character currently is. Items whose clips
 * bear the same name share one MovieCharacter, made by LinkMovieCharacter; InitMovieCharacters
 * then sets up the starting places, so the links must exist by then. Later moves go through
 * MoveCharacterToScene, which lets PlaceCharacterInScene change the records and itself sees to
 * visibility and blocked bases. GetFacingToTarget stands apart and works out from positions on the
 * stage which way a character has to look.
 */
#include "engine/people/MovieCharacter.h"
#include "engine/people/SceneGroup.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// A group that holds both the character and the scene makes the scene its current one. A character
// who belongs only to groups without this scene gets a warning, and one without a group gets
// nothing.
void tellSceneGroup(std::string_view clipName, const std::string& sceneName) {
    if (SceneGroup* group = Engine::FindSceneGroupOfCharacterScene(clipName, sceneName))
        group->SetCurrent(sceneName);
    else if (const SceneGroup* other = Engine::FindSceneGroupOfCharacter(clipName))
        Main::Log("WARNING!!!!! El grupo:" + other->ID + " asociado al caracter: " + std::string(clipName) +
                  " no tiene la escena : " + sceneName + ", revisar el layer: 'Scene Family Groups'");
}

// His item in one of the scenes, each of which may hold a clip of his
void placeAtStart(MovieCharacter& character, Item& item) {
    Scene* scene = item.Scene;
    // This runs for every scene with a clip of his, but only the start scene becomes his current
    // one.
    if (character.StartScene == scene->Name) {
        item.StartScene = true;
        character.CurrentScene = scene;
        character.CurMovie = item.mc;
        character.CurItem = &item;
    }
    if (item.StartScene && character.StartCharacter) {
        item.StartCharacter = true;
        // Several characters may be marked as start characters in their own scenes; the one in the
        // game's first scene gives the name for the whole engine.
        if (scene->Name == Engine::StartSceneName) Engine::StartCharacterMovieName = item.mc->name();
    }
    // The guide is looked up anew in each scene, because the clip passed on below must belong to
    // this scene.
    if (!character.StartGuide.empty()) character.StartGuideClip = childOf(scene->Movie, character.StartGuide);
    scene->placeStartCharacter(item.ID, character.Expresion, character.Position, character.StartGuideClip,
                               character.StartFlip);
}

void placeAtStart(MovieCharacter& character, const std::vector<Item*>& people) {
    bool seen = false;
    for (Item* item : people) {
        if (item->mc->name() != character.MovieName) continue;
        // The first clip found with his name settles the walk labels for all the others.
        if (!std::exchange(seen, true)) Engine::DetectWalkLabels(&character, item->mc);
        placeAtStart(character, *item);
    }
}

bool isHero(std::string_view clipName) {
    // The hero is the one of the current scene, so the answer can change with the scene. Without a
    // scene nobody is the hero.
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    return hero && hero->name() == clipName;
}

void blockBase(Scene* scene, const Clip* clip, bool block) {
    if (Item* item = itemOf(clip)) Engine::BlockItemBase(scene, item, block, true);
}

// Hides his clip in the scene he leaves. The base is released only on request, since the hero's is
// not blocked by these moves.
void leave(Scene& old, std::string_view clipName, bool releaseBase) {
    Clip* clip = childOf(old.Movie, clipName);
    if (!clip)
        return Main::Log("Al parecer el character: " + std::string(clipName) +
                         " esta arrancando en la escena: " + old.Name +
                         " en Init Characters pero no existe como Movie");
    clip->setVisible(false);
    if (releaseBase) blockBase(&old, clip, false);
}

}  // namespace

void Engine::LinkMovieCharacter(Item* characterItem) {
    const std::string& clipName = characterItem->mc->name();
    MovieCharacter* character = FindMovieCharacter(clipName);
    // The clip's name is the key: a second item with the same name gets the character that the
    // first one made.
    characterItem->MovieCharacter = character ? character : MovieCharacters.make(clipName);
}

MovieCharacter* Engine::FindMovieCharacter(std::string_view clipName) {
    return MovieCharacters.first(
        [clipName](const MovieCharacter& character) { return character.MovieName == clipName; });
}

void Engine::PlaceCharacterInScene(std::string_view clipName, Scene* scene) {
    MovieCharacter* character = clipName.empty() ? nullptr : FindMovieCharacter(clipName);
    if (!character || !scene) return;
    Clip* clip = scene->findClip(clipName);
    // This is tested before anything changes, so without a clip in the new scene the records and
    // counts stay as they were.
    if (!clip)
        return Main::Log("WARNING!!:  EL CARACTER : " + std::string(clipName) + " arranca en la escena : " +
                         scene->Name + " pero no existe el movie en dicha escena");

    // One is taken from the old scene and one added to the new. For the same scene the two cancel
    // out.
    if (character->CurrentScene) --character->CurrentScene->nVisibleChars;
    character->CurrentScene = scene;
    character->CurItem = itemOf(clip);
    if (character->CurItem) character->CurItem->MovieCharacter = character;
    character->CurMovie = clip;
    tellSceneGroup(clipName, scene->Name);
    ++scene->nVisibleChars;
}

void Engine::InitMovieCharacters() {
    // The people of all scenes are gathered once, so that each character is compared only with
    // them and not with every item.
    std::vector<Item*> people;
    for (const Scene* scene : Scenes)
        for (Item* item : scene->Items)
            if (item->IsCharacter) people.push_back(item);

    for (const Item* item : people) ProcessProximity(item->mc);
    for (MovieCharacter* character : MovieCharacters) placeAtStart(*character, people);
}

void Engine::DetectWalkLabels(MovieCharacter* character, Clip* clip) {
    // A WalkAlias of "X" makes the label "Walk_Front@X"; without an alias the plain labels are
    // used.
    const std::string alias = character->WalkAlias.empty() ? "" : "@" + character->WalkAlias;
    character->SingleLateral = !clip->hasLabel("Walk_Lateral_D" + alias);

    // A missing label counts as the frame before it, so that neither label means no front view.
    const int side = clip->labelFrame("Walk_Lateral" + alias), front = clip->labelFrame("Walk_Front" + alias);
    // With side and front both at frame 10 there is no front view; with 10 and 25 there is. If the
    // side label is missing, front is compared with the clip's present frame. The mark is only
    // ever set here, not cleared.
    if (front == 0 || front == (side ? side : clip->frame())) character->NoFrontView = true;
}

Scene* Engine::SceneOfCharacter(std::string_view clipName) {
    const MovieCharacter* character = clipName.empty() ? nullptr : Engine::FindMovieCharacter(clipName);
    return character ? character->CurrentScene : nullptr;
}

void Engine::MoveCharacterToScene(std::string_view clipName, std::string_view sceneName, bool blockBases,
                                  bool hideInOld) {
    MovieCharacter* character = Engine::FindMovieCharacter(clipName);
    if (!character) return;
    // Kept now, because PlaceCharacterInScene overwrites CurrentScene.
    Scene* old = character->CurrentScene;
    // An empty name stands for the current scene.
    Scene* scene = sceneName.empty() ? Engine::curScene : Engine::FindScene(sceneName);
    if (!scene) {
        const std::string name(sceneName);
        return Main::Log("FATAL ERROR: La escena : " + name +
                         " no está registrada NO SE PODRA CAMBIAR el caracter :" + std::string(clipName) +
                         " a la escena: " + name);
    }
    // The hero's base is neither blocked nor released here, whatever the caller asks.
    const bool blocks = blockBases && !isHero(clipName);
    // If he is there already, his clip is only shown again and his base blocked if wanted.
    if (scene != old) {
        Engine::PlaceCharacterInScene(clipName, scene);
        if (hideInOld && old) leave(*old, clipName, blocks);
    }
    Clip* clip = childOf(scene->Movie, clipName);
    if (!clip) return;
    clip->setVisible(true);
    if (blocks) blockBase(scene, clip, true);
}

std::string Engine::GetFacingToTarget(Clip* character, const Item* target) {
    Clip* base = childOf(target->mc, "mcBase");
    // The base marks where the item stands, so it goes before the graphic. If both are missing,
    // the answer is FRONT.
    return GetFacingToTarget(character, base ? base : target->mc->find("mcGraph"));
}

// The side to which the target lies further off. Up counts as the back, since the player looks from the
// front.
std::string Engine::GetFacingToTarget(Clip* character, Clip* target) {
    if (!character || !target) return std::string(FRONT);
    const Rect box = target->bounds(nullptr);
    // The clip's origin counts as his feet. The flags below say where the feet are, seen from the
    // box, so the answers are the opposite side: feet to the left give RIGHT.
    const Point feet = character->toStage({0, 0});
    const bool isLeft = feet.x < box.left();
    const bool isRight = feet.x > box.right();
    const bool isAbove = feet.y < box.top();
    const bool isBelow = feet.y > box.bottom();

    const std::string_view side = isLeft ? RIGHT : LEFT;
    if (!isAbove && !isBelow) {
        if (isLeft || isRight) return std::string(side);
        // The feet are inside the box, edges included, so its centre decides.
        return std::string(box.centre().y > feet.y ? FRONT : BACK);
    }
    const std::string_view ahead = isAbove ? FRONT : BACK;
    if (!isLeft && !isRight) return std::string(ahead);
    // Seen diagonally, the greater distance to the nearer edges wins. Feet at (100, 300) with the
    // box's left at 180 and its top at 320 give 80 and 20, so RIGHT. A tie goes to FRONT or BACK.
    // Both distances are engine variables and keep their old values in the cases above.
    DeltaX = std::abs(feet.x - (isLeft ? box.left() : box.right()));
    DeltaY = std::abs(feet.y - (isAbove ? box.top() : box.bottom()));
    return std::string(DeltaX > DeltaY ? side : ahead);
}
