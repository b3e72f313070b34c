/*
 * Fills the popup of one pass with its worth, price and best rewards, and follows the store while
 * it is open. Init chooses the pass, and the handlers read passType when they run, so Init has to
 * come before any tap. The buy button just starts a purchase; the popup closes once the store
 * reports that product as bought.
 */
#include "game/ui/menu/season/SeasonPassPurchaseDetailController.h"

#include <cmath>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/shop/offers/Worth.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(SeasonPassPurchaseDetailController) {
    AUTHORED(titleText, message, XValueText, priceText, vipPoinText, buyBtn, submit, listPopUpRewards);
}

void SeasonPassPurchaseDetailController::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
    buyBtn->tapped.Add(this, [this] { IAPManager::Instance().InitiatePurchase(ProductOf(passType)); });
}

void SeasonPassPurchaseDetailController::Init(SEASON_PASS_TYPE pass) {
    passType = pass;
    const bool isSuper = pass == SEASON_PASS_TYPE::SUPER_PREMIUM;
    const SeasonPassRewardList& list = SeasonPassRewardList::Instance();
    const int vipPoints = isSuper ? list.vipPointSeasonPassSuper : list.vipPointSeasonPass;
    const int worth = WorthOfPass(pass);
    // Worth against price, both in diamonds, cut down to one decimal so that it never promises too
    // much: 5000 for 1200 gives 41.67, then 41, then 4.1.
    const double times = std::floor(10 * static_cast<float>(worth) / DiamondsForPriceOf(vipPoints)) / 10;
    titleText->SetTerm(isSuper ? "Season/Super" : "Season/Premium");
    message->SetText(Texts::Fill("Season/PassWorth", worth));
    // After the cut, 1.09 has become 1.0 and is hidden.
    XValueText->GetObject().SetActive(times > 1);
    XValueText->SetText(Texts::Fill("Season/Value", times));
    vipPoinText->SetText(Texts::Fill("Season/VipPoints", vipPoints));
    ShowPrice();
    IAPManager::Instance().onPendingChanged.Set(this, [this] { ShowPrice(); });
    // Who has the pass can still open this popup from the ticket, but not buy again.
    buyBtn->GetObject().SetActive(!HasPass(pass));

    // No more are asked for than there are cells. With 4 rewards for 6 cells the last two are
    // switched off.
    const std::vector<RewardInfo> best = BestOfPass(pass, listPopUpRewards.size());
    for (size_t i = 0; i < listPopUpRewards.size(); ++i) {
        listPopUpRewards[i]->GetObject().SetActive(i < best.size());
        if (i < best.size())
            listPopUpRewards[i]->SetData(StackableItemData(best[i].reward, best[i].quantity));
    }
    // Whatever brings the pass, there is nothing to buy any more.
    IAPManager::Instance().onPurchaseSuccess.Add(this, [this](const std::string& product) {
        if (product == ProductOf(passType)) Close();
    });
    LogEvent("battle_pass_purchase_popup_open", {{"battle_pass_season_id", Season().GetID()}});
}

void SeasonPassPurchaseDetailController::ShowPrice() {
    const std::string price = IAPManager::PriceOrWait(ProductOf(passType));
    priceText->SetText(price.empty() ? Texts::Of("Season/Buy") : price);
    // No second purchase of the same pass can be started here while one is pending.
    SetUsable(*buyBtn, !IAPManager::Instance().IsPending(ProductOf(passType)));
}

}  // namespace game
