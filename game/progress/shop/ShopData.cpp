/*
 * Brings the saved shop into a state that can be shown: rows that can be sold, pack counts in
 * range, and timers no further away than a full countdown from now. InitData sets the first chest
 * time and leaves the rest to ValidateData, which corrects what is missing or out of range and
 * keeps what is in order.
 */
#include "game/progress/shop/ShopData.h"

#include <algorithm>
#include <functional>

#include "game/catalogue/shop/DailyShopInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/services/RemoteConfig.h"
#include "game/services/config/ShopConfig.h"

namespace game {

void ShopData::InitData() {
    // Set before ValidateData, which fills in an unset time and draws in one that is too late:
    // with a countdown of 600 seconds these 15 minutes don't stay.
    nextFreeChestTime = DateTimeHelper::GetTimeNow() + TimeSpan::Minutes(15);
    ValidateData();
}

// A pack that lacks its price would be free, and one without anything in it takes money for nothing.
static bool CanBeSold(const DailyShopItemData& row) {
    return !row.listItems.empty() && row.listItems.size() == row.listPrices.size() &&
           std::ranges::none_of(row.listItems, [](const WSRewardData& pack) {
               return pack.Kind() == WSRewardData::RewardType::none;
           });
}

void ShopData::ValidateData() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    const DailyShopInfo& info = DailyShopInfo::Instance();
    const DateTime nextRows = now + TimeSpan::Seconds(info.refreshFreeTimeLeft);
    if (!dailyShopV2) {
        dailyShopV2 = std::make_unique<DailyShopData>();
        dailyShopV2->refreshTime = nextRows;
    }
    // Unsellable rows go first: if none is left, the test for emptiness below brings a whole new
    // list.
    std::erase_if(dailyShopV2->items, std::not_fn(CanBeSold));
    for (DailyShopItemData& row : dailyShopV2->items) {
        row.maxPacks = static_cast<int>(row.listItems.size());
        row.numberOfPacks = std::clamp(row.numberOfPacks, 0, row.maxPacks);
    }
    if (dailyShopV2->versionCode < DailyShopData::version || dailyShopV2->items.empty()) {
        dailyShopV2->items = info.GenerateListDailyItemData();
        dailyShopV2->versionCode = DailyShopData::version;
    }
    dailyShopV2->refreshTime = std::min(dailyShopV2->refreshTime, nextRows);

    const ShopConfig& config = RemoteConfig::Get<ShopConfig>();
    const struct {
        DateTime& next;
        int countdown;
        bool beginsLater;
    } eggs[] = {
        {nextFreeChestTime, config.freeEgg, config.commonEggsBeginLater},
        {nextFreeDroneChest, config.freePetEgg, config.commonEggsBeginLater},
        {nextFreeEquipmentChest, config.freeEquipmentEgg, config.commonEggsBeginLater},
        {nextFreePremiumDroneChest, config.freePremiumPetEgg, config.premiumEggsBeginLater},
        {nextFreePremiumEquipmentChest, config.freePremiumEquipmentEgg, config.premiumEggsBeginLater},
    };
    for (const auto& [next, countdown, beginsLater] : eggs) {
        const DateTime latest = now + TimeSpan::Seconds(countdown);
        // With a countdown of 3600, a time two hours off becomes one hour off or now, while one
        // already past stays as it is. The row is const, but next refers to the member itself.
        if (next == DateTime() || next > latest) next = beginsLater ? latest : now;
    }
}

}  // namespace game
