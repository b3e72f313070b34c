#pragma once
// The daily shop: a few rows that the player may have drawn anew, for nothing every few hours, for diamonds
// before. A row sells its packs one after the other, each at its own price, and holds more for who is further
// in the story. The table is assets/tables/shop/daily.json.

#include <optional>
#include <vector>

#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/StageGrowth.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Chance.h"
#include "game/core/Table.h"

namespace game {

struct DailyShopItemData;

// What a row of a pool may give besides an item that it names. The numbers in the names are what designers
// had in mind; how many there are is the row's quantity.
struct DailyShopOptionalRandom {
    enum class Type : int32_t {
        PetShardX20,
        PetShardX40,
        Sorvick3Star,
        Sorvick4Star,
        Sorvick5Star,
        Equipment3Star,
        Equipment4Star,
        Equipment5Star,
        GoldPackX10K,
        GoldPackX20K,
        RareEquipmentEgg,
        SoulStoneX5,
        SoulStoneX20,
        RarePetEgg,
        VellocShardX30,
        VellocShardX50,
        CommonEquipmentEgg,
        VellocShardX10,
        PetShardX10,
        DiamondX5,
        CommonPetEgg,
        none = 99999,
    };
    MEMBER_ENUM_NAMES(Type, PetShardX20, PetShardX40, Sorvick3Star, Sorvick4Star, Sorvick5Star,
                      Equipment3Star, Equipment4Star, Equipment5Star, GoldPackX10K, GoldPackX20K,
                      RareEquipmentEgg, SoulStoneX5, SoulStoneX20, RarePetEgg, VellocShardX30, VellocShardX50,
                      CommonEquipmentEgg, VellocShardX10, PetShardX10, DiamondX5, CommonPetEgg, none)
};

struct ItemDailyShopInfo : Weightable {
    ItemID itemInfoId = ItemID::none;
    MORE_FIELDS(ItemDailyShopInfo, Weightable, itemInfoId)
};

struct ItemDailyShopPackInfoElement : Weightable {
    ItemID itemInfoId = ItemID::none;
    DailyShopOptionalRandom::Type itemProfileId = DailyShopOptionalRandom::Type::none;  // instead of an item
    int quantity = 1;
    StageGrowth growth;
    PriceInfo price;
    MORE_FIELDS(ItemDailyShopPackInfoElement, Weightable, itemInfoId, itemProfileId, quantity, growth, price)
};

// A row of the shop: a pool for each of its packs. The place that is drawn in the first pool counts for all
// of them, so that a row sells more and more of one thing.
struct ItemDailyShopPackInfo {
    std::vector<std::vector<ItemDailyShopPackInfoElement>> randomPools;
    FIELDS(ItemDailyShopPackInfo, randomPools)
};

struct DailyShopInfo {
    int refreshFreeTimeLeft = 28800;  // seconds between new rows that cost nothing
    PriceInfo refreshPrice;           // of new rows before that
    std::vector<ItemDailyShopInfo> myPoolSoulStone, myPoolPetShard;
    std::vector<ItemDailyShopPackInfo> listDailyItemInfos;
    FIELDS(DailyShopInfo, refreshFreeTimeLeft, refreshPrice, myPoolSoulStone, myPoolPetShard,
           listDailyItemInfos)

    static const DailyShopInfo& Instance();

    std::vector<DailyShopItemData> GenerateListDailyItemData() const;
    // The item at a place of the pool that is a share, from 0 to 1, of its whole weight; none where nothing
    // weighs anything.
    static ItemID GetItemFromPool(const std::vector<ItemDailyShopInfo>& pool, double share);

  private:
    struct Draw;
    std::optional<WSRewardData> RewardOf(const ItemDailyShopPackInfoElement& row, Draw& draw) const;
};

}  // namespace game
