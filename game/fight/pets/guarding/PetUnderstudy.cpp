// Leaves a decoy behind each time that the ship has used its special skill. Monsters shoot at that instead,
// and when it is over it bursts, as hard as the pet's gun says; the pet fires nothing else.

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/guns/launchers/ExplosionLauncherController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/pets/PuppetController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

class PetUnderstudy : public IPetController {
    COMPONENT(PetUnderstudy, IPetController)
  public:
    void OnCreated() override {
        if (GamePlayManager* run = GamePlayManager::Current())
            run->callbackManager.callbackActiveSkillFinished.Add(this, [this] { CreatePuppet(); });
    }

  protected:
    void StartAttack() override {}
    void PauseAttack() override {}
    void ResumeAttack() override {}

  private:
    void CreatePuppet() {
        constexpr float secondsToStand = 10;
        constexpr int hitPoints = 5;
        if (!IsActive() || !IsFlying() || IsSilent()) return;
        auto& puppet = Pool::Named(PoolName::effect).Take(puppetPrefab, Position()).Get<PuppetController>();
        puppet.Install(secondsToStand, hitPoints);
        puppet.onGone.Add(this, [this](Vec2 at) { Burst(at); });
        puppet.SetUpAppear();
    }

    void Burst(Vec2 at) {
        auto& launcher = static_cast<ExplosionLauncherController&>(*Gun());
        if (launcher.isInstalled)
            ExplosionManager::CreateExplosionByLauncher(launcher, launcher.CurrentBulletPrefab(), at, at);
    }

    TemplateRef puppetPrefab;
};
DESCRIBE(PetUnderstudy) { AUTHORED(puppetPrefab); }

}  // namespace game
