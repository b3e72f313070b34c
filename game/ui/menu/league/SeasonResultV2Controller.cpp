/*
 * Tells in a popup how a week ended, all worked out from the score alone. Show opens it and waits
 * until it is closed, which submit does. Init looks up the league that the score reached and fills
 * the crest, the name and the rewards from it.
 */
#include "game/ui/menu/league/SeasonResultV2Controller.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(SeasonResultV2Controller) {
    AUTHORED(txtScore, txtLeagueName, imgLeague, rewardRow, noRewardRow, rewardCtrls, submit);
}

Routine SeasonResultV2Controller::Show(int scoreAtLastLeague) {
    co_await PopupManager::Instance()
        .Open<SeasonResultV2Controller>("ui/menu/league/result", scoreAtLastLeague)
        .UntilClosed();
}

void SeasonResultV2Controller::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
}

void SeasonResultV2Controller::Init(int scoreAtLastLeague) {
    txtScore->SetText(Format("{0:N0}", scoreAtLastLeague));
    const SeasonV2PrizeItem* reached = LeagueInfo::Instance().seasonV2PrizeInfos.Reached(scoreAtLastLeague);
    // No league at all and a league without rewards both give 0, and so both show noRewardRow.
    const size_t count = reached ? reached->rewards.size() : 0;
    rewardRow->SetActive(count > 0);
    noRewardRow->SetActive(count == 0);
    imgLeague->GetObject().SetActive(reached != nullptr);
    // Without a league there is nothing to read a crest, name or rewards from. The cells stay as
    // they were, with rewardRow already off.
    if (!reached) return txtLeagueName->SetText("");
    imgLeague->Show(reached->icon);
    txtLeagueName->SetText(reached->MyName());
    for (size_t i = 0; i < rewardCtrls.size(); ++i) {
        rewardCtrls[i]->GetObject().SetActive(i < count);
        if (i < count) rewardCtrls[i]->SetData(reached->rewards[i]);
    }
}

}  // namespace game
