/*
 * Gives a decoy one life at a time. Install sets its time, hit points and depth and enters it in
 * the team's list; SetUpAppear must follow, as it grows the decoy and starts its clock. Damage or
 * the clock leads to SelfDestruction, and isInstalled lets that run once a life.
 */
#include "game/fight/pets/PuppetController.h"

#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"

namespace game {

DESCRIBE(PuppetController) { AUTHORED(size, effDiePrefab); }

static constexpr float depthBetween = 0.2f, mostDepth = 100;

static PlayerManager* Team() {
    const GamePlayManager* run = GamePlayManager::Current();
    return run ? run->playerManager.Get() : nullptr;
}

void PuppetController::OnCreated() {
    countsBullets = false;
    GetObject().SetLocalScale(smallest);
}

void PuppetController::Install(float timeLife, int withHp) {
    if (isInstalled) return;
    isInstalled = true;
    timeToSelfDestruction = timeLife;
    hp = withHp;
    GetObject().SetDepth(nextDepth);
    // Depth grows by 0.2 for each decoy and starts at 0 again rather than pass 100.
    nextDepth = nextDepth + depthBetween > mostDepth ? 0 : nextDepth + depthBetween;
    if (PlayerManager* team = Team()) team->listPuppet.emplace_back(this);
}

void PuppetController::SetUpAppear() {
    if (!isInstalled) return;
    // The clock starts after the growth, so a life of 5 seconds ends about 5.3 after this call.
    ScaleTo(*this, 1, 0.3f).Then(this, [this] {
        After(timeToSelfDestruction, [this] { SelfDestruction(); });
    });
}

void PuppetController::OnReturned() {
    isInstalled = false;
    onGone.Clear();
    GetObject().SetLocalScale(smallest);
}

void PuppetController::SelfDestruction() {
    if (!isInstalled) return;
    isInstalled = false;
    if (PlayerManager* team = Team())
        std::erase_if(team->listPuppet, [this](const auto& one) { return !one || one == this; });
    AudioManager::PlaySound("monsterDie");
    EffectManager::CreateEffect(effDiePrefab, Position());
    // Must come before the return, since OnReturned clears the listeners.
    onGone(Position());
    GetObject().Return();
}

// ---- what it takes

void PuppetController::TakeDamage(IBulletInfo*, float hpLost) {
    if (!isInstalled) return;
    // Fractions are dropped: 1.9 costs 1 point, 0.9 none.
    hp -= static_cast<int>(hpLost);
    if (hp < 1) SelfDestruction();
}

}  // namespace game
