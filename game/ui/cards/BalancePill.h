#pragma once
// Shows how much the player has of something, with a button for more. It counts to the new number by itself
// when something is given or paid. Its template is ui/cards/balance-pill.

#include "engine/base/Hold.h"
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
    // The player has it already, but is still to see it, such as the prize of a wheel that turns: until the
    // hold ends no pill counts it.
    static Hold KeepBack(PriceInfo::Currency currency, int amount);

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void Refresh();

    PriceInfo::Currency currency = PriceInfo::Currency::gold;
    Ref<CountingLabel> amount;
    Ref<Button> more;
};

}  // namespace game
