/*
 * Builds a choice and says its remarks in turn, in a bubble over the current character.
 */
#include "engine/talk/DialogOption.h"

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

DialogOption::DialogOption(Block* parent, std::string_view text, std::string_view next, bool onlyOnce)
    : TranslatedText(text), Parent(parent), NextBlock(next), OnlyOnce(onlyOnce) {}

void DialogOption::sayNextRemark() {
    if (Remarks.empty()) return;
    // Remarks count from 1: with three of them curRemark runs 0, 1, 2, 3 and then 1 again.
    curRemark = curRemark % Remarks.count() + 1;
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    Engine::ShowPopUp(Remarks[curRemark], hero ? hero->find("mcGraph") : nullptr, PANEL);
}
