/*
 * Fills a gift box: gold first, diamonds if the draw gave more than 0, then one special thing,
 * either soul stones or a piece of equipment by their weights. A special thing that can't be made
 * is logged and left out, so the list holds one to three rewards.
 */
#include "game/player/progress/rewards/DailyBattleGiftBox.h"

#include <array>

#include "engine/base/Log.h"
#include "game/catalogue/rewards/DailyBattleGiftBoxInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/rewards/CreateReward.h"

namespace game {

static std::optional<WSRewardData> SoulStones(int quantity) {
    std::vector<MountType> ships;
    for (const auto& ship : DOListShip::Instance().listShip)
        if (ship && ship->canEnable) ships.push_back(ship->mountType);
    // With no ship to choose from there is nothing to pick; the caller logs the gap.
    if (ships.empty()) return std::nullopt;
    return WSRewardData(ItemIdFromMountType(PickOne(ships)), quantity);
}

std::vector<WSRewardData> GenerateRewards(const DailyBattleGiftBoxInfo& box) {
    std::vector<WSRewardData> rewards{{ItemID::gold, DrawWhole(box.goldRange)}};
    if (const int diamonds = DrawWhole(box.diamondRange); diamonds > 0)
        rewards.emplace_back(ItemID::diamond, diamonds);
    std::optional<WSRewardData> special;
    // An empty draw isn't equal to 0, so when neither weight can win, the equipment branch runs.
    if (DrawIndexByWeight(std::array{box.soulstoneWeight, box.equipmentWeight}) == 0u) {
        special = SoulStones(DrawWhole(box.soulstoneRange));
    } else {
        const EquipmentRarityWeight* rarity = PickByWeight(box.equipmentRarities);
        const RewardEquipmentCollectInfo* kind = PickByWeight(box.poolRewardEquipment);
        if (rarity && kind) special = CreateRewardEquipment(kind->equipmentType, rarity->rarity);
    }
    if (special)
        rewards.push_back(*special);
    else
        LogError("a gift box leaves out what could not be made");
    return rewards;
}

}  // namespace game
