/*
 * Carries out the scene tasks: changes of room and changes of a room's ambient sound. A change of
 * room does nearly everything in its first call: it finds the target, makes it Engine::curScene,
 * brings the hero along, places and poses him, and then starts the room. What is left for later
 * frames is the end of the task and, if wanted, the cross-fade between Engine::PrevScene and
 * Engine::curScene. Engine::SceneChangeTask points to the task until endScene clears it. A target
 * that cannot be found stops all tasks, while a target equal to the current room only places and
 * poses the hero anew.
 */
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/SceneGroup.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/PopUpCodes.h"
#include "engine/tasks/TaskType.h"

// From room to room: who comes along, and where and how he stands there.

namespace {

std::string expanded(const std::string& text, const Task& task) {
    return Engine::ExpandText(text, &task).text();
}

// Where to go

Scene* namedScene(const Task& task, const std::string& group) {
    // SceneNameVar wins over SceneName, and a group wins over both: with a group, the name is
    // whichever of its scenes is current.
    std::string name = expanded(task.SceneNameVar.empty() ? task.SceneName : task.SceneNameVar, task);
    if (!group.empty()) name = Engine::GetSceneGroupCurrent(group);
    Scene* scene = Engine::FindScene(name);
    // A scene without a movie counts as not found, because enter() works on the new movie without
    // asking again.
    if (scene && scene->Movie) return scene;
    if (DebugLog::clearPendingCaption)
        Main::Log(scene ? "SCENE CHANGE FATAL ERROR: No existe el movie para la escena: " + name
                        : "FATAL ERROR: La escena: " + name + " no está registrada");
    return nullptr;
}

// Null makes ChangeScene stop all tasks. A missing previous scene is milder: the current one is
// returned, so the change turns into a stay.
Scene* findTarget(const Task& task, const std::string& group) {
    if (task.SubType == CHANGE_ACTIVATED) {
        if (!Engine::ActivatedScene)
            Main::Log("SE QUISO CAMBIAR A LA ESCENA ACTIVADA.. Y ESTA NO EXISTE!!!!!!!!!!!!!!!!!!");
        return Engine::ActivatedScene;
    }
    if (task.SubType == PREVIOUS_SCENE) {
        if (Engine::PrevScene) return Engine::PrevScene;
        Main::Log("SE QUISO CAMBIAR A LA ESCENA PREVIA.. Y ESTA NO EXISTE");
        return Engine::curScene;
    }
    return namedScene(task, group);
}

// Who comes along

// The hero's clip in the new scene, or that of the last hero when the old scene has none
Clip* carriedClip(const Scene& from, const Scene& to) {
    if (const Item* hero = from.CurCharacterItem) {
        if (hero->MovieCharacter) Engine::LastActiveMovieChar = hero->MovieCharacter;
        // The same person is recognised in another room by the name of his clip, so the result is
        // null when the new room has no clip of that name.
        return to.Movie->child(hero->mc->name());
    }
    const MovieCharacter* last = Engine::LastActiveMovieChar;
    return last ? to.Movie->child(last->MovieName) : nullptr;
}

void carry(const Task& task, Clip* clip, const Scene& from, Scene& to) {
    Item* item = itemOf(clip);
    if (!item)
        return Main::Log("FATAL ERROR: al parecer no se ha registrado al character: " + clip->name() +
                         " en la escena: " + to.Movie->name());
    Engine::LastActiveMovieChar = item->MovieCharacter;
    // Comes before the size and alpha below, which are copied onto the hero of the new scene;
    // to.Personaje is read only after this change.
    to.ChangeCharacter(item->ID, false, true, true);
    Engine::PlaceCharacterInScene(clip->name(), &to);
    const Clip* old = from.Personaje;
    if (!old) return;
    // The new clip takes over the old one's size, unless the filter names the room he comes from.
    if (item->SincroSize && !Engine::IsInList(item->SincroSizeFilter, from.Name)) {
        clip->setWidth(old->width());
        clip->setHeight(old->height());
    }
    if (task.KeepAlpha && to.Personaje) to.Personaje->setAlpha(old->alpha());
}

void bringCharacter(const Task& task, const Scene& from, Scene& to) {
    // Looked up even if nobody is carried, because carriedClip also notes the last active hero for
    // later rooms.
    Clip* clip = carriedClip(from, to);
    if (task.CarryCharacter) {
        if (clip) return carry(task, clip, from, to);
        if (from.Personaje)
            Main::Log("WARNING ... No existe el character actual de la escena anterior (" +
                      from.Personaje->name() + ") en la nueva escena!!!");
        return;
    }
    Clip* hero = to.Personaje;
    const MovieCharacter* character = hero ? Engine::FindMovieCharacter(hero->name()) : nullptr;
    // Nobody is brought along, so a hero whose character is recorded in another scene is hidden
    // here; otherwise he would be seen in two rooms.
    if (character && character->CurrentScene != &to) hero->setVisible(false);
}

void enter(const Task& task, Scene& from, Scene& to) {
    if (from.Movie) from.Movie->setAlpha(1);
    // The new movie starts transparent and the old one opaque, which is where fadeScenes begins to
    // count.
    to.Movie->setAlpha(0);
    bringCharacter(task, from, to);
    to.Movie->setVisible(true);
    Engine::curScene = &to;
    // Must follow bringCharacter, which may just have hidden this clip or moved the character
    // here.
    if (task.ShowCharacter && to.Personaje && Engine::SceneOfCharacter(to.Personaje->name()) == &to)
        to.Personaje->setVisible(true);
    if (!Engine::ScreenTask) to.restoreView();  // else when the screen ends
}

// Where and how the hero stands

Clip* entryClip(const Task& task) {
    // An item wins over a movie, and only its mcTarget child counts: without one there is no
    // entry, and the hero stays where he is.
    if (!task.ItemName.empty()) {
        const Item* item = Engine::FindItem(task.ItemName, &task);
        return item ? childOf(item->mc, "mcTarget") : nullptr;
    }
    return task.MovieName.empty() ? nullptr : task.FindClip(task.MovieName);
}

void placeAt(const Clip* entry, Scene& scene) {
    const Rect bounds = entry->bounds(scene.Movie);
    // The middle of the entry clip, with the half sizes rounded: x 100 and width 51 give 100 + 26
    // = 126.
    const Point place{bounds.x + std::round(bounds.width / 2), bounds.y + std::round(bounds.height / 2)};
    if (scene.Personaje) {
        scene.Personaje->setPosition(place.x, place.y);
        scene.CurCharacterItem->ReScanBase = true;
    }
    // Only a warning; the hero stays at the entry even if it lies off the walkable ground. The
    // shape is tested in stage coordinates, hence the conversion.
    const Clip* ground = scene.Movie->child("mcWalkRange");
    if (ground && !ground->hitsShape(scene.Movie->toStage(place)))
        Main::Log("WARNING: El target destino (x,y) ..." + (entry->parent() ? entry->parent()->name() : "") +
                  " cae fuera del Terreno caminable: (WalkRange), Revisar");
}

void pose(const Task& task, Scene& scene) {
    Clip* hero = scene.Personaje;
    Item* item = scene.CurCharacterItem;
    if (!hero || !item) return;
    Engine::ProcessProximity(hero, true);
    // The stance comes first, so that a label given as well has the last word on the frame.
    if (!task.Position.empty()) scene.StandCharacter(task.Position);
    if (!task.Label.empty()) {
        (void)hero->gotoAndStop(expanded(task.Label, task));
        setPlaying(hero, false);
    }
    const bool mirrors = task.ScaleSign == POSITIVE || task.ScaleSign == NEGATIVE;
    if (mirrors) flip(hero, task.ScaleSign);
    // A new stance, frame or mirroring can change the outline at his feet, so his base has to be
    // scanned again.
    if (mirrors || !task.Position.empty() || !task.Label.empty()) item->ReScanBase = true;

    // The task's expression comes first, then the one the clip already wears, then the item's
    // normal one. A face that can't be worn is reported only if the task asked for it.
    std::string face = task.Expresion.empty() ? hero->get(property::Expresion).text() : task.Expresion;
    if (face.empty()) face = item->NormalExpresion;
    if (!wearFace(item, hero, face) && !task.Expresion.empty())
        Main::Log("El movie: " + hero->name() + " no tiene defindia la expresion: " + task.Expresion);
}

void changeSound(const Task& task) {
    const std::string sound = expanded(task.SoundName, task);
    Scene* scene = task.SceneName.empty() ? Engine::curScene : Engine::FindScene(task.SceneName);
    if (!scene) return Main::Log("No se encontro la escena: " + task.SceneName);
    // The sound changes at once only in the room being shown, and only if the task starts scenes;
    // in other cases the scene gets the sound by the ordinary way.
    if (task.StartScene && scene == Engine::curScene)
        scene->changeAmbientSoundNow(sound, task.SoundFlag, true);
    else
        scene->changeAmbientSound(sound);
    if (task.RememberAmbient) Engine::PrevAmbSound = sound;  // as if it played: entering won't start it anew
}

void ChangeScene(Task& task) {
    const std::string group = expanded(task.SceneFamily, task);
    Scene* to = findTarget(task, group);
    if (!to) return Engine::StopAllTasks();

    Scene* from = Engine::curScene;
    const bool stays = to == from;
    Engine::SceneChangeTask = &task;
    Engine::HidePopUp(HOVER);
    Engine::NewScene = to;
    // A stay keeps the room before: after A to B and then B to B, PrevScene is still A. Only when
    // there is none yet does the current room fill the place.
    if (!stays || !Engine::PrevScene) Engine::PrevScene = from;

    if (!stays) enter(task, *from, *to);
    const Item* way = task.Flow->Item;
    if (!stays && way && isExit(*way)) Effects::play("flecha");
    if (!stays && to->Name == "CUARTO_MAPA") Effects::play("papel");
    if (const Clip* entry = entryClip(task)) placeAt(entry, *to);
    pose(task, *to);
    // Started after the hero has been placed and posed, so the room's own start finds him where he
    // belongs.
    if (!stays && task.StartScene) to->Start(task.PlayAmbient);
    task.SortDepthsSoon();
    // A stay is over now. A real change remains open for watchScene, and without a fade the old
    // room is put away right here.
    if (stays)
        task.Finish();
    else if (!task.Fade || !Engine::SceneTransitions || Main::FastTesting)
        putPreviousSceneAway();
    Engine::NotifyEvent(SCENE, true);

    // With a group the target came from the group's own current scene. Otherwise the room entered
    // becomes current in its group, so that a later change by group leads back to it.
    if (!group.empty()) return;
    if (SceneGroup* family = Engine::FindSceneGroupOfScene(to->Name)) family->SetCurrent(to->Name);
}

void PerformScene(Task& task) {
    if (task.SubType == GOTO_SCENE || task.SubType == PREVIOUS_SCENE || task.SubType == CHANGE_ACTIVATED ||
        task.SubType == CHANGE_FAMILY)
        return ChangeScene(task);
    if (task.SubType == RESUME_SCENE_SOUND && Engine::curScene)
        Engine::curScene->playAmbientSound({}, false, true);
    if (task.SubType == CHANGE_SCENE_SOUND) changeSound(task);
    // Sound tasks end at once, and so does a SubType that is not handled above.
    task.Finish();
}

constexpr double almost = 1e-6;  // ten steps of 0.1 make 1

// The share of alpha that changes per frame. SLOW needs 20 frames and ULTRA_SLOW 100; an empty or
// unknown speed gets 0.1, which is ten.
double fadeStep(std::string_view speed) {
    if (speed == SLOW) return 0.05;
    if (speed == SUPER_SLOW) return 0.02;
    if (speed == ULTRA_SLOW) return 0.01;
    if (speed == FAST) return 0.15;
    if (speed == SUPER_FAST) return 0.25;
    return 0.1;
}

void fadeScenes(Task& task) {
    Clip* old = Engine::PrevScene ? Engine::PrevScene->Movie : nullptr;
    Clip* shown = Engine::curScene->Movie;
    // Nothing to fade, or the fade was completed in the frame before: the old room is put away and
    // the task ends.
    if (!old || old == shown || old->alpha() <= almost) {
        putPreviousSceneAway();
        return task.Finish();
    }
    const double step = fadeStep(task.FadeSpeed);
    old->setAlpha(old->alpha() - step);
    shown->setAlpha(shown->alpha() + step);
    // The new movie decides when the fade is done. With 0.15 it has 0.9 after six frames and
    // passes 1 in the seventh; then it is set to exactly 1 and the old one to 0, and the next call
    // finds that 0 and finishes.
    if (shown->alpha() < 1 - almost) return;
    shown->setAlpha(1);
    shown->setVisible(true);
    old->setAlpha(0);
}

// A change to another room ends in the next frame, or when it has faded in.
void watchScene(Task& task) {
    if (task.Fade && Engine::SceneTransitions)
        fadeScenes(task);
    else
        task.Finish();
}

void endScene(Task& task) {
    Engine::NotifyEvent(SCENE, true);
    task.SortDepthsSoon();
    // Sound subtypes never set SceneChangeTask, so their end must not clear the one that a running
    // room change holds.
    if (isOneOf(task.SubType, GOTO_SCENE, PREVIOUS_SCENE, CHANGE_ACTIVATED, CHANGE_FAMILY))
        Engine::SceneChangeTask = nullptr;
}

}  // namespace

const TaskTypes sceneTasks = {
    {.code = SCENE, .start = PerformScene, .watch = watchScene, .end = endScene, .turnsByItself = true},
};
