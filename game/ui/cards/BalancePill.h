#pragma once
// Shows how much the player has of something, with a button for more. It counts to the new number by itself
// when something is given or paid. Its template is ui/cards/balance-pill.

#include "engine/scene/Component.h"
#include "game/catalogue/PriceInfo.h"

namespace engine {
class Button;
}

namespace game {

class CountingLabel;

class BalancePill final : public Component {
    COMPONENT(BalancePill, Component)

  public:
    void OnCreated() override;
    void OnEnabled() override;

  private:
    void Refresh();

    PriceInfo::Currency currency = PriceInfo::Currency::gold;
    Ref<CountingLabel> amount;
    Ref<Button> more;
};

}  // namespace game
