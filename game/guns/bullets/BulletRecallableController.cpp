/*
 * Halts a bullet at the edge of the battle area, where it waits until Recall brings it to its gun.
 */
#include "game/guns/bullets/BulletRecallableController.h"

#include "engine/motion/Tween.h"
#include "game/combat/BattleArea.h"
#include "game/guns/base/IGunController.h"

namespace game {

DESCRIBE(BulletRecallableController) {}

void BulletRecallableController::OnStep() {
    BulletController::OnStep();
    if (isInstalled && !bulletInfo.whichGun) return SelfDestruction();  // nobody will call it any more
    if (GetState() != State::move) return;
    const Rect area = BattleArea().Grown(-0.5f);
    const Vec2 at = Position();
    const Vec2 inside{std::clamp(at.x, area.min.x, area.max.x), std::clamp(at.y, area.min.y, area.max.y)};
    // Halts only outside the area and when bound further out: at x 6 with the edge at 5 and
    // destination 8, the product is 2 * -1 = -2.
    if (Dot(destination - at, inside - at) < 0) Halt();
}

void BulletRecallableController::Recall() {
    if (!isInstalled || !bulletInfo.whichGun) return;
    Halt();
    MoveTo(*this, bulletInfo.whichGun->Position(), speed > 0 ? 1 / speed : 0)
        .Ease(Ease::InQuad)
        .Then(this, [this] { SelfDestruction(); });
}

}  // namespace game
