#pragma once
// Heals the monsters around it, whenever its clip says so.

#include "engine/contact/Layers.h"
#include "game/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

class Monster24Controller : public MonsterWithCustomPathController {
    COMPONENT(Monster24Controller, MonsterWithCustomPathController)
  public:
    void Heal();

  private:
    LayerMask layerMaskOfTarget = LayerMask::All();
    float healAmount = 0;  // for each, more at higher levels
    float radiusOfAuraHealing = 2;
    TemplateRef healedEffect;
    std::string sfxHeal;
};

}  // namespace game
