/*
 * Lets a returning boomerang be caught by any gun registered with SetUpReturnToGunType02. ComeBack
 * advances it each step until it is out of view or IsCaught has handed it over.
 */
#include "game/guns/bullets/returning/BoomerangType02Controller.h"

#include "game/combat/BattleArea.h"
#include "game/guns/patterns/GunBoomerangType02Controller.h"

namespace game {

DESCRIBE(BoomerangType02Controller) {}

void BoomerangType02Controller::SetUpReturnToGunType02(GunBoomerangType02Controller& gun) {
    listGunBoomerangOnScene.emplace_back(&gun);
}

void BoomerangType02Controller::OnReturned() {
    // Registrations hold for one flight; the next has to make its own.
    listGunBoomerangOnScene.clear();
    BoomerangController::OnReturned();
}

bool BoomerangType02Controller::IsOutOfView() const { return IsOutOfBattle(Position(), {2, 2}); }

bool BoomerangType02Controller::IsCaught() {
    const Rect own = Rect::Around(Position(), bodyInfo.bodySize);
    for (const Ref<GunBoomerangType02Controller>& gun : listGunBoomerangOnScene) {
        // Guns that are gone, inactive, not in their shot state or unable to shoot are passed
        // over; the first fitting one in order of registration catches it.
        if (!gun || !gun->IsActive() || gun->state != IGunController::State::shot || !gun->canShot) continue;
        if (!gun->CatchingArea().Overlaps(own)) continue;
        OnCaught();
        gun->SetUpGetBulletBack(*this);
        return true;
    }
    return false;
}

Routine BoomerangType02Controller::ComeBack() {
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
