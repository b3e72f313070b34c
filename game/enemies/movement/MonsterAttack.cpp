/*
 * Counts down the waits between a monster's attacks, picks the next step and lets its guns fire.
 * StartShot sets the first wait, OnFrame measures it and calls Strike, which picks the step.
 * Strike leaves the firing to the event of a clip, which calls Shoot, or calls Shoot itself when
 * there is no such clip.
 */
#include "game/enemies/movement/MonsterAttack.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"
#include "game/enemies/movement/IMonsterController.h"
#include "game/enemies/movement/Lunges.h"
#include "game/guns/base/IGunController.h"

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
    if (std::exchange(running, true) || steps.empty()) return;
    struck = 0;
    // Strike goes one on before it fires, so from the last step the order InTurn begins with step
    // 0.
    present = steps.size() - 1;
    elapsed = 0;
    wait = start.Draw(Chance());
}

void MonsterAttack::OnFrame() {
    if (!running || monster->state != IEnemyController::State::attack || monster->IsFreeze()) return;
    if (lunges && lunges->IsLunging()) return;
    // A slow stretches the whole wait between two attacks, but of the first wait only what is left.
    const bool isFirst = struck == 0;
    // With a wait of 2, an attack speed of 1 and a pace of 0.5, a later attack takes 4 seconds,
    // even if the slow came halfway. The first wait, slowed after 1.5 seconds, needs only 1 second
    // more.
    elapsed += FrameDelta() * (isFirst ? monster->Pace() : 1);
    if (elapsed * monster->attackSpeedMulplierThisLevel * (isFirst ? 1 : monster->Pace()) >= wait) Strike();
}

void MonsterAttack::Strike() {
    // A negative number of times sets no limit.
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
    if (monster->PlayClip(step.clip)) return;  // its event fires
    Shoot();
}

void MonsterAttack::Shoot() {
    // A clip may call this after the monster has left its attack.
    if (monster->state != IEnemyController::State::attack || steps.empty()) return;
    const AttackStep& step = steps[present];
    step.calls();
    const Object& armed = step.guns ? *step.guns : monster->GetObject();
    armed.ForEachBelow<IGunController>([](IGunController& gun) { gun.SetUpShot(); });
}

}  // namespace game
