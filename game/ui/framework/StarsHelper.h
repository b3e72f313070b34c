#pragma once
// A row of stars of which some are lit: how far a ship, a pet or a map has come.

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

class StarsHelper : public Component {
    COMPONENT(StarsHelper, Component)
  public:
    void SetStar(int lit, int total);

  private:
    TemplateRef starPrefab;  // its child "lit" is on in one that is lit
    bool hideStarWhenDeactive = true;
};

}  // namespace game
