/*
 * Leads a decoy through one life. Install enters it in the team's listPuppet with its time and hit
 * points, SetUpAppear lets it grow and then starts the clock, and bullets, particles and enemies
 * take a point each through TakeDamage. The clock or the last point leads to SelfDestruction,
 * which strikes it off the list and returns the object. isInstalled marks the life: without it,
 * hits and the clock have no effect.
 */
#include "game/pets/PuppetController.h"

#include "engine/motion/Tween.h"
#include "game/combat/contact/ParticleSystemCollider.h"
#include "game/combat/effects/EffectManager.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/guns/bullets/IBulletController.h"
#include "game/run/GamePlayManager.h"
#include "game/team/PlayerManager.h"

namespace game {

DESCRIBE(PuppetController) { AUTHORED(size, effHitPrefab, effDiePrefab); }

// Null when there is no run; then the list is left alone.
static PlayerManager* Team() {
    const GamePlayManager* run = GamePlayManager::Current();
    return run ? run->playerManager.Get() : nullptr;
}

void PuppetController::Install(float timeLife, int withHp) {
    if (isInstalled) return;
    isInstalled = true;
    timeToSelfDestruction = timeLife;
    hp = withHp;
    if (PlayerManager* team = Team()) team->listPuppet.emplace_back(this);
}

void PuppetController::SetUpAppear() {
    if (!isInstalled) return;
    // The time counts from the end of growing: with timeLife 5 it is over 5.3 seconds after this
    // call.
    ScaleTo(*this, 1, 0.3f).Then(this, [this] {
        After(timeToSelfDestruction, [this] { SelfDestruction(); });
    });
}

void PuppetController::OnReturned() {
    isInstalled = false;
    // Small again, so that the next life can grow from 0.2 to 1 as the first did.
    GetObject().SetLocalScale(smallest);
}

void PuppetController::SelfDestruction() {
    if (!isInstalled) return;
    // Cleared before anything else, so a further hit or a clock that runs out later finds the life
    // over and doesn't return the object twice.
    isInstalled = false;
    // Entries whose puppet no longer exists are swept out along with this one.
    if (PlayerManager* team = Team())
        std::erase_if(team->listPuppet, [this](const auto& one) { return !one || one == this; });
    AudioManager::PlaySound("monsterDie");
    EffectManager::CreateEffect(effDiePrefab, Position());
    GetObject().Return();
}

// ---- what it takes

void PuppetController::TakeDamage(IBulletInfo*, float hpLost) {
    if (!isInstalled) return;
    // The fraction is dropped: 1.9 costs one point and 0.9 none.
    hp -= static_cast<int>(hpLost);
    if (hp < 1) SelfDestruction();
}

void PuppetController::ShowHit(Vec2 at) const {
    AudioManager::PlaySound("hit");
    EffectManager::CreateEffect(effHitPrefab, at);
}

void PuppetController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    using Style = BulletKind::BulletStyle;
    // Bubbles do nothing to a puppet: no effect, no loss, and the bubble flies on.
    if (!isInstalled || shot.style == Style::bubble) return;
    ShowHit(shot.style == Style::explosion ? Position() : posOfHit);
    // Explosions and penetrating shots outlive the hit, so they can strike others too.
    if (shot.style != Style::explosion && !shot.canPenetrated) shot.SelfDestruction();
    TakeDamage(&shot, 1);
}

void PuppetController::OnParticleTriggerEnter2D(ParticleSystemCollider& hit) {
    SetUpHit(hit.bulletInfo, hit.Position());
}

void PuppetController::OnContactEnter(Collider&, Collider& other) {
    if (!isInstalled) return;
    if (other.Tag() == Tag::enemy) {
        ShowHit(other.Position());
        TakeDamage(nullptr, 1);
    } else if (auto* bullet = other.FindOwner<IBulletController>()) {
        SetUpHit(bullet->bulletInfo, other.Position());
    }
}

}  // namespace game
