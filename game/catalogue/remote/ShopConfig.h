#pragma once
// What the shops sell at which price, and what they give for nothing now and then.

#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/catalogue/shop/FreeDailyLists.h"

namespace game {

// What a premium card gives.
struct PremiumCardInfoDiamond {
    std::string CardId;
    int dailyDiamond = 0, instantDiamond = 0;
    FIELDS(PremiumCardInfoDiamond, CardId, dailyDiamond, instantDiamond)
};

// What a ship costs where events make its soul stones cheaper or dearer.
struct ShipShardCustomData {
    std::string shipId;  // the name of its kind
    int shardNeedToUnlock = 0;
    std::vector<int> shardNeedToEvolve;  // from evolution level 0 on; the others keep their price
    FIELDS(ShipShardCustomData, shipId, shardNeedToUnlock, shardNeedToEvolve)
};

struct ShopConfig {
    int firstDiamondPack = 1;  // 1: the smallest one is sold as well
    bool diamondsComeFirst = false;
    int premiumPetPrice = 100, premiumEquipmentPrice = 80;
    std::vector<PremiumCardInfoDiamond> premiumCards;  // those that give something else
    std::vector<ShipShardCustomData> shipShards;
    std::optional<ChestShipShardGuaranteeData> shipShardGuarantee;
    int luckyWheelRefreshes = 3;  // a day, for diamonds
    // What a player may do without paying, each day.
    FreeDailyLists freeDaily{{{"GoldShop", 0}, {"DiamondShop", 0}, {"LuckyWheel", 0}, {"Patrol", 0}}};

    // ---- seconds between two eggs that cost nothing
    int freeEgg = 28800, freePetEgg = 28800, freeEquipmentEgg = 28800;
    int freePremiumPetEgg = 432000, freePremiumEquipmentEgg = 259200;
    bool premiumEggsBeginLater = true, commonEggsBeginLater = false;  // the first one has to be waited for

    FIELDS(ShopConfig, Key(firstDiamondPack, "diamond_pack_min"), Key(diamondsComeFirst, "shopDiamondOnTop"),
           Key(premiumPetPrice, "pricePremiumDrone"), Key(premiumEquipmentPrice, "pricePremiumEquipment"),
           Key(premiumCards, "premiumMonthlyCardDiamondConfig"), Key(shipShards, "customShipShardData"),
           Key(shipShardGuarantee, "chestShipShardGuarantee"),
           Key(luckyWheelRefreshes, "limitRefreshLuckywheel"), Key(freeDaily, "freeDailyData"),
           Key(freeEgg, "freeEggCountdownTime"), Key(freePetEgg, "freeEggDroneCountdownTime"),
           Key(freeEquipmentEgg, "freeEggEquipmentCountdownTime"),
           Key(freePremiumPetEgg, "freePremiumEggDroneCountdownTime"),
           Key(freePremiumEquipmentEgg, "freePremiumEggEquipmentCountdownTime"),
           Key(premiumEggsBeginLater, "shopChestPremiumCoutdownAtBegin"),
           Key(commonEggsBeginLater, "shopChestCommonCoutdownAtBegin"))
};

}  // namespace game
