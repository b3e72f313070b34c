/*
 * Base of the event pages that trade what was collected for rewards. A derived page supplies
 * Exchange and reports its counts through ShowExchanges; a tap runs the trade, redraws the page,
 * and then shows a toast or the rewards, depending on the status.
 */
#include "game/ui/menu/events/ExchangeDetail.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/events/EventBasket.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(ExchangeDetail) { AUTHORED(basket, btnClaimReward, txtExchanged); }

void ExchangeDetail::OnCreated() {
    EventDetailController::OnCreated();
    btnClaimReward->tapped.Add(this, [this] { OnBtnClaimRewardClicked(); });
}

void ExchangeDetail::ShowExchanges(int made, int most, bool canExchange) {
    txtExchanged->SetText(Format("{0}/{1}", made, most));
    SetUsable(*btnClaimReward, canExchange);
}

// The rewards are the player's before they are shown, whatever becomes of the event meanwhile.
void ExchangeDetail::OnBtnClaimRewardClicked() {
    // While rewards are on show, further taps are dropped, so no second trade starts beneath them.
    if (actionClaimReward) return;
    EventTrades::Traded traded = Exchange();
    // Redrawn whatever the status, so a refused trade updates the count and the button too.
    Refresh();
    if (traded.status == EventTrades::Status::Over)
        PopupManager::Instance().CreateToast(Texts::Of("Events/NotOn"));
    if (traded.status != EventTrades::Status::Successful) return;
    AudioManager::PlaySound("collectReward");
    actionClaimReward = PopupManager::Instance().StartRoutine(ShowRewards(std::move(traded.rewards)));
}

}  // namespace game
