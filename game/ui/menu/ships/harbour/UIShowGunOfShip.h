#pragma once
// Lets a ship of the menu fire its guns into the evening sky, one after the other, with a rest in between.
// Its object lies where the ship's middle is, at the ship's size.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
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

    std::vector<TemplateRef> needsEnemies;  // guns that are nothing to look at without them
    float firing = 1.6f, resting = 2.4f;    // seconds
    const ModelInfo* shown = nullptr;
    std::vector<Ref<IGunController>> guns;
    Routine volleys;
};

}  // namespace game
