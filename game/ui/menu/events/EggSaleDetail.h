#pragma once
// Events that sell an egg or a trunk of their own: what may be in it hangs on the line, so many can be had,
// each for diamonds. It opens before the player's eyes.

#include "game/player/progress/events/EventTrades.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/ui/menu/events/EventDetailController.h"

namespace engine {
class Button;
struct Picture;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class RewardCellController;

class EggSaleDetail : public EventDetailController {
    COMPONENT(EggSaleDetail, EventDetailController)

  public:
    void OnCreated() override;
    void InitData(std::shared_ptr<IEventData> event) override;
    void Refresh() override;

  protected:
    virtual int Bought() const = 0;
    virtual EventTrades::Traded Buy() = 0;
    virtual std::vector<ChancesOfStars> Chances() const = 0;
    virtual size_t CountInside() const = 0;
    virtual void ShowInside(RewardCellController& cell, size_t index) const = 0;

  private:
    void OnButtonBuyEgg();
    void ArrangeCells();

    ItemID egg{};
    Ref<Button> buy, info;
    Ref<CurrencyCostItemUI> price;
    Ref<Label> bought;  // and how many there are
    Ref<Object> sold;   // in place of the button, once there are no more
    Ref<ImageView> eggInBasket;
    Ref<Object> cells;
};

}  // namespace game
