#pragma once
// A pack that runs for a week or longer, as it stands on a counter: what is in it, for how many days, and its
// price, or how long it still runs. Its template is ui/menu/offers/weekly-pack.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class ClockTicker;
class RewardCellController;
class ShopBuyButton;
struct WeeklyPackInfo;

class WeeklyPackController final : public Component {
    COMPONENT(WeeklyPackController, Component)

  public:
    static bool IsSold(const WeeklyPackInfo& pack);  // the store has a price for it
    void SetData(const WeeklyPackInfo& pack);

    void OnCreated() override;

  private:
    const WeeklyPackInfo* info = nullptr;  // of the catalogue
    std::vector<Ref<RewardCellController>> rewardCells;
    Ref<Label> txtName, vipPoints;
    Ref<ShopBuyButton> btnBuy;
    Ref<Object> waiting;  // in place of its button
    Ref<ClockTicker> txtTimeLeft;
};

}  // namespace game
