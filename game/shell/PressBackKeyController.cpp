/*
 * Keeps a stack of what the back key can close, oldest first, and runs the newest action on a
 * press. Put hands out a hold; once that is dropped the entry counts as closed, and Tidy erases it
 * at the next press or Count. GoHome works through the same stack by itself, with a wait after
 * each step, until nothing or only the home screen's entry is left.
 */
#include "game/shell/PressBackKeyController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

PressBackKeyController::PressBackKeyController(World& ofWorld) : world(ofWorld) {
    world.Get<Input>().back.Add([this] { Press(); });
}

void PressBackKeyController::Tidy() {
    std::erase_if(entries, [](const auto& entry) { return !entry->open; });
}

Hold PressBackKeyController::Put(std::function<void()> action, bool asksToQuit) {
    return entries.emplace_back(new Entry{std::move(action), asksToQuit})->open.Take();
}

size_t PressBackKeyController::Count() {
    Tidy();
    return entries.size();
}

bool PressBackKeyController::IsOnHomeScreen() { return Count() == 1 && entries.front()->asksToQuit; }

// ---- the key

void PressBackKeyController::Press() {
    Tidy();
    if (world.time.realNow < readyAt || ignored || entries.empty() || goingHome ||
        LoadingCanvas::Instance().IsShowing() || ScreenOverlayCanvasManager::Instance().IsVisible())
        return;
    constexpr double pause = 0.2;
    // A press at 10.00 with a frame of 0.02 seconds makes the next one count from 10.22 on, so a
    // hasty double press closes one thing, not two.
    readyAt = world.time.realNow + pause + FrameTime::realFrame;
    RunTop();
}

void PressBackKeyController::RunTop() {
    const auto top = entries.back();  // its action usually removes it
    // One that fails must not keep the player from what is below.
    if (!Guarded("in what the back key does", top->action)) top->open.LetGo();
}

Routine PressBackKeyController::NavigateToHomeScreen(std::function<void()> then) {
    goingHome.Stop();
    return goingHome = world.routines.Start(GoHome(this, std::move(then)));
}

Routine PressBackKeyController::GoHome(PressBackKeyController* self, std::function<void()> then) {
    const auto isThere = [self] { return self->Count() == 0 || self->IsOnHomeScreen(); };
    Hold cover;
    if (!isThere()) cover = PopupManager::Instance().ShowPopupLoading();
    constexpr int patience = 5;  // a result first hurries, then leaves
    int tries = 0;
    while (!isThere()) {
        const auto top = self->entries.back();
        // An entry that asks about quitting can lie above others. It is let go without being run,
        // so that going home does not raise the question.
        if (top->asksToQuit)
            top->open.LetGo();
        else
            self->RunTop();
        co_await RealSeconds(0.35);
        // One that does not close itself would keep the player here for ever.
        tries = self->Count() > 0 && self->entries.back() == top ? tries + 1 : 0;
        // After five waits of 0.35 seconds with the same entry on top, 1.75 in all, it is let go
        // by force. A new top sets the count back to 0.
        if (tries < patience) continue;
        top->open.LetGo();
        tries = 0;
    }
    cover = {};
    co_await NextFrame();
    if (then) then();
}

}  // namespace game
