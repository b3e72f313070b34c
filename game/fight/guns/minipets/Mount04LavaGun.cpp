/*
 * Gives a volley gun two companions to fire from. On creation it collects the first two pets below
 * it, and each level set-up then tells them their place, how they keep it and how late they are.
 * For each shot MuzzlesOf chooses between both pets, one of them in turn, and the muzzles of the
 * base gun.
 */
#include "game/fight/guns/minipets/Mount04LavaGun.h"

#include "game/catalogue/guns/InElement.h"
#include "game/fight/guns/minipets/MiniPet04Controller.h"

namespace game {

DESCRIBE(Mount04LavaGun) {
    AUTHORED(besideShip, besideShipInSuperLevel, miniPetsKeep, miniPetsKeepInSuperLevel);
}

void Mount04LavaGun::OnCreated() {
    VolleyGunController::OnCreated();
    size_t found = 0;
    GetObject().ForEachBelow<MiniPet04Controller>([&](MiniPet04Controller& pet) {
        if (found < miniPets.size()) miniPets[found++] = &pet;
    });
    // Set-up skips empty slots, so it has to run once the pets are collected.
    SetUpGunLevel();
}

void Mount04LavaGun::RefreshCurrentBullet() {
    VolleyGunController::RefreshCurrentBullet();
    for (const auto& pet : miniPets)
        if (pet) ShowInElement(pet->GetObject(), CurrentElementOfBullet());
}

void Mount04LavaGun::SetUpGunLevel() {
    VolleyGunController::SetUpGunLevel();
    const bool isSuper = shotState == ShotState::SUPER_LEVEL;
    const Vec2 right = isSuper ? besideShipInSuperLevel : besideShip;
    constexpr int pointsBetween = 10;  // the left one is as far behind the right one as that behind the ship
    for (size_t i = 0; i < miniPets.size(); ++i) {
        if (!miniPets[i]) continue;
        // A right place of {0.85, -0.25} puts the left pet at {-0.85, -0.25}. They are 10 and 20
        // points late.
        miniPets[i]->place = {i == 0 ? right.x : -right.x, right.y};
        miniPets[i]->keeps = isSuper ? miniPetsKeepInSuperLevel : miniPetsKeep;
        miniPets[i]->pointsLate = pointsBetween * static_cast<int>(i + 1);
    }
}

VolleyGunController::Muzzles Mount04LavaGun::MuzzlesOf(const Shot& shot) {
    const auto object = [this](size_t pet) { return miniPets[pet] ? &miniPets[pet]->GetObject() : nullptr; };
    if (shot.from == From::miniPets) return {object(0), object(1)};
    if (shot.from != From::miniPetInTurn) return VolleyGunController::MuzzlesOf(shot);
    // From 0 the first turn goes to slot 1, the next to slot 0. If the chosen slot is empty, one
    // more step leads to the other.
    if (!object(++next % miniPets.size())) ++next;  // it is alone
    return {object(next % miniPets.size())};
}

}  // namespace game
