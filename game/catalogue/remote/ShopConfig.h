#pragma once
// What the shops sell at which price, and what they give for nothing now and then.

#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/remote/Bounded.h"
#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/catalogue/shop/FreeDailyLists.h"

namespace game {

// What a premium card gives.
struct PremiumCardInfoDiamond {
    std::string CardId;
    Bounded<0, 100000> dailyDiamond, instantDiamond;
    FIELDS(PremiumCardInfoDiamond, CardId, dailyDiamond, instantDiamond)
};

// What a ship costs where events make its soul stones cheaper or dearer.
struct ShipShardCustomData {
    std::string shipId;                                   // the name of its kind
    std::optional<Bounded<1, 100000>> shardNeedToUnlock;  // without it, what it costs elsewhere
    std::vector<Bounded<1, 1000000>>
        shardNeedToEvolve;  // from evolution level 0 on; the others keep their price
    FIELDS(ShipShardCustomData, shipId, shardNeedToUnlock, shardNeedToEvolve)
};

struct ShopConfig {
    Bounded<0, 100> firstDiamondPack{1};  // 1: the smallest one is sold as well
    bool diamondsComeFirst = false;
    Bounded<1, 100000> premiumPetPrice{100}, premiumEquipmentPrice{80};
    std::vector<PremiumCardInfoDiamond> premiumCards;  // those that give something else
    std::vector<ShipShardCustomData> shipShards;
    std::optional<ChestShipShardGuaranteeData> shipShardGuarantee;
    Bounded<0, 1000> luckyWheelRefreshes{3};  // a day, for diamonds
    // What a player may do without paying, each day.
    FreeDailyLists freeDaily{{{"GoldShop", 0}, {"DiamondShop", 0}, {"LuckyWheel", 0}, {"Patrol", 0}}};

    // ---- seconds between two eggs that cost nothing
    using Pause = Bounded<60, 90 * 24 * 60 * 60>;
    Pause freeEgg{28800}, freePetEgg{28800}, freeEquipmentEgg{28800};
    Pause freePremiumPetEgg{432000}, freePremiumEquipmentEgg{259200};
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
