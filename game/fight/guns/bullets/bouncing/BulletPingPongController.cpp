/*
 * On a penetrating hit the bullet remembers whom it struck, looks for another enemy within its
 * radius and turns towards it, or ends itself if there is none or its jumps are used up. The
 * remembered enemy is both left out of that search and refused by CanStrike, so two enemies can be
 * struck in turn but one never twice running.
 */
#include "game/fight/guns/bullets/bouncing/BulletPingPongController.h"

#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(BulletPingPongController) { AUTHORED(maxCountPingPong, radiusFindNextTarget); }

bool BulletPingPongController::CanStrike(const IEnemyController& enemy) const {
    return !(lastEnemy == &enemy.GetObject());
}

void BulletPingPongController::OnEnemyHit(IBulletInfo& shot, Object& struck) {
    if (!shot.canPenetrated) return;
    lastEnemy = &struck;
    // The count is tested before it grows: with a maximum of 3, the first three hits may jump and
    // the fourth ends the flight.
    const Object* next =
        countPingPong < maxCountPingPong
            ? FindTargetController::FindEnemyInArea(Position(), radiusFindNextTarget, {&lastEnemy, 1})
            : nullptr;
    if (!next) {
        AddEffectHit(shot, nullptr, Position());  // it is gone before its enemy could show it
        return SelfDestruction();
    }
    ++countPingPong;
    FlyTowards(AngleOf(next->Position() - Position()));
    GetObject().ForEachBelow<Collider>([](Collider& own) {  // whoever it is in already is touched anew
        own.SetEnabled(false);
        own.SetEnabled(true);
    });
}

void BulletPingPongController::OnReturned() {
    BulletController::OnReturned();
    countPingPong = 0;
    lastEnemy = nullptr;
}

}  // namespace game
