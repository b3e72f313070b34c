/*
 * Answers yes or no from the state of the run, the ship and whoever asks, and changes nothing.
 * Checks that are given only a fighter or an item look up the current run and say no without one,
 * except for guns in the menu; the others get the run from their caller. Two helpers hold the
 * common part: a ship that flies, and play without pause, change of ship or change of stage.
 */
#include "game/fight/run/CheckLogicGamePlay.h"

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Interface.h"
#include "game/core/Names.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game::CheckLogicGamePlay {

using Run = GamePlayManager;

static bool ShipFlies(const Run& run) { return run.Ship() && run.Ship()->IsFlying(); }
static bool IsPlayed(const Run& run) {
    return run.currentState == Run::State::play && run.currentSubState == Run::SubState::none &&
           !run.isChangingStage;
}

bool CanAttack(const IGunController& gun) {
    if (Scenes::Current().Name() == SceneName::mainMenu) return true;
    const Run* run = Run::Current();
    // After a victory currentState turns to endgame only when the last scene is over, so this
    // alone doesn't stop guns during it.
    return run && run->currentState != Run::State::endgame && !run->isChangingStage &&
           gun.state == IGunController::State::shot && gun.canShot;
}

// A change of stage doesn't matter here: what lies about can still be taken.
bool CanCollectItem(const ItemController& item) {
    const Run* run = Run::Current();
    return run && item.IsActive() && item.canBeCollected && ShipFlies(*run) &&
           (run->currentState == Run::State::play || run->plan.mode == GamePlayMode::Tutorial);
}

bool CheckIncreaseTimeScaleNow(const Run& run) {
    // A tween that runs, such as the one after a pause, is left to finish first.
    return IsPlayed(run) && !run.timeScaleManager->IsTweeningTimeScale() && ShipFlies(run);
}

// With isPartner or isMountInterChange set, even a ship in state die counts.
bool CheckCanAddScoreBonus(const Run& run) {
    const IMountController* ship = run.Ship();
    return ship && !run.IsEnding() &&
           (ship->isPartner || ship->isMountInterChange ||
            ship->currentState != IMountController::State::die);
}

// IsPlayed is false during a pause, so a second one can't be opened on top.
bool CheckCanPause(const Run& run) {
    return IsPlayed(run) && !run.plan.isLesson && ShipFlies(run) && !run.noPause;
}

// currentState isn't asked: a finger counts before play has begun, too.
bool CheckCanLetTouchDownInGame(const Run& run, const Finger& finger) {
    return !Interface::Current().IsTaken(finger.index) && run.currentSubState == Run::SubState::none &&
           !run.isChangingStage;
}

bool CanBeSetUpSkill(const IMountController& ship) {
    const Run* run = Run::Current();
    return run && ship.isInstalled && ship.canTouch && ship.IsFlying() && IsPlayed(*run);
}

bool CheckCanBeCollided(const IMountController& ship) {
    const Run* run = Run::Current();
    // IsEnding() holds from the first SetUpEndGame, so the ship can't be hit during the last scene
    // either.
    return run && !run->IsEnding() && !run->isChangingStage && !run->isBossDying && ship.IsFlying() &&
           !ship.IsImmortal();
}

bool CheckCanBurningLife(const IMountController& ship) {
    const Run* run = Run::Current();
    return run && ship.hp > 0 && ship.IsFlying() && !run->isChangingStage && !run->isBossDying &&
           (run->currentState == Run::State::play || run->currentSubState == Run::SubState::none);
}

bool CheckCanCountDownTimeOfPartner(const IMountController& ship) {
    const Run* run = Run::Current();
    return run && ship.IsFlying() && !run->isChangingStage && !run->isBossDying;
}

// Unlike for collisions, a dying boss doesn't matter here.
bool CheckCanGetItemPowerUpAttack(const IMountController& ship) {
    const Run* run = Run::Current();
    return run && ship.IsFlying() && !run->isChangingStage && !run->IsEnding();
}

}  // namespace game::CheckLogicGamePlay
