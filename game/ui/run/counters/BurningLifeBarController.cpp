/*
 * Drains the life of the ship in play while burning is switched on, and shows what is left as a
 * share of the value given to Install. SetHp moves the bar for callers and for OnFrame alike, and
 * the alarm is judged by the bar, not by the ship. Until Install has accepted a value above zero,
 * SetHp is ignored and nothing burns.
 */
#include "game/ui/run/counters/BurningLifeBarController.h"

#include "engine/motion/Smooth.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(BurningLifeBarController) { AUTHORED(imgProgress, aura, speedBurningLife); }

void BurningLifeBarController::OnCreated() {
    RunPanel::OnCreated();
    aura->SetActive(false);
}

void BurningLifeBarController::Install(float hp) {
    if (IsDisabledForever() || isInstalled || hp <= 0) return;
    isInstalled = true;
    maxHp = hp;
    SetHp(hp, true);
}

void BurningLifeBarController::SetHp(float hp, bool setNow) {
    if (!IsActive() || !isInstalled) return;
    // Install refuses zero and less, so maxHp can divide here. Life above it shows as a full bar.
    const float percent = Clamp01(hp / maxHp);
    filling.Kill();
    const auto fill = [this](double to) {
        imgProgress->Set(static_cast<float>(to));
        CheckAlert();
    };
    if (setNow) return fill(percent);
    filling = Count(this, imgProgress->Value(), percent, 0.1f, fill);
}

void BurningLifeBarController::CheckAlert() {
    constexpr float alarming = 0.2f;
    // With a maxHp of 10 the alarm starts below 2 points.
    aura->SetActive(imgProgress->Value() < alarming);
}

void BurningLifeBarController::OnFrame() {
    RunPanel::OnFrame();
    const GamePlayManager* run = GamePlayManager::Current();
    IMountController* ship = run ? run->Ship() : nullptr;
    if (!isBurning || !isInstalled || !ship) return;
    if (CheckLogicGamePlay::CheckCanBurningLife(*ship))
        ship->hp = std::max(ship->hp - speedBurningLife * FrameDelta(), 0.0f);
    SetHp(ship->hp, true);
    if (ship->hp <= 0) ship->SetUpDie();  // asked again where nothing could hurt it when it burned out
}

}  // namespace game
