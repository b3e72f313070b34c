#pragma once
// The stall that sells gold for diamonds, and gives some for a video. Its template is ui/menu/shop/gold.

#include "game/ui/menu/shop/ShopTabController.h"

namespace game {

class FreeResourceUi;
class GoldShopItemUi;
struct WSGoldPack;

class BuyCoinController final : public ShopTabController {
    COMPONENT(BuyCoinController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;

  private:
    Routine OnButtonBuyClickedAtIndex(size_t index);

    Ref<FreeResourceUi> goldFree;
    std::vector<Ref<GoldShopItemUi>> goldItems;
    Routine buying;
};

}  // namespace game
