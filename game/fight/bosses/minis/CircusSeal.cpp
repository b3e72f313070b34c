// A seal from the circus who never drops a ball. He bats them against the sides of the sky, from where they
// come back; he spins and lets small ones go all around, and heads the big one down at the ship.

#include "game/core/Chance.h"
#include "game/fight/bosses/minis/WanderingBoss.h"

namespace game {

class CircusSeal : public WanderingBoss {
    COMPONENT(CircusSeal, WanderingBoss)
  private:
    enum { batAside, spin, headDown };

    Routine Play(int attack) override {
        switch (attack) {
            case batAside:
                return Adrift(BatAside());
            case spin:
                return Adrift(Repeat("ShotSpreadAround", {6, 7}, attackSpeedShootSpreadAround));
            default:
                return HeadDown();
        }
    }

    Routine BatAside() {
        for (int left = DrawWhole({3, 4}); left > 0; --left) {
            co_await WaitForAttackByAttackSpeed(attackSpeedShootLeftAndRight);
            co_await Pose(DrawBelow(2) == 0 ? "ShotLeft" : "ShotRight");
        }
    }

    Routine HeadDown() {
        for (int left = DrawWhole({4, 5}); left > 0 && Target(); --left) {
            co_await DashAboveShip();
            co_await Pose("ShotBigBullet");
            co_await WaitForAttackByAttackSpeed(attackSpeedShootBigBullet);
        }
    }

    float attackSpeedShootLeftAndRight = 2.5f, attackSpeedShootSpreadAround = 2.5f,
          attackSpeedShootBigBullet = 2.5f;
};
DESCRIBE(CircusSeal) {
    AUTHORED(attackSpeedShootLeftAndRight, attackSpeedShootSpreadAround, attackSpeedShootBigBullet);
}

}  // namespace game
