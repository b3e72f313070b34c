#pragma once
// What the service answers about ships, pets, equipment and eggs. Levels and balances are those afterwards,
// as a server tells them: where the device answers, the save works them out, and only what chance decides is
// here.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Kinds.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/save/inventory/BasicSlotInfo.h"

namespace game {

// ---- ships

struct WSFeedMountResponse : WSBaseDataResponse {
    bool isLevelUp = false;
    MORE_FIELDS(WSFeedMountResponse, WSBaseDataResponse, isLevelUp)
};

struct WSSummonMountResponse : WSBaseDataResponse {
    int soulStone = 0, gold = 0;
    MORE_FIELDS(WSSummonMountResponse, WSBaseDataResponse, soulStone, gold)
};

struct WSEvolveMountResponse : WSSummonMountResponse {
    int levelEvolution = 0, genericShipPart = 0;
    MORE_FIELDS(WSEvolveMountResponse, WSSummonMountResponse, levelEvolution, genericShipPart)
};

struct WSUpgradeMountSkillResponse : WSSummonMountResponse {
    std::vector<int> levelSkills;
    MORE_FIELDS(WSUpgradeMountSkillResponse, WSSummonMountResponse, levelSkills)
};

// ---- pets

struct WSUpgradePassiveSkillPetResponse : WSBaseDataResponse {
    int level = 0, gold = 0;
    MORE_FIELDS(WSUpgradePassiveSkillPetResponse, WSBaseDataResponse, level, gold)
};

struct WSLevelingPetResponse : WSUpgradePassiveSkillPetResponse {
    int exp = 0;
    MORE_FIELDS(WSLevelingPetResponse, WSUpgradePassiveSkillPetResponse, exp)
};
using WSFeedRefreshMountResponse = WSLevelingPetResponse;

struct WSEvolvePetResponse : WSUpgradePassiveSkillPetResponse {
    int levelEvolution = 0;
    std::optional<WSPassiveSkillDetail> newPassiveSkill;
    MORE_FIELDS(WSEvolvePetResponse, WSUpgradePassiveSkillPetResponse, levelEvolution, newPassiveSkill)
};

struct WSRerollPassiveSkillPetResponse : WSBaseDataResponse {
    std::vector<PassiveSkillType> listPassiveSkillAfterRerolling;  // for each place that was asked for
    int diamond = -1;  // that the player has left; less than 0: the device knows
    MORE_FIELDS(WSRerollPassiveSkillPetResponse, WSBaseDataResponse, listPassiveSkillAfterRerolling, diamond)
};

struct WSGetKinnaDexResponse : WSBaseDataResponse {
    std::vector<PetType> kinnadex;  // those that the player has met
    MORE_FIELDS(WSGetKinnaDexResponse, WSBaseDataResponse, kinnadex)
};

struct WSGetListPetResponse : WSBaseDataResponse {
    std::vector<WSPetDetail> listPetDetail;
    MORE_FIELDS(WSGetListPetResponse, WSBaseDataResponse, listPetDetail)
};

struct WSLockPet : WSBaseDataResponse {
    bool isLocked = false;
    MORE_FIELDS(WSLockPet, WSBaseDataResponse, isLocked)
};

struct WSSummonPet : WSBaseDataResponse {
    std::optional<WSPetDetail> pet;
    MORE_FIELDS(WSSummonPet, WSBaseDataResponse, pet)
};

// ---- room, equipment and eggs

struct WSExtendPetSlot : WSGeneralCashResponse {
    BasicSlotInfo basicSlotPetInfo;
    MORE_FIELDS(WSExtendPetSlot, WSGeneralCashResponse, basicSlotPetInfo)
};

struct WSExtendEquipmentSlot : WSGeneralCashResponse {
    BasicSlotInfo basicSlotEquipmentInfo;
    MORE_FIELDS(WSExtendEquipmentSlot, WSGeneralCashResponse, basicSlotEquipmentInfo)
};

struct WSUpgradeEquipmentResponse : WSGeneralCashResponse {
    std::shared_ptr<EquipmentItemData> newEquipment;  // null when luck was against it
    MORE_FIELDS(WSUpgradeEquipmentResponse, WSGeneralCashResponse, newEquipment)
};

struct WSOpenHatchedEggResponse : WSBaseDataResponse {
    std::vector<WSRewardData> rewards;  // to be given
    int diamond = 0;                    // after one that was opened early
    MORE_FIELDS(WSOpenHatchedEggResponse, WSBaseDataResponse, rewards, diamond)
};
using WSOpenHatchedEggNowResponse = WSOpenHatchedEggResponse;

}  // namespace game
