/*
 * Declares the records that a WSReply carries for purchases, prizes, mail and hunts. They build on
 * WSBaseDataResponse, many by way of WSGeneralCashResponse, which adds the two balances, and
 * WSRewardsResponse, which adds a list of rewards to those. A refused reply still holds a record
 * with the defaults written here, so callers test the reply before they believe a number. Several
 * names are aliases of one struct: a field added for one of them appears in the others too.
 */
#pragma once
// What the service answers about what is bought, won, found and sent. A balance is what the player has
// afterwards, as a server tells it: where the device answers, the save has paid already, and they say
// nothing.

#include <memory>
#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/net/replies/WSError.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/ConsumableItemData.h"

namespace game {

// ---- balances alone

struct WSDiamondResponse : WSBaseDataResponse {
    int diamond = 0;
    VipData vipData;
    // Unlike gold, the diamonds above start at 0, which is also a real balance, so a missing value
    // cannot be told from an empty purse.
    int gold = -1;  // -1: it says nothing of it
    MORE_FIELDS(WSDiamondResponse, WSBaseDataResponse, diamond, vipData, gold)
};

struct WSGoldResponse : WSBaseDataResponse {
    int gold = 0;
    MORE_FIELDS(WSGoldResponse, WSBaseDataResponse, gold)
};
using WSSellPet = WSGoldResponse;

struct WSGeneralCashResponse : WSBaseDataResponse {
    // Each balance is judged by itself: gold 500 with diamond -1 sets the gold and leaves the
    // diamonds as they are. A 0 is a true balance, so test for below 0 and not for zero.
    int gold = -1, diamond = -1;  // below 0: it says nothing of it
    MORE_FIELDS(WSGeneralCashResponse, WSBaseDataResponse, gold, diamond)
};

using WSBuyFrameResponse = WSGeneralCashResponse;

// Its 0 has no second meaning as -1 has in WSGeneralCashResponse. The aliases below are this same
// type, so overloads cannot tell them apart.
struct WSDiamondLeftResponse : WSBaseDataResponse {
    int diamond = 0;
    MORE_FIELDS(WSDiamondLeftResponse, WSBaseDataResponse, diamond)
};
using WSReviveInDungeonEventResponse = WSDiamondLeftResponse;
using WSRestoreDungeonEventKeyResponse = WSDiamondLeftResponse;
using WSQuickSummonMountResponse = WSDiamondLeftResponse;

struct WSReviveResponse : WSBaseDataResponse {
    // Kept apart from WSDiamondLeftResponse because of this default: there an unset value reads as
    // a balance of 0, here as a revival without a price.
    int diamond = -1;  // -1: it cost none
    MORE_FIELDS(WSReviveResponse, WSBaseDataResponse, diamond)
};

struct WSExchangeDiamondToWingResponse : WSBaseDataResponse {
    WSStaminaInfo staminaInfo;
    int diamond = 0;
    MORE_FIELDS(WSExchangeDiamondToWingResponse, WSBaseDataResponse, staminaInfo, diamond)
};

struct WSSendEnergyResponse : WSBaseDataResponse {
    int socialPoint = 0;
    MORE_FIELDS(WSSendEnergyResponse, WSBaseDataResponse, socialPoint)
};

// ---- the shop

struct WSRewardsResponse : WSGeneralCashResponse {
    // Empty unless filled in; the balances inherited beside it stay at -1 until they are told.
    std::vector<WSRewardData> rewards;
    MORE_FIELDS(WSRewardsResponse, WSGeneralCashResponse, rewards)
};
using WSSubmitGiftCodeResponse = WSRewardsResponse;

struct WSBuyEggResponse : WSRewardsResponse {
    // Starts at 0 and not at -1 like the inherited gold and diamond, so the test for below 0 does
    // not work on it.
    int socialPoint = 0;
    MORE_FIELDS(WSBuyEggResponse, WSRewardsResponse, socialPoint)
};

struct WSBuyConsumableItemResponse : WSBaseDataResponse {
    int gold = 0;
    ConsumableItemDetail consumableItem;
    MORE_FIELDS(WSBuyConsumableItemResponse, WSBaseDataResponse, gold, consumableItem)
};

struct WSGetShopDataResponse : WSBaseDataResponse {
    // Null until a shop is told, so check it before use, even when the reply was a success.
    std::shared_ptr<ShopData> shopData;
    MORE_FIELDS(WSGetShopDataResponse, WSBaseDataResponse, shopData)
};

struct WSBuyDailyShopResponse : WSBaseDataResponse {
    WSRewardData item;
    MORE_FIELDS(WSBuyDailyShopResponse, WSBaseDataResponse, item)
};

struct WSRefreshDailyShopResponse : WSBaseDataResponse {
    int diamond = 0;
    DailyShopData dailyShop;
    MORE_FIELDS(WSRefreshDailyShopResponse, WSBaseDataResponse, diamond, dailyShop)
};

// ---- the lucky wheel

using WSLuckyWheelData = LuckyWheelData;

struct WSRefreshLuckyWheelResponse : WSBaseDataResponse {
    int diamond = 0;
    // Held by value, so there is a wheel even when none was told: a default one, not a null.
    WSLuckyWheelData luckyWheelData;
    MORE_FIELDS(WSRefreshLuckyWheelResponse, WSBaseDataResponse, diamond, luckyWheelData)
};
using WSGetLuckyWheelResponse = WSRefreshLuckyWheelResponse;

struct WSRollRouletResponse : WSGeneralCashResponse {
    int position = 0;  // where it stopped
    // Comes next to the position as a value of its own; nothing here derives one from the other,
    // so both have to be told alike.
    WSRewardData reward;
    MORE_FIELDS(WSRollRouletResponse, WSGeneralCashResponse, position, reward)
};

struct WSTimeLeftResponse : WSBaseDataResponse {
    // Also the answer to a hunt's start, through an alias further down.
    int timeLeft = 0;  // seconds
    MORE_FIELDS(WSTimeLeftResponse, WSBaseDataResponse, timeLeft)
};
using WSGetFreeResourceResponse = WSTimeLeftResponse;

// ---- mail and missions

struct WSMailBoxResponse : WSBaseDataResponse {
    std::vector<WSMail> mails;
    MORE_FIELDS(WSMailBoxResponse, WSBaseDataResponse, mails)
};

struct WSClaimRewardMailBoxResponse : WSGeneralCashResponse {
    WSRewardData reward;
    MORE_FIELDS(WSClaimRewardMailBoxResponse, WSGeneralCashResponse, reward)
};

struct WSClaimAllRewardsMailBoxResponse : WSRewardsResponse {
    // Runs beside the inherited rewards without pairing: the two lists may differ in length, and
    // an index in one says nothing about the other.
    std::vector<std::string> claimed;  // the mails that these were in
    MORE_FIELDS(WSClaimAllRewardsMailBoxResponse, WSRewardsResponse, claimed)
};

struct WSRefreshOnNewDayResponse : WSBaseDataResponse {
    MissionData::Missions dailyMissions;
    MORE_FIELDS(WSRefreshOnNewDayResponse, WSBaseDataResponse, dailyMissions)
};

// ---- hunts for treasures. Those of the present kind only ask whether they may.

using WSStartHuntingResponse = WSTimeLeftResponse;

struct WSRefreshTreasureHuntResponse : WSBaseDataResponse {
    int diamond = 0;
    TreasureHuntData treasureHuntData;
    MORE_FIELDS(WSRefreshTreasureHuntResponse, WSBaseDataResponse, diamond, treasureHuntData)
};
using WSGetTreasureHuntResponse = WSRefreshTreasureHuntResponse;

struct WSClaimHuntingRewardResponse : WSRewardsResponse {
    // Comes with the rewards in a single answer, so claiming needs no second request for the next
    // land. Finishing a hunt at once answers with the same type.
    TreasureLandData newLand;
    MORE_FIELDS(WSClaimHuntingRewardResponse, WSRewardsResponse, newLand)
};
using WSFinishHuntingNowResponse = WSClaimHuntingRewardResponse;

}  // namespace game
