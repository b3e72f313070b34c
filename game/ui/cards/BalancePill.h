#pragma once
// Shows how much the player has of something, with a button for more. It counts to the new number by itself
// when something is given or paid. Its template is ui/cards/balance-pill.

#include "game/catalogue/PriceInfo.h"
#include "game/ui/cards/GoodsCounter.h"

namespace engine {
class Button;
}

namespace game {

class CountingLabel;

class BalancePill final : public GoodsCounter {
    COMPONENT(BalancePill, GoodsCounter)

  public:
    void OnCreated() override;
    void OnEnabled() override;

  private:
    ItemID Counted() const override { return PriceInfo::CurrencyToItemId(currency); }
    void Refresh() override;
    int Seen() const;

    PriceInfo::Currency currency = PriceInfo::Currency::gold;
    Ref<CountingLabel> amount;
    Ref<Button> more;
};

}  // namespace game
