/*
 * Makes the rewards that come out of eggs, from the table that RewardCollectInfo has for each egg.
 * CreateRewardsWhenOpenEgg gives a list of everything drawn, while CreateRewardFromEgg gives
 * exactly one thing, a piece of equipment or a pet. Both build pets through CreateRewardPet, which
 * gives nothing for a kind without info, so callers must handle an empty result.
 */
#include "game/catalogue/rewards/CreateReward.h"

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/RewardCollectInfo.h"
#include "game/core/Chance.h"

namespace game {

std::optional<WSRewardData> CreateRewardPet(PetType pet, int levelEvolution, SeededRandom* randomizer) {
    const IPetInfo* info = DOListPet::GetPetInfo(pet);
    if (!info) return std::nullopt;
    WSPetDetail made{.levelEvolution = levelEvolution, .petType = pet};
    // Food of evolution 3 gets level 30.
    if (info->IsFood()) made.level = levelEvolution * 10;
    // One skill for each star. A kind that hasn't enough for its best learns them otherwise.
    if (info->poolSkill.size() >= 5)
        for (const PassiveSkillType skill : PickSome(info->poolSkill, levelEvolution, randomizer))
            made.passiveSkills.push_back({skill, 1});
    return WSRewardData(std::move(made));
}

std::optional<WSRewardData> CreateRewardEquipment(ItemID equipment, Rarity rarity, SeededRandom* randomizer) {
    WSRewardData reward;
    reward.equipment = CreateNewEquipmentDetail(equipment, rarity, randomizer);
    return reward.equipment ? std::optional(std::move(reward)) : std::nullopt;
}

static void AddIfDrawn(std::vector<WSRewardData>& to, ItemID item, float percent, const Range& quantity,
                       SeededRandom& randomizer) {
    // A percent of 0 or less returns before anything is drawn, so such a row doesn't shift the
    // seeded numbers of the rows after it.
    if (percent <= 0 || randomizer.Between(0.0f, 100.0f) >= percent) return;
    // The 1 is added so that the maximum can be drawn too: a range of 2 to 4 asks Between for 2
    // and 5. Fractions are cut off first.
    const int drawn =
        randomizer.Between(static_cast<int32_t>(quantity.min), static_cast<int32_t>(quantity.max) + 1);
    if (drawn > 0) to.emplace_back(item, drawn);
}

// All draws share one randomizer, so their order is part of the result: rows, soul stones, then
// the pet. Changing it gives other rewards for the same seed.
std::vector<WSRewardData> CreateRewardsWhenOpenEgg(ItemID egg, MountType foundBy, SeededRandom& randomizer) {
    const RewardCollectInfo& table = RewardCollectInfo::Of(egg);
    std::vector<WSRewardData> rewards;
    for (const RewardItemCollectInfo& row : table.mainRewardItem)
        AddIfDrawn(rewards, row.itemType, row.rewardItemDropRate, row.rewardItemRdValue, randomizer);
    // The 1 taken from the maximum cancels the one that AddIfDrawn adds, so the table's own
    // maximum reaches Between unchanged. Without a mount nothing is drawn here.
    if (foundBy != MountType::None)
        AddIfDrawn(rewards, ItemIdFromMountType(foundBy), table.rewardSoulStoneDropRate,
                   {table.rewardSoulStoneRdValue.min, table.rewardSoulStoneRdValue.max - 1}, randomizer);
    if (const auto drawn = table.GetPetType(&randomizer))
        if (auto pet = CreateRewardPet(drawn->petType, drawn->levelEvolution, &randomizer))
            rewards.push_back(std::move(*pet));
    return rewards;
}

WSRewardData CreateRewardFromEgg(ItemID egg, SeededRandom* randomizer) {
    const RewardCollectInfo& inside = RewardCollectInfo::Of(egg);
    std::optional<WSRewardData> reward;
    if (IsItemAnEquipmentEgg(egg)) {
        const ItemID kind = inside.GetEquipmentType(randomizer);
        // Grades count from 1 and Rarity from 0, so grade 1 becomes Rarity(0).
        reward = CreateRewardEquipment(kind, Rarity(inside.gradeEquipmentRateInfo.GetGrade(randomizer) - 1),
                                       randomizer);
    } else if (const auto pet = inside.GetPetType(randomizer)) {
        reward = CreateRewardPet(pet->petType, pet->levelEvolution, randomizer);
    }
    // If no pet was drawn or the thing couldn't be made, the egg itself is given back, one of it,
    // so the result is never empty.
    return reward.value_or(WSRewardData(egg, 1));
}

}  // namespace game
