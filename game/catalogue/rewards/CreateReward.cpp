#include "game/catalogue/rewards/CreateReward.h"

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"

namespace game {

std::optional<WSRewardData> CreateRewardPet(PetType pet, int levelEvolution, SeededRandom* randomizer) {
    const IPetInfo* info = DOListPet::GetPetInfo(pet);
    if (!info) return std::nullopt;
    WSPetDetail made{.levelEvolution = levelEvolution, .petType = pet};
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

}  // namespace game
