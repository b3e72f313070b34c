#include "game/ui/run/before/ConsumableItemInGameController.h"

#include "game/save/inventory/Stock.h"
#include "game/ui/cards/ConsumableItemUIController.h"

namespace game {

DESCRIBE(ConsumableItemInGameController) { AUTHORED(myType, item, card); }

const ConsumableItemInfo& ConsumableItemInGameController::Info() const {
    return *ConsumableItemInfo::Of(myType);
}

void ConsumableItemInGameController::OnCreated() {
    card->onTouch.Add(this, [this](const auto&) { OnButtonBuyClicked(); });
}

void ConsumableItemInGameController::Refresh() {
    const int stock = std::max<int>(*StockOf(item), 0);
    quantitySelected = std::min(quantitySelected, stock);
    card->Init({myType, stock - quantitySelected});
    stock > 0 ? card->SetEnable() : card->SetDisable();
    quantitySelected > 0 ? card->SetFocus() : card->SetNonFocus();
}

void ConsumableItemInGameController::OnButtonBuyClicked() {
    quantitySelected = quantitySelected < 1 ? 1 : 0;
    Refresh();
    onPicked(*this);
}

}  // namespace game
