/*
 * Gives a living monster a trail from the pool and lets go of it when the monster is returned.
 * OnFrame takes a new one whenever there is none and the wait is over; OnStruck can blow it away
 * and sets that wait.
 */
#include "game/fight/enemies/tricks/DragsTrail.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

DESCRIBE(DragsTrail) {
    AUTHORED(monster, trailPrefab, trailPlaceHolder, fearsSkills);
    NEEDS_RUN();
}

void DragsTrail::OnEnabled() {
    trail = nullptr;
    timeCheckAction = 0;
    if (fearsSkills) monster->onStruck.Set(this, [this](IBulletInfo& shot) { OnStruck(shot); });
}

void DragsTrail::OnReturned() {
    if (trail) trail->LetGo();
}

void DragsTrail::OnFrame() {
    using enum IEnemyController::State;
    if (trail || monster->state == none || monster->state == die) return;
    if (timeCheckAction > 0) {
        timeCheckAction -= FrameDelta();
        return;
    }
    trail = &Pool::Named(PoolName::effectOfEnemy)
                 .Take(trailPrefab, trailPlaceHolder->Position())
                 .Get<TrailController>();
    trail->Follow(*trailPlaceHolder);
}

void DragsTrail::OnStruck(const IBulletInfo& shot) {
    if (trail && shot.style == IBulletInfo::BulletStyle::skill) trail->BlowAway();
    // Any hit counts here, not just a skill, and starts the full second anew while there is no
    // trail.
    if (!trail) timeCheckAction = 1;
}

}  // namespace game
