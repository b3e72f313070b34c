/*
 * Pairs each living particle with a shot through its note. Birth takes a free place and loads the
 * shot, a touch hands that shot to whoever owns the collider, and the end of the particle frees
 * the place for another.
 */
#include "game/fight/combat/contact/ParticleSystemTrigger.h"

#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/team/ICharacterController.h"

namespace game {

DESCRIBE(ParticleSystemTrigger) {}

void ParticleSystemTrigger::OnCreated() {
    Emitter().onBirth.Add(this, [this](const Particle& particle) {
        // Places are used again: the first two particles get 0 and 1, and if 0 ends, the next one
        // born gets 0. A deque grows at its end without moving the shots already there.
        if (unused.empty()) {
            unused.push_back(static_cast<int>(shots.size()));
            shots.emplace_back();
        }
        particle.note = unused.back();
        unused.pop_back();
        Shot& shot = shots[particle.note];
        shot.particle = particle.id;
        Load(shot);
        Emitter().within = BattleArea().Size();  // it lives as far as the view reaches
        shot.myCompass = &GetObject();
    });
    Emitter().onEnd.Add(this, [this](const Particle& particle) {
        Shot& shot = shots[particle.note];
        // A miss is reported before the reset, while the shot still has its data.
        if (ReportsMisses() && IsActive()) shot.Finish();
        shot.ResetData();
        unused.push_back(particle.note);
    });
}

void ParticleSystemTrigger::RemoveShot(IBulletInfo& shot) {
    // The shot must be one of this trigger's own, not a copy, for the cast to hold. Its particle
    // may have ended already.
    const uint32_t particle = static_cast<Shot&>(shot).particle;
    if (Emitter().Has(particle)) Emitter().Get(particle).End();
}

void ParticleSystemTrigger::OnParticleStay(ParticleHit& hit) {
    static const Symbol player = "Player";
    if (hit.collider.Tag() == player) Strike(hit);
}

void ParticleSystemTrigger::Strike(ParticleHit& hit) {
    ParticleSystemCollider striking{shots[hit.particle.note], hit};
    BeforeHit(striking.bulletInfo, hit.particle);
    if (auto* character = hit.collider.FindOwner<ICharacterController>())
        character->OnParticleTriggerEnter2D(striking);
    else if (auto* bullet = hit.collider.FindOwner<IBulletController>())
        bullet->OnParticleTriggerEnter2D(striking);
}

}  // namespace game
