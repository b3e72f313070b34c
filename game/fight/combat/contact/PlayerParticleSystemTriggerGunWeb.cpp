// Particles that leave a web where they strike. It hurts and slows whoever is in it at that moment, as hard
// as it says itself, however good the gun is.

#include "game/fight/combat/contact/PlayerParticleSystemTrigger.h"
#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

class PlayerParticleSystemTriggerGunWeb : public PlayerParticleSystemTrigger {
    COMPONENT(PlayerParticleSystemTriggerGunWeb, PlayerParticleSystemTrigger)
  public:
    void AddEffectHit(IBulletInfo& shot, Object* target, Vec2 posOfHit) override {
        PlayerParticleSystemTrigger::AddEffectHit(shot, target, posOfHit);
        if (!target && IsNoHit(posOfHit)) return;
        constexpr float above = 0.5f, wholeDamage = 100;
        IBulletInfo web = shot;
        web.valueDetail.damageBasic = wholeDamage * damageMultify;
        web.valueDetail.slowChance = 100;
        web.valueDetail.timeSlow = duration;
        web.valueDetail.percentSpeedSlow = slowPercent;
        const Vec2 place = target ? target->Position() : posOfHit;
        ExplosionManager::CreateExplosion(explosionEffect, place + Vec2(0, above), &web, nullptr, scale);
    }

  private:
    TemplateRef explosionEffect;
    float duration = 2;  // seconds that it slows for
    float scale = 1;
    float slowPercent = 30;
    float damageMultify = 1;  // times 100
};
DESCRIBE(PlayerParticleSystemTriggerGunWeb) {
    AUTHORED(explosionEffect, duration, scale, slowPercent, damageMultify);
}

}  // namespace game
