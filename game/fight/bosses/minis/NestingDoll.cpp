// A wooden doll that is full of smaller ones. A swarm of the smallest comes out of her, larger ones that open
// on the way, or none at all: then she rattles. On easy maps she doesn't.

#include "game/core/Chance.h"
#include "game/fight/bosses/minis/WanderingBoss.h"

namespace game {

class NestingDoll : public WanderingBoss {
    COMPONENT(NestingDoll, WanderingBoss)
  private:
    enum { smallDolls, bigDolls, rattle };

    Routine Play(int attack) override {
        switch (attack) {
            case smallDolls:
                return LetSwarmOut();
            case bigDolls:
                return Turn("ShotBigMinion", {2, 3}, attackSpeedShootBigMinion);
            default:
                return Turn("ShotMiddle", 2, attackSpeedShootMidle);
        }
    }

    Routine LetSwarmOut() {
        co_await MoveAtSpeed(moveSpeed, {0, positionYRange.max});
        co_await Pose("ShotSmallMinion");
        co_await WaitForSeconds(delayAfterShootSmallMinion);
    }

    // She stands still for each, and moves on.
    Routine Turn(Symbol pose, Range times, float perSecond) {
        for (int left = DrawWhole(times); left > 0; --left) {
            co_await Pose(pose);
            co_await Adrift(WaitForAttackByAttackSpeed(perSecond));
        }
    }

    float attackSpeedShootMidle = 1.25f, attackSpeedShootBigMinion = 1, delayAfterShootSmallMinion = 2.5f;
};
DESCRIBE(NestingDoll) {
    AUTHORED(attackSpeedShootMidle, attackSpeedShootBigMinion, delayAfterShootSmallMinion);
}

}  // namespace game
