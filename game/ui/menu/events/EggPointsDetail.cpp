// Points for rewards: eggs and trunks of the shop bring them. Its template is ui/menu/events/points.

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/events/EventBasket.h"
#include "game/ui/menu/events/ExchangeDetail.h"

namespace game {

// Shows the points gathered in an event and what one exchange costs and brings. InitData writes
// what stays the same, Refresh what changes with play, and Exchange is the step that the base
// class asks for.
class EggPointsDetail final : public ExchangeDetail {
    COMPONENT(EggPointsDetail, ExchangeDetail)

  public:
    void OnCreated() override {
        ExchangeDetail::OnCreated();
        for (const auto& bonus : bonuses)
            bonus->GetObject().Parent()->Get<Button>().tapped.Add(this, [] {
                // The menu may be gone by the time of the tap, hence the check.
                if (auto* const menu = MainMenuScreenController::Instance()) menu->GoTo("EggShop");
            });
    }
    void InitData(std::shared_ptr<IEventData> event) override;
    void Refresh() override;

  protected:
    EventTrades::Traded Exchange() override { return EventTrades::Exchange(Data<EggPointsEvent>()); }

  private:
    Ref<Label> txtTotalPoint, txtPrice;
    // Points that eggs and trunks bring: pet eggs first, better ones second. Each leads to where it can be
    // had.
    std::vector<Ref<Label>> bonuses;
};
DESCRIBE(EggPointsDetail) { AUTHORED(txtTotalPoint, txtPrice, bonuses); }

void EggPointsDetail::InitData(std::shared_ptr<IEventData> event) {
    // Comes first, since the base stores the event that Data reads from.
    ExchangeDetail::InitData(std::move(event));
    const auto& points = Data<EggPointsEvent>();
    txtPrice->SetText(Texts::Fill("Events/EventPrice", points.pointNeedToClaimReward));
    const int brought[] = {points.pointBonusWhenBuyNormalPetEgg, points.pointBonusWhenBuyRarePetEgg,
                           points.pointBonusWhenBuyNormalEquipmentEgg,
                           points.pointBonusWhenBuyRareEquipmentEgg};
    // The labels are matched to the numbers by position, so their order in the template counts.
    // The shorter of the two lists ends the loop.
    for (size_t i = 0; i < bonuses.size() && i < std::size(brought); ++i)
        bonuses[i]->SetText(Format("+{0}", brought[i]));
    // Show adds new cells on each call and removes none, so it is called here once and not in
    // Refresh, which may run many times.
    basket->Show(points.rewards);
    Refresh();
}

void EggPointsDetail::Refresh() {
    const auto& points = Data<EggPointsEvent>();
    txtTotalPoint->SetText(Format("{0:N0}", points.totalPoint));
    // The last argument is true only if an exchange would succeed right now.
    ShowExchanges(points.exchangedRewardCount, points.maxExchangeReward,
                  EventTrades::CanExchange(points) == EventTrades::Status::Successful);
}

}  // namespace game
