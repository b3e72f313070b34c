#pragma once
// Sells stamina for diamonds, and gives some for a video.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class FreeResourceUi;
class DiamondShopItemUi;

class BuyWingController final : public Component {
    COMPONENT(BuyWingController, Component)

  public:
    void Refresh();
    void OnCreated() override;

  private:
    Routine OnButtonBuyClickedAtIndex(size_t index);

    Ref<FreeResourceUi> wingFree;
    std::vector<Ref<DiamondShopItemUi>> wingItems;
    Routine buying;
};

}  // namespace game
