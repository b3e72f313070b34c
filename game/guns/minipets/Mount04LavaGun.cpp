/*
 * Routes shots to one or both mini pets by naming their objects as muzzles, and keeps the pets'
 * places and element in step with the gun. The pets are looked up once, on creation, and a slot
 * may stay empty, so its users check it first.
 */
#include "game/guns/minipets/Mount04LavaGun.h"

#include "game/catalogue/guns/InElement.h"
#include "game/guns/minipets/MiniPet04Controller.h"

namespace game {

DESCRIBE(Mount04LavaGun) { AUTHORED(besideShip, besideShipInSuperLevel); }

void Mount04LavaGun::OnCreated() {
    VolleyGunController::OnCreated();
    size_t found = 0;
    GetObject().ForEachBelow<MiniPet04Controller>([&](MiniPet04Controller& pet) {
        if (found < miniPets.size()) miniPets[found++] = &pet;
    });
    // Places can be given only after the search has filled miniPets.
    SetUpGunLevel();
}

void Mount04LavaGun::RefreshCurrentBullet() {
    VolleyGunController::RefreshCurrentBullet();
    for (const auto& pet : miniPets)
        if (pet) ShowInElement(pet->GetObject(), CurrentElementOfBullet());
}

void Mount04LavaGun::SetUpGunLevel() {
    VolleyGunController::SetUpGunLevel();
    const Vec2 right = shotState == ShotState::SUPER_LEVEL ? besideShipInSuperLevel : besideShip;
    if (miniPets[0]) miniPets[0]->place = right;
    if (miniPets[1]) miniPets[1]->place = {-right.x, right.y};
}

VolleyGunController::Muzzles Mount04LavaGun::MuzzlesOf(const Shot& shot) {
    const auto object = [this](size_t pet) { return miniPets[pet] ? &miniPets[pet]->GetObject() : nullptr; };
    if (shot.from == From::miniPets) return {object(0), object(1)};
    if (shot.from != From::miniPetInTurn) return VolleyGunController::MuzzlesOf(shot);
    // From next = 0 the left pet (1) fires first, then 2 % 2 = 0, the right. An empty slot is
    // stepped over.
    if (!object(++next % miniPets.size())) ++next;  // it is alone
    return {object(next % miniPets.size())};
}

}  // namespace game
