/*
 * Fills one row of the daily prizes with its rank and rewards, and shows one of two objects
 * depending on whether the rank is the player's.
 */
#include "game/waiting/league/LeagueDailyPrizesRowController.h"

#include "engine/ui/Label.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(LeagueDailyPrizesRowController) { AUTHORED(txtTop, currentRank, others, rewardCtrls); }

void LeagueDailyPrizesRowController::SetData(const LeagueDailyPrizeitem& prize, bool isCurrentRank) {
    txtTop->SetText(std::to_string(prize.rank));
    currentRank->SetActive(isCurrentRank);
    others->SetActive(!isCurrentRank);
    for (size_t i = 0; i < rewardCtrls.size(); ++i) {
        // Each cell is set on or off every time, so a row filled again keeps no old rewards.
        rewardCtrls[i]->GetObject().SetActive(i < prize.rewards.size());
        if (i < prize.rewards.size()) rewardCtrls[i]->SetData(prize.rewards[i], true);
    }
}

}  // namespace game
