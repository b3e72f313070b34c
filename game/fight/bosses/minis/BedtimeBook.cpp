// A storybook that nobody has read to the end. Its tales come out of it as bats, on both sides, and turn
// after the ship; then it reads aloud: a line from the left page, one from the right, and the moral.

#include "game/fight/bosses/minis/MiniBoss.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class BedtimeBook : public MiniBoss {
    COMPONENT(BedtimeBook, MiniBoss)
  private:
    Routine Round() override {
        for (int place = 0; place < 3; ++place) co_await LetBatsOut();
        co_await WaitForSeconds(delayBetweenAttackBehaviors);
        for (int place = 0; place < 3; ++place) co_await ReadAloud();
        co_await WaitForSeconds(delayBetweenAttackBehaviors);
    }

    Routine LetBatsOut() {
        co_await MoveOn();
        co_await PoseUntilShot("Open");
        for (int bat = 0; bat < 5; ++bat) {
            gunBats->SetUpShot();
            co_await WaitForAttackByAttackSpeed(spawnBatAttackSpeed);
        }
        co_await WaitForSeconds(delayAfterSpawnBat);
    }

    Routine ReadAloud() {
        co_await MoveOn();
        for (const Ref<GunController>& gun : {gunLeft, gunRight, gunMiddle}) {
            co_await PoseUntilShot("Attack");
            gun->SetUpShot();
            co_await Fired(gun);
            co_await WaitForSeconds(delayBetweenEachWaveOfShot);
        }
    }

    Ref<GunController> gunLeft, gunRight, gunMiddle, gunBats;
    float spawnBatAttackSpeed = 4, delayAfterSpawnBat = 1;
    float delayBetweenEachWaveOfShot = 0, delayBetweenAttackBehaviors = 2;
};
DESCRIBE(BedtimeBook) {
    AUTHORED(gunLeft, gunRight, gunMiddle, gunBats, spawnBatAttackSpeed, delayAfterSpawnBat,
             delayBetweenEachWaveOfShot, delayBetweenAttackBehaviors);
}

}  // namespace game
