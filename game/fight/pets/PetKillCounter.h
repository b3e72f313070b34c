#pragma once
// The base of pets that wait for monsters to fall, whoever beats them. While such a pet is switched off, it
// hears of none.

#include "game/fight/pets/IPetController.h"

namespace game {

class PetKillCounter : public IPetController {
    COMPONENT(PetKillCounter, IPetController)
  public:
    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    virtual void SetCountEnemiesDie() = 0;  // one more has fallen
};

}  // namespace game
