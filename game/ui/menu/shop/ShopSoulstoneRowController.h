#pragma once
// One of today's offers on the counter of the stall: the thing, and the drawer below it that sells it. It has
// packs that are sold one after the other; when the last is gone, its place stays empty. Its template is
// ui/menu/shop/offer.

#include "game/ui/menu/buying/ShopItemUi.h"

namespace game {

class RewardCellController;
struct DailyShopItemData;
struct WSRewardData;

class ShopSoulstoneRowController final : public ShopItemUi {
    COMPONENT(ShopSoulstoneRowController, ShopItemUi)

  public:
    // The pack and its price are as events have them today.
    void Show(const DailyShopItemData& offer, const WSRewardData& pack, const PriceInfo& price);

  private:
    Ref<RewardCellController> cell;
    Ref<Label> txtName;
    Ref<Object> sold, thing;
};

}  // namespace game
