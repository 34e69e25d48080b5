/*
 * Holds a dialog option's text and shows its remarks in turn as pop-ups.
 */
#include "engine/ui/DialogOption.h"

#include "engine/core/Engine.h"
#include "engine/model/ClipMarks.h"
#include "engine/model/Scene.h"

DialogOption::DialogOption(Block* parent, std::string_view text, std::string_view next, bool onlyOnce)
    : TranslatedText(text), Parent(parent), NextBlock(next), OnlyOnce(onlyOnce) {}

void DialogOption::sayNextRemark() {
    if (Remarks.empty()) return;
    // Remarks count from 1: with three, 0 leads to 1, 2, 3, then 1 again.
    curRemark = curRemark % Remarks.count() + 1;
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    Engine::ShowPopUp(Remarks[curRemark], hero ? hero->find("mcGraph") : nullptr, PANEL);
}
