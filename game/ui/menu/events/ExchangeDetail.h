#pragma once
// Events that trade what was collected for rewards, so many times: the golden button of both.

#include <functional>

#include "game/player/progress/events/EventTrades.h"
#include "game/ui/menu/events/EventDetailController.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class EventBasket;

class ExchangeDetail : public EventDetailController {
    COMPONENT(ExchangeDetail, EventDetailController)

  public:
    void OnCreated() override;

  protected:
    virtual EventTrades::Traded Exchange() = 0;
    void ShowExchanges(int made, int most, bool canExchange);

    Ref<EventBasket> basket;

  private:
    void OnBtnClaimRewardClicked();

    Ref<Button> btnClaimReward;
    Ref<Label> txtExchanged;
    Routine actionClaimReward;  // its rewards are being shown
};

}  // namespace game
