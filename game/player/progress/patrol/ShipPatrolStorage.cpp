/*
 * Does the sums of the patrol's jars. A jar's content has three parts: whole units up to the brim,
 * the fraction of the next unit, and what quick patrols brought beyond the brim. AddItemToPool
 * turns the time since lastUpdateTime into units, QuickClaimShipPatrol does so for a given number
 * of seconds, and both go through the rows of a level and then set the clock to now. A kind
 * without a jar gets an empty one, which begins to fill with the next call of AddItemToPool.
 */
#include "game/player/progress/patrol/ShipPatrolStorage.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/save/FreeDailyData.h"

namespace game {

// ---- a jar

// A clock that was wrong by centuries brings no more than fits into a number.
static float WithinBounds(float units) {
    // The bound also keeps the casts to int below within range. Infinity and NaN become 0.
    constexpr float most = 1e6f;
    return std::isfinite(units) ? std::clamp(units, -most, most) : 0;
}

void ShipPatrolItem::TellTimeLeft() {
    // With 600 seconds for a unit and 0.25 of it done, 450 are left.
    const float begun = currentFloatQuantity - std::floor(currentFloatQuantity);
    timeLeftForOneUnit = timeForOneUnit * (1 - begun);
}

void ShipPatrolItem::ReturnItemToShipPatrol(float value) {
    value = WithinBounds(value);
    // Whole units and fractions are added apart, and a fraction that passes 1 is carried over. A
    // jar with 4 and 0.7 that gets 2.5 under a brim of 10 adds 2, makes 1.2 of the fractions,
    // carries 1 and ends with 7 and 0.2.
    const float whole = std::trunc(value);
    currentFloatQuantity += value - whole;
    const float carried = std::trunc(currentFloatQuantity);
    currentIntQuantity =
        std::clamp(currentIntQuantity + static_cast<int>(whole + carried), 0, std::max(maxQuantity, 0));
    currentFloatQuantity -= carried;
}

void ShipPatrolItem::StackItemToShipPatrol(const DOShipPatrolRewardData& row, float hours) {
    if (row.speed <= 0) return;
    // The brim is set first because the next call clamps to it. A lower brim than before cuts the
    // stored units down even when no time has passed.
    maxQuantity = row.maxQuantity;
    ReturnItemToShipPatrol(row.speed * hours);
    // Speed is in units an hour: 4 give 900 seconds for each.
    timeForOneUnit = 3600 / row.speed;
    TellTimeLeft();
}

void ShipPatrolItem::QuickClaimItem(float seconds) {
    if (timeForOneUnit <= 0) return;
    fromTimeRemain = timeLeftForOneUnit;
    fromQuantity = CurrentQuantity();
    triggerQuickClaim = true;
    const float units = WithinBounds(seconds / timeForOneUnit);
    // Worked out before the jar is clamped, to know what goes beyond the brim. With 8 in a jar of
    // 10, 5 more make 13: the jar is filled to 10 and 3 go to currentIntQuickClaimRemain.
    const int stored = currentIntQuantity + static_cast<int>(units);
    ReturnItemToShipPatrol(units);
    currentIntQuickClaimRemain += std::max(stored - maxQuantity, 0);
    TellTimeLeft();
}

int ShipPatrolItem::TakeAll() {
    const int taken = std::max(CurrentQuantity(), 0);
    currentIntQuantity = currentIntQuickClaimRemain = 0;
    return taken;
}

// ---- all of them

void ShipPatrolData::BeginPatrols() {
    // The reset clears everything else, today's count of quick patrols included. The clock starts
    // now, so the first update has no earlier time to pay for.
    const bool wasTold = unlockedStatusAccepted;
    *this = {};
    isInit = true;
    unlockedStatusAccepted = wasTold;
    lastUpdateTime = DateTimeHelper::GetTimeNow();
}

void ShipPatrolData::DeleteAllShipPatrolData() {
    prevLevel = -1;
    shipPatrolItem.clear();
}

float ShipPatrolData::DeltaTimeInHours() const {
    // A clock that was never set counts as no time, and so does one that lies in the future,
    // through the maximum below.
    if (lastUpdateTime <= DateTime()) return 0;
    const double seconds = (DateTimeHelper::GetTimeNow() - lastUpdateTime).TotalSeconds();
    return static_cast<float>(std::max(seconds, 0.0) / 3600);
}

// The pointer leads into the vector, so it is good only until a jar is added or removed.
ShipPatrolItem* ShipPatrolData::GetItemWithId(ItemID id) {
    const auto found = std::ranges::find(shipPatrolItem, id, &ShipPatrolItem::itemId);
    return found == shipPatrolItem.end() ? nullptr : &*found;
}

void ShipPatrolData::AddItemToPool(const DOShipPatrolLevel& level) {
    // Read once before the loop, so that the jars are paid for the same span, and before the clock
    // is moved, which would make it 0.
    const float hours = DeltaTimeInHours();
    for (const DOShipPatrolRewardData& row : level.rewardDatas)
        if (ShipPatrolItem* jar = GetItemWithId(row.id))
            jar->StackItemToShipPatrol(row, hours);
        else
            shipPatrolItem.push_back({.itemId = row.id});
    lastUpdateTime = DateTimeHelper::GetTimeNow();
}

int ShipPatrolData::QuickClaimPatrolLimit() {
    return RemoteConfig::Get<VideoConfig>().maxPatrols + GetAllQuickClaimPatrolBonus();
}

int ShipPatrolData::RemainingQuickClaimTime() {
    // The limit can shrink during the day. Who has used 5 when it falls to 3 is set back to 3
    // used, which leaves 0 and not -2.
    countQuickClaimPatrol = std::min(countQuickClaimPatrol, std::max(QuickClaimPatrolLimit(), 0));
    return QuickClaimPatrolLimit() - countQuickClaimPatrol;
}

bool ShipPatrolData::QuickClaimShipPatrol(const DOShipPatrolLevel& level, float seconds, bool minusTurn) {
    const int free = FreeDaily().GetFreeDailyRemain(FreeDailyType::Patrol);
    // Videos and free turns count together here: with 3 of 3 videos used, one free turn still lets
    // the patrol go.
    if (QuickClaimPatrolLimit() + free - countQuickClaimPatrol < 1) {
        LogError("QuickClaimShipPatrol > reached limit!");
        return false;
    }
    for (const DOShipPatrolRewardData& row : level.rewardDatas)
        if (ShipPatrolItem* jar = GetItemWithId(row.id))
            jar->QuickClaimItem(seconds);
        else
            shipPatrolItem.push_back({.itemId = row.id});
    // The time since the last update isn't booked here, so AddItemToPool has to run before.
    lastUpdateTime = DateTimeHelper::GetTimeNow();
    if (minusTurn) ++countQuickClaimPatrol;
    return true;
}

// Older versions could have two jars of a kind.
void ShipPatrolData::ValidateShipPatrolDataAndFixInfomationBugs() {
    // The inner loop goes from the back, so erasing a jar doesn't make it skip another. The first
    // jar of a kind stays and takes over the whole units of the others, up to its own brim; their
    // fractions are dropped.
    for (size_t i = 0; i < shipPatrolItem.size(); ++i)
        for (size_t j = shipPatrolItem.size() - 1; j > i; --j)
            if (shipPatrolItem[j].itemId == shipPatrolItem[i].itemId) {
                shipPatrolItem[i].ReturnItemToShipPatrol(
                    static_cast<float>(shipPatrolItem[j].CurrentQuantity()));
                shipPatrolItem.erase(shipPatrolItem.begin() + static_cast<std::ptrdiff_t>(j));
            }
}

}  // namespace game
