/*
 * Loads the daily shop's table, checks it and draws the rows that the shop sells.
 * GenerateListDailyItemData picks an entry from each pool of a row, and RewardOf turns that entry
 * into a reward, by way of the profiles if it names no item itself. A Draw goes along with each
 * row and carries its random numbers, so that the packs of one row belong together. Faults in the
 * table are logged and don't stop the shop.
 */
#include "game/player/progress/shop/DailyShopInfo.h"

#include <algorithm>
#include <limits>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"

namespace game {

namespace {

enum class Source { Item, PetShards, SoulStones, FoodPet, Equipment };

// What each profile stands for, by its number.
const struct {
    // The array is indexed by DailyShopOptionalRandom::Type, so its order must follow that enum:
    // number 2, for example, is the pet food with 3 stars. The value none is 99999 and must be
    // sorted out before indexing. The item matters for Source::Item, the stars for FoodPet and
    // Equipment.
    Source source;
    ItemID item = ItemID::none;
    int stars = 0;
} profiles[] = {
    {Source::PetShards},
    {Source::PetShards},
    {Source::FoodPet, {}, 3},
    {Source::FoodPet, {}, 4},
    {Source::FoodPet, {}, 5},
    {Source::Equipment, {}, 3},
    {Source::Equipment, {}, 4},
    {Source::Equipment, {}, 5},
    {Source::Item, ItemID::gold},
    {Source::Item, ItemID::gold},
    {Source::Item, ItemID::equipmentEgg2},
    {Source::SoulStones},
    {Source::SoulStones},
    {Source::Item, ItemID::petEgg2},
    {Source::Item, ItemID::Shard_Kinnabel_PetFoodSkill},
    {Source::Item, ItemID::Shard_Kinnabel_PetFoodSkill},
    {Source::Item, ItemID::equipmentEgg1},
    {Source::Item, ItemID::Shard_Kinnabel_PetFoodSkill},
    {Source::PetShards},
    {Source::Item, ItemID::diamond},
    {Source::Item, ItemID::petEgg1},
};

// The shop opens these as soon as they are bought, one for each pack.
bool IsOpenedAtOnce(ItemID item) { return IsItemWithin(item, ItemID::petEgg1, ItemID::equipmentEgg2); }

// Goes through the whole table and logs each problem it meets, so that one look at the log shows
// them together.
void Check(const DailyShopInfo& shop) {
    const auto complain = [](const std::string& what) { LogError("assets/tables/shop/daily.json: " + what); };
    const auto check = [&](ItemID item) {
        if (!DOListItem::GetItemInfo(item)) complain("no item " + NameOf(item));
    };
    for (const auto* pool : {&shop.myPoolSoulStone, &shop.myPoolPetShard})
        for (const ItemDailyShopInfo& row : *pool) check(row.itemInfoId);
    for (const ItemDailyShopPackInfo& pack : shop.listDailyItemInfos)
        for (const auto& pool : pack.randomPools) {
            if (pool.empty()) complain("a pack has nothing to draw from");
            for (const ItemDailyShopPackInfoElement& row : pool) {
                const bool isItem = row.itemProfileId == DailyShopOptionalRandom::Type::none;
                if (isItem) check(row.itemInfoId);
                // This looks at the quantity in the table, before any growth by stage is applied.
                if (row.quantity != 1 &&
                    IsOpenedAtOnce(isItem ? row.itemInfoId
                                          : profiles[static_cast<size_t>(row.itemProfileId)].item))
                    complain("a pack has more than one egg");
                // Currencies from ads onwards in the enum may go without a price, so the order of
                // PriceInfo::Currency matters here.
                if (row.price.price <= 0 && row.price.currency < PriceInfo::Currency::ads)
                    complain("a pack has no price");
            }
        }
}

const TablesAt<DailyShopInfo> table("shop/daily", Check);

}  // namespace

const DailyShopInfo& DailyShopInfo::Instance() { return Table<DailyShopInfo>("shop/daily"); }

// The chance of one pack: whatever it draws from the pools of soul stones and shards lies at the same place.
struct DailyShopInfo::Draw {
    // Must stay ahead of share, which is drawn from it: members are initialised in the order of
    // their declaration.
    SeededRandom randomizer;
    double share = randomizer.Share();
};

std::vector<DailyShopItemData> DailyShopInfo::GenerateListDailyItemData() const {
    std::vector<DailyShopItemData> packs;
    SeededRandom& sequence = DataManager::Instance().randomProvider->Get(RandomProvider::dailyShop);
    for (const ItemDailyShopPackInfo& info : listDailyItemInfos) {
        DailyShopItemData& pack = packs.emplace_back();
        // Each row takes one number from the shared sequence and seeds its own generator with it.
        // However many draws a row needs, the rows after it aren't shifted.
        Draw draw{SeededRandom(sequence.Below(std::numeric_limits<int32_t>::max()))};
        std::optional<size_t> place;
        for (const auto& pool : info.randomPools) {
            // The first pool is drawn by weight, and the later ones reuse its place. With place 2
            // and pools of 4, 2 and 4 entries, the first and last give their third entry, while
            // the second is too short and is drawn by weight.
            const auto* row =
                place && *place < pool.size() ? &pool[*place] : PickByWeight(pool, &draw.randomizer);
            if (row && !place) place = row - pool.data();
            const auto reward = row ? RewardOf(*row, draw) : std::nullopt;
            // Skipping adds to neither list, which keeps items and prices in step.
            if (!reward) {
                LogError("the daily shop leaves out a pack with nothing in it");
                continue;
            }
            pack.listItems.push_back(*reward);
            pack.listPrices.push_back(row->price);
        }
        pack.numberOfPacks = pack.maxPacks = static_cast<int>(pack.listItems.size());
    }
    // A row whose pools all failed is left out, so the result can be empty; Refresh then keeps the
    // old rows.
    std::erase_if(packs, [](const DailyShopItemData& pack) { return pack.listItems.empty(); });
    return packs;
}

std::optional<WSRewardData> DailyShopInfo::RewardOf(const ItemDailyShopPackInfoElement& row,
                                                    Draw& draw) const {
    // The quantity is settled first, since items carry it inside the reward, while pets and
    // equipment get it at the end.
    const int quantity = row.growth.Grown(row.quantity);
    const auto some = [quantity](ItemID item) {
        return item == ItemID::none ? std::nullopt : std::optional(WSRewardData(item, quantity));
    };
    if (row.itemProfileId == DailyShopOptionalRandom::Type::none) return some(row.itemInfoId);
    const auto& profile = profiles[static_cast<size_t>(row.itemProfileId)];
    std::optional<WSRewardData> reward;
    switch (profile.source) {
        case Source::Item:
            return some(profile.item);
        case Source::PetShards:
            // The share is fixed for the whole row, so each pack that draws from this pool names
            // the same shard.
            return some(GetItemFromPool(myPoolPetShard, draw.share));
        case Source::SoulStones:
            return some(GetItemFromPool(myPoolSoulStone, draw.share));
        case Source::FoodPet:
            reward = CreateRewardPet(PetType::PetFoodExp, profile.stars);
            break;
        case Source::Equipment: {
            // The kind comes from the rare egg's odds and the rarity from the profile: 3 stars
            // become Rarity 2. Both calls use the row's own generator.
            const ItemID kind =
                RewardCollectInfo::Of(ItemID::equipmentEgg2).GetEquipmentType(&draw.randomizer);
            reward = CreateRewardEquipment(kind, Rarity(profile.stars - 1), &draw.randomizer);
        }
    }
    // Reached by pets and equipment only, as the other sources have returned. Both counts are set,
    // whichever of the two the reward holds.
    if (reward) reward->petCount = reward->equipmentCount = quantity;
    return reward;
}

// Walks down the weights until the share is used up. With weights 1, 3 and 6 and a share of 0.35,
// left starts at 3.5, falls to 2.5, then to -0.5, and the second item is taken. The comparison is
// strict, so an entry of weight 0 is passed over, and a pool without any weight gives none. The
// share has to stay below 1 for an item to be found.
ItemID DailyShopInfo::GetItemFromPool(const std::vector<ItemDailyShopInfo>& pool, double share) {
    double left = 0;
    for (const ItemDailyShopInfo& row : pool) left += row.weight;
    left *= share;
    for (const ItemDailyShopInfo& row : pool)
        if ((left -= row.weight) < 0) return row.itemInfoId;
    return ItemID::none;
}

}  // namespace game
