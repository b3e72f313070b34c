#pragma once
// A lent weapon that is a gun, or several: it flies along with its ship and shoots beside the ship's own gun,
// each shot as strong as a part of the ship's. It rests while the ship is silenced, and ends with its flight.

#include "game/weapons/WeaponTemporaryController.h"

namespace game {

class IGunController;

class LentGunController : public WeaponTemporaryController {
    COMPONENT(LentGunController, WeaponTemporaryController)
  public:
    bool IsActive() const override { return isActive; }
    void Install(IMountController& host, float percentDamageFromHost, float timeSelfDestruction,
                 std::function<void()> onFinished) override;
    void SetUpShot() override;
    void SetUpStopShot() override;

    void OnFrame() override;
    void OnStep() override;

  private:
    template <class Call>
    void ForEachGun(Call&& call);
    void TakeStrength();

    Ref<IMountController> host;
    float percentDamage = 0, timeLeft = 0;
    std::function<void()> finished;
    bool isActive = false;
};

}  // namespace game
