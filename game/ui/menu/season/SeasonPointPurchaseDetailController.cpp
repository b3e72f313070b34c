/*
 * Sells a fixed pack of season points for diamonds, again and again until the season is full. Init
 * shows either the offer or the sign that nothing more is needed, and keeps the callback of the
 * page. Each purchase pays, gives the points and then calls it.
 */
#include "game/ui/menu/season/SeasonPointPurchaseDetailController.h"

#include "engine/ui/Button.h"
#include "game/core/LogEvent.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(SeasonPointPurchaseDetailController) {
    AUTHORED(price, containerBuyPoint, containerFullPoint, buy, submit);
}

static constexpr int points = 100;
// Shown by Init and taken by the purchase, so both agree.
static const PriceInfo cost = Diamonds(100);

void SeasonPointPurchaseDetailController::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
    buy->tapped.Add(this, &SeasonPointPurchaseDetailController::OnPurchaseSeasonPointButtonClicked);
}

void SeasonPointPurchaseDetailController::Init(std::function<void()> whenBought) {
    onBuySeasonPoint = std::move(whenBought);
    const bool isFull = Season().IsMaxedOut();
    containerBuyPoint->SetActive(!isFull);
    containerFullPoint->SetActive(isFull);
    buy->GetObject().SetActive(!isFull);
    price->Load(cost);
    LogEvent("battle_point_purchase_popup_open",
             {{"battle_pass_season_id", Season().GetID()}, {"player_lv", Player().level}});
}

// Paid and given in one save.
void SeasonPointPurchaseDetailController::OnPurchaseSeasonPointButtonClicked() {
    // Init looked at this when the popup opened; points may have come in since.
    if (Season().IsMaxedOut()) return Close();
    // The payment runs inside ReceiveReward. An empty result means that it failed, and then
    // nothing is logged or told.
    if (ReceiveReward({{ItemID::SeasonPoint, points}}, [] { return ConsumeCash(cost); }).empty())
        return AskForMore(cost);
    LogEvent("battle_point_purchased", {{"battle_pass_season_id", Season().GetID()},
                                        {"player_lv", Player().level},
                                        {"battle_pass_purchased", Season().paid},
                                        {"battle_pass_lv", Season().currentStep}});
    // Copied first, because closing can lead to OnReturned, which empties the member. The page
    // would then hear nothing of the last purchase.
    const auto told = onBuySeasonPoint;
    if (Season().IsMaxedOut()) Close();
    PopupManager::Instance().CreatePopupSSPointColect(points);
    if (told) told();
}

void SeasonPointPurchaseDetailController::OnReturned() {
    IPopupController::OnReturned();
    onBuySeasonPoint = {};
}

}  // namespace game
