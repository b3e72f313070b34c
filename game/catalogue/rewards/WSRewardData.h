#pragma once
// Something that is given to the player: so many of an item, a pet, or a piece of equipment. Mails, missions,
// offers and maps are full of them.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/catalogue/items/ItemData.h"
#include "game/core/Kinds.h"

namespace game {

struct WSPassiveSkillDetail {
    PassiveSkillType type{};
    int level = 0;
    FIELDS(WSPassiveSkillDetail, type, level)
};

struct WSPetDetail {
    int level = 1, levelEvolution = 1;
    std::string id;
    int exp = 0;
    PetType petType = PetType::None;
    std::vector<WSPassiveSkillDetail> passiveSkills;
    bool isLocked = false;
    FIELDS(WSPetDetail, level, levelEvolution, id, exp, petType, passiveSkills, isLocked)
};

struct WSRewardData {
    enum class RewardType : int32_t { none = -1, item, pet, equipment };

    std::optional<StackableItemData> item;  // one of these three is there; ask Kind() which
    int petCount = 1;
    std::optional<WSPetDetail> pet;
    int equipmentCount = 1;
    std::shared_ptr<EquipmentItemData> equipment;  // the inventory gets a copy
    FIELDS(WSRewardData, item, petCount, pet, equipmentCount, equipment)

    WSRewardData() = default;
    WSRewardData(ItemID id, int quantity) : item(StackableItemData(id, quantity)) {}
    explicit WSRewardData(WSPetDetail detail) : pet(std::move(detail)) {}

    // None for a reward that holds nothing, or only what nobody has made.
    RewardType Kind() const {
        if (item && item->infoId != ItemID::none) return RewardType::item;
        if (pet && pet->petType != PetType::None) return RewardType::pet;
        return equipment && equipment->infoId != ItemID::none ? RewardType::equipment : RewardType::none;
    }
};

// So many of one item, in place of a little of it here and there.
std::vector<WSRewardData> Together(const std::vector<WSRewardData>& rewards);

}  // namespace game
