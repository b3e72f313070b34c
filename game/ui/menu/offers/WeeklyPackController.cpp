/*
 * Shows one pack of the catalogue either with a button to buy it or, while it runs, with a
 * countdown in the button's place. SetData draws everything and keeps a pointer to the pack; a
 * purchase or the end of the countdown calls it again with the same pack, which swaps the two
 * states. Whether it runs is read from the player's kept packs by id, not from the catalogue
 * entry.
 */
#include "game/ui/menu/offers/WeeklyPackController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/services/IAPManager.h"
#include "game/player/services/Product.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(WeeklyPackController) { AUTHORED(rewardCells, txtName, vipPoints, btnBuy, waiting, txtTimeLeft); }

// Long ago for one that never ran.
static DateTime EndOf(const std::string& packageId) {
    const auto& kept = CashShop().specialPacks;
    const auto found = std::ranges::find(kept, packageId, &WSSpecialPack::packageId);
    return found == kept.end() ? DateTime() : found->expireTime;
}
static bool IsRunning(const std::string& packageId) {
    return EndOf(packageId) > DateTimeHelper::GetTimeNow();
}

bool WeeklyPackController::IsSold(const WeeklyPackInfo& pack) {
    return !IAPManager::LocalizedPriceStringForProduct(ProductId(pack.packageId)).empty();
}

// Both handlers read info, which is null until the first SetData, so a pack has to be set before
// either event comes.
void WeeklyPackController::OnCreated() {
    txtTimeLeft->over.Add(this, [this] { SetData(*info); });
    GetObject().Get<ShopItemUi>().onBuySuccess.Add(this, [this](const ShopItemData&) { SetData(*info); });
}

void WeeklyPackController::SetData(const WeeklyPackInfo& pack) {
    info = &pack;
    size_t shown = 0;
    // Emptied first, or a pack without VIP points would keep the text of the one shown before.
    vipPoints->SetText("");
    // VIP points go to their own label and use up no cell. For gems, VIP points and hearts, the
    // gems take cell 0 and the hearts cell 1, and shown ends at 2, so cells from 2 on are hidden
    // below.
    for (const WSRewardData& reward : pack.rewards)
        if (reward.item && reward.item->infoId == ItemID::vipPoint)
            vipPoints->SetText("+" + Texts::Fill("UI/VipPoint", reward.item->quantity));
        else if (shown < rewardCells.size())
            rewardCells[shown++]->SetData(reward);
    for (size_t i = 0; i < rewardCells.size(); ++i) rewardCells[i]->GetObject().SetActive(i < shown);
    txtName->SetText(Texts::Fill("Offer/Period_Name", pack.DurationInDay()));

    const bool isRunning = IsRunning(pack.packageId);
    // The closure asks again by id whenever it is called, so it doesn't depend on isRunning, which
    // holds only for this drawing.
    GetObject().Get<ShopItemUi>().Load(
        {.priceInfo = {.packId = ProductId(pack.packageId), .currency = PriceInfo::Currency::iap},
         .isOn = [id = pack.packageId] { return !IsRunning(id); }});
    btnBuy->GetObject().SetActive(!isRunning);
    waiting->SetActive(isRunning);
    if (isRunning) txtTimeLeft->CountTo(EndOf(pack.packageId));
}

}  // namespace game
