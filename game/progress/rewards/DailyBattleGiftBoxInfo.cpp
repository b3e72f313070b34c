/*
 * Fills a gift box with gold, diamonds if the draw gives any, and one special reward, which is
 * either soul stones of a random enabled ship or a piece of equipment. The special one may fail to
 * be made; the box is then handed out without it and the log says so.
 */
#include "game/progress/rewards/DailyBattleGiftBoxInfo.h"

#include <array>

#include "engine/base/Log.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/progress/rewards/CreateReward.h"

namespace game {

// Ships that are missing or not enabled are left out before the pick, so each of the others is
// equally likely.
static std::optional<WSRewardData> SoulStones(int quantity) {
    std::vector<MountType> ships;
    for (const auto& ship : DOListShip::Instance().listShip)
        if (ship && ship->canEnable) ships.push_back(ship->mountType);
    if (ships.empty()) return std::nullopt;
    return WSRewardData(ItemIdFromMountType(PickOne(ships)), quantity);
}

std::vector<WSRewardData> DailyBattleGiftBoxInfo::GenerateRewards() const {
    std::vector<WSRewardData> rewards{{ItemID::gold, DrawWhole(goldRange)}};
    if (const int diamonds = DrawWhole(diamondRange); diamonds > 0)
        rewards.emplace_back(ItemID::diamond, diamonds);
    std::optional<WSRewardData> special;
    // An empty result is not equal to 0, so it leads to equipment just as index 1 does.
    if (DrawIndexByWeight(std::array{soulstoneWeight, equipmentWeight}) == 0u) {
        special = SoulStones(DrawWhole(soulstoneRange));
    } else {
        const EquipmentRarityWeight* rarity = PickByWeight(equipmentRarities);
        const RewardEquipmentCollectInfo* kind = PickByWeight(poolRewardEquipment);
        if (rarity && kind) special = CreateRewardEquipment(kind->equipmentType, rarity->rarity);
    }
    if (special)
        rewards.push_back(*special);
    else
        LogError("a gift box leaves out what could not be made");
    return rewards;
}

}  // namespace game
