/*
 * Collects the guns below an enemy and passes its orders on to all of them. Find comes first,
 * since the other methods only walk the list it fills; it appends, so a second call on the same
 * carrier would list its guns twice.
 */
#include "game/fight/enemies/base/EnemyGuns.h"

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

void EnemyGuns::Find(Object& carrier, bool canTakeBack) {
    carrier.ForEachBelow<IGunController>([&](IGunController& gun) {
        guns.push_back(&gun);
        if (canTakeBack) gun.canAddBulletToSaveList = true;
    });
}

void EnemyGuns::Install(IEnemyController& carrier, float speedInShot) {
    for (const Ref<IGunController>& gun : guns) {
        gun->isGunOfEnemy = true;
        gun->Install(&carrier, 1);
        auto* firesBullets = dynamic_cast<GunController*>(gun.Get());
        if (!firesBullets) continue;
        // Scales the basic attack speed that the gun holds at this moment, after its own Install.
        // Guns that are no GunController get no values of the level here.
        carrier.ChangeSpeedForGunBaseOnLevel(*firesBullets);
        firesBullets->speedInShot = speedInShot;
    }
}

void EnemyGuns::SetPace(float pace) {
    for (const Ref<IGunController>& gun : guns) {
        if (pace <= 0) {
            // The multiplier is left alone here; the next positive pace sets it before the gun
            // resumes.
            gun->PauseShot();
            continue;
        }
        gun->SetAttackSpeedMultiplier(pace);
        gun->ResumeShot();
    }
}

void EnemyGuns::Stop() {
    for (const Ref<IGunController>& gun : guns) gun->SetUpStopShot();
}

void EnemyGuns::TakeBack() {
    // Stopped first, so that no gun adds new shots to what is being cleared. Bullets go by the
    // gun's save list, which Find enables through canTakeBack; particles are cleared at their
    // emitters.
    Stop();
    for (const Ref<IGunController>& gun : guns) {
        gun->RemoveAllBulletFromSaveList();
        gun->GetObject().ForEachBelow<ParticleEmitter>([](ParticleEmitter& fired) { fired.Clear(); });
    }
}

}  // namespace game
