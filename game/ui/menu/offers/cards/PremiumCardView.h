#pragma once
// A card that is paid for a month: what it brings, and what it costs or how long the player still has it. Its
// template is ui/menu/offers/card.

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class ClockTicker;
class ShopItemUi;

class PremiumCardView final : public Component {
    COMPONENT(PremiumCardView, Component)

  public:
    void Refresh();
    const std::string& CardId() const { return cardId; }
    Event<> changed;  // it was bought, or is over

    void OnCreated() override;
    void OnReturned() override { changed.EndLife(); }

  private:
    void AddLine(const char* icon, std::string words);

    std::string cardId;
    Ref<Label> txtTitle, days, vipPointText, dailyDiamonds;
    Ref<Object> lines, goPurchased, vip;
    TemplateRef line;
    Ref<ClockTicker> txtEndIn;
    Ref<ShopItemUi> btnPurchase;
};

}  // namespace game
