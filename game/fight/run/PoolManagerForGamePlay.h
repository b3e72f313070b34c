#pragma once
// Makes ahead what power-ups and status effects will need, so that nothing has to be made in the middle of a
// fight. What enemies need is made by the director of the waves.

#include <vector>

#include "engine/scene/Component.h"
#include "game/fight/combat/PrefabNeedToCreateInPool.h"

namespace game {

struct GamePlayModeInfo;

class PoolManagerForGamePlay : public Component {
    COMPONENT(PoolManagerForGamePlay, Component)
  public:
    void CreatePrefabInPoolFirst(const GamePlayModeInfo& rules);

    void OnCreated() override;

  private:
    std::vector<PrefabNeedToCreateInPool> listPrefabOfWeaponPowerUp;
    TemplateRef effectArmoredDefault, effectResistanceColdDefault, effectResistancePoisonDefault;
    std::vector<TemplateRef> effectsOfElements;  // signs that one hurts more, or less
};

}  // namespace game
