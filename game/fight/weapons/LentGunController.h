#pragma once
// A lent weapon that is a gun, or several: it flies along with its ship for some seconds, at most until the
// ship's flight ends.

#include "game/fight/weapons/WeaponTemporaryController.h"

namespace game {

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
    Routine Begin();
    Routine Fade();
    void Show(bool on);
    void ResetGuns();
    bool ShipFlies() const;

    Ref<Object> look;             // what there is to see of it while it is lent; may be nothing
    float secondsToFollow = 0;    // it trails behind its ship by about so much
    float secondsToStart = 0.1f;  // until its first shot; its time counts from there
    std::string sound;            // is heard when it begins; may be none
    float lifetime = 0, timeLeft = 0;
    Routine beginning, fading;
    std::function<void()> finished;
    bool isActive = false;
};

}  // namespace game
