/*
 * Turns the wheel and replaces it, both through Agreed: a check runs on the device, the service is
 * asked, and the same check runs again before anything changes, because the save may have moved on
 * in the meantime. One list of weights feeds both the draw and the chances that are shown, so the
 * two agree. A drawn prize is given together with its payment, while a new wheel is paid for
 * first, then laid out and saved. Turns and prizes live in the record behind Wheel(), which is
 * asked for anew at each step.
 */
#include "game/player/progress/shop/wheel/LuckyWheel.h"

#include <algorithm>
#include <numeric>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"

namespace game::LuckyWheel {

// ---- a turn

static Status CheckSpin(Turn turn) {
    if (turn == Turn::FreeDaily)
        return FreeDaily().IsFreeDaily(FreeDailyType::LuckyWheel) ? Status::Successful : Status::NoneToday;
    // A free daily turn has returned above; only the other two need a turn left on the wheel, as
    // only they take one in Pay.
    if (Wheel().spinLeft < 1) return Status::OutOfSpins;
    // A video turn costs no diamonds, and neither does a Diamonds turn while free rolls are left.
    // Pay decides by the same conditions, so the two must change together.
    const bool isPaid = turn == Turn::Diamonds && Wheel().numberOfFreeRoll < 1;
    return !isPaid || CanBuyWithPrice(Diamonds(LuckyWheelInfo::Instance().spinCost))
               ? Status::Successful
               : Status::NotEnoughDiamond;
}

// Where a place holds nothing it never stops.
static std::vector<float> Weights() {
    const LuckyWheelData& wheel = Wheel();
    const auto& slots = LuckyWheelInfo::Instance().listSlot;
    std::vector<float> weights(wheel.rewards.size());
    for (size_t place = 0; place < weights.size() && place < wheel.listSlotIndex.size(); ++place) {
        // A negative index turns into a huge one here and fails the size test below, so its place
        // keeps the weight 0.
        const auto slot = static_cast<size_t>(wheel.listSlotIndex[place]);
        const StackableItemData& prize = wheel.rewards[place];
        if (slot < slots.size() && CanBeGiven(WSRewardData(prize.infoId, prize.quantity)))
            weights[place] = slots[slot].weight;
    }
    return weights;
}

std::vector<ChanceOf> Chances() {
    const std::vector<float> weights = Weights();
    const double total = std::accumulate(weights.begin(), weights.end(), 0.0);
    std::vector<ChanceOf> chances;
    // Places without weight are left out, which also keeps a total of 0 from being divided by.
    // Weights 1, 3 and 0 give two entries, 0.75 and then 0.25 once they are sorted.
    for (size_t place = 0; place < weights.size(); ++place)
        if (const StackableItemData& prize = Wheel().rewards[place]; weights[place] > 0)
            chances.push_back({.item = prize.infoId,
                               .quantity = static_cast<float>(prize.quantity),
                               .share = weights[place] / total});
    std::ranges::sort(chances, std::greater(), &ChanceOf::share);
    return chances;
}

static void Pay(Turn turn) {
    LuckyWheelData& wheel = Wheel();
    const char* told = "ads";
    if (turn == Turn::FreeDaily) {
        FreeDaily().Minus(FreeDailyType::LuckyWheel);
    } else {
        --wheel.spinLeft;
    }
    if (turn == Turn::Video) {
        VideoReward::luckyWheel.Count();
        // Adds 1 only for a player who is spared videos; NeedsVideo compares this count with the
        // daily allowance.
        wheel.freeAdUsed += ShouldRemoveAllRV();
    }
    if (turn != Turn::Diamonds) {
        wheel.lastWatchAdsTime = DateTimeHelper::GetTimeNow();
        ++wheel.numberOfAdsWatched;
    } else if (wheel.numberOfFreeRoll > 0) {
        --wheel.numberOfFreeRoll;
        told = "free";
    } else {
        ConsumeCash(Diamonds(LuckyWheelInfo::Instance().spinCost));
        told = "diamond";
    }
    LogEvent("lucky_wheel_spin", {{"pay_type", told}, {"player_lv", Player().level}});
}

bool NeedsVideo() {
    // With an allowance of 3, counts of 0 to 2 spare the video and 3 asks for it again.
    return !ShouldRemoveAllRV() || Wheel().freeAdUsed >= GameInformation::Instance().freeAdsLuckyWheelPerDay;
}

Request<Spun> Spin(Turn turn) {
    return Agreed([=] { return Spun{CheckSpin(turn)}; }, {}, WebserviceHelper::RollRoulet,
                  [=](Spun& spun, const auto&) {
                      const auto place = DrawIndexByWeight(Weights());
                      // Leaves before the prize and before Pay, so the player loses nothing when
                      // no place could be drawn.
                      if (!place) {
                          spun.status = Status::Unknown;
                          return;
                      }
                      const StackableItemData prize = Wheel().rewards[*place];
                      Wheel().currentSelectedPosition = spun.place = static_cast<int>(*place);
                      spun.rewards = ReceiveReward({{prize.infoId, prize.quantity}}, [=] {
                          Pay(turn);
                          return true;
                      });
                      ProgressReports::Current().onMissionValue(MissionValueType::RollLuckyWheel, 1);
                      ProgressReports::Current().onAchievementValue(AchievementValueType::RollLuckyWheel, 1);
                  });
}

// ---- a new wheel

static Status CheckRefresh() {
    // Comes before the limit, so that a free wheel can be had even when the paid ones are used up.
    if (Wheel().IsRefreshFree()) return Status::Successful;
    if (Wheel().countRefreshInDay >= RemoteConfig::Get<ShopConfig>().luckyWheelRefreshes)
        return Status::NoneToday;
    return CanBuyWithPrice(Diamonds(Wheel().refreshPrice)) ? Status::Successful : Status::NotEnoughDiamond;
}

bool CanRefresh() { return CheckRefresh() != Status::NoneToday; }

Request<Refreshed> Refresh() {
    return Agreed([] { return Refreshed{CheckRefresh()}; }, {}, WebserviceHelper::RefreshLuckyWheel,
                  [](Refreshed&, const auto&) {
                      LuckyWheelData& wheel = Wheel();
                      const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
                      if (wheel.IsRefreshFree()) {
                          wheel.countRefreshInDay = 0;
                          // The next wait is counted from now, so a free wheel left unused for
                          // long does not bring several at once.
                          wheel.refreshTime =
                              DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(info.refreshTimeLeft);
                      } else {
                          ++wheel.countRefreshInDay;
                          ConsumeCash(Diamonds(wheel.refreshPrice));
                      }
                      wheel.LayOut();
                      DataManager::Save();
                  });
}

}  // namespace game::LuckyWheel
