// A hermit crab that lives below a lighthouse. It hammers with its claw, lets its light go round, and rings
// for lifebuoys that swim after the ship.

#include "game/fight/bosses/minis/MiniBoss.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class LighthouseKeeper : public MiniBoss {
    COMPONENT(LighthouseKeeper, MiniBoss)
  private:
    using Guns = std::vector<Ref<GunController>>;

    Routine Round() override {
        co_await ShootTwice("Hammer", {gunLeft, gunMiddle, gunRight});
        co_await ShootTwice("Shine", {gunSpiralTop, gunSpiralBottom, gunSpiralLeft, gunSpiralRight});
        co_await ShootTwice("Ring",
                            {gunHomingTopLeft, gunHomingTopRight, gunHomingBottomLeft, gunHomingBottomRight});
        co_await WaitForSeconds(delayAfterShootingHomingBullet);
    }

    // It moves on when the first of them has done its part.
    Routine ShootTwice(Symbol pose, Guns guns) {
        for (int pass = 0; pass < 2; ++pass) {
            co_await MoveOn();
            co_await PoseUntilShot(pose);
            for (const Ref<GunController>& gun : guns) gun->SetUpShot();
            co_await Fired(guns.front());
        }
    }

    Ref<GunController> gunMiddle, gunLeft, gunRight;
    Ref<GunController> gunSpiralLeft, gunSpiralRight, gunSpiralTop, gunSpiralBottom;
    Ref<GunController> gunHomingTopLeft, gunHomingTopRight, gunHomingBottomLeft, gunHomingBottomRight;
    float delayAfterShootingHomingBullet = 1;
};
DESCRIBE(LighthouseKeeper) {
    AUTHORED(gunMiddle, gunLeft, gunRight, gunSpiralLeft, gunSpiralRight, gunSpiralTop, gunSpiralBottom,
             gunHomingTopLeft, gunHomingTopRight, gunHomingBottomLeft, gunHomingBottomRight,
             delayAfterShootingHomingBullet);
}

}  // namespace game
