#pragma once
// Calls the bullets that it has sent out back: by itself after each shot, or when its host says so.

#include "game/fight/guns/patterns/GunNormalController.h"

namespace game {

class GunNormalRecallController : public GunNormalController {
    COMPONENT(GunNormalRecallController, GunNormalController)
  public:
    GunNormalRecallController() { canAddBulletToSaveList = true; }
    void Recall();
    void SetUpStopShot() override;

  protected:
    Routine FireShot() override;

  private:
    float timeToRecall = -1;  // seconds after a shot; -1: its host does it
};

}  // namespace game
