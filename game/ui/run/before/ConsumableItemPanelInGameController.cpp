/*
 * Turns the picks of the cells into effects on the run. While the panel is up, a pick changes the
 * description; UseSelectedItems then gathers the picks by item, takes them from the stock, reports
 * them to the run and the missions, and applies them.
 */
#include "game/ui/run/before/ConsumableItemPanelInGameController.h"

#include <map>

#include "engine/ui/Label.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/save/inventory/Stock.h"
#include "game/ui/run/RunPanels.h"
#include "game/ui/run/before/ConsumableItemInGameController.h"

namespace game {

DESCRIBE(ConsumableItemPanelInGameController) { AUTHORED(items, txtDescription); }

void ConsumableItemPanelInGameController::OnCreated() {
    RunPanel::OnCreated();
    for (const auto& item : items)
        item->onPicked.Add(this, [this](const ConsumableItemInGameController& picked) {
            txtDescription->SetTerm(picked.quantitySelected > 0 ? picked.Info().description.text
                                                                : "Run/TakeAlong");
        });
}

void ConsumableItemPanelInGameController::OnShown(bool in) {
    for (const auto& item : items)
        if (in) item->Refresh();
}

void ConsumableItemPanelInGameController::UseSelectedItems() {
    std::map<ItemID, int> picked;  // two cells may be of the same
    // Reading a pick also sets it to 0, which is why a second call uses nothing twice. Two cells
    // of the same item with one picked in each give a single entry of 2.
    for (const auto& item : items) picked[item->Item()] += std::exchange(item->quantitySelected, 0);
    for (const auto& [item, quantity] : picked) {
        // What the stock refuses is neither counted nor applied.
        if (quantity < 1 || !TakeFromStock(item, quantity)) continue;
        GamePlayManager::Current()->collectionInfo.AddConsumableItemUseInGame(item, quantity);
        ProgressReports::Current().onMissionValue(MissionValueType::UseConsumableItem, quantity);
        Apply(item, quantity);
    }
}

// Two items have an effect here. Special skills pass their quantity on to the button; double
// experience adds one callback, whatever the quantity, and needs a pet in flight. With exp and
// basicExp both at 50, that callback makes exp 100.
void ConsumableItemPanelInGameController::Apply(ItemID item, int quantity) {
    GamePlayManager& run = *GamePlayManager::Current();
    if (item == ItemID::ConsumableSpecialSkill)
        GetObject().FindAbove<RunPanels>()->btnSkill->SetQuantityAgain(quantity);
    else if (item == ItemID::ConsumableX2Exp && !run.playerManager->petControllers.empty())
        run.callbackManager.callbackBonusExpToPet.Add(
            [&info = run.collectionInfo] { info.exp += info.basicExp; });
}

}  // namespace game
