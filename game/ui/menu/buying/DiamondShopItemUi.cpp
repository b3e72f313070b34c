#include "game/ui/menu/buying/DiamondShopItemUi.h"

#include "engine/base/Format.h"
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

void DiamondShopItemUi::LoadX2(int amount) {
    quantityText->SetText(Format("{0:N0} <color=#FFF442>+ {0:N0}</color>", amount));
    x2Ribbon->SetActive(true);
}

}  // namespace game
