#pragma once
// An egg, a trunk or a chest on the shop's meadow: one, or ten for the price of nine. The best two are free
// for a video now and then. Its template is ui/menu/shop/egg.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/core/ItemID.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;

class ShopPanelRowController final : public Component {
    COMPONENT(ShopPanelRowController, Component)

  public:
    Event<> onFreeStatusChanged;  // a video brings one again

    void SetData(ItemID egg);
    void Refresh();
    void OnCreated() override;

  private:
    void ShowPrice(int quantity, CurrencyCostItemUI& price, CurrencyCostItemUI& usual);
    void BuyEgg(int quantity);
    void OnWatchFreeAds();

    ItemID eggId = ItemID::none;
    int shownPrice = 0;  // of one
    Ref<ImageView> imgWhiteEgg;
    Ref<Label> txtWhiteEggName, txtBonus;
    Ref<Button> btnBuyEgg, btnBuy10Egg, freeBuyBtn, info;
    Ref<CurrencyCostItemUI> price1, price10, original1, original10;
    Ref<ClockTicker> txtWhiteEggCountdown;
};

}  // namespace game
