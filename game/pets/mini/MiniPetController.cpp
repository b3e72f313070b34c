/*
 * Flies a small pet along the way its ship has taken and fires gunOne. Install binds it to the
 * ship and a target, SetUpRevive starts the gun and the noting of the way, and HideAndWaitToRevive
 * ends both. In each frame CheckGetPath may add a point to paths, and the pet glides towards the
 * oldest one there.
 */
#include "game/pets/mini/MiniPetController.h"

#include "engine/motion/Smooth.h"
#include "game/combat/effects/EffectManager.h"
#include "game/guns/base/IGunController.h"
#include "game/guns/base/InElement.h"
#include "game/team/IMountController.h"

namespace game {

DESCRIBE(MiniPetController) { AUTHORED(gunOne, effDiePrefab, deltaMove); }

void MiniPetController::Install(IMountController& ship, float damageOfGun, float atkSpeedOfGun,
                                Object& target, int distance) {
    if (isInstalled) return;
    isInstalled = true;
    host = &ship;
    element = ship.element;
    defaultTarget = &target;
    distanceToTarget = distance;
    ShowInElement(GetObject(), element);
    gunOne->SetElementOfBullet(element);
    gunOne->Install(&ship, 1);
    gunOne->SetBasic(GunValue::attackSpeed, atkSpeedOfGun);
    // Last, because it ends in SetInfoAgain: by then the attack speed is set as well as the
    // damage.
    SetDamageFromHostAgain(damageOfGun);
}

void MiniPetController::SetDamageFromHostAgain(float damage) {
    gunOne->SetBasic(GunValue::damage, damage);
    gunOne->SetInfoAgain();
}

// ---- with its ship

void MiniPetController::SetUpSilent() { gunOne->PauseShot(); }
void MiniPetController::SetUpFinishSilent() { gunOne->ResumeShot(); }

void MiniPetController::SetUpRevive() {
    if (!isInstalled) return;
    // A second call while the way is being noted keeps lastPos and the points gathered so far.
    if (!checksPath) {
        checksPath = true;
        lastPos = Position();
    }
    gunOne->SetUpShot();
    // The gun is started even for a silent ship and paused at once, so that SetUpFinishSilent has
    // a shot to resume.
    if (host && host->IsSilent()) gunOne->PauseShot();
}

void MiniPetController::HideAndWaitToRevive() {
    if (!isInstalled) return;
    checksPath = false;
    // Otherwise the pet would first fly the rest of the old way after the revival.
    paths.clear();
    gunOne->SetUpStopShot();
    if (defaultTarget) GetObject().JumpTo(defaultTarget->Position());
}

void MiniPetController::SelfDestruction() {
    EffectManager::CreateEffect(effDiePrefab, Position());
    GetObject().Destroy();
}

// ---- the way that it follows

void MiniPetController::OnFrame() {
    if (!host || !defaultTarget) return;
    if (checksPath) CheckGetPath();
    // Until the ship has moved far enough to leave a point, the pet keeps to its target.
    const Vec2 goal = paths.empty() ? defaultTarget->Position() : paths.front();
    SetPosition(Smoothed(Position(), goal, velocity, 0.1f));
}

void MiniPetController::CheckGetPath() {
    const Vec2 now = host->Position();
    // While the ship rests or moves less than deltaMove from lastPos, no point is added, and the
    // pet comes to rest at the oldest one.
    if ((now - lastPos).LengthSquared() < deltaMove * deltaMove) return;
    // Notes where the ship was, not where it is. With a distance of 3 and the ship at its fifth
    // position, the second to fourth remain, and the pet heads for the second. A distance of 0
    // keeps the list empty.
    paths.push_back(std::exchange(lastPos, now));
    if (static_cast<int>(paths.size()) > distanceToTarget) paths.erase(paths.begin());
}

}  // namespace game
