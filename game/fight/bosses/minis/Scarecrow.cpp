// A scarecrow whose crows have made friends with him. Four of them perch in the air before they go for the
// ship; he sweeps straw out of his sleeves from end to end of the sky, and whirls until it flies everywhere.

#include "game/fight/bosses/minis/WanderingBoss.h"

namespace game {

class Scarecrow : public WanderingBoss {
    COMPONENT(Scarecrow, WanderingBoss)
  private:
    enum { sendCrows, sweep, whirl };

    Routine Play(int attack) override {
        switch (attack) {
            case sendCrows:
                return Adrift(Repeat("Shot4Bird", {2, 4}, attackSpeedOfAttacks));
            case sweep:
                return Sweep();
            default:
                return Adrift(Repeat("ShotAround", {3, 5}, attackSpeedOfAttacks));
        }
    }

    Routine Sweep() {
        const float side = positionXMax - 0.5f, height = positionYRange.max;
        co_await DashTo({-side, height});
        co_await Pose("ShotLeft");
        co_await DashTo({side, height});
        co_await Pose("ShotRight");
        co_await DashTo({-side, height});
        co_await Pose("ShotLeft");
    }

    float PauseBefore(int attack) const override {
        return delayBetweenAttackBehaviors / (attack == sweep ? moveSpeedQuickMultiplier : 1);
    }

    float attackSpeedOfAttacks = 1;
};
DESCRIBE(Scarecrow) { AUTHORED(attackSpeedOfAttacks); }

}  // namespace game
