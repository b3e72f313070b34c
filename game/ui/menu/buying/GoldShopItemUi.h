#pragma once
// The row of a pack of gold: while an event adds to it, also how much there used to be in it.

#include "game/ui/menu/buying/ShopItemUi.h"

namespace game {

class GoldShopItemUi : public ShopItemUi {
    COMPONENT(GoldShopItemUi, ShopItemUi)

  public:
    void Load(ShopItemData data) override;  // without an old quantity
    void LoadOldQuantity(int oldQuantity);

  private:
    Ref<Label> oldQuantityText;
};

}  // namespace game
