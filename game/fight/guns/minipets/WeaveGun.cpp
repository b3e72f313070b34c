/*
 * Serves shots from below the view by moving one muzzle to places drawn from a shuffled list of
 * thirteen, refilled when empty; other shots go to the base gun.
 */
#include "game/fight/guns/minipets/WeaveGun.h"

#include "game/core/Chance.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(WeaveGun) { AUTHORED(below); }

VolleyGunController::Muzzles WeaveGun::MuzzlesOf(const Shot& shot) {
    if (shot.from != From::below) return Mount04LavaGun::MuzzlesOf(shot);
    if (shootPosBottom.empty()) {
        shootPosBottom = {-2.4f, -2, -1.6f, -1.2f, -0.8f, -0.4f, 0, 0.4f, 0.8f, 1.2f, 1.6f, 2, 2.4f};
        Shuffle(shootPosBottom);
    }
    // Half a unit under the lower edge.
    below->SetPosition({shootPosBottom.back(), BattleArea().min.y - 0.5f});
    shootPosBottom.pop_back();
    return {below.Get()};
}

}  // namespace game
