/*
 * Fills the popup from an item's catalogue entry and its rarity. CreatePopupInfo opens it with the
 * equipment, which Init shows in a cell, with the range of its main stat and a row for each
 * further one.
 */
#include "game/ui/popups/PopupInfoEquipmentController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(PopupInfoEquipmentController) { AUTHORED(cell, textName, textPrimaryStat, substatsContainer); }

void PopupInfoEquipmentController::Init(const EquipmentItemData& data) {
    const ItemInfo* info = DOListItem::GetItemInfo(data.infoId);
    // The cell gets a copy of its own, so it doesn't depend on the caller's data.
    cell->SetData(std::make_shared<EquipmentItemData>(data), 0);
    textName->SetText(info ? info->MyName() : "");
    if (info && info->equipment) {
        const auto& [stat, value] = info->equipment->primaryStat;
        // At most two decimals: 5 and 7.25 give [5 - 7.25].
        const std::string range =
            Format("<color=#FFED12>[{0:0.##} - {1:0.##}]</color>", value.min, value.max);
        textPrimaryStat->SetText(Texts::Fill(TermOfStat(stat), range));
    } else {
        textPrimaryStat->SetText("");
    }
    const int rarity = static_cast<int>(data.rarity);
    substatsContainer->SetActive(rarity > 0);
    // A rarity of 2 shows the first two rows; 0 hides the container as well.
    for (size_t i = 0; i < substatsContainer->ChildCount(); ++i)
        substatsContainer->Child(i).SetActive(static_cast<int>(i) < rarity);
}

PopupManager::Info PopupManager::CreatePopupInfo(const EquipmentItemData& equipment) {
    return &Open<PopupInfoEquipmentController>("ui/popup-info-equipment", equipment);
}

}  // namespace game
