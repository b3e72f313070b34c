/*
 * A cell that holds a pick of 0 or 1 of one item and draws its card from that pick and the stock.
 * A tap flips the pick, Refresh corrects and redraws it, and then the listeners are told.
 */
#include "game/ui/run/before/ConsumableItemInGameController.h"

#include "game/player/save/inventory/Stock.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/ConsumableItemUIController.h"

namespace game {

DESCRIBE(ConsumableItemInGameController) { AUTHORED(myType, item, card); }

const ConsumableItemInfo& ConsumableItemInGameController::Info() const {
    return *ConsumableItemInfo::Of(myType);
}

void ConsumableItemInGameController::OnCreated() {
    card->onTouch.Add(this, [this](const auto&) { OnButtonBuyClicked(); });
}

// Who flies along may have nothing left to learn.
static bool IsOfUse(ItemID item) {
    // Only the experience item can be of no use: one pet below its level cap, on either side, is
    // enough to allow it.
    const PetData& pets = OwnPets();
    const auto learns = [](const auto& pet) { return pet && pet->level < pet->LevelCap(); };
    return item != ItemID::ConsumableX2Exp || learns(pets.CurrentPetOnLeftDetail()) ||
           learns(pets.CurrentPetOnRightDetail());
}

void ConsumableItemInGameController::Refresh() {
    const int stock = std::max<int>(*StockOf(item), 0);
    quantitySelected = std::min(quantitySelected, stock);
    // The card shows what would be left: a stock of 3 with one picked reads 2.
    card->Init({myType, stock - quantitySelected});
    if (stock > 0 && !IsOfUse(item)) {
        quantitySelected = 0;
        card->Init({myType, stock});
        return card->SetDisable("Run/NobodyLearns");
    }
    stock > 0 ? card->SetEnable() : card->SetDisable();
    quantitySelected > 0 ? card->SetFocus() : card->SetNonFocus();
}

void ConsumableItemInGameController::OnButtonBuyClicked() {
    quantitySelected = quantitySelected < 1 ? 1 : 0;
    // Before onPicked, because Refresh may take the pick back: with a stock of 0 the tap sets 1
    // and Refresh makes it 0 again.
    Refresh();
    onPicked(*this);
}

}  // namespace game
