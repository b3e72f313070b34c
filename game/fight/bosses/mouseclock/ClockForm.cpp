/*
 * Leads one form through its life: it flies to its place unharmed, can be hurt from then on, and
 * calls AttackOnce over and over while there is a target. Shots, skill hits and lost hit points go
 * on to the clock, which therefore has to be set before the form runs.
 */
#include "game/fight/bosses/mouseclock/ClockForm.h"

#include "game/fight/bosses/mouseclock/MouseClock.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ClockForm) { AUTHORED(appearSpeed); }

void ClockForm::Run() {
    IBossUnderlingController::Run();
    canBeDamaged = false;
}

void ClockForm::StartFight(Vec2 place) { StartRoutine(Fight(place)); }

Routine ClockForm::Fight(Vec2 place) {
    co_await MoveAtSpeed(appearSpeed, place);
    canBeDamaged = true;
    for (;; co_await NextFrame())
        if (Target()) co_await AttackOnce(place);
}

void ClockForm::ShootFrom(Object& mouse) {
    mouse.Get<Animator>().Play("Shoot");
    clock->ShootFrom(mouse.Position());
}

// Its mice have clips of their own.
void ClockForm::OnPaceChanged() {
    IBossUnderlingController::OnPaceChanged();
    GetObject().ForEachBelow<Animator>([this](Animator& one) { one.speed = animatorSpeed * Pace(); });
}

// ---- hits

void ClockForm::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    if (CanBeHarmed() && shot.style == IBulletInfo::BulletStyle::skill) clock->LoseBulletsTo(shot);
    IBossUnderlingController::SetUpHit(shot, posOfHit);
}

void ClockForm::TakeDamage(IBulletInfo* from, float hpLost) {
    static const Symbol cracked = "Cracked";
    IBossUnderlingController::TakeDamage(from, hpLost);
    myAnimator->SetBool(cracked, RatioCurrentHp() < 0.5f);
    // After the base class, because the clock reads the share of hit points that is left now.
    clock->OnHurt(*this, from);
}

// Lets the base class count as usual, then takes the number back and raises a flag instead. If 3
// becomes 4, it is set to 3 again; a second form only raises the same flag. MouseClock later adds
// one for the flag. Without a run there is nothing to count, but the form suffers all the same.
template <class Suffer>
void ClockForm::CountAsOne(Suffer suffer) {
    GamePlayManager* run = GamePlayManager::Current();
    const int before = run ? run->collectionInfo.numMonstersPoisoned : 0;
    suffer();
    if (!run || run->collectionInfo.numMonstersPoisoned == before) return;
    run->collectionInfo.numMonstersPoisoned = before;
    run->collectionInfo.boss06Poisoned = true;
}

void ClockForm::SetUpSlow(float time, float percentSpeedSlow) {
    CountAsOne([&] { IBossUnderlingController::SetUpSlow(time, percentSpeedSlow); });
}

void ClockForm::SetUpPoison(const IBulletInfo& shot, float timePoison, float damagePoison,
                            const Component* cloud) {
    CountAsOne([&] { IBossUnderlingController::SetUpPoison(shot, timePoison, damagePoison, cloud); });
}

void ClockForm::SetUpBurned(float timeBurned, float percentDamageBonus) {
    CountAsOne([&] { IBossUnderlingController::SetUpBurned(timeBurned, percentDamageBonus); });
}

}  // namespace game
