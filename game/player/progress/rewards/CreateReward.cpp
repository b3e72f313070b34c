/*
 * Turns a kind of pet, a piece of equipment or an egg into finished rewards.
 * CreateRewardsWhenOpenEgg goes through the egg's table in a fixed order: items, then soul stones,
 * then a pet, which CreateRewardPet builds. They take their numbers from one randomizer, so
 * adding, removing or moving a draw changes what the same seed gives from there on.
 */
#include "game/player/progress/rewards/CreateReward.h"

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"

namespace game {

std::optional<WSRewardData> CreateRewardPet(PetType pet, int levelEvolution, SeededRandom* randomizer) {
    const IPetInfo* info = DOListPet::GetPetInfo(pet);
    if (!info) return std::nullopt;
    // A negative level asks for the stars that the kind has by itself.
    if (levelEvolution < 0) levelEvolution = info->rarityValue;
    WSPetDetail made{.levelEvolution = levelEvolution, .petType = pet};
    // Food gets its level from its stars: 3 make level 30.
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

// ---- eggs from nests

int DrawWhole(const Range& range, SeededRandom& randomizer) {
    // One is added because the upper end isn't drawn itself: 2 to 4 asks for Between(2, 5).
    return randomizer.Between(static_cast<int32_t>(range.min), static_cast<int32_t>(range.max) + 1);
}

std::vector<WSRewardData> CreateRewardsWhenOpenEgg(ItemID egg, MountType foundBy, SeededRandom& randomizer,
                                                   bool holdsPet) {
    RewardCollectInfo table = RewardCollectInfo::Of(egg);
    // The table is a copy, so these changes hold for this egg only. Food is taken out so that the
    // draw can't give it in place of a pet.
    if (holdsPet) {
        table.rewardPetDropRate = 1;
        std::erase_if(table.poolRewardPet, [](const auto& row) { return IPetInfo::IsFood(row.petType); });
    }
    const auto isDrawn = [&](float percent) {
        // A rate of 0 uses up no random number; a rate of 25 succeeds about once in four.
        return percent > 0 && randomizer.Between(0.0f, 100.0f) < percent;
    };
    std::vector<WSRewardData> rewards;
    for (const RewardItemCollectInfo& row : table.mainRewardItem)
        if (isDrawn(row.rewardItemDropRate))
            if (const int quantity = DrawWhole(row.rewardItemRdValue, randomizer); quantity > 0)
                rewards.emplace_back(row.itemType, quantity);
    // The chance is drawn before foundBy is looked at, so it takes its number even when no mount
    // found the egg.
    if (isDrawn(table.rewardSoulStoneDropRate) && foundBy != MountType::None) {
        const auto& [least, end] = table.rewardSoulStoneRdValue;
        rewards.emplace_back(ItemIdFromMountType(foundBy),
                             randomizer.Between(static_cast<int32_t>(least), static_cast<int32_t>(end)));
    }
    // No pet drawn, or one that the catalogue doesn't know, leaves the other rewards as they are.
    if (const auto drawn = table.GetPetType(&randomizer))
        if (auto pet = CreateRewardPet(drawn->petType, drawn->levelEvolution, &randomizer))
            rewards.push_back(std::move(*pet));
    return rewards;
}

}  // namespace game
