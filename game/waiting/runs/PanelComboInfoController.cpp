/*
 * Counts kills that follow each other closely and tells listeners when the count grows or lapses.
 * Install hooks it to the run and has to precede StartCount; from then on each kill restarts a
 * clock that OnStep advances.
 */
#include "game/waiting/runs/PanelComboInfoController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Label.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(PanelComboInfoController) { AUTHORED(txtQuantity, timeOver); }

void PanelComboInfoController::Install() {
    GamePlayManager* run = GamePlayManager::Current();
    // Without a run the exchange is not reached, so such a call does not use up the installation.
    if (!run || std::exchange(isInstalled, true)) return;
    SetCombo(0);
    run->callbackManager.callbackEnemyDie.Add(this, [this] { SetDataAndShow(); });
    run->callbackManager.callbackEndGame.Add(this, [this] { StopCount(); });
}

void PanelComboInfoController::StartCount() {
    if (isCounting) return;
    isCounting = isInstalled && IsActive() && !IsDisabledForever();
    tmpCountTime = 0;
}

void PanelComboInfoController::StopCount() {
    if (!std::exchange(isCounting, false)) return;
    // Listeners are dropped first: the end of the count is not reported to them as a broken combo.
    callbackIncrease.Clear();
    callbackDecrease.Clear();
    Hide();
    isInstalled = false;  // nobody can bring it back
}

void PanelComboInfoController::SetDataAndShow() {
    if (!isCounting) return;
    tmpCountTime = 0;
    SetCombo(numCombo + 1);
    PunchScale(*txtQuantity, {0.25f, 0.25f}, 0.2f, 1);
    if (!IsShown()) Show();
    callbackIncrease();
}

void PanelComboInfoController::OnStep() {
    // With a limit of 2 seconds, kills at 0, 1.9 and 3.8 make a combo of 3, which lapses just
    // after 5.8.
    if (!isCounting || numCombo == 0) return;
    tmpCountTime += FrameTime::step;
    if (tmpCountTime <= timeOver) return;
    SetCombo(0);
    Hide();
    callbackDecrease();
}

void PanelComboInfoController::SetCombo(int to) {
    numCombo = to;
    txtQuantity->SetText(std::to_string(to));
}

}  // namespace game
