#pragma once
// Where foes fight: below the score and the bars, on whatever screen there is. Waves are written for a view
// of 5.76 by 10.24 units around the middle; OnThisScreen carries their places to the real one.

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

Rect FightArea();

// What lies beyond the written view lies as far beyond the real one; what hovers at 3.6 or below hovers below
// the bars.
Vec2 OnThisScreen(Vec2 written);

// Stands on the element of the interface below which the fight is. Where there is none, the fight leaves as
// much free.
class FightCeiling : public Component {
    COMPONENT(FightCeiling, Component)
  public:
    void OnEnabled() override;
};

}  // namespace game
