#pragma once
// What the player bought or may buy with money: monthly cards with their daily diamonds, packs that run for a
// time, offers that come and go, and the videos that pay instead.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/offers/PremiumCardInfo.h"
#include "game/catalogue/offers/SpecialOffers.h"

namespace game {

struct WeeklyPackInfo;

// ---- monthly cards

struct PremiumCardDataElement {
    DateTime purchaseDate, expiredDate;
    std::string cardId;
    int quickClaimPatrolBonus = 0;
    std::string extentData;
    FIELDS(PremiumCardDataElement, Key(purchaseDate, "PurchaseDate"), Key(expiredDate, "ExpiredDate"), cardId,
           Key(quickClaimPatrolBonus, "QuickClaimPatrolBonus"), Key(extentData, "ExtentData"))
};

struct PremiumCardData {
    std::vector<PremiumCardDataElement> purchasedCards;
    std::vector<PremiumCardDataElement> formerCards;  // the last of each kind: the date may have been wrong
    FIELDS(PremiumCardData, Key(purchasedCards, "PurchasedCards"), formerCards)
};
PremiumCardData& PremiumCards();

// Something that is granted on each new day until it ends.
struct CronJobData {
    enum class ExcuteType : int32_t { None, ResetOnNewDay, SpecificTime };
    MEMBER_ENUM_NAMES(ExcuteType, None, ResetOnNewDay, SpecificTime)

    std::string jobId;
    ExcuteType excuteType{};
    DateTime startDate, expiredDate;
    DateTime nextTask;  // granted for all days until this one; never: an older save
    bool isActive = false;
    std::vector<WSItemNum> listRewards;
    std::string extentData;  // the card or pack that it belongs to
    FIELDS(CronJobData, Key(jobId, "JobId"), Key(excuteType, "ExcuteType"), Key(startDate, "StartDate"),
           Key(expiredDate, "ExpiredDate"), Key(nextTask, "NextTask"), Key(isActive, "IsActive"), listRewards,
           Key(extentData, "ExtentData"))
};

// ---- packs that run for a week or longer

struct WSSpecialPack {
    std::string packageId;
    bool isSubscribed = false;
    DateTime expireTime;
    std::string backgroundUrl;
    FIELDS(WSSpecialPack, packageId, isSubscribed, expireTime, backgroundUrl)

    const WeeklyPackInfo* Info() const;  // null for one that is no longer sold
    void SetTimeLeft(float seconds);
    void Begin();  // it was paid for, and runs until the midnight after its last day
};

struct WSGetCashShopDataResponse {
    std::vector<WSSpecialPack> specialPacks;
    std::vector<WSSpecialPack> ofLaterVersions;
    FIELDS(WSGetCashShopDataResponse, specialPacks, ofLaterVersions)

    // Those of the catalogue are there, and no others; what the player has of them stays.
    void InitSpecialPackIfNeeded();
};
WSGetCashShopDataResponse& CashShop();

// ---- offers that come and go

struct WSSpecialOfferPackItem {
    std::string packageId;  // with the package
    std::vector<WSRewardData> rewards;
    FIELDS(WSSpecialOfferPackItem, packageId, rewards)
};

struct WSSpecialOfferPack {
    SpecialOfferPackType type{};
    int countLeft = 0, maxCount = 0;
    bool canPopUp = false;
    std::vector<WSSpecialOfferPackItem> packs;
    std::vector<std::string> boughtPacksId;
    DateTime createdDate, expireTime;
    FIELDS(WSSpecialOfferPack, type, countLeft, maxCount, canPopUp, packs, boughtPacksId, createdDate,
           expireTime)

    bool CanPopup() const { return canPopUp && !IsBoughAll(); }
    bool IsBoughAll() const;  // false for one that sells nothing
    bool IsBoughtPack(std::string_view id) const;
    const char* GetSpecialOfferName() const;  // for those who make the game
    void SetTimeLeft(int seconds);
};

struct SpecialOfferPackData {
    std::vector<std::shared_ptr<WSSpecialOfferPack>> specialOffers;  // one of each kind at most
    int gamePlayOfferAppearAt = 0;                                   // runs of today
    FIELDS(SpecialOfferPackData, specialOffers, gamePlayOfferAppearAt)

    void CheckAndFixDateTimeBug();  // those that began while the clock was ahead begin now
};
SpecialOfferPackData& SpecialOffers();

// ---- videos: how many were watched today for what, and when there may be another

struct VideoAdData {
    bool isInitFirstTime = false;
    int destroyedEggCount = 0;
    DateTime nextDestroyEggTime;
    int earnedGoldCount = 0;
    DateTime nextEarnGoldTime;
    int earnedDiamondCount = 0;
    DateTime nextEarnDiamondTime;
    int earnedWingCount = 0;
    DateTime nextEarnWingTime;
    int earnedFreeChestCount = 0;
    DateTime nextEarnFreeChestTime;
    int earnedLuckyWheelCount = 0;
    DateTime nextEarnLuckyWheelTime;
    int coinDropRVCount = 0;
    int piggyRVCount = 0;
    int piggyStageRVCount = 0;
    FIELDS(VideoAdData, isInitFirstTime, destroyedEggCount, nextDestroyEggTime, earnedGoldCount,
           nextEarnGoldTime, earnedDiamondCount, nextEarnDiamondTime, earnedWingCount, nextEarnWingTime,
           earnedFreeChestCount, nextEarnFreeChestTime, earnedLuckyWheelCount, nextEarnLuckyWheelTime,
           coinDropRVCount, piggyRVCount, piggyStageRVCount)

    void ResetOnNewDay() {  // the next videos keep their times
        destroyedEggCount = earnedGoldCount = earnedDiamondCount = earnedWingCount = earnedFreeChestCount =
            earnedLuckyWheelCount = coinDropRVCount = piggyRVCount = piggyStageRVCount = 0;
    }
};

}  // namespace game
