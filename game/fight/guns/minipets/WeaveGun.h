#pragma once
// Its mini pets weave their shots into each other. In its super level more of them rise from below the view,
// never twice from one place before each had its turn.

#include <vector>

#include "game/fight/guns/minipets/Mount04LavaGun.h"

namespace game {

class WeaveGun : public Mount04LavaGun {
    COMPONENT(WeaveGun, Mount04LavaGun)
  protected:
    Muzzles MuzzlesOf(const Shot& shot) override;

  private:
    Ref<Object> below;
    std::vector<float> shootPosBottom;  // how far from the middle, those that are left
};

}  // namespace game
