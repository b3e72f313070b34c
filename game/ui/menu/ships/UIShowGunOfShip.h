#pragma once
// Lets a ship of the menu fire its own gun into the evening sky, a few volleys and then a rest. Its object
// lies where the ship's middle is, at the ship's size.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class IGunController;
struct MountDetail;
struct ModelInfo;

class UIShowGunOfShip final : public Component {
    COMPONENT(UIShowGunOfShip, Component)

  public:
    void Show(const MountDetail& ship);  // silent for one that isn't there yet
    void Cease();

  private:
    Routine Fire();

    float firing = 1.6f, resting = 2.4f;  // seconds
    const ModelInfo* shown = nullptr;
    Ref<IGunController> gun;
    Routine volleys;
};

}  // namespace game
