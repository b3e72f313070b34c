/*
 * Picks a destination on the side wall that the heading points to, and mirrors the heading on each
 * arrival to set off again. Destruction first halts the bullet and finishes half a second later;
 * the flag that marks this pause lasts until OnReturned.
 */
#include "game/fight/guns/bullets/bouncing/BouncingBullet.h"

#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(BouncingBullet) {}

void BouncingBullet::SetUpMove(Ease easing) {
    const Vec2 way = Direction(Compass().Angle());
    const Rect area = BattleArea();
    constexpr float straight = 0.01f;
    const float wall = way.x > 0 ? area.max.x : area.min.x;
    // From x = 2 with the wall at 5 and way.x = 0.5 the range is 6. A nearly vertical heading
    // would divide by almost zero, so it gets beyondBattle; the max keeps a bullet already past
    // the wall from being sent backwards.
    const float range =
        std::abs(way.x) < straight ? beyondBattle : std::max((wall - Position().x) / way.x, 0.0f);
    destination = Position() + way * range;
    BulletController::SetUpMove(easing);
}

// It may be asked for more than once.
void BouncingBullet::SelfDestruction() {
    // Later calls stop here, so only one delayed destruction is pending.
    if (std::exchange(isStopping, true)) return;
    Halt();
    After(0.5f, [this] { BulletController::SelfDestruction(); });
}

void BouncingBullet::OnReturned() {
    isStopping = false;
    BulletController::OnReturned();
}

void BouncingBullet::OnDestination() {
    Halt();
    Compass().SetAngle(-Compass().Angle());
    SetUpMove();
}

}  // namespace game
