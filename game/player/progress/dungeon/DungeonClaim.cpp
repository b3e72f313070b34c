/*
 * Gives the chosen dungeon stage's rewards of the day to a player who holds all three stars, for
 * diamonds and one of the day's attempts. CanClaimStage finds the status and the price;
 * ClaimStageNow asks it again, pays, takes the attempt, hands out what RewardsOfStage builds, and
 * saves. The table and the stored record are read through the same selection, so the day's draw
 * has to be in the record before there is anything to give.
 */
#include "game/player/progress/dungeon/DungeonClaim.h"

#include <algorithm>

#include "game/catalogue/Terms.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"

namespace game {

using Status = DungeonClaim::Status;

static ShipDungeonV2Data& Data() { return ShipDungeonV2Storage::Current().data; }

std::vector<WSRewardData> RewardsOfStage(int stars) {
    const DOShipDungeonV2StageDetail* info = Data().CurrentStageDetail();
    const ShipDungeonV2DungeonStageData* stage = Data().CurrentShipDungeonV2DungeonStageData();
    if (!info || !stage || stars < 1 || info->rewardQuantityByStar.empty()) return {};
    const auto& quantities = info->rewardQuantityByStar;
    // More stars than the list has entries take its last one: 3 stars with quantities {2, 5} read
    // index min(3, 2) - 1 = 1, which is 5. The empty list had to be turned away above, since 0 - 1
    // would wrap around.
    const int quantity = quantities[std::min(static_cast<size_t>(stars), quantities.size()) - 1];
    const std::vector<int>& drawnToday = stage->listRewardIndexGenerated;
    std::vector<WSRewardData> rewards;
    for (size_t slot = 0; slot < std::min(info->listReward.size(), drawnToday.size()); ++slot) {
        const auto& pool = info->listReward[slot].rewardPool;
        // An empty pool, or a place beyond its end, leaves this slot out; a negative place turns
        // into a huge size_t and is left out too.
        if (const auto drawn = static_cast<size_t>(drawnToday[slot]); drawn < pool.size())
            rewards.emplace_back(pool[drawn], quantity);
    }
    return rewards;
}

DungeonClaim CanClaimStage() {
    const DOShipDungeonV2StageDetail* info = Data().CurrentStageDetail();
    const ShipDungeonV2DungeonStageData* stage = Data().CurrentShipDungeonV2DungeonStageData();
    if (!info || !stage) return {};
    constexpr int all = 3;
    const int price = info->diamondCostToSkip;
    // The first obstacle is the one reported: missing stars hide missing attempts, and those hide
    // missing diamonds.
    const Status status = stage->star < all                   ? Status::NotEnoughStars
                          : Data().TodayAttempt() < 1         ? Status::NoneLeftToday
                          : !CanBuyWithPrice(Diamonds(price)) ? Status::NotEnoughDiamond
                                                              : Status::Successful;
    return {.status = status, .price = price};
}

DungeonClaim ClaimStageNow() {
    DungeonClaim claim = CanClaimStage();
    if (claim.status != Status::Successful) return claim;
    ConsumeCash(Diamonds(claim.price));
    Data().SetTodayAttempt(Data().TodayAttempt() - 1);
    claim.rewards = ReceiveReward(RewardsOfStage(Data().CurrentShipDungeonV2DungeonStageData()->star));
    ShipDungeonV2Storage::Current().Save();
    const PlayerData& player = Player();
    LogEvent("instant_reward", {{"player_level", player.level},
                                {"player_vip_level", player.vipData.vipLevel},
                                {"dungeon_type", NameOf(Data().CurrentDungeonInfo()->element)},
                                {"stage_id", Data().currentDungeonStageIndex}});
    return claim;
}

}  // namespace game
