/*
 * Adds a label for the former quantity to a shop row; Load hides it, so LoadOldQuantity has to
 * follow each Load that needs it.
 */
#include "game/ui/menu/buying/GoldShopItemUi.h"

#include "engine/base/Format.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(GoldShopItemUi) { AUTHORED(oldQuantityText); }

void GoldShopItemUi::Load(ShopItemData data) {
    ShopItemUi::Load(std::move(data));
    oldQuantityText->GetObject().SetActive(false);
}

void GoldShopItemUi::LoadOldQuantity(int oldQuantity) {
    oldQuantityText->GetObject().SetActive(true);
    oldQuantityText->SetText(WithPrefix(oldQuantity));
}

}  // namespace game
