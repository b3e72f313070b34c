/*
 * Ties each sword to the muzzle that fired it, following it every frame until lifeTime has passed
 * or the muzzle is gone or inactive.
 */
#include "game/fight/guns/minipets/SwordGunPet04.h"

namespace game {

DESCRIBE(MiniPet04SwordBullet) { AUTHORED(lifeTime); }
DESCRIBE(SwordGunPet04) {}

void MiniPet04SwordBullet::SetUpMove(Ease) {
    After(lifeTime, [this] { SelfDestruction(); });
}

void MiniPet04SwordBullet::OnFrame() {
    if (!host || !host->IsActive()) return SelfDestruction();
    SetPosition(host->Position());
}

void SwordGunPet04::OnFired(BulletController& bullet, Object& muzzle) {
    // The cast leaves bullets of other kinds as they are.
    if (auto* sword = dynamic_cast<MiniPet04SwordBullet*>(&bullet)) sword->host = &muzzle;
}

}  // namespace game
