/*
 * Runs the stand of one gift, egg or trunk as isTrunk says: free for a video when its time has
 * come, for sale otherwise. Refresh asks EggShop how things stand and shows either the free button
 * or the price with the countdown. OnFreeClick takes the gift once the video was watched;
 * OnBuyClick checks the money and asks for consent before Buy pays.
 */
#include "game/ui/menu/shop/eggs/ShopPanelFreeEggRowController.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/shop/ShopSuperBonusInfo.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/shop/PopupChances.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(ShopPanelFreeEggRowController) {
    AUTHORED(isTrunk, imgWhiteEgg, txtWhiteEggName, txtBonus, btnBuyEgg, buy, info, price,
             txtWhiteEggCountdown);
}

static EggShop::Gift GiftOf(bool isTrunk) { return isTrunk ? EggShop::Gift::Trunk : EggShop::Gift::Egg; }

void ShopPanelFreeEggRowController::OnCreated() {
    btnBuyEgg->tapped.Add(this, &ShopPanelFreeEggRowController::OnFreeClick);
    buy->tapped.Add(this, &ShopPanelFreeEggRowController::OnBuyClick);
    info->tapped.Add(this, [this] {
        const ItemID egg = EggShop::Offered(GiftOf(isTrunk));
        const ItemInfo& item = *DOListItem::GetItemInfo(egg);
        PopupChances::Show(item.MyName(), item.Description(), ChancesIn(egg));
    });
    txtWhiteEggCountdown->over.Add(this, [this] { onFreeStatusChanged(); });
}

void ShopPanelFreeEggRowController::Refresh() {
    const EggShop::Gift gift = GiftOf(isTrunk);
    // May be null here, in which case the stand keeps no picture and an empty name.
    const ItemInfo* item = DOListItem::GetItemInfo(EggShop::Offered(gift));
    imgWhiteEgg->Show(item ? item->icon : nullptr);
    txtWhiteEggName->SetText(item ? item->MyName() : "");
    txtBonus->SetText(Format("+{0}", ShopSuperBonusInfo::Instance().ticketEarnedPerEgg.videoEgg));
    // One answer drives both buttons and the clock, so the two buttons are never on together after
    // a Refresh.
    const bool isFree = EggShop::IsFree(gift);
    btnBuyEgg->GetObject().SetActive(isFree);
    buy->GetObject().SetActive(!isFree);
    txtWhiteEggCountdown->GetObject().SetActive(!isFree);
    txtWhiteEggCountdown->CountTo(EggShop::NextFree(gift));
    price->Load(EggShop::PriceOf(gift));
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnBuyEgg->GetObject(),
                               {.green = isFree && QVAdsHelper::Instance().IsRewaredReady()}, false,
                               {.isSmall = true});
}

void ShopPanelFreeEggRowController::OnFreeClick() {
    if (IsOpeningEggs()) return;
    // Bound to DataManager::Life() and not to this stand: who has watched gets the gift even if
    // the shop was closed meanwhile. Then `self` is null and the rewards are taken without a show,
    // which is why `gift` is copied beforehand.
    QVAdsHelper::WatchFor(isTrunk ? "shop_equipment_chest" : "shop_drone_box")
        .Then(DataManager::Life(), [self = Ref(this), gift = GiftOf(isTrunk)](bool watched) {
            if (!watched) return;
            const Picture* egg = self ? self->imgWhiteEgg->Shown() : nullptr;
            EggShop::Bought taken = EggShop::Take(gift);
            if (self && taken.status == EggShop::Status::Successful) OpenEggs(egg, std::move(taken.rewards));
        });
}

// The next one is free at the same place.
void ShopPanelFreeEggRowController::OnBuyClick() {
    const PriceInfo cost = EggShop::PriceOf(GiftOf(isTrunk));
    if (IsOpeningEggs()) return;
    // Spares the player a question about a price that can't be paid. Buy still answers
    // NotEnoughMoney, as the money may have changed by the time of consent.
    if (!CanBuyWithPrice(cost)) return AskForMore(cost);
    // Bound to this stand, unlike the answer of the video: nothing has been given for it yet.
    AgreesToPay(cost).Then(this, [this](bool agrees) {
        if (agrees) Buy();
    });
}

void ShopPanelFreeEggRowController::Buy() {
    const EggShop::Gift gift = GiftOf(isTrunk);
    // Read before the purchase, so that the opening shows the egg that was paid for, even if the
    // stand changes on the way.
    const Picture* egg = imgWhiteEgg->Shown();
    EggShop::Bought bought = EggShop::Buy(gift);
    if (bought.status == EggShop::Status::NotEnoughMoney) return AskForMore(EggShop::PriceOf(gift));
    if (bought.status == EggShop::Status::Successful) OpenEggs(egg, std::move(bought.rewards));
}

}  // namespace game
