#pragma once
// Numbers that many parts of the game ask for and that belong to none of them: when something is unlocked,
// what small things cost, how often something is free. What has a part of its own has a table of its own.
// This one is assets/tables/gameInformation.json.

#include <vector>

#include "game/catalogue/modes/EndlessModeInfo.h"
#include "game/core/Table.h"

namespace game {

// What is sold brings so much gold.
struct SellPriceInfo {
    std::vector<int> equipments;  // by rarity
    std::vector<int> pets;        // by evolution level, from 1 on
    FIELDS(SellPriceInfo, equipments, pets)
};

// The range of the stat that adds damage as it is.
struct EquipmentInfos {
    float flatAttackMin = 50, flatAttackMax = 250;
    FIELDS(EquipmentInfos, flatAttackMin, flatAttackMax)
};

struct GameInformation {
    EndlessModeInfo endlessModeInfo;
    SellPriceInfo salePriceInfo;
    EquipmentInfos equipmentInfos;

    // ---- player levels that unlock
    int treasureHuntUnlockLevel = 10, shipPatrolUnlockLevel = 4, firefliesUnlockLevel = 11,
        tourTheSkyUnlockLevel = 13, towerOfTrialUnlockLevel = 9, luckyWheelUnlockLevel = 4,
        unlockRatingLevel = 10, dataBackupUnlockLevel = 5, shipDungeonV2UnlockLevel = 8;
    // ---- stages of the story that unlock
    int specialOfferIconUnlockStage = 5, specialOfferPopupUnlockStage = 5, piggyBankIconUnlockStage = 5,
        piggyBankPopupUnlockStage = 5, monthlyCardIconUnlockStage = 5, stageUnlockStarterMission = 0,
        stageUnlockBattlePass = 0;

    // ---- each day
    int freeAdsLuckyWheelPerDay = 3, freeAdsRevivePerDay = 2;  // for who bought that there are no videos
    int autoPopupPremiumPackForInterstitialPerDay = 1;

    // ---- prices in diamonds
    std::vector<int> diamondChangeNames{20, 200};  // of the first new name, and of later ones
    int destroyEggPrice = 5;
    int timeFor1Diamond = 360;                             // seconds of hatching
    int timeFor1DiamondInTreasureHunt = 600;               // seconds
    int timeFor1DiamondInTreasureHuntV2 = 6;               // minutes
    int costThresholdForFreeRefreshInTreasureHuntV2 = 10;  // what costs no more is free

    // ---- perks
    int maxTimeInstanceOpenChestPerk = 2;
    double eggHatchPerkDelay = 0;  // seconds between two uses
    int eggSilverWeightOverrideValue = 0, eggGoldWeightOverrideValue = 0, eggMagicalWeightOverrideValue = 0,
        eggSuperMagicalWeightOverrideValue = 0;
    float petEXPIncreaseMultiplier = 1;
    float upgradeRateIncreasePercentage = 0;
    int dailyShopFreeRefreshCount = 0;

    Color freeTextColor{1, 1, 1};  // of words for what costs nothing

    FIELDS(GameInformation, endlessModeInfo, salePriceInfo, equipmentInfos, treasureHuntUnlockLevel,
           shipPatrolUnlockLevel, firefliesUnlockLevel, tourTheSkyUnlockLevel, towerOfTrialUnlockLevel,
           luckyWheelUnlockLevel, unlockRatingLevel, dataBackupUnlockLevel, shipDungeonV2UnlockLevel,
           specialOfferIconUnlockStage, specialOfferPopupUnlockStage, piggyBankIconUnlockStage,
           piggyBankPopupUnlockStage, monthlyCardIconUnlockStage, stageUnlockStarterMission,
           stageUnlockBattlePass, freeAdsLuckyWheelPerDay, freeAdsRevivePerDay,
           autoPopupPremiumPackForInterstitialPerDay, diamondChangeNames, destroyEggPrice, timeFor1Diamond,
           timeFor1DiamondInTreasureHunt, timeFor1DiamondInTreasureHuntV2,
           costThresholdForFreeRefreshInTreasureHuntV2, maxTimeInstanceOpenChestPerk, eggHatchPerkDelay,
           eggSilverWeightOverrideValue, eggGoldWeightOverrideValue, eggMagicalWeightOverrideValue,
           eggSuperMagicalWeightOverrideValue, petEXPIncreaseMultiplier, upgradeRateIncreasePercentage,
           dailyShopFreeRefreshCount, freeTextColor)

    static const GameInformation& Instance();
    int GetChangeNamePrice(int changeNameCount) const;  // after so many changes
};

}  // namespace game
