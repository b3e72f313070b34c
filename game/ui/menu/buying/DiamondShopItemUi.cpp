/*
 * Adds VIP points and a ribbon to the row of a gold pack; Load switches the ribbon off, so LoadX2
 * has to come after it.
 */
#include "game/ui/menu/buying/DiamondShopItemUi.h"

#include "engine/base/Texts.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(DiamondShopItemUi) { AUTHORED(vipPointText, x2Ribbon); }

void DiamondShopItemUi::Load(ShopItemData data) {
    GoldShopItemUi::Load(std::move(data));
    x2Ribbon->SetActive(false);
}

void DiamondShopItemUi::LoadVipPoint(int vipPoint) {
    vipPointText->GetObject().SetActive(true);
    vipPointText->SetText("+" + Texts::Fill("UI/VipPoint", vipPoint));
}

void DiamondShopItemUi::LoadX2() { x2Ribbon->SetActive(true); }

}  // namespace game
