#pragma once
// Numbers that many parts of the game ask for and that belong to none of them: when something is unlocked,
// what small things cost, how often something is free. The table is assets/tables/gameInformation.json.

#include <vector>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/modes/EndlessModeInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/Table.h"
#include "game/save/BasicSlotInfo.h"
#include "game/team/Element.h"

namespace game {

// Something to take along on a flight.
struct ConsumableItemInfo {
    enum class Type { SpecialSkillPotion, EnergyDrink, SwiftAttack, KinnabelExpBoost };
    MEMBER_ENUM_NAMES(Type, SpecialSkillPotion, EnergyDrink, SwiftAttack, KinnabelExpBoost)
    enum class Gamemode { All, Endless };
    MEMBER_ENUM_NAMES(Gamemode, All, Endless)

    Type myType{};
    const Picture* sprite = nullptr;
    Term description;
    PriceInfo priceInfo;
    Gamemode useInGameMode = Gamemode::All;
    FIELDS(ConsumableItemInfo, myType, sprite, description, priceInfo, useInGameMode)
};

// After so many chests without them, a chest of ships' hearts has some of these ships.
struct ChestShipShardGuaranteeData {
    std::vector<std::string> shardShipIds;  // names of MountType
    int guaranteeNum = 0;
    FIELDS(ChestShipShardGuaranteeData, shardShipIds, guaranteeNum)

    std::vector<ItemID> GetShipShardList() const;  // their soul stones
};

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

// How cards of ships show their element.
struct ShipElementLook {
    Color color;                                             // of the ground behind the ship
    const Picture *border = nullptr, *borderFull = nullptr;  // of a small card, and round the whole ship
    FIELDS(ShipElementLook, color, border, borderFull)
};

struct GameInformation {
    LevelUpInfo levelUpInfos;
    EndlessModeInfo endlessModeInfo;
    std::vector<ConsumableItemInfo> consumableItemInfos;
    std::vector<BasicSlotInfo> extendSlotPetInfo, extendSlotEquipmentInfo;  // a row for each extension bought
    ChestShipShardGuaranteeData defaultShipShardGuaranteeData;
    SellPriceInfo salePriceInfo;
    EquipmentInfos equipmentInfos;
    std::vector<ShipElementLook> shipElements;  // fire, wood, water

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

    FIELDS(GameInformation, levelUpInfos, endlessModeInfo, consumableItemInfos, extendSlotPetInfo,
           extendSlotEquipmentInfo, defaultShipShardGuaranteeData, salePriceInfo, equipmentInfos,
           shipElements, treasureHuntUnlockLevel, shipPatrolUnlockLevel, firefliesUnlockLevel,
           tourTheSkyUnlockLevel, towerOfTrialUnlockLevel, luckyWheelUnlockLevel, unlockRatingLevel,
           dataBackupUnlockLevel, shipDungeonV2UnlockLevel, specialOfferIconUnlockStage,
           specialOfferPopupUnlockStage, piggyBankIconUnlockStage, piggyBankPopupUnlockStage,
           monthlyCardIconUnlockStage, stageUnlockStarterMission, stageUnlockBattlePass,
           freeAdsLuckyWheelPerDay, freeAdsRevivePerDay, autoPopupPremiumPackForInterstitialPerDay,
           diamondChangeNames, destroyEggPrice, timeFor1Diamond, timeFor1DiamondInTreasureHunt,
           timeFor1DiamondInTreasureHuntV2, costThresholdForFreeRefreshInTreasureHuntV2,
           maxTimeInstanceOpenChestPerk, eggHatchPerkDelay, eggSilverWeightOverrideValue,
           eggGoldWeightOverrideValue, eggMagicalWeightOverrideValue, eggSuperMagicalWeightOverrideValue,
           petEXPIncreaseMultiplier, upgradeRateIncreasePercentage, dailyShopFreeRefreshCount)

    static const GameInformation& Instance() { return Table<GameInformation>("gameInformation"); }
    int GetChangeNamePrice(int changeNameCount) const;  // after so many changes
    const ConsumableItemInfo* GetConsumableItemInfo(ConsumableItemInfo::Type type) const;  // null for none

    const ShipElementLook& GetShipElement(Element element) const;  // the first for unknown

    // What was set from outside comes first.
    ChestShipShardGuaranteeData GetShipShardGuaranteeData() const;
};

}  // namespace game
