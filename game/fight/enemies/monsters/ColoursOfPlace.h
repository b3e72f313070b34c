#pragma once
// Small fry lives everywhere, and is of the element of the map that it comes to.

#include "engine/scene/Component.h"
#include "game/catalogue/Element.h"
#include "game/catalogue/maps/MapInfo.h"

namespace game {

Element ElementOf(const MapInfo& map, const MapInfo::EnemyInfo& enemy);  // as it is met there

class ColoursOfPlace : public Component {
    COMPONENT(ColoursOfPlace, Component)
  public:
    void OnEnabled() override;

  private:
    Element usual = Element::unknown;  // its own, where the place asks for none
};

}  // namespace game
