// A dragon that is a kettle. It whistles out of its spout and snorts, left and right; then it boils over, and
// blows rings of steam that grow until a ship fits through.

#include "game/fight/bosses/minis/MiniBoss.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class StormKettle : public MiniBoss {
    COMPONENT(StormKettle, MiniBoss)
  private:
    Routine Round() override {
        for (int pass = 0; pass < 3; ++pass) co_await MoveAndShoot();
        co_await ShootBigBullets();
    }

    Routine MoveAndShoot() {
        co_await MoveOn();
        myAnimator->Play("AttackLeft");
        gunLeft->SetUpShot();
        co_await WaitForAttackByAttackSpeed(attackSpeedOfWeakAttack);
        myAnimator->Play("AttackRight");
        gunRight->SetUpShot();
        co_await WaitForAttackByAttackSpeed(attackSpeedOfWeakAttack);
    }

    Routine ShootBigBullets() {
        co_await MoveOn({0, 2.5f});
        for (int shot = 0; shot < 3; ++shot) {
            co_await PoseUntilShot("Attack");
            gunBig->SetUpShot();
            co_await WaitForAttackByAttackSpeed(attackSpeedOfStrongAttack);
        }
    }

    Ref<GunController> gunLeft, gunRight, gunBig;
    float attackSpeedOfWeakAttack = 0.3f, attackSpeedOfStrongAttack = 0.3f;
};
DESCRIBE(StormKettle) {
    AUTHORED(gunLeft, gunRight, gunBig, attackSpeedOfWeakAttack, attackSpeedOfStrongAttack);
}

}  // namespace game
