/*
 * Runs tasks that act on characters: activation, scene, walking alias, drawing order, proximity
 * and freezing. A CHARACTER task first looks for a Person, by name, by the item that the task
 * holds, or as the current hero; an empty name ends the task there. Engine::ActivatedScene is then
 * set for that person before the SubType picks what to do, because activation reads it. Depending
 * on the task, a Person holds one item or those of several scenes, so the actions loop over them.
 */
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// Who is where, and in front of whom.

namespace {

// A character is one person with a clip, and an item, in each scene where he may be.
struct Person {
    std::string name;  // of his clips
    std::vector<Item*> items;
};

// Without an item or a clip the Person has an empty name, which PerformCharacter takes as nobody.
Person onlyIn(Item* item) { return item && item->mc ? Person{item->mc->name(), {item}} : Person{}; }

// The name is kept even when no item matches, so the task still goes on with it.
Person everywhere(const std::string& name) {
    Person person{name, {}};
    for (Item* item : Engine::Items)
        if (item->mc && item->mc->name() == name) person.items.push_back(item);
    return person;
}

Person whereHeIs(const std::string& name) {
    const Scene* scene = Engine::SceneOfCharacter(name);
    if (!scene) {
        Main::Log("FATAL ERROR!!!!....No se encontró el caracter: " + name + " en las escenas del juego");
        return {};
    }
    const Person person = onlyIn(itemOf(childOf(scene->Movie, name)));
    if (person.items.empty())
        Main::Log("FATAL ERROR!!!!....La escena activada: " + scene->Name + " no tiene el movie: " + name);
    return person;
}

Person findPerson(Task& task) {
    if (!task.CharacterMovieName.empty()) {
        const std::string name = Engine::ExpandText(task.CharacterMovieName, &task).text();
        if (task.AllWithClip) return everywhere(name);
        const Person person = whereHeIs(name);
        // The found item is remembered in the task; the search by AllWithClip leaves ItemCharacter
        // as it was.
        if (!person.items.empty()) task.ItemCharacter = person.items[0];
        return person;
    }
    if (task.ItemCharacter) return onlyIn(task.ItemCharacter);
    // Only the two ordering tasks fall back on the hero; others without a name or item find
    // nobody.
    const bool hero = task.SubType == ALWAYS_FORWARD || task.SubType == ALWAYS_BACKWARD;
    return hero && Engine::curScene ? onlyIn(Engine::curScene->CurCharacterItem) : Person{};
}

void setWalkAlias(const Person& person, const std::string& alias) {
    MovieCharacter* character = Engine::FindMovieCharacter(person.name);
    if (!character) return;
    // The alias must be set first, so that the labels are detected with the new one.
    character->WalkAlias = alias;
    if (character->CurMovie) Engine::DetectWalkLabels(character, character->CurMovie);
}

void keepInFront(const Person& person, bool on) {
    Engine::CharacterAlwaysForward = on;
    // Forward and backward exclude each other, so the opposite is cleared even when this one is
    // switched off.
    for (Item* item : person.items) item->AlwaysForward = on, item->AlwaysBackward = false;
}

void keepBehind(const Person& person, bool on) {
    Engine::CharacterAlwaysBackward = on;
    for (Item* item : person.items) item->AlwaysBackward = on, item->AlwaysForward = false;
}

void activate(const Person& person) {
    if (!Engine::curScene || !childOf(Engine::curScene->Movie, person.name))
        return Main::Log("FATAL ERROR!!!!!!! ...... No se puede activar al caracter :" + person.name +
                         " porque no está en la escena, el juego se detendrá");
    if (!Engine::ActivatedScene)
        return Main::Log("Se quiere activar un character que no existe: " + person.name);

    const Clip* hero = Engine::ActivatedScene->Personaje;
    // Copied before ChangeCharacter runs, since the comparison below needs the hero of before the
    // change.
    const std::string before = hero ? hero->name() : "";
    for (Item* item : person.items)
        if (item->Scene) item->Scene->ChangeCharacter(item->ID, true);
    // Going from A to B, the scenes whose hero is still A have him deactivated. If the name is the
    // same, this is skipped.
    if (before != person.name) {
        for (Scene* scene : Engine::Scenes)
            if (scene->Personaje && scene->Personaje->name() == before) scene->deactivateCharacter();
    }
    Inventario::refresh();
}

void moveToScene(Task& task, const Person& person) {
    Engine::MoveCharacterToScene(person.name, Engine::ExpandText(task.SceneName, &task).text(),
                                 task.RefreshTerrain(), task.ShowRelocated);
    // Looked up after the move, so that the expression goes to the item he has then.
    const MovieCharacter* character = Engine::FindMovieCharacter(person.name);
    if (character && character->CurItem) task.ApplyExpression({}, false, character->CurItem);
}

void PerformCharacter(Task& task) {
    const Person person = findPerson(task);
    if (person.name.empty()) return task.Finish();
    Engine::ActivatedScene = Engine::SceneOfCharacter(person.name);

    // Any other value than START switches off.
    const bool on = task.val.text() == START;
    if (task.SubType == WALK_ALIAS) setWalkAlias(person, task.val.text());
    if (task.SubType == ALWAYS_FORWARD) keepInFront(person, on);
    if (task.SubType == ALWAYS_BACKWARD) keepBehind(person, on);
    if (task.SubType == ACTIVATE) activate(person);
    if (task.SubType == SET_SCENE) moveToScene(task, person);
    task.Finish();
    task.SortDepthsSoon();
}

void takePerson(Task& task) {
    // ACTIVATE carries the name in its value; findPerson looks for it in CharacterMovieName.
    if (task.SubType == ACTIVATE) task.CharacterMovieName = task.val.text();
    task.pRefreshTerrain = true;
}

// ---- What no room uses yet ----

// Puts a character before or behind one clip of his scene: the two change places.
void PerformCharacterPosition(Task& task) {
    const Item* character = task.ItemCharacter ? task.ItemCharacter : Engine::curScene->CurCharacterItem;
    const Scene* scene = task.ItemCharacter ? task.ItemCharacter->Scene : Engine::curScene;
    Clip* own = character ? character->mc : nullptr;
    Clip* other = scene && !task.MovieName.empty() ? scene->Movie->child(task.MovieName) : nullptr;
    // Indexes can be compared, and children swapped, only under one parent.
    if (own && other && own->parent() == other->parent()) {
        // With own at index 2 and other at 5, above is -3: FRONT swaps them, BACK leaves them.
        // Repeating FRONT then gives 3 and changes nothing.
        const int above = own->parent()->indexOf(own) - own->parent()->indexOf(other);
        if ((task.SubType == FRONT && above < 0) || (task.SubType == BACK && above > 0))
            own->parent()->swapChildren(own, other);
    }
    task.Finish();
    task.SortDepthsSoon();
}

void PerformProximity(Task& task) {
    MovieCharacter* character =
        task.CharacterMovieName.empty()
            ? nullptr
            : Engine::FindMovieCharacter(Engine::ExpandText(task.CharacterMovieName, &task).text());
    // These two switch the check as a whole; the CHARACTER_ ones below need a character that was
    // found.
    if (task.SubType == ENABLED) Engine::CheckProximity = true;
    if (task.SubType == DISABLED) Engine::CheckProximity = false;
    if (character && task.SubType == CHARACTER_ENABLED) character->ProcessProximity = true;
    if (character && task.SubType == CHARACTER_DISABLED) character->ProcessProximity = false;
    task.Finish();
}

// A frozen character keeps his stance.
void PerformFreeze(Task& task) {
    Item* item = task.ItemCharacter;
    // Without a CharacterName the current hero is taken, even over the task's own item.
    if (task.CharacterName.empty() && Engine::curScene) item = Engine::curScene->CurCharacterItem;
    if (item && task.SubType == START) item->Frozen = true;
    if (item && task.SubType == END) item->Frozen = false;
    task.Finish();
}

}  // namespace

const TaskTypes peopleTasks = {
    {.code = CHARACTER, .start = PerformCharacter, .made = takePerson},
    // No room uses these yet.
    {.code = CHARACTER_POSITION, .start = PerformCharacterPosition},
    {.code = PROXIMITY, .start = PerformProximity},
    {.code = FREEZE, .start = PerformFreeze},
};
