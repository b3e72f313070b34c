/*
 * Funnels contacts with bullet objects and with particles into the one OnMeet call, and ignores
 * both while this bullet is not installed. Objects count only if their collider has the enemy
 * bullet tag.
 */
#include "game/fight/guns/bullets/cancelling/MeetsBullets.h"

#include "game/core/Names.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"

namespace game {

DESCRIBE(MeetsBullets) {}

void MeetsBullets::OnContactEnter(Collider&, Collider& other) {
    static const Symbol ofEnemy = Tag::bulletOfEnemy;
    if (other.Tag() != ofEnemy || !isInstalled) return;
    if (auto* met = other.FindOwner<IBulletController>()) OnMeet(met->bulletInfo, met->Position());
}

void MeetsBullets::OnParticleTriggerEnter2D(ParticleSystemCollider& other) {
    if (isInstalled) OnMeet(other.bulletInfo, other.Position());
}

}  // namespace game
