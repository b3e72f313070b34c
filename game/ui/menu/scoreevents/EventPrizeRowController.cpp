/*
 * Fills one row of a list of prizes: icon, rewards, what it takes to win it, and a banner for the
 * player's present prize. Prizes of an event and prizes of a day come as different types, so each
 * has its own SetData. Both hand the rewards to ShowRewards and the conditions to ShowConditions.
 */
#include "game/ui/menu/scoreevents/EventPrizeRowController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(EventPrizeRowController) { AUTHORED(icon, txtTop, txtScore, currentRank, otherRank, rewardCtrls); }

// The result points into the shared list of looks; the caller doesn't own it.
const EventPrizeInfo* EventPrizeRowController::LookOf(EventPrize prize) {
    const auto& looks = LeaderboardEventPrizeInfo::Instance().prizeInfos;
    const auto found = std::ranges::find(looks, prize, &EventPrizeInfo::prize);
    return found == looks.end() ? nullptr : &*found;
}

template <class Reward>
static void ShowRewards(const std::vector<Ref<RewardCellController>>& cells,
                        const std::vector<Reward>& rewards) {
    // The template sets the number of cells. With 4 cells and 2 rewards the last two are hidden;
    // of 6 rewards the last two aren't shown.
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetObject().SetActive(i < rewards.size());
        if (i < rewards.size()) cells[i]->SetData(rewards[i]);
    }
}

// "Top 10" or "Top 5%".
static std::string Best(int rank, float percent) {
    // A rank goes before a percentage: rank 10 with 5 percent reads "Top 10". With neither, the
    // text is empty and ShowConditions hides its label.
    return rank >= 1     ? Texts::Fill("Leaderboard/Top", rank)
           : percent > 0 ? Texts::Fill("Leaderboard/TopPercent", percent)
                         : "";
}

void EventPrizeRowController::ShowConditions(const std::string& top, int minimumScore, bool isCurrentRank) {
    txtTop->GetObject().SetActive(!top.empty());
    txtTop->SetText(top);
    txtScore->GetObject().SetActive(minimumScore >= 1);
    txtScore->SetText(Texts::Fill("Leaderboard/FromScore", minimumScore));
    currentRank->SetActive(isCurrentRank);
    otherRank->SetActive(!isCurrentRank);
}

void EventPrizeRowController::SetData(const EventPrizeInfo* look, const DungeonEventPrize& prize,
                                      bool isCurrentRank) {
    icon->Show(look ? look->icon : nullptr);
    ShowRewards(rewardCtrls, prize.rewards);
    ShowConditions(Best(prize.absoluteRank, prize.percentageRank), prize.minimumScore, isCurrentRank);
}

void EventPrizeRowController::SetData(const TourTheSkyDailyPrizeItem& prize, bool isCurrentRank) {
    icon->Show(prize.icon);
    ShowRewards(rewardCtrls, prize.rewards);
    const std::string& told = prize.topDescription;
    // A day's percentage is a fraction, an event's isn't: 0.05 becomes 5 here. A description of
    // its own replaces both rank and percentage.
    ShowConditions(told.empty() ? Best(prize.absoluteRank, prize.percentageRank * 100) : told,
                   prize.minimumScore, isCurrentRank);
}

}  // namespace game
