/*
 * Gives all guns below the boss one drawn shot sound at Install, then fights in one endless
 * routine: Attack awaits Arrive once, then Round after Round.
 */
#include "game/fight/bosses/minis/MiniBoss.h"

#include "game/core/Chance.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(MiniBoss) {
    AUTHORED(moveDurationBetweenAttacks, home, arrivesIn, middle, reach, listRandomSfxShot);
}

void MiniBoss::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    if (listRandomSfxShot.empty()) return;
    const std::string& voice = PickOne(listRandomSfxShot);
    GetObject().ForEachBelow<IGunController>([&voice](IGunController& gun) { gun.sfxShot = voice; });
}

Routine MiniBoss::Attack() {
    co_await Arrive();
    for (;;) co_await Round();
}

Routine MiniBoss::Arrive() { return MoveIn(arrivesIn, home); }

// One draw scales both axes, which keeps the places on a line: with the default middle and reach,
// 0.5 gives {1, 2.5}.
Vec2 MiniBoss::DrawPlace() const { return middle + Chance().Between(-1, 1) * reach; }

Routine MiniBoss::MoveOn() { return MoveOn(DrawPlace()); }

Routine MiniBoss::MoveOn(Vec2 to) {
    myAnimator->Play("Move");
    co_await MoveIn(moveDurationBetweenAttacks, to);
}

}  // namespace game
