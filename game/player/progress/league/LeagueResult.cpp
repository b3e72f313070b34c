/*
 * Pays out a finished league once, by letters, and returns its best score.
 */
#include "game/player/progress/league/LeagueResult.h"

#include <utility>

#include "game/catalogue/progress/LeagueInfo.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game {

std::optional<int> TakeResultOfLeague() {
    LeaderboardDataV2& league = OwnLeague();
    // Clearing the flag as it is read makes a second call return nothing and send nothing.
    if (!std::exchange(league.hasReward, false)) return {};
    const int best = std::exchange(league.scoreOfLastLeague, 0);
    if (const SeasonV2PrizeItem* reached = LeagueInfo::Instance().seasonV2PrizeInfos.Reached(best))
        for (const WSRewardData& prize : reached->rewards) SendOneByOne(prize, MailDetail::MailType::League);
    // Saved even without a prize, so that the cleared flag is kept too.
    DataManager::Save();
    return best;
}

}  // namespace game
