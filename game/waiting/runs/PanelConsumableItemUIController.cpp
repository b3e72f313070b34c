/*
 * Builds a row of cells from the given items and keeps one in focus, at first the first. The focus
 * decides the description, the price and which item the buy button passes to onBuy; the purchase
 * itself is left to the listeners. With an empty list nothing is in focus and the button does
 * nothing.
 */
#include "game/waiting/runs/PanelConsumableItemUIController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/cards/ConsumableItemUIController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"

namespace game {

DESCRIBE(PanelConsumableItemUIController) {
    AUTHORED(item, contentOfListItem, txtItemDescription, price, btnBuy);
}

void PanelConsumableItemUIController::OnCreated() {
    btnBuy->tapped.Add(this, [this] {
        if (currentConsumableItem) onBuy(currentConsumableItem->GetMyDetail());
    });
}

void PanelConsumableItemUIController::Install(const std::vector<ConsumableItemDetail>& owned) {
    // Cleared before the old cells go, so that SetFocusConsumableItem does not call SetNonFocus on
    // one of them, and so that the first new cell takes the focus.
    currentConsumableItem = nullptr;
    for (size_t i = 0; i < contentOfListItem->ChildCount(); ++i) contentOfListItem->Child(i).Destroy();
    for (const ConsumableItemDetail& detail : owned) {
        auto& cell = item->Create(contentOfListItem.Get()).Get<ConsumableItemUIController>();
        cell.Init(detail);
        cell.onTouch.Add(this, [this](ConsumableItemUIController& one) { SetFocusConsumableItem(one); });
        if (!currentConsumableItem) SetFocusConsumableItem(cell);
    }
}

void PanelConsumableItemUIController::SetFocusConsumableItem(ConsumableItemUIController& wanted) {
    // Touching the focused cell again keeps it in focus.
    if (currentConsumableItem == &wanted) return;
    if (currentConsumableItem) currentConsumableItem->SetNonFocus();
    currentConsumableItem = &wanted;
    wanted.SetFocus();
    const ConsumableItemInfo* info = wanted.GetMyInfo();
    txtItemDescription->SetTerm(info ? info->description.text : "");
    if (info) price->Load(info->priceInfo);
}

}  // namespace game
