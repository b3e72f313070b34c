#pragma once
// Makes a second gun of a gun: it drives the particle gun beside it, which takes over level, damage, element
// and size of bullets from its host's gun and has its barrels side by side. It is told when to fire, or
// fires whenever the host's gun does.

#include "game/fight/guns/particles/GunParticleController.h"

namespace game {

class SuperGunController : public Component {
    COMPONENT(SuperGunController, Component)
  public:
    enum class State { None, Shot };

    void Install(GunParticleController& gun, const GunInfo* gunInfo = nullptr);
    void InstallAgain();  // the host's gun has another level or damage
    void RefreshCurrentBullet();
    void ResetData();

    void SetUpShot();
    void SetUpStopShot();
    void SetUpPauseShot();
    void SetUpResumeShot();
    bool IsUsing() const { return currentState == State::Shot; }

    void OnFrame() override;

  private:
    void TakeOver();

    Ref<GunParticleController> myGunController, gunOfHost;
    State currentState = State::None;
    bool isInstalled = false;
    bool firesWithHost = false;
};

}  // namespace game
