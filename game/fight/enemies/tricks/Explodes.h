#pragma once
// Bursts when a clip says so, and is gone by that. Whom its blast reaches, the template of the blast says.

#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

class Explodes : public Component {
    COMPONENT(Explodes, Component)
  public:
    void Explode();

  private:
    Ref<IEnemyController> enemy;
    TemplateRef explosionPrefab;
    float explosionDamage = 0;  // grows with its level as its hit points do
};

}  // namespace game
