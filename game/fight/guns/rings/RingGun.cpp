/*
 * Keeps a set of objects in place instead of firing. Shoot looks at hasCreatedBullets each frame;
 * when it is false, the old set is returned and PlaceRings takes a new one through TakeBullet.
 * Changes of level, colour or dual mode therefore only clear that flag.
 */
#include "game/fight/guns/rings/RingGun.h"

#include "engine/scene/Pool.h"
#include "game/catalogue/guns/InElement.h"
#include "game/core/Names.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(RingGun) { AUTHORED(prefabBullet); }

void RingGun::SetUpDualGun(bool on) {
    if (std::exchange(isDual, on) != on) hasCreatedBullets = false;
}

Routine RingGun::Shoot() {
    for (;; co_await NextFrame()) {
        if (hasCreatedBullets || currentLevel < 0 || !CheckLogicGamePlay::CanAttack(*this)) continue;
        DestroyAllBullets();
        hasCreatedBullets = true;
        PlaceRings();
        PlaySfxShot();
    }
}

Object& RingGun::TakeBullet() {
    Object& bullet = Pool::Named(PoolName::bulletsOfPlayer).Take(prefabBullet, Position());
    ShowInElement(bullet, CurrentElementOfBullet());
    listBullet.emplace_back(&bullet);
    return bullet;
}

void RingGun::DestroyAllBullets() {
    // The list is emptied before the first return, so nothing that runs meanwhile finds a
    // half-returned set.
    for (const Spawned<Object>& bullet : std::exchange(listBullet, {}))
        if (bullet) bullet->Return();
}

void RingGun::OnDisabled() {
    IGunController::OnDisabled();
    DestroyAllBullets();
    hasCreatedBullets = false;  // it will have them again
}

}  // namespace game
