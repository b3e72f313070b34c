/*
 * Sells one kind of egg, by one or by ten, and gives it for a video when EggShop allows. SetData
 * has to come first: it sets eggId, by which everything else here asks for prices and items, and
 * it ends in a Refresh. Refresh notes the price of one in shownPrice, and BuyEgg compares that
 * with the price of the moment before it buys.
 */
#include "game/ui/menu/shop/eggs/ShopPanelRowController.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/shop/ShopSuperBonusInfo.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/shop/PopupChances.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(ShopPanelRowController) {
    AUTHORED(imgWhiteEgg, txtWhiteEggName, txtBonus, btnBuyEgg, btnBuy10Egg, freeBuyBtn, info, price1,
             price10, original1, original10, txtWhiteEggCountdown);
}

void ShopPanelRowController::OnCreated() {
    btnBuyEgg->tapped.Add(this, [this] { BuyEgg(1); });
    btnBuy10Egg->tapped.Add(this, [this] { BuyEgg(10); });
    freeBuyBtn->tapped.Add(this, &ShopPanelRowController::OnWatchFreeAds);
    info->tapped.Add(this, [this] {
        const ItemInfo& item = *DOListItem::GetItemInfo(eggId);
        PopupChances::Show(item.MyName(), item.Description(), ChancesIn(eggId));
    });
    txtWhiteEggCountdown->over.Add(this, [this] { onFreeStatusChanged(); });
}

void ShopPanelRowController::SetData(ItemID egg) {
    eggId = egg;
    const ItemInfo& item = *DOListItem::GetItemInfo(egg);
    imgWhiteEgg->Show(item.icon);
    txtWhiteEggName->SetText(item.MyName());
    Refresh();
}

void ShopPanelRowController::ShowPrice(int quantity, CurrencyCostItemUI& price, CurrencyCostItemUI& usual) {
    const PriceInfo now = EggShop::PriceOf(eggId, quantity), before = EggShop::UsualPriceOf(eggId, quantity);
    price.Load(now);
    // The usual price appears only beside a different one: 80 now against 100 usually shows both,
    // 100 against 100 hides the second.
    now.price != before.price ? usual.Load(before) : usual.Hide();
}

void ShopPanelRowController::Refresh() {
    shownPrice = EggShop::PriceOf(eggId, 1).price;
    ShowPrice(1, *price1, *original1);
    ShowPrice(10, *price10, *original10);
    const auto& earned = ShopSuperBonusInfo::Instance().ticketEarnedPerEgg;
    // Without a value the bonus and the clock are both off. With one, the bonus is on, and the
    // clock runs until the video is due; then the free button takes its place.
    const auto next = EggShop::NextForVideo(eggId);
    txtBonus->GetObject().Parent()->SetActive(next.has_value());
    txtBonus->SetText(Format("+{0}", IsItemAnEquipmentEgg(eggId) ? earned.equipmentChest : earned.petEgg));
    const bool isFree = EggShop::IsForVideo(eggId);
    freeBuyBtn->GetObject().SetActive(isFree);
    txtWhiteEggCountdown->GetObject().SetActive(next && !isFree);
    if (next) txtWhiteEggCountdown->CountTo(*next);
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(freeBuyBtn->GetObject(),
                               {.green = isFree && QVAdsHelper::Instance().IsRewaredReady()}, false,
                               {.isSmall = true});
}

// A price that has changed ends the tap with a Refresh, so the new one is seen first and buying
// takes another tap. The price of one stands for both quantities in this test.
void ShopPanelRowController::BuyEgg(int quantity) {
    if (IsOpeningEggs()) return;
    // An event has ended since: nobody pays what they haven't seen.
    if (shownPrice != EggShop::PriceOf(eggId, 1).price) return Refresh();
    // Taken before Buy, so a refusal asks for the very sum that was tried.
    const PriceInfo price = EggShop::PriceOf(eggId, quantity);
    EggShop::Bought bought = EggShop::Buy(eggId, quantity);
    if (bought.status == EggShop::Status::NotEnoughMoney) return AskForMore(price);
    if (bought.status == EggShop::Status::Successful)
        OpenEggs(imgWhiteEgg->Shown(), std::move(bought.rewards));
}

void ShopPanelRowController::OnWatchFreeAds() {
    QVAdsHelper::WatchFor(IsItemAnEquipmentEgg(eggId) ? "shop_equipment_chest" : "shop_drone_box")
        .Then(DataManager::Life(), [self = Ref(this), egg = eggId](bool watched) {
            if (!watched) return;
            // Taken before `self` is looked at: a watched video brings its reward even when the
            // stand is gone, and only the opening is left out. That needs the copy of eggId and a
            // continuation that isn't bound to this stand.
            EggShop::Bought bought = EggShop::TakeForVideo(egg);
            if (!self || bought.status != EggShop::Status::Successful) return;
            OpenEggs(self->imgWhiteEgg->Shown(), std::move(bought.rewards));
        });
}

}  // namespace game
