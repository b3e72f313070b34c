/*
 * Sends the pet out to power-ups and back again. Act looks for an item on each step and gives way
 * to Fetch when there is one; Fetch flies there, collects it, celebrates with Burn or ShootFaster
 * and ends with ComeBack. During that trip canFollow is off and the gun is paused, except for the
 * quick fire, and Fetch restores both at its end. Apart from this, a pet with a fire hole counts
 * the bosses that its gun kills.
 */
#include "game/fight/pets/gifts/PetCollector.h"

#include "engine/motion/Smooth.h"
#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/bosses/mouseclock/ClockForm.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/combat/effects/areas/FireHoleController.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(PetCollector) {
    AUTHORED(speedCollectPowerUp, findTargetController, myCollider, timeShot, fireHole,
             basicDurationOfFireHole, additionalDurationOfFireHole);
}

void PetCollector::Arm() {
    if (fireHole) Gun()->callbackKillEnemy.Set(this, [this](IEnemyController& dead) { CountBoss(dead); });
}

void PetCollector::Forget() {
    if (myFireHole) myFireHole->SelfDestruction();
    powerUpLocked = nullptr;
}

void PetCollector::StartAttack() {
    IPetController::StartAttack();
    StartRoutine(Act());
}
void PetCollector::PauseAttack() {
    if (myFireHole) myFireHole->PutOut();
    IPetController::PauseAttack();
}
void PetCollector::StopAttack() {
    // ShootFaster resets the multiplier only after its loop, so a stop that comes earlier needs it
    // done here.
    Gun()->ResetAttackSpeedMultiplier();
    IPetController::StopAttack();
    if (!myFireHole) return;
    // It takes up its work as soon as its fire is out, whether or not the ship is back.
    myFireHole->PutOut();
    After(0.1f, [this] { SetUpFly(); });
}

// ---- there and back

Routine PetCollector::Act() {
    for (;; co_await NextStep()) {
        if (IsSilent()) continue;
        // An item once locked is kept while it is active; the search runs only without one. It may
        // find nothing, hence the second question below.
        if (!HasItem()) powerUpLocked = findTargetController->FindTarget();
        if (HasItem()) co_await Fetch();
    }
}

Routine PetCollector::Fetch() {
    Gun()->PauseShot();
    canFollow = false;
    bool isTaken = false;
    // HasItem is asked again after each wait and before TakeItem, which reads powerUpLocked
    // unchecked. If the item goes away on the way there, isTaken stays false and the pet comes
    // home without celebrating.
    for (velocity = {}; HasItem() && !isTaken; isTaken = HasItem() && TakeItem()) {
        FlyTo(powerUpLocked->Position());
        co_await NextStep();
    }
    if (isTaken && !IsSilent()) co_await (fireHole ? Burn() : ShootFaster());
    co_await ComeBack();
    canFollow = true;
    Gun()->ResumeShot();
}

Routine PetCollector::ComeBack() {
    constexpr float near = 0.1f;
    // Also ends when objFollow is gone, so the pet isn't left waiting for a place that no longer
    // exists.
    for (velocity = {}; objFollow && Distance(Position(), objFollow->Position()) > near;) {
        FlyTo(objFollow->Position());
        co_await NextStep();
    }
}

void PetCollector::FlyTo(Vec2 goal) {
    // The smoothing time shrinks with the way that is left: at speed 12, 6 units give 0.5 seconds
    // and 3 units give 0.25.
    const float seconds = Distance(Position(), goal) / speedCollectPowerUp;
    SetPosition(Smoothed(Position(), goal, velocity, seconds, unlimited, FrameTime::step));
}

bool PetCollector::TakeItem() {
    const GamePlayManager* run = GamePlayManager::Current();
    auto* item = powerUpLocked->Find<ItemController>();
    return run && run->Ship() && item && item->Area().Overlaps(myCollider->Area()) &&
           item->Collect(*run->Ship());
}

// ---- its joy

Routine PetCollector::ShootFaster() {
    Gun()->SetAttackSpeedMultiplier(10);
    Gun()->ResumeShot();
    for (float time = 0; time < timeShot && !IsSilent(); time += FrameTime::step) co_await NextStep();
    Gun()->ResetAttackSpeedMultiplier();
    // Keeps the gun silent on the way back; Fetch resumes it after ComeBack.
    Gun()->PauseShot();
}

Routine PetCollector::Burn() {
    // A local of the coroutine, so the pointer to it stays valid during the wait below, but not
    // after the routine has ended.
    IBulletInfo shot;
    shot.Init(*Gun(), nullptr);
    myFireHole =
        static_cast<FireHoleController*>(ExplosionManager::CreateExplosion(fireHole, Position(), &shot));
    // With the default values and five power-ups collected, it burns for 2 + 0.3 * 5 = 3.5
    // seconds.
    myFireHole->BurnFor(basicDurationOfFireHole +
                        additionalDurationOfFireHole * static_cast<float>(powerUpCollected));
    while (myFireHole) co_await NextStep();
}

// A boss of many forms is beaten with the last of them.
void PetCollector::CountBoss(IEnemyController& killed) const {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run || !killed.IsBoss() || (host && host->isPartner)) return;
    const BossHealthBarController* bar = run->bossHealthBar.Get();
    // A ClockForm that falls while the bar still has hit points isn't counted; at 0, or without a
    // bar, it is.
    if (dynamic_cast<ClockForm*>(&killed) && bar && bar->GetCurrentHp() > 0) return;
    ++run->collectionInfo.bossKilledByDevilHartCount;
}

}  // namespace game
