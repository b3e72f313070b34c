#include "game/ui/menu/equipment/UIMountDetailEquipmentDetail_Controller.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/save/DataManager.h"
#include "game/save/Wallet.h"
#include "game/save/inventory/InventoryData.h"
#include "game/ui/cards/UIButtonController.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/equipment/EquipmentBonuses.h"
#include "game/ui/menu/equipment/EquipmentCell.h"

namespace game {

DESCRIBE(UIMountDetailEquipmentDetail_Controller) {
    AUTHORED(btnEquip, btnUnEquip, buttonSell, buttonUpgrade, basket, words, textNobody, txtName, textLevel,
             txtPrimaryStat, stars, progressLevel, txtSubstats, txtSellPrice, buttonUpgradeController);
}

void UIMountDetailEquipmentDetail_Controller::RefreshUI(const Piece& piece) {
    data = piece;
    basket->Show(piece);
    words->SetActive(piece != nullptr);
    textNobody->SetActive(!piece);
    if (!piece) {
        const bool hasAny = !DataManager::Instance().inventoryData->equipments.empty();
        return textNobody->Get<Label>().SetTerm(hasAny ? "Equipment/ChooseOne" : "Equipment/NothingYet");
    }
    const ItemInfo* info = DOListItem::GetItemInfo(piece->infoId);
    txtName->SetText(info ? info->MyName() : "");
    stars->StartShow(static_cast<int>(piece->rarity) + 1);
    textLevel->SetText(piece->level > 0
                           ? std::to_string(piece->level) + "/" + std::to_string(EquipmentItemData::levelMax)
                           : "");
    progressLevel->amount = static_cast<float>(piece->level) / EquipmentItemData::levelMax;
    txtPrimaryStat->SetText(WordsOf(piece->primaryStat));
    txtSubstats->StartShow(*piece);
    txtSellPrice->Load(Gold(piece->GetSalePrice()));
    const bool isWorn = DataManager::Instance().ShipThatWears(piece->id) != nullptr;
    btnEquip->GetObject().SetActive(!isWorn);
    btnUnEquip->GetObject().SetActive(isWorn);
    if (piece->IsLevelMax())
        buttonUpgradeController->SetDisable();
    else
        buttonUpgradeController->SetEnable();
}

}  // namespace game
