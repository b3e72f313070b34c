/*
 * Runs the stall of daily offers: it shows one page of them, sells them and lays out new ones.
 * `first` is the index of the leftmost offer on the counter, and place i shows offer first + i.
 * Refresh draws that page, Turn moves to the next, and the two routines Buy and OnRefreshClick
 * talk to DailyShop and then draw again. Both are kept in `busy`, so that a tap can't start one
 * while the other still runs.
 */
#include "game/ui/menu/shop/ShopSoulstoneTabController.h"

#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/shop/DailyShop.h"
#include "game/player/progress/shop/DailyShopInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/shop/ShopSoulstoneRowController.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(ShopSoulstoneTabController) {
    AUTHORED(rows, refresh, more, txtTimeLeft, refreshPrice, freeRefresh, dots);
}

// The comparison becomes 1 or 0: one notice while laying out new things is free.
static const ShopSection today(ShopTabId::Daily, "ui/menu/shop/today", {.waits = [] {
                                   return int{DailyShop::PriceOfRefresh() == DailyShop::RefreshPrice::Free};
                               }});

void ShopSoulstoneTabController::OnCreated() {
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i]->onBuySuccess.Add(this, [this, i](const ShopItemData& shown) {
            // The place may point past the end if the list got shorter after it was drawn.
            if (busy || first + i >= ShopToday().items.size()) return;
            // An event has ended since: nobody pays what they haven't seen.
            if (shown.priceInfo.price != DailyShop::PriceOf(first + i).price) return Refresh();
            // The offer's own index is handed over, not the place, so turning the page meanwhile
            // doesn't change what is bought.
            busy = StartRoutine(Buy(first + i));
        });
    refresh->tapped.Add(this, [this] {
        if (!busy) busy = StartRoutine(OnRefreshClick());
    });
    more->tapped.Add(this, &ShopSoulstoneTabController::Turn);
    // With the time up the refresh may be free, so the shop has to count again.
    txtTimeLeft->over.Add(this, [this] { onFreeStatusChanged(); });
}

// ---- what lies there

void ShopSoulstoneTabController::Refresh() {
    const size_t count = ShopToday().items.size();
    // A shorter list can leave the page beyond its end; then it starts over.
    if (first >= count) first = 0;
    for (size_t i = 0; i < rows.size(); ++i) {
        const bool isThere = first + i < count;
        rows[i]->GetObject().SetActive(isThere);
        if (isThere)
            rows[i]->Show(ShopToday().items[first + i], DailyShop::PackOf(first + i),
                          DailyShop::PriceOf(first + i));
    }
    more->GetObject().SetActive(count > rows.size());
    // Rounded up: 7 offers on 3 places make 3 pages. The template must give at least one place, as
    // its number is the divisor here.
    const size_t pages = (count + rows.size() - 1) / rows.size();
    for (size_t i = 0; i < dots->ChildCount(); ++i) {
        dots->Child(i).SetActive(pages > 1 && i < pages);
        // With 3 places, first = 3 lights the second dot.
        dots->Child(i).Get<ImageView>().color.a = i == first / rows.size() ? 1 : 0.35f;
    }
    ShowRefresh();
}

// Three cases: Free shows the plain text and a badge, Perk the text with the uses that are left,
// and Diamonds the price instead of a text. The clock is hidden only when it is Free.
void ShopSoulstoneTabController::ShowRefresh() {
    using enum DailyShop::RefreshPrice;
    const DailyShop::RefreshPrice price = DailyShop::PriceOfRefresh();
    // Set even when the clock is about to be hidden, so it never holds the time of an earlier
    // stall.
    txtTimeLeft->CountTo(ShopToday().refreshTime);
    txtTimeLeft->GetObject().SetActive(price != Free);
    refreshPrice->GetObject().SetActive(price == Diamonds);
    if (price == Diamonds) refreshPrice->Load(DailyShopInfo::Instance().refreshPrice);
    freeRefresh->GetObject().SetActive(price != Diamonds);
    freeRefresh->SetText(price == Perk
                             ? Format("{0}: {1}", Texts::Of("UI/Free"), Player().freeDailyRefreshUseCount)
                             : Texts::Of("Shop/NewThings"));
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(refresh->GetObject(), {.green = price == Free});
}

// The next three come from below the counter.
void ShopSoulstoneTabController::Turn() {
    // With 7 offers on 3 places first goes 0, 3, 6 and back to 0.
    first = first + rows.size() < ShopToday().items.size() ? first + rows.size() : 0;
    Refresh();
    float delay = 0;
    for (const Ref<ShopSoulstoneRowController>& row : rows) {
        Object& thing = *row->GetObject().FindChild("thing");
        // Starts tiny rather than at 0 and grows back to full size, each place 0.05 seconds after
        // the one before.
        thing.SetLocalScale(0.001f);
        ScaleTo(thing, 1, 0.25f).Ease(Ease::OutBack).Delay(delay).RealTime();
        delay += 0.05f;
    }
}

// ---- buying, one after the other: the next pack of a thing has another price

Routine ShopSoulstoneTabController::Buy(size_t offer) {
    // Taken before the purchase: afterwards PriceOf may speak of the next pack, while AskForMore
    // needs the price that was refused.
    const PriceInfo price = DailyShop::PriceOf(offer);
    DailyShop::Bought bought;
    {
        // Held in a block of its own, so that the canvas is let go before a message or the rewards
        // come up.
        const Hold waiting = LoadingCanvas::Show();
        bought = co_await DailyShop::Buy(offer);
    }
    using enum DailyShop::Status;
    if (bought.status == ErrorFromServer) bought.error.Show();
    if (bought.status == NotEnoughMoney) AskForMore(price);
    if (bought.status == NotThere || bought.status == SoldOut)
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                    Texts::Of("Error/CantFindPackage"));
    // Drawn again after a failure too, since the offer may be gone or sold out.
    Refresh();
    // To its end, also when the player leaves the shop meanwhile.
    co_await MainMenuScreenController::Instance()->StartRoutine(ShowRewards(std::move(bought.rewards)));
}

// Whoever pays for it is asked: all that lies there goes.
Routine ShopSoulstoneTabController::OnRefreshClick() {
    const PriceInfo& price = DailyShopInfo::Instance().refreshPrice;
    // The question comes only when diamonds are due and the player has them. Without enough of
    // them it is skipped, and a NotEnoughMoney answer leads to AskForMore below.
    if (DailyShop::PriceOfRefresh() == DailyShop::RefreshPrice::Diamonds && CanBuyWithPrice(price) &&
        !co_await PopupManager::Instance().Ask(Priced(
            {.title = Texts::Of("Shop/NewThings"), .message = Texts::Of("Shop/NewThingsQuestion")}, price)))
        co_return;
    DailyShop::Refreshed refreshed;
    {
        const Hold waiting = LoadingCanvas::Show();
        refreshed = co_await DailyShop::Refresh();
    }
    using enum DailyShop::Status;
    if (refreshed.status == ErrorFromServer) refreshed.error.Show();
    if (refreshed.status == NotEnoughMoney) AskForMore(price);
    // On failure the old things stay, and so does the page.
    if (refreshed.status != Successful) co_return;
    // Far enough that Turn finds nothing further and wraps to 0: with 6 offers on 3 places this is
    // 18, and 18 + 3 is not below 6.
    first = rows.size() * ShopToday().items.size();  // Turn begins with the first of them
    Turn();
    onFreeStatusChanged();
}

}  // namespace game
