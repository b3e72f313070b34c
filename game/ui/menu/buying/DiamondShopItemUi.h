#pragma once
// The row of a pack of diamonds: it also tells of VIP points, and of the first one that counts twice.

#include "game/ui/menu/buying/GoldShopItemUi.h"

namespace game {

class DiamondShopItemUi final : public GoldShopItemUi {
    COMPONENT(DiamondShopItemUi, GoldShopItemUi)

  public:
    void Load(ShopItemData data) override;  // without the ribbon
    void LoadVipPoint(int vipPoint);
    void LoadX2();  // the ribbon says it, the number stays as it is

  private:
    Ref<Label> vipPointText;
    Ref<Object> x2Ribbon;
};

}  // namespace game
