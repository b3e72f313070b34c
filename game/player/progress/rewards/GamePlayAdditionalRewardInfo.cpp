/*
 * Fills the chest of a run from its table. The gold is what the run earned times a drawn factor,
 * then grown and held to a minimum. After it one or two rows are drawn by weight, and each becomes
 * an amount of an item or a new piece of equipment. The draws are independent, so both may hit the
 * same row, and one that yields nothing isn't repeated.
 */
#include "game/player/progress/rewards/GamePlayAdditionalRewardInfo.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"
#include "game/player/progress/shop/DailyShopInfo.h"

namespace game {

static const TablesAt<GamePlayAdditionalRewardInfo> table(
    "offers/runChest", [](const GamePlayAdditionalRewardInfo& chest) {
        if (chest.additionalRewards.empty())
            LogError("assets/tables/offers/runChest.json: there is only gold in it");
    });
const GamePlayAdditionalRewardInfo& GamePlayAdditionalRewardInfo::Instance() {
    return Table<GamePlayAdditionalRewardInfo>("offers/runChest");
}

static std::optional<WSRewardData> DrawEquipment() {
    const auto& chest = RewardCollectInfo::Of(ItemID::equipmentEgg1);
    const ItemID kind = chest.GetEquipmentType();
    if (kind == ItemID::none) return {};
    // Grades count from 1 but Rarity values from 0, so grade 3 becomes Rarity 2.
    return CreateRewardEquipment(kind, static_cast<Rarity>(chest.gradeEquipmentRateInfo.GetGrade() - 1));
}

static std::optional<WSRewardData> Draw(const std::vector<GamePlayAdditionalReward>& rows) {
    const GamePlayAdditionalReward* row = PickByWeight(rows);
    if (!row) return {};
    const auto from = [](const std::vector<ItemDailyShopInfo>& pool) {
        return DailyShopInfo::GetItemFromPool(pool, Chance().Share());
    };
    const auto item = [&] {
        using enum GamePlayAdditionalReward::Type;
        switch (row->type) {
            case Wing:
                return ItemID::stamina;
            case PetShard:
                return from(DailyShopInfo::Instance().myPoolPetShard);
            case Soulstone:
                return from(DailyShopInfo::Instance().myPoolSoulStone);
            case ConsumableSpecialSkill:
                return ItemID::ConsumableSpecialSkill;
            case ConsumableX2Exp:
                return ItemID::ConsumableX2Exp;
            default:
                return ItemID::diamond;
        }
    };
    // Equipment has to leave before item() is called, because the default there would turn it into
    // diamonds.
    if (row->type == GamePlayAdditionalReward::Type::Equipment) return DrawEquipment();
    return WSRewardData(item(), row->growth.Grown(DrawWhole(row->quantity)));
}

std::vector<WSRewardData> GamePlayAdditionalRewardInfo::GenerateRewards(int goldEarnedInBattle) const {
    constexpr int leastGold = 200;
    const auto gold =
        static_cast<int>(std::nearbyint(static_cast<float>(goldEarnedInBattle) * goldRange.Draw(Chance())));
    // The minimum is applied after the growth: a grown amount of 150 still pays 200.
    std::vector<WSRewardData> rewards{{ItemID::gold, std::max(growth.Grown(gold), leastGold)}};
    // The comparison adds 0 or 1, which makes one draw or two.
    const int more = 1 + (Chance().Between(0, 100) < percentToHave2Reward);
    for (int i = 0; i < more; ++i)
        if (const auto drawn = Draw(additionalRewards);
            drawn && drawn->Kind() != WSRewardData::RewardType::none)
            rewards.push_back(*drawn);
    return rewards;
}

}  // namespace game
