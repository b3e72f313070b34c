#pragma once
// The player's profile: who they are, what they own, their level, stamina, season pass and purchases.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/save/Balance.h"
#include "game/player/save/VipData.h"

namespace game {

// What the piggy bank of one level has gathered.
struct PiggySpentTracker {
    int levelIdx = 0;
    float piggySpent = 0;
    bool markedFullNoti = false;  // the player was told that it is full
    FIELDS(PiggySpentTracker, levelIdx, piggySpent, markedFullNoti)
};

struct IAPTracker {
    std::string iapId;
    DateTime purchasedDate;  // of the device
    std::string version;     // of the game then
    FIELDS(IAPTracker, iapId, purchasedDate, version)
};

struct WSStaminaInfo {
    Balance stamina;             // below 0 after more was spent than there was
    int timeForNextStamina = 0;  // seconds, as a reply tells them
    int timeForOneStamina = 0;
    FIELDS(WSStaminaInfo, stamina, timeForNextStamina, timeForOneStamina)
};

struct PlayerData {
    static inline const DateTime zeroTime{1970, 1, 1};  // of timeToRegainStamina: nothing to regain

    std::string socialId;  // empty for a guest
    Balance gold;
    Balance genericShipPart;
    Balance diamond;      // spent through SetDiamond
    float piggyBank = 0;  // of the first version; moved into listPiggySpent
    int piggyLevelIndex = 0;
    std::vector<PiggySpentTracker> listPiggySpent;
    Balance socialPoint;
    Balance medal;
    Balance specialSkillItem;
    Balance petDoubleExpItem;
    std::string name;  // empty until an account was made
    std::string avatarUrl;
    int level = 0;
    int staminaPackCount = 0;
    int changeNameCount = 0;
    Balance exp;  // inside the present level
    bool hasEggHatchSeasonPerk = false;
    bool hasUsedDailyEggHatch = false;
    int dailyEggHatchUsed = 0;
    bool hasEggChangeDropRateSeasonPerk = false;
    bool hasGoldSeasonPerk = false;
    bool hasDoublePetEXPPerk = false;
    bool hasFreeDailyShopRefreshPerk = false;
    bool hasIncreaseEquipmentUpgradeRatePerk = false;
    bool hasReviveSeasonPerk = false;
    int freeDailyRefreshUseCount = 0;  // left today
    int totalLoginTime = 0;
    DateTime firstLoginTime;
    bool settedFirstLoginTime = false;
    bool justBoughtIAPPackage = false;  // and has spent no diamonds since
    std::string idIAPPackageBoughtRecent;
    DateTime nextEggHatchPerkTime;
    std::vector<IAPTracker> listPurchasedIAP;
    WSStaminaInfo staminaInfo;
    VipData vipData;
    SeasonPassData seasonPassData;
    int usedFreeReviveCount = 0;  // this and the next three: today
    int usedFreeReviveSkipRvCount = 0;
    int countPopupPremiumForInterstitial = 0;
    int interstitialShowOnDay = 0;
    DateTime timeToRegainStamina;  // of the next point; zeroTime while there is nothing to regain
    FIELDS(PlayerData, socialId, gold, genericShipPart, diamond, piggyBank, piggyLevelIndex, listPiggySpent,
           socialPoint, medal, specialSkillItem, petDoubleExpItem, name, avatarUrl, level, staminaPackCount,
           changeNameCount, exp, hasEggHatchSeasonPerk, hasUsedDailyEggHatch, dailyEggHatchUsed,
           hasEggChangeDropRateSeasonPerk, hasGoldSeasonPerk, hasDoublePetEXPPerk,
           hasFreeDailyShopRefreshPerk, hasIncreaseEquipmentUpgradeRatePerk, hasReviveSeasonPerk,
           freeDailyRefreshUseCount, totalLoginTime, firstLoginTime, settedFirstLoginTime,
           justBoughtIAPPackage, idIAPPackageBoughtRecent, nextEggHatchPerkTime, listPurchasedIAP,
           Key(staminaInfo, "_staminaInfo"), vipData, seasonPassData, usedFreeReviveCount,
           usedFreeReviveSkipRvCount, countPopupPremiumForInterstitial, interstitialShowOnDay,
           timeToRegainStamina)

    void InitData();      // for a new player
    void ValidateData();  // after loading

    bool IsGuest() const { return socialId.empty(); }
    std::string UserId() const;       // the device's for a guest
    void SetDiamond(Balance amount);  // what is spent feeds the piggy bank, while that is on
    void AddExp(
        int64_t more);  // may be worth several levels; their rewards are shown and given by the main menu

    // ---- stamina comes back point by point, up to its maximum
    int MaxStamina() const;
    void RecalculateStamina();          // what came back since the last time
    void ConsumeStamina(int quantity);  // ask first whether there is enough
    void ResetStaminaInfo();            // full

    // ---- perks of the season, by their items
    void UnlockPerk(ItemID perk);
    bool HasPerk(ItemID perk) const;
    void ResetAllPerks();
    float GetBonusGold() const { return hasGoldSeasonPerk ? 0.3f : 0; }  // of a run, as a share
    bool CanUseDailyRefreshPerk() const {
        return hasFreeDailyShopRefreshPerk && freeDailyRefreshUseCount > 0;
    }
    bool UseFreeDailyRefresh();  // this and the next: false when it may not be used now
    bool CanUseDailyEggHatch() const;
    bool UseDailyEggHatch();
    void ResetFreeDailyRefreshPerk();
    bool IsUsedDailyEggHatch() const;
    bool IsNextEggHatchPerkAvailable() const;
    TimeSpan GetNextEggHatchPerkTime() const;  // below 0 once it has passed
    void ResetEggHatchPerk();

    // Without a version it is that of this game.
    void AddPurchaseIap(const std::string& iapId, const std::string& gameVersion = {});

    // ---- the piggy bank of the present level
    bool IsPiggyBankActive() const;
    PiggySpentTracker& InPiggyBank();
    bool IsPiggyBankFull();
    void UpdatePiggyBalance(float diamonds);
    void OnPurchasePiggyBankSuccess();  // the next one begins empty; after the last there is none
    bool OnWatchedAdsPiggyBank();       // a video fills it, too; false when there were enough today
};
PlayerData& Player();

}  // namespace game
