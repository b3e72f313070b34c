// An armadillo full of crystals. She sprinkles splinters in a spiral, lets a crown of crystals grow around
// her that bursts, and then rolls up and bounces through the whole sky.

#include "game/fight/bosses/minis/MiniBoss.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/Bounce.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class CrystalArmadillo : public MiniBoss {
    COMPONENT(CrystalArmadillo, MiniBoss)
  private:
    Routine Round() override {
        for (int place = 0; place < 2; ++place) {
            co_await MoveOn();
            myAnimator->Play("Attack");
            gunSpiral->SetUpShot();
            co_await Fired(gunSpiral);
        }
        for (int place = 0; place < 3; ++place) {
            co_await MoveOn();
            myAnimator->Play("Grow");
            gunCrystals->SetUpShot();
            co_await WaitForSeconds(delayAfterShootCrystal);
        }
        co_await RollAbout();
    }

    // As far each time, at any pace.
    Routine RollAbout() {
        myAnimator->Play("Roll");
        for (float time = 0; time < bouncingAttackDuration;) {
            co_await NextStep();
            rolling = Bounced(rolling, Position(), BattleArea().Grown(-0.5f));
            const float passed = FrameTime::step * Pace() * moveSpeedMultiplierThisLevel;
            time += passed;
            SetPosition(Position() + rolling * (bouncingAttackMoveSpeed * passed));
        }
    }

    Ref<GunController> gunSpiral, gunCrystals;
    float delayAfterShootCrystal = 1;
    float bouncingAttackDuration = 6, bouncingAttackMoveSpeed = 4;
    Vec2 rolling = Direction(35);  // the next time she rolls on where she was going
};
DESCRIBE(CrystalArmadillo) {
    AUTHORED(gunSpiral, gunCrystals, delayAfterShootCrystal, bouncingAttackDuration, bouncingAttackMoveSpeed);
}

}  // namespace game
