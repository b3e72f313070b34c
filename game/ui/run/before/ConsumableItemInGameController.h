#pragma once
// A thing on the panel before a run that can be taken along: the first tap picks one of it, the next puts it
// back. It is grey while the player has none; nothing is sold here. It stands on a ui/cards/consumable.

#include "engine/scene/Component.h"
#include "game/catalogue/items/ConsumableItemInfo.h"
#include "game/core/ItemID.h"

namespace game {

class ConsumableItemUIController;

class ConsumableItemInGameController final : public Component {
    COMPONENT(ConsumableItemInGameController, Component)

  public:
    Event<ConsumableItemInGameController&> onPicked;  // or put back

    int quantitySelected = 0;  // 0 or 1
    const ConsumableItemInfo& Info() const;
    ItemID Item() const { return item; }
    void Refresh();
    void OnButtonBuyClicked();

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }

  private:
    ConsumableItemInfo::Type myType{};
    ItemID item{};  // as which the player owns it
    Ref<ConsumableItemUIController> card;
};

}  // namespace game
