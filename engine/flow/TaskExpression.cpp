#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Puts the right face on a character: a locked one first, then the one asked for, then the task's, then the
// one that it shows, then its usual one. `keep`: the face stays when the character next stands still.
void Task::ApplyExpression(std::string_view expression, bool keep, ::Item* item) {
    if (!item && !CharacterName.empty() && !(Type == WALK && SubType == CHARACTER)) {
        item = Engine::FindItem(CharacterName, this);
        if (!item) return Main::Log("3.El item : " + CharacterName + " NO EXISTE!!!!!!!!");
    }
    if (!item && Engine::curScene) item = Engine::curScene->CurCharacterItem;
    if (!item || !item->mc) return;

    Clip* clip = item->mc;
    if (!clip->child("mcCabeza")) clip = clip->find("mcGraph");
    if (!clip)
        return Main::Log(
            "FATAL ERROR !!!! EL mcGraph es UNDEFINED, seguro se ha creado un movie de nombre "
            "mcGraph en el character: " +
            item->mc->name() + " : entre a editar el movie y ejecute el comando: ScanGraph");

    std::string label(expression);
    bool store = keep;
    if (!item->LockedExpresion.empty()) {
        label = item->LockedExpresion;
        store = true;
    } else if (label.empty()) {
        label = Expresion.empty() ? clip->get(mark::Expresion).text() : Expresion;
        if (label.empty()) label = item->NormalExpresion;
        store = true;
    }
    if (store) clip->set(mark::Expresion, label);
    if (Clip* head = clip->child("mcCabeza"))
        (void)head->gotoAndStop(label);  // not every head has every face
    if (item->IsCharacter) Engine::NotifyEvent("APPLY_EXPRESION", false, item->MovieCharacter);
}
