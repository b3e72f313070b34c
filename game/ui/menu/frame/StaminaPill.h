#pragma once
// How much stamina there is of how much, and when the next point comes. It is kept up to date by itself; its
// template is ui/menu/stamina-pill.

#include "game/ui/cards/GoodsCounter.h"

namespace game {

class StaminaPill final : public GoodsCounter {
    COMPONENT(StaminaPill, GoodsCounter)

  public:
    void OnCreated() override;
    void OnEnabled() override;

  private:
    Routine CountDown();
    ItemID Counted() const override { return ItemID::stamina; }
    void Refresh() override;

    Ref<Label> amount, countdown;
};

}  // namespace game
