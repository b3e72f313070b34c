/*
 * Waits, strikes and waits again. OnFrame lets IsWaitOver count the time, Strike chooses the step
 * and sets the next wait, and Shoot fires, either at once or when the clip's event calls it. The
 * clock stands still outside the attack state, in the last act and during a lunge. While isComing
 * is set, the next strike is put off even if its wait is over.
 */
#include "game/fight/enemies/movement/MonsterAttack.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"
#include "game/fight/enemies/movement/IMonsterController.h"
#include "game/fight/enemies/movement/Lunges.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(MonsterAttack) {
    AUTHORED(steps, start, order, times, startsByItself, shotSounds);
    OPERATIONS(StartShot, StopShot, Shoot);
    NEEDS_RUN();
}

void MonsterAttack::OnEnabled() {
    monster = GetObject().FindAbove<IMonsterController>();
    lunges = monster->GetObject().Find<Lunges>();
    if (!shotSounds.empty()) {
        const std::string& sound = PickOne(shotSounds);
        monster->GetObject().ForEachBelow<IGunController>([&](IGunController& gun) { gun.sfxShot = sound; });
    }
    if (startsByItself) StartShot();
}

void MonsterAttack::StartShot() {
    if (steps.empty() || std::exchange(running, true)) return;
    struck = 0;
    isComing = false;
    // Starts at the last step so that the first strike in turn comes to step 0: with three steps,
    // (2 + 1) % 3 is 0.
    present = steps.size() - 1;
    elapsed = 0;
    wait = start.Draw(Chance());
}

void MonsterAttack::OnFrame() {
    if (!running || monster->state != IEnemyController::State::attack || monster->IsInLastAct()) return;
    if (lunges && lunges->IsLunging()) return;
    // A clip that was cut off before its event would otherwise block all further strikes.
    isComing = isComing && monster->IsPlaying(steps[present].clip);
    if (IsWaitOver() && !monster->IsFreeze() && !isComing) Strike();
}

// Take a wait of 2 seconds, level speed 1, and a slow to half after 1 second. Left adds half of
// each further second and is over after 3 in all; Whole halves the entire elapsed time and is over
// after 4. Next keeps the pace noted at the strike, so it still takes 2.
bool MonsterAttack::IsWaitOver() {
    const bool isFirst = struck == 0;
    const AttackStep& step = isFirst ? steps.front() : steps[present];
    const SlowedWait slowed = isFirst ? SlowedWait::Left : step.slowed;
    const float pace = monster->SlowedPace();
    if (!monster->IsFreeze() || step.countsInIce)
        elapsed += FrameDelta() * (slowed == SlowedWait::Left   ? pace
                                   : slowed == SlowedWait::Next ? paceAtStrike
                                                                : 1);
    const float counted = slowed == SlowedWait::Whole ? elapsed * pace : elapsed;
    return counted * monster->attackSpeedMulplierThisLevel >= wait;
}

void MonsterAttack::Strike() {
    // The end is noticed only when the wait after the last step is over; until then StartShot does
    // nothing.
    if (times >= 0 && struck >= times) return StopShot();
    ++struck;
    switch (order) {
        case Order::InTurn:
            present = (present + 1) % steps.size();
            break;
        case Order::Random:
            present = static_cast<size_t>(DrawBelow(static_cast<int>(steps.size())));
            break;
        case Order::Sides:
            present = monster->Position().x < 0 ? 0 : steps.size() - 1;
            break;
    }
    const AttackStep& step = steps[present];
    elapsed = 0;
    wait = step.then;
    paceAtStrike = monster->SlowedPace();
    isComing = monster->PlayClip(step.clip);
    if (!isComing) Shoot();  // otherwise its event does
}

void MonsterAttack::Shoot() {
    // Asked again here, because the monster may have begun to leave since the clip started.
    if (!monster->MayShoot() || steps.empty()) return;
    isComing = false;
    const AttackStep& step = steps[present];
    step.calls();
    const Object& armed = step.guns ? *step.guns : monster->GetObject();
    armed.ForEachBelow<IGunController>([](IGunController& gun) { gun.SetUpShot(); });
}

}  // namespace game
