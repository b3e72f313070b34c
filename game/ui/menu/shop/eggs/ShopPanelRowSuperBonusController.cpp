/*
 * Shows the week's prizes in brief and leads to the panel where they are picked. Refresh lets
 * SuperBonus() renew itself first, so that cards, clock, tickets and badge all belong to the same
 * week. The end of the clock and the closing of the panel raise onFreeStatusChanged.
 */
#include "game/ui/menu/shop/eggs/ShopPanelRowSuperBonusController.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/shop/eggs/SuperBonusPanelController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(ShopPanelRowSuperBonusController) { AUTHORED(best, txtRefreshTime, tickets, btnView); }

static const ShopSection section(ShopTabId::Gacha, "ui/menu/shop/booth",
                                 {.waits = [] { return int{SuperBonus().CanTake()}; }, .place = 2});

void ShopPanelRowSuperBonusController::OnCreated() {
    txtRefreshTime->over.Add(this, [this] { onFreeStatusChanged(); });
    btnView->tapped.Add(this, [this] {
        // The panel may close after the booth is gone, hence the test of `self`.
        PopupManager::Instance().Open<SuperBonusPanelController>("ui/menu/shop/prizes").onClose =
            [self = Ref(this)] {
                if (self) self->onFreeStatusChanged();
            };
    });
}

void ShopPanelRowSuperBonusController::Refresh() {
    SuperBonus().CheckAndRefreshRewardForNewWeek();
    size_t shown = 0;
    // Takes the prizes in the order of the list, without those received or lacking data. With
    // three cards and two prizes left, `shown` ends at 2 and the third card is switched off below.
    for (const SuperBonusRewardData& prize : SuperBonus().rewards)
        if (!prize.isReceived && prize.rewardData && shown < best.size())
            best[shown++]->SetData(*prize.rewardData);
    for (size_t i = 0; i < best.size(); ++i) best[i]->GetObject().SetActive(i < shown);
    txtRefreshTime->CountTo(SuperBonus().refreshTime);
    tickets->SetText(SuperBonus().DidReceiveAllReward()
                         ? Format("{0:N0}", SuperBonus().ticket)
                         : Format("{0:N0}/{1:N0}", SuperBonus().ticket, SuperBonus().TicketRequired()));
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnView->GetObject(), {.green = SuperBonus().CanTake()}, false,
                               {.isSmall = true});
}

}  // namespace game
