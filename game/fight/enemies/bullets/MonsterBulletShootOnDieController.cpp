#include "game/fight/enemies/bullets/MonsterBulletShootOnDieController.h"

#include "game/fight/guns/patterns/GunController.h"

namespace game {

DESCRIBE(MonsterBulletShootOnDieController) { AUTHORED(gunController); }
DESCRIBE(MonsterBulletShootOnDestroyController) {}

// Only what leaves it at once: it is gone before a second wave.
void MonsterBulletShootOnDieController::Fire() {
    gunController->ResumeShot();  // ice may have held it
    gunController->SetUpShot();
    gunController->SetUpStopShot();
}

void MonsterBulletShootOnDieController::SetUpDie() {
    if (!IsActive() || !CanBeHarmed()) return;
    Fire();
    MonsterBulletController::SetUpDie();
}

void MonsterBulletShootOnDestroyController::OnBulletMovementFinished() {
    Fire();
    MonsterBulletShootOnDieController::OnBulletMovementFinished();
}

}  // namespace game
