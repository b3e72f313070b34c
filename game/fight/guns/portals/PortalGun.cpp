/*
 * Splits the shots of a volley by their rate: those above 0 leave from the ship, the others from
 * the far gate when ShootFromPortal is called. The gates are placed again on each step.
 */
#include "game/fight/guns/portals/PortalGun.h"

#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(PortalGun) { AUTHORED(portalIn, portalOut, distanceToHost); }

void PortalGun::PlacePortals() {
    constexpr float highest = 7, besideEdge = 0.25f;
    // Keeps the gate in view: a ship at 6 with a distance of 2.2 would put it at 8.2, so it stays
    // at 7.
    portalIn->SetPosition({Position().x, std::clamp(Position().y + distanceToHost, -highest, highest)});
    portalOut->SetPosition({BattleArea().max.x - besideEdge, -Position().y});
}

VolleyGunController::Muzzles PortalGun::MuzzlesOf(const Shot& shot) {
    return {shot.rate > 0 ? &GetObject() : portalOut.Get()};
}

void PortalGun::ShootFromPortal() {
    const std::vector<Shot>& shots = Present().shots;
    for (size_t i = 0; i < shots.size(); ++i)
        if (shots[i].rate <= 0) Fire(shots[i], static_cast<int>(i));
}

void PortalGun::IncreaseLevel() {
    if (currentLevel + 1 < TotalNormalLevel()) VolleyGunController::IncreaseLevel();
}

}  // namespace game
