#pragma once
// The stall that sells diamonds for money, and gives a few for a video. What was bought comes from the store,
// wherever the player is by then. Its template is ui/menu/shop/diamonds.

#include "game/ui/menu/shop/ShopTabController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class DiamondShopItemUi;
class FreeResourceUi;

class BuyDiamondController final : public ShopTabController {
    COMPONENT(BuyDiamondController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;

  private:
    Ref<FreeResourceUi> diamondFree;
    std::vector<Ref<DiamondShopItemUi>> diamondItems;
    Ref<Object> anyPurchaseWillRemoveAds, closed;
    Ref<Button> vip;
    Ref<Label> vipLevel;
};

}  // namespace game
