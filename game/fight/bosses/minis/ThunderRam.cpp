// An old ram who lives in thunderclouds. He comes out of one to shoot sparks and is gone again; then clouds
// gather above the ship, and he falls out of them with his horns ahead.

#include "game/core/Chance.h"
#include "game/fight/bosses/minis/VanishingBoss.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class ThunderRam : public VanishingBoss {
    COMPONENT(ThunderRam, VanishingBoss)
  private:
    Routine Arrive() override {
        co_await VanishingBoss::Arrive();
        co_await FadeOut();
        canBeDamaged = true;  // what flies after him may find him
    }

    Routine Round() override {
        for (int pass = 0; pass < 3; ++pass) co_await ShootAttack();
        co_await WaitForSeconds(2);
        for (int pass = 0; pass < 3; ++pass) co_await ChargeAttack();
    }

    Routine ShootAttack() {
        co_await FadeIn(DrawPlace());
        co_await PoseUntilShot("Attack");
        gunNormal->SetUpShot();
        co_await Fired(gunNormal);
        co_await FinishPose();
        co_await FadeOut();
        co_await WaitForAttackByAttackSpeed(attackSpeedOfShootAttack);
    }

    // He stays below the screen until the next cloud.
    Routine ChargeAttack() {
        constexpr float depth = 12;
        const float height = DrawPlace().y;
        co_await WaitForSeconds(delayAfterFadeOut);
        const Object* ship = Target();
        co_await FadeIn({ship ? ship->Position().x : 0, height});
        co_await Pose("ChargeAttack");
        co_await Leap({0, -depth}, depth / (moveSpeedOfChargeAttack * moveSpeedMultiplierThisLevel),
                      Ease::InBack);
    }

    Ref<GunController> gunNormal;
    float attackSpeedOfShootAttack = 1;
    float moveSpeedOfChargeAttack = 10;  // units a second
};
DESCRIBE(ThunderRam) { AUTHORED(gunNormal, attackSpeedOfShootAttack, moveSpeedOfChargeAttack); }

}  // namespace game
