#pragma once
// The button of everything that is sold: it shows what a thing costs, be it diamonds, money, a video or
// nothing, and tells its row when it is tapped. Its template is ui/buying/buy-button.

#include <optional>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/catalogue/PriceInfo.h"

namespace game {

class CurrencyCostItemUI;

class ShopBuyButton final : public Component {
    COMPONENT(ShopBuyButton, Component)

  public:
    Event<const PriceInfo&> onBuy;

    void Load(const PriceInfo& price, const std::optional<PriceInfo>& oldPrice = {});  // what it cost before

    void OnCreated() override;
    void OnReturned() override { onBuy.EndLife(); }

  private:
    void ShowPrice();

    PriceInfo priceInfo;
    bool isWaiting = false;  // for a payment
    bool showsKind = true;   // of the price, by the colour of the button
    Ref<CurrencyCostItemUI> priceItemUi, oldPriceItemUi;
    Ref<Object> freeZone, adsZone, currencyZone;
};

}  // namespace game
