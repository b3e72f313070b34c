#pragma once
// What can be taken along on a flight, side by side; the one that is pointed at tells what it does and what
// it costs. Its template is waiting/runs/consumables.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ConsumableItemUIController;
class CurrencyCostItemUI;
struct ConsumableItemDetail;

class PanelConsumableItemUIController final : public Component {
    COMPONENT(PanelConsumableItemUIController, Component)

  public:
    Event<const ConsumableItemDetail&> onBuy;

    void Install(const std::vector<ConsumableItemDetail>& owned);  // in place of those before
    void SetFocusConsumableItem(ConsumableItemUIController& item);

    void OnCreated() override;
    void OnReturned() override { onBuy.EndLife(); }

  private:
    TemplateRef item;
    Ref<Object> contentOfListItem;
    Ref<Label> txtItemDescription;
    Ref<CurrencyCostItemUI> price;
    Ref<Button> btnBuy;
    Ref<ConsumableItemUIController> currentConsumableItem;
};

}  // namespace game
