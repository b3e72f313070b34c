#pragma once
// What is always on the shelf: diamonds for money, gold and stamina for diamonds. The table is
// assets/tables/offers/cashShop.json.

#include <string>
#include <vector>

#include "game/catalogue/StageGrowth.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

struct WSDiamondPack {
    std::string packageId;  // a product, without the package
    std::vector<WSRewardData> rewards;
    FIELDS(WSDiamondPack, packageId, rewards)

    int Diamonds() const {
        int diamonds = 0;
        for (const WSRewardData& reward : rewards)
            if (reward.item && reward.item->infoId == ItemID::diamond) diamonds += reward.item->quantity;
        return diamonds;
    }
};

// Paid for some days.
struct WeeklyPackInfo : WSDiamondPack {
    int duration = 604800;  // seconds
    MORE_FIELDS(WeeklyPackInfo, WSDiamondPack, duration)

    int DurationInDay() const { return duration / 86400; }
};

// Holds more for who is further in the story, where everything costs more.
struct WSGoldPack {
    int packageId = 0;
    int diamond = 0;  // its price
    int basicGold = 0;
    StageGrowth growth;
    FIELDS(WSGoldPack, packageId, diamond, basicGold, growth)

    int Gold() const { return growth.Grown(basicGold); }  // for the player
};

struct WSWingPack {
    int packageId = 0;
    int diamond = 0;  // its price
    int wing = 0;     // stamina
    FIELDS(WSWingPack, packageId, diamond, wing)
};

struct WSCashShopInfo {
    std::vector<WSDiamondPack> diamondPacks;
    std::vector<WSGoldPack> goldPacks;
    std::vector<WSWingPack> wingPacks;
    std::vector<WeeklyPackInfo> weeklyPacks;
    FIELDS(WSCashShopInfo, diamondPacks, goldPacks, wingPacks, weeklyPacks)

    static const WSCashShopInfo& Instance();
};

}  // namespace game
