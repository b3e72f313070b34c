#pragma once
// What lies on the road of a season: three rewards at each stop, one for everybody and two for who has the
// passes. Whoever takes some of them has all in one save, each once.
//
//     const TakenRewards taken = TakeSeasonRewards(ReadySeasonRewards());
//     co_await ShowRewards(taken.rewards);

#include <cstddef>
#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/missions/SeasonPassData.h"

namespace game {

enum class SEASON_PASS_TYPE { FREE, PREMIUM, SUPER_PREMIUM };  // one for each row, in their order
ENUM_NAMES(SEASON_PASS_TYPE, FREE, PREMIUM, SUPER_PREMIUM)
inline constexpr SEASON_PASS_TYPE allPasses[] = {SEASON_PASS_TYPE::FREE, SEASON_PASS_TYPE::PREMIUM,
                                                 SEASON_PASS_TYPE::SUPER_PREMIUM};
std::string ProductOf(SEASON_PASS_TYPE pass);  // that opens its row; none for the first, which is open
bool HasPass(SEASON_PASS_TYPE pass);

struct SeasonReward {
    enum class State { None, Closed, Ahead, Ready, Taken };  // closed: without its pass

    int season = 0;    // by its id: what lay on the road of an older one is gone
    size_t level = 0;  // from 0
    SEASON_PASS_TYPE row{};

    static SeasonReward At(size_t level, SEASON_PASS_TYPE row);  // of the present season
    const RewardInfo* Info() const;                              // null where nothing lies
    State GetState() const;
    bool IsReady() const { return GetState() == State::Ready; }
};

std::vector<SeasonReward> ReadySeasonRewards();
int LevelsWithSeasonRewards();  // at which something is ready

struct TakenRewards {
    std::vector<WSRewardData> rewards;    // to be shown
    std::vector<SeasonReward> ofAnyShip;  // hearts that wait until the player has chosen whose they are
    bool lacksNests = false;              // eggs stayed where they were
};
TakenRewards TakeSeasonRewards(const std::vector<SeasonReward>& wanted);
// Whoever gives them otherwise only marks them. False when none of them was ready.
bool MarkTaken(const std::vector<SeasonReward>& rewards);

// ---- what a pass is worth, in diamonds
int WorthOfPass(SEASON_PASS_TYPE pass);
std::vector<RewardInfo> BestOfPass(SEASON_PASS_TYPE pass, size_t count);  // the most valuable ones first

}  // namespace game
