// A house of honey that is in a temper. It spits honey out of its mouth and both windows, in turns, and
// throws whole combs, left and right.

#include "game/fight/bosses/minis/MiniBoss.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class HiveHouse : public MiniBoss {
    COMPONENT(HiveHouse, MiniBoss)
  private:
    Routine Round() override {
        for (int pass = 0; pass < 3; ++pass) co_await MoveAndShoot();
        co_await ShootBigBullets();
    }

    Routine MoveAndShoot() {
        co_await MoveOn();
        myAnimator->Play("Attack");
        for (int shot = 0; shot < 9; ++shot) {
            if (shot > 0) co_await WaitForAttackByAttackSpeed(attackSpeedOfWeakAttack);
            const Ref<GunController>& next = shot % 3 == 0 ? gun : shot % 3 == 1 ? gunLeft : gunRight;
            next->SetUpShot();
        }
    }

    Routine ShootBigBullets() {
        co_await MoveOn({0, 2});
        for (int shot = 0; shot < 12; ++shot) {
            co_await PoseUntilShot(shot % 2 == 0 ? "StrongAttackLeft" : "StrongAttackRight");
            (shot % 2 == 0 ? gunBigLeft : gunBigRight)->SetUpShot();
            co_await WaitForAttackByAttackSpeed(attackSpeedOfStrongAttack);
        }
    }

    Ref<GunController> gun, gunLeft, gunRight, gunBigLeft, gunBigRight;
    float attackSpeedOfWeakAttack = 0.3f, attackSpeedOfStrongAttack = 0.3f;
};
DESCRIBE(HiveHouse) {
    AUTHORED(gun, gunLeft, gunRight, gunBigLeft, gunBigRight, attackSpeedOfWeakAttack,
             attackSpeedOfStrongAttack);
}

}  // namespace game
