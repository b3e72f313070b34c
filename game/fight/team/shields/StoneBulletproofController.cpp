/*
 * Answers contacts with enemies, bullets and bullet particles while IsStanding holds. Each
 * accepted contact shows a hit and ends in OnStruck, where derived classes can react; bullets and
 * particles go through Stop, which also destroys the shot if its kind allows. With the default
 * IsStanding and OnStruck, contacts leave this object unchanged.
 */
#include "game/fight/team/shields/StoneBulletproofController.h"

#include "engine/contact/Collider.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(StoneBulletproofController) { AUTHORED(effHitPrefab); }

void StoneBulletproofController::ShowHit(Vec2 at) const {
    AudioManager::PlaySound("hit");
    EffectManager::CreateEffect(effHitPrefab, at);
}

void StoneBulletproofController::Stop(IBulletInfo& shot, Vec2 posOfHit) {
    ShowHit(posOfHit);
    // Explosions and penetrating shots carry on, but OnStruck hears of them too.
    if (shot.style != BulletKind::BulletStyle::explosion && !shot.canPenetrated) shot.SelfDestruction();
    OnStruck(&shot);
}

void StoneBulletproofController::OnContactEnter(Collider&, Collider& other) {
    using Style = BulletKind::BulletStyle;
    static const Symbol enemy = Tag::enemy;
    if (!IsStanding()) return;
    if (other.Tag() == enemy) {
        ShowHit(other.Position());
        return OnStruck(nullptr);
    }
    auto* bullet = other.FindOwner<IBulletController>();
    // Bubbles pass without a hit, a sound or a call of OnStruck.
    if (!bullet || bullet->bulletInfo.style == Style::bubble) return;
    IBulletInfo& shot = bullet->bulletInfo;
    // The last two conditions match those in Stop, so only bullets that it will destroy are
    // counted.
    if (GamePlayManager* run = GamePlayManager::Current();
        run && countsBullets && shot.style != Style::explosion && !shot.canPenetrated)
        ++run->collectionInfo.numBulletsDestroyed;
    // An explosion shows its hit at this object's own position, other shots at the bullet's.
    Stop(shot, shot.style == Style::explosion ? Position() : bullet->Position());
}

void StoneBulletproofController::OnParticleTriggerEnter2D(ParticleSystemCollider& hit) {
    if (IsStanding()) Stop(hit.bulletInfo, hit.Position());
}

}  // namespace game
