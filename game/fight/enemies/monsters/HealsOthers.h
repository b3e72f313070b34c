#pragma once
// Heals the monsters around its own, whenever a clip says so.

#include "engine/contact/Layers.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class HealsOthers : public Component {
    COMPONENT(HealsOthers, Component)
  public:
    void Heal();

  private:
    Ref<IMonsterController> monster;
    LayerMask layerMaskOfTarget = LayerMask::All();
    float healAmount = 0;  // for each, more at higher levels
    float radiusOfAuraHealing = 2;
    TemplateRef healedEffect;
    std::string sfxHeal;
};

}  // namespace game
