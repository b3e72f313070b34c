#pragma once
// The egg or the trunk that the shop gives away every few hours, for a video; who can't wait buys it. Its
// template is ui/menu/shop/gift-egg.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;

class ShopPanelFreeEggRowController final : public Component {
    COMPONENT(ShopPanelFreeEggRowController, Component)

  public:
    Event<> onFreeStatusChanged;  // it can be had again

    void Refresh();
    void OnCreated() override;

  private:
    void OnFreeClick();
    void OnBuyClick();
    void Buy();

    bool isTrunk = false;
    Ref<ImageView> imgWhiteEgg;
    Ref<Label> txtWhiteEggName, txtBonus;
    Ref<Button> btnBuyEgg, buy, info;
    Ref<CurrencyCostItemUI> price;
    Ref<ClockTicker> txtWhiteEggCountdown;
};

}  // namespace game
