#pragma once
// The ship's life in runs where it burns down all the time. Hearts that fall feed it; without them the ship
// is lost.

#include "engine/ui/Slider.h"
#include "game/ui/run/RunPanel.h"

namespace game {

class BurningLifeBarController : public RunPanel {
    COMPONENT(BurningLifeBarController, RunPanel)
  public:
    void Install(float hp);  // once in a run
    void SetHp(float hp, bool setNow);
    // From now on the life of whichever ship is in play goes down while it flies.
    void BurningLife() { isBurning = true; }
    void StopBurningLife() { isBurning = false; }

    void OnCreated() override;
    void OnFrame() override;

  protected:
    bool CanBeShown() const override { return isInstalled; }

  private:
    void CheckAlert();

    Ref<Slider> imgProgress;
    Ref<Object> aura;                // the alarm
    float speedBurningLife = 0.05f;  // life points lost in a second

    float maxHp = 0;
    bool isInstalled = false, isBurning = false;
    Tween filling;
};

}  // namespace game
