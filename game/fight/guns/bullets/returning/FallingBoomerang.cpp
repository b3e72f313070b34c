/*
 * Comes down step by step and offers itself to the listed guns through IsCaught. A catch ends
 * ComeBack without ending the bullet, which flies on; leaving the view ends it.
 * SetUpReturnToGunType02 must name a gun before that gun can catch it.
 */
#include "game/fight/guns/bullets/returning/FallingBoomerang.h"

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/patterns/GunFallingBoomerangController.h"

namespace game {

DESCRIBE(FallingBoomerang) {}

void FallingBoomerang::SetUpReturnToGunType02(GunFallingBoomerangController& gun) {
    listGunBoomerangOnScene.emplace_back(&gun);
}

void FallingBoomerang::OnReturned() {
    listGunBoomerangOnScene.clear();
    BoomerangController::OnReturned();
}

bool FallingBoomerang::IsOutOfView() const { return IsOutOfBattle(Position(), {2, 2}); }

bool FallingBoomerang::IsCaught() {
    const Rect own = Rect::Around(Position(), bodyInfo.bodySize);
    for (const Ref<GunFallingBoomerangController>& gun : listGunBoomerangOnScene) {
        if (!gun || !gun->IsActive() || gun->state != IGunController::State::shot || !gun->canShot) continue;
        if (!gun->CatchingArea().Overlaps(own)) continue;
        // Comes before the gun gets the bullet, so that a speed or damage changed by an override
        // already counts for the new throw.
        OnCaught();
        gun->SetUpGetBulletBack(*this);
        // Guns are asked in the order they were added, and the first that fits takes it alone.
        return true;
    }
    return false;
}

Routine FallingBoomerang::ComeBack() {
    do {
        co_await NextStep();
        Advance();
        if (IsOutOfView()) {
            SelfDestruction();
            co_return;
        }
    } while (!IsCaught());
}

}  // namespace game
