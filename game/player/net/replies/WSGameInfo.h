/*
 * Groups prices, limits and durations into small records and gathers them in WSGameInfo, which
 * WSLoginResponse holds by a pointer that may be null. The parts are plain values or vectors, so a
 * part that was not told is there with its defaults: zeros, false or empty lists. Because they are
 * held by value, each has to be defined above the record that uses it. Check a list's size before
 * looking up a level in it.
 */
#pragma once
// The numbers of the game as a server sends them with a login, for accounts that were kept there. The game
// goes by its own tables.

#include <string>
#include <vector>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/shop/FrameData.h"

namespace game {

using WSVipLevelInfo = VipLevelInfo;

// Prices of each level.
struct UpgradeSkillInfos {
    std::vector<int> soulStones, golds;
    FIELDS(UpgradeSkillInfos, soulStones, golds)
};
struct EvolveInfos {
    // Three lists side by side for the same steps of evolution. Nothing here keeps their lengths
    // equal, so a reader that goes by one index has to check each of them.
    std::vector<int> soulStones, golds;
    std::vector<float> growthValues;
    FIELDS(EvolveInfos, soulStones, golds, growthValues)
};

struct WSMountInfos {
    std::vector<int> levelUpExps, levelUpGolds;
    EvolveInfos evolveInfos;
    UpgradeSkillInfos upgradeSkillInfos;
    FIELDS(WSMountInfos, levelUpExps, levelUpGolds, evolveInfos, upgradeSkillInfos)
};

struct WSPetInfo {
    std::vector<int> diamondNeedToRerollPassiveSkill;
    FIELDS(WSPetInfo, diamondNeedToRerollPassiveSkill)
};

struct WSUpgradeEquipmentInfo {
    std::vector<int> goldNeedToUpgrade, diamondNeedToUpgrade;
    FIELDS(WSUpgradeEquipmentInfo, goldNeedToUpgrade, diamondNeedToUpgrade)
};

struct WSEggInfo {
    int eggId = 0;
    int hatchTime = 0;  // seconds
    FIELDS(WSEggInfo, eggId, hatchTime)
};

struct WSLuckyWheelInfo {
    int maxSpin = 0, spinCost = 0, numberOfFreeRollPerDay = 0, maxAdsPerDay = 0, delayBetweenAds = 0;
    std::vector<StackableItemData> rewards;
    FIELDS(WSLuckyWheelInfo, maxSpin, spinCost, numberOfFreeRollPerDay, maxAdsPerDay, delayBetweenAds,
           rewards)
};

struct WSVideoAdInfo {
    // Eggs have a daily limit and a delay but no amount, while gold, wings and diamonds each add
    // what one video earns.
    int maxEggDestroyPerDay = 0, delayEggDestroy = 0;
    int maxEarnGoldPerDay = 0, delayEarnGold = 0, goldEarnedPerVideo = 0;
    int maxEarnWingPerDay = 0, delayEarnWing = 0, wingEarnedPerVideo = 0;
    int maxEarnDiamondPerDay = 0, delayEarnDiamond = 0, diamondEarnedPerVideo = 0;
    FIELDS(WSVideoAdInfo, maxEggDestroyPerDay, delayEggDestroy, maxEarnGoldPerDay, delayEarnGold,
           goldEarnedPerVideo, maxEarnWingPerDay, delayEarnWing, wingEarnedPerVideo, maxEarnDiamondPerDay,
           delayEarnDiamond, diamondEarnedPerVideo)
};

struct WSFrameItemInfo {
    FrameId id{};
    PriceInfo hirePrice, buyPrice;
    // Off unless told otherwise, so a frame that comes without this flag counts as not enabled.
    bool enabled = false;
    FIELDS(WSFrameItemInfo, id, hirePrice, buyPrice, enabled)
};
struct WSFrameInfo {
    std::vector<WSFrameItemInfo> frames;
    // One length for all frames; only the prices differ from frame to frame.
    int hireDuration = 0;  // seconds
    FIELDS(WSFrameInfo, frames, hireDuration)
};

struct WSGameInfo {
    std::vector<WSVipLevelInfo> vipInfos;
    SoulstoneShopInfo soulStoneShopInfos;
    WSMountInfos mountInfos;
    WSPetInfo petInfo;
    WSUpgradeEquipmentInfo upgradeEquipmentInfo;
    std::vector<WSEggInfo> eggInfos;
    SellPriceInfo salePriceInfo;
    WSLuckyWheelInfo luckyWheelInfo;
    WSVideoAdInfo videoAdInfo;
    WSFrameInfo frameInfo;
    std::vector<int> diamondChangeNames;
    // An alias of WSLeagueSeasonPrizeResponse, a whole reply record, so it brings the flags of
    // WSBaseDataResponse along inside this one. Changing that reply changes what is nested here as
    // well.
    WSSeasonInfo seasonInfo;
    std::vector<PetType> kinnadexInfo;
    WSCashShopInfo cashShopInfo;
    FIELDS(WSGameInfo, vipInfos, soulStoneShopInfos, mountInfos, petInfo, upgradeEquipmentInfo, eggInfos,
           salePriceInfo, luckyWheelInfo, videoAdInfo, frameInfo, diamondChangeNames, seasonInfo,
           kinnadexInfo, cashShopInfo)
};

}  // namespace game
