/*
 * Declares a shop row that is bound to one frame at a time and reports every change of it through
 * a single event.
 */
#pragma once
// One frame for the player's picture. Its template is ui/menu/shop/frame.

#include "engine/scene/Component.h"
#include "game/catalogue/shop/FrameInfo.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class PlayerFace;

class ShopFrameRowController final : public Component {
    COMPONENT(ShopFrameRowController, Component)

  public:
    // Fired when a request is answered and when the countdown of a hire is over.
    Event<> onStateChanged;

    void SetData(const FrameItemInfo& frame);
    void OnCreated() override;

  private:
    void Ask(const PriceInfo& price, Request<bool> (*get)(FrameId));
    void OnButtonEquipClicked();
    void Await(Request<bool> answer);

    // The buttons read this at the tap, so SetData must come first.
    FrameId id{};
    Ref<PlayerFace> face;
    Ref<Label> name, selectText, hireText;
    Ref<Button> hire, buy, select;
    Ref<CurrencyCostItemUI> hirePrice, buyPrice;
    Ref<ClockTicker> countdown;
};

}  // namespace game
