#pragma once
// Small fry lives everywhere, and is of the element of the map that it comes to.

#include "engine/scene/Component.h"
#include "game/catalogue/Element.h"

namespace game {

class ColoursOfPlace : public Component {
    COMPONENT(ColoursOfPlace, Component)
  public:
    void OnEnabled() override;

  private:
    Element usual = Element::unknown;  // its own, where the place asks for none
};

}  // namespace game
