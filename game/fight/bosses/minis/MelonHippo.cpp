// A hippo with her mouth full of melon. She spits seeds while she floats about, and then whole melons from
// right above the ship, which burst on the way.

#include "game/core/Chance.h"
#include "game/fight/bosses/minis/WanderingBoss.h"

namespace game {

class MelonHippo : public WanderingBoss {
    COMPONENT(MelonHippo, WanderingBoss)
  private:
    Routine Play(int attack) override {
        return attack == 0 ? Adrift(Repeat("ShotSmallBullet", {5, 8}, attackSpeedShootSmallBullet))
                           : DropMelons();
    }

    Routine DropMelons() {
        for (int left = DrawWhole({2, 3}); left > 0; --left) {
            co_await DashAboveShip();
            co_await Repeat("ShotBigBullet", 1, attackSpeedShootBigBullet);
        }
    }

    float attackSpeedShootSmallBullet = 2.5f, attackSpeedShootBigBullet = 1;
};
DESCRIBE(MelonHippo) { AUTHORED(attackSpeedShootSmallBullet, attackSpeedShootBigBullet); }

}  // namespace game
