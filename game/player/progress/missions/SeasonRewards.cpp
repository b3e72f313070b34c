/*
 * Finds, hands out and values the rewards of the present season. A SeasonReward is only an address
 * of season id, level and row; Find looks it up in the save anew each time, and GetState derives
 * from that whether it can be taken. TakeSeasonRewards sorts the wanted ones, gives those that fit
 * and has them marked by MarkTaken. The worth of a pass is reckoned from the same rows, whether or
 * not their rewards were taken.
 */
#include "game/player/progress/missions/SeasonRewards.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "game/catalogue/offers/Products.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/shop/offers/Worth.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"

namespace game {

using State = SeasonReward::State;

std::string ProductOf(SEASON_PASS_TYPE pass) {
    // In the order of SEASON_PASS_TYPE, whose value is the index.
    constexpr const char* names[] = {"", "seasonpass", "seasonpass2"};
    return pass == SEASON_PASS_TYPE::FREE ? "" : ProductId(names[static_cast<size_t>(pass)]);
}

// The two passes stand apart: having the super premium one doesn't open the premium row.
bool HasPass(SEASON_PASS_TYPE pass) {
    return pass == SEASON_PASS_TYPE::FREE ||
           (pass == SEASON_PASS_TYPE::PREMIUM ? Season().paid : Season().paidSuperPremium);
}

// ---- one of them

SeasonReward SeasonReward::At(size_t level, SEASON_PASS_TYPE row) { return {Season().id, level, row}; }

// Points into the save, and the optional it points to may be empty. Don't keep the pointer across
// a Reset, which replaces the rewards. The rows of SEASON_PASS_TYPE must keep the order of the
// tracks.
static std::optional<RewardInfo>* Find(const SeasonReward& reward) {
    SeasonPassData& season = Season();
    if (reward.season != season.id || reward.level >= season.rewards.size()) return nullptr;
    return &(season.rewards[reward.level].*SeasonPassReward::tracks[static_cast<size_t>(reward.row)].reward);
}

const RewardInfo* SeasonReward::Info() const {
    const auto* found = Find(*this);
    return found && *found && (*found)->reward != ItemID::none ? &**found : nullptr;
}

State SeasonReward::GetState() const {
    const RewardInfo* info = Info();
    if (!info) return State::None;
    // Asked before the pass, so what was taken shows as taken whatever passes the player has.
    if (info->claim) return State::Taken;
    if (!HasPass(row)) return State::Closed;
    // Levels count from 0 and steps from 1: at step 3 the levels 0, 1 and 2 are ready, and 3 is
    // ahead.
    return std::cmp_less(level, Season().currentStep) ? State::Ready : State::Ahead;
}

// ---- all that are ready

std::vector<SeasonReward> ReadySeasonRewards() {
    std::vector<SeasonReward> ready;
    for (size_t level = 0; level < Season().rewards.size(); ++level)
        for (const SEASON_PASS_TYPE row : allPasses)
            if (const SeasonReward reward = SeasonReward::At(level, row); reward.IsReady())
                ready.push_back(reward);
    return ready;
}

int LevelsWithSeasonRewards() {
    std::vector<SeasonReward> ready = ReadySeasonRewards();
    // Removes neighbours only, which is enough because the list comes level by level. Ready
    // rewards at levels 0, 0 and 2 are three, one is surplus, so the answer is 2.
    const auto more = std::ranges::unique(ready, {}, &SeasonReward::level);
    return static_cast<int>(ready.size() - more.size());
}

bool MarkTaken(const std::vector<SeasonReward>& rewards) {
    bool isAny = false;
    for (const SeasonReward& reward : rewards) {
        // Asked again for each one: a reward that stands twice in the list is already taken at the
        // second. Being ready also means that Find gives a filled reward, which the next line
        // relies on.
        if (!reward.IsReady()) continue;
        (*Find(reward))->claim = true;
        isAny = true;
    }
    return isAny;
}

TakenRewards TakeSeasonRewards(const std::vector<SeasonReward>& wanted) {
    TakenRewards taken;
    std::vector<SeasonReward> taking;
    std::vector<WSRewardData> rewards;
    int nests = Nests().Count(EggStatus::Empty);
    for (const SeasonReward& reward : wanted) {
        if (!reward.IsReady() || !CanBeGiven({reward.Info()->reward, reward.Info()->quantity})) continue;
        const auto& [claim, item, quantity, extentData] = *reward.Info();
        if (IsItemSelectableSoulstone(item)) {
            // Stays unmarked, so it is still ready once the player has chosen.
            taken.ofAnyShip.push_back(reward);
        } else if (IsItemTimeEggChest(item) && (nests -= quantity) < 0) {
            // The condition has already subtracted, so the nests are given back for smaller chests
            // to come. With 2 nests, a chest of 1 leaves 1, a chest of 2 is refused, and another
            // of 1 still fits.
            nests += quantity;
            taken.lacksNests = true;
        } else {
            taking.push_back(reward);
            rewards.emplace_back(item, quantity);
        }
    }
    // The marking goes along as a callback and isn't done beforehand; it covers just the rewards
    // in `taking`, not those set aside above.
    if (!rewards.empty())
        taken.rewards = Together(ReceiveReward(rewards, [&taking] { return MarkTaken(taking); }));
    return taken;
}

// ---- what a pass is worth

static float Worth(const RewardInfo& reward) { return WorthOf(reward.reward, reward.quantity); }

// Without perks, which have no price, and without what nobody has put a price on.
static std::vector<RewardInfo> Priced(SEASON_PASS_TYPE pass) {
    std::vector<RewardInfo> priced;
    for (size_t level = 0; level < Season().rewards.size(); ++level)
        if (const RewardInfo* info = SeasonReward::At(level, pass).Info();
            info && !IsItemAPerk(info->reward) && Worth(*info) > 0)
            priced.push_back(*info);
    return priced;
}

int WorthOfPass(SEASON_PASS_TYPE pass) {
    const auto rewards = Priced(pass);
    // The fraction is dropped from the sum, not from each reward: 10.6 and 5.6 make 16, not 15.
    return static_cast<int>(
        std::accumulate(rewards.begin(), rewards.end(), 0.0f,
                        [](float sum, const RewardInfo& reward) { return sum + Worth(reward); }));
}

// So much of each thing. Of two that are worth the same, the one of the later level.
std::vector<RewardInfo> BestOfPass(SEASON_PASS_TYPE pass, size_t count) {
    std::vector<RewardInfo> kinds, best;
    for (const RewardInfo& reward : Priced(pass)) {
        const auto same = std::ranges::find(kinds, reward.reward, &RewardInfo::reward);
        // Adds up by item, so a thing given at several levels is ranked by its total.
        same == kinds.end() ? kinds.push_back(reward) : void(same->quantity += reward.quantity);
    }
    // `best` runs from high to low, and lower_bound stops at the first that isn't worth more. A
    // newcomer of 30 among 50 and 30 goes in front of the old 30, which puts the later one first.
    for (const RewardInfo& kind : kinds)
        best.insert(std::ranges::lower_bound(best, Worth(kind), std::greater(), Worth), kind);
    // The smaller of the two, or a large count would add blank rewards.
    best.resize(std::min(count, best.size()));
    return best;
}

}  // namespace game
