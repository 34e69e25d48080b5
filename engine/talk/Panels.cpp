/*
 * Turns a task's remark into text, time and speaker, hands these to ShowPopUp, and ends the task
 * once its time is up or its pop-up has been taken. ShowPanel starts a remark, ProcessPanelTimers
 * watches it frame by frame, and closePanel cuts it short. All three reach the engine's state
 * through panelOf, so the same code serves both pop-ups. A task is taken out of its slot before it
 * is finished, so whatever Finish reaches no longer finds it as the current one.
 */
#include <utility>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "stage/TextLayout.h"

// A panel is a remark that stays for as long as reading it takes. The main friend has one, and so have the
// free friends together.

namespace {

// The references lead straight to Engine's variables, so writing to task, time or shown through a
// const Panel changes the engine's state.
struct Panel {
    std::string_view popUp;
    const std::string& source;
    Task*& task;
    int& time;   // that it stays, in frames
    int& shown;  // frames so far; beyond its time when no time runs
};

Panel panelOf(bool second) {
    if (second)
        return {"mcPopUp2", Engine::LastPopUpSourceFreeFlow, Engine::PanelTaskFreeFlow,
                Engine::curDelayFreeFlow, Engine::curDelayTextoFreeFlow};
    return {"mcPopUp", Engine::LastPopUpSource, Engine::PanelTask, Engine::curDelay, Engine::curDelayTexto};
}

struct Speaker {
    const Item* item = nullptr;
    Clip* anchor = nullptr;
    std::string_view style;  // "A": the player's own character
};

// A direct child mcPanel wins over mcGraph; null when the clip has neither.
Clip* speakingPart(Clip* clip) {
    if (!clip) return nullptr;
    if (Clip* panel = clip->child("mcPanel")) return panel;
    return clip->find("mcGraph");
}

// The first setting found decides: a movie path, a character item, the player's character when no
// item is named, else the named item. That last case has no fallback to the item's whole clip, so
// without mcPanel or mcGraph the anchor stays null and ShowPanel takes the scene instead.
Speaker speakerOf(const Task& task) {
    const Scene* scene = Engine::curScene;
    const Item* hero = scene ? scene->CurCharacterItem : nullptr;
    if (!task.MovieName.empty())
        return {
            task.PanelKind == "A" ? hero : nullptr,  // he may be drawn in another clip
            ClipPath::eval(scene ? scene->Movie : nullptr, Engine::ExpandText(task.MovieName, &task)).clip(),
            ""};
    if (const Item* item = task.ItemCharacter) {
        Clip* part = speakingPart(item->mc);
        return {item, part ? part : item->mc.get(), hero && hero->ID == item->ID ? "A" : ""};
    }
    if (task.ItemName.empty()) {
        Clip* clip = scene ? scene->Personaje.get() : nullptr;
        Clip* part = speakingPart(clip);
        return {hero, part ? part : clip, "A"};
    }
    const Item* item = Engine::FindItem(task.ItemName, &task);
    return {item, item ? speakingPart(item->mc) : nullptr, ""};
}

// The task's own setting wins, then the item's, then that of the item's movie character. An empty
// result makes standIn take BOTTOM;CENTER.
std::string_view alignmentOf(const Task& task, const Item* speaker) {
    if (!task.PanelAligment.empty() || !speaker) return task.PanelAligment;
    if (!speaker->PanelAligment.empty() || !speaker->MovieCharacter) return speaker->PanelAligment;
    return speaker->MovieCharacter->PanelAligment;
}

// Something else has taken its pop-up, so that nobody can read it any more.
bool isGone(const Panel& panel) {
    return panel.task && panel.task->State == Task::Running && panel.source != PANEL;
}

// Without a current task nothing happens, so a second call has no effect. The task must outlive
// Finish, since its Flow is read afterwards.
void closePanel(bool second, bool endFriend) {
    const Panel panel = panelOf(second);
    Task* task = std::exchange(panel.task, nullptr);
    if (!task) return;
    task->Finish();
    Engine::HidePopUps(second);
    panel.shown = panel.time + 1;
    if (endFriend) Engine::FinishFriend(task->Flow);
}

}  // namespace

// Gives the whole figure rather than its mcPanel, because Speech looks for heads and mouths inside
// it.
Clip* speakerOfPanel(const Task& task) {
    const Speaker speaker = speakerOf(task);
    if (speaker.item) return speaker.item->mc;
    return speaker.anchor && speaker.anchor->name() == "mcPanel" ? speaker.anchor->parent() : speaker.anchor;
}

// At speed 1, which also stands in for values outside 0 to 2, 12 characters give (168 + 5) / 10 =
// 17, plus 50, so 67 frames. The 5 rounds to the nearest frame.
int Engine::GetReadingDelay(std::string_view text) {
    constexpr int tenthsPerCharacter[] = {9, 14, 22};
    const int speed = Engine::TextTime >= 0 && Engine::TextTime <= 2 ? Engine::TextTime : 1;
    const int characters = stage::characterCount(Engine::ExpandText(text).text());
    return 50 + (characters * tenthsPerCharacter[speed] + 5) / 10;
}

void Engine::ShowPanel(Task* task) {
    const bool second = task->Flow->FreeFlow;
    const Panel panel = panelOf(second);
    Task* replaced = std::exchange(panel.task, nullptr);
    // Showing the current task again must not finish it.
    if (replaced && replaced != task) replaced->Finish();
    panel.task = task;

    const std::string text = Engine::ExpandText(task->Text, task).text();
    panel.time = text.empty() ? 0 : task->Duration > 0 ? int(task->Duration) : GetReadingDelay(text);
    panel.shown = task->SubType == ASYNC ? panel.time + 1 : 0;  // that one stays until something removes it

    Speaker speaker = speakerOf(*task);
    if (!speaker.anchor) {
        speaker.anchor = Engine::curScene ? Engine::curScene->Movie.get() : nullptr;
        Main::Log("NO HAY SPEAKER, SE USARA LA MISMA ESCENA COMO SPEAKER!!!!!");
    }
    if (!task->PanelKind.empty()) speaker.style = task->PanelKind;
    // Only style "A" fixes the rounding here; otherwise ShowPopUp works it out from the task and
    // the anchor.
    const std::optional<bool> rounded = speaker.style == "A" ? std::optional(true) : std::nullopt;
    ShowPopUp(text, speaker.anchor, PANEL, speaker.style, task, rounded, second,
              alignmentOf(*task, speaker.item));
}

void Engine::ProcessPanelTimers() {
    for (const bool second : {false, true}) {
        const Panel panel = panelOf(second);
        if (!panel.task && !isShown(Main::child(panel.popUp))) continue;
        if (!isGone(panel)) {
            if (panel.shown < panel.time) return;
            if (panel.shown > panel.time) continue;
            // A panel that is gone skips this, because the pop-up may now show something else.
            // HidePopUp also pushes the count past the time, so the equal case isn't met again in
            // the next frame.
            HidePopUp(PANEL, second);
        }
        if (Task* task = std::exchange(panel.task, nullptr))
            task->Finish();
        else if (!second)
            RefreshCaption();
    }
}

void Engine::ClosePanel(bool endFriend) { closePanel(false, endFriend); }

void Engine::ClosePanelFreeFlow(bool endFriend) { closePanel(true, endFriend); }
