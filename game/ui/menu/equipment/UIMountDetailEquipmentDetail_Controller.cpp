/*
 * Shows one piece with its level, stats and sale price, next to the piece it would replace and the
 * change in damage, which the caller works out and hands in. RefreshUI is the way in: it keeps the
 * piece for Shown, switches between the words and the hint for an empty basket, and leaves the
 * worn piece and the verdict to Compare. The buttons are only shown, hidden or disabled here; what
 * a tap on them does is up to whoever listens.
 */
#include "game/ui/menu/equipment/UIMountDetailEquipmentDetail_Controller.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/ui/cards/UIButtonController.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/equipment/EquipmentBonuses.h"
#include "game/ui/menu/equipment/EquipmentCell.h"

namespace game {

DESCRIBE(UIMountDetailEquipmentDetail_Controller) {
    AUTHORED(btnEquip, btnUnEquip, buttonSell, buttonUpgrade, basket, words, textNobody, txtName, textLevel,
             txtPrimaryStat, textOwnLine, textVerdict, verdict, better, worse, wornNow, wornIcon, wornStats,
             stars, progressLevel, txtSubstats, txtSellPrice, buttonUpgradeController);
}

void UIMountDetailEquipmentDetail_Controller::Compare(const Piece& worn, float moreDamage) {
    wornNow->SetActive(worn != nullptr);
    if (worn) {
        const ItemInfo* info = DOListItem::GetItemInfo(worn->infoId);
        wornIcon->Show(info ? info->icon : nullptr);
        wornStats->StartShow(*worn);
    }
    // The same bound as in Fitting::IsBetter, but for losses too: at 0.3 percent the verdict is
    // hidden, at -0.5 it is seen.
    const bool matters = std::abs(moreDamage) >= 0.5f;
    verdict->SetActive(matters);
    better->SetActive(moreDamage > 0);
    worse->SetActive(moreDamage < 0);
    // A loss brings its minus sign with the number, so only a gain needs a sign in the pattern.
    textVerdict->SetText(Format(moreDamage > 0 ? "+{0:0}%" : "{0:0}%", moreDamage));
    textVerdict->color = moreDamage > 0 ? Color{0.7f, 1, 0.48f, 1} : Color{1, 0.62f, 0.66f, 1};
}

void UIMountDetailEquipmentDetail_Controller::RefreshUI(const Piece& piece, const Piece& worn,
                                                        float moreDamage) {
    data = piece;
    basket->Show(piece);
    words->SetActive(piece != nullptr);
    textNobody->SetActive(!piece);
    // Without a piece the method ends here, and the fields further down keep their last values.
    // The hint tells an empty inventory from one where nothing is chosen yet.
    if (!piece) {
        const bool hasAny = !Inventory().equipments.empty();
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
    txtSubstats->StartShow(*piece, worn.get());
    Compare(worn, moreDamage);
    textOwnLine->GetObject().SetActive(!worn);
    textOwnLine->SetText(info ? info->Description() : "");
    txtSellPrice->Load(Gold(piece->GetSalePrice()));
    // Any ship counts, not just the one in view, so a piece worn elsewhere offers to be taken off
    // rather than put on.
    const bool isWorn = DataManager::Instance().ShipThatWears(piece->id) != nullptr;
    btnEquip->GetObject().SetActive(!isWorn);
    btnUnEquip->GetObject().SetActive(isWorn);
    if (piece->IsLevelMax())
        buttonUpgradeController->SetDisable();
    else
        buttonUpgradeController->SetEnable();
}

}  // namespace game
