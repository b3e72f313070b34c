/*
 * Fills a given DataManager in place with pets, equipment, ships, missions and season rewards. The
 * caller chooses the number of pets and pieces, while the other lists have a size of their own.
 * Values follow from the loop index by remainders, so two calls with the same count set the same
 * values here.
 */
#pragma once
// A profile that fills every list of the save, as somebody has who played for years.

#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

inline void OwnManyThings(DataManager& save, int each) {
    save.playerData->name = "Vân ほし";
    save.playerData->gold = 123'456'789;
    const auto skill = [](int i) {
        PassiveSkillDetail learned;
        // The remainders keep types within 1 to 51 and levels within 1 to 5: i = 51 gives type 1
        // and level 2.
        learned.myType = PassiveSkillType(1 + i % 51);
        learned.petID = std::to_string(i);
        learned.level = 1 + i % 5;
        learned.levelMax = 5;
        learned.unLocked = true;
        return learned;
    };
    // The loops below hand out the ids 0 to each - 1, so the counters must go on at each, or the
    // next pet or piece would share an id.
    save.petData->currentIdCreated = each;
    save.inventoryData->currentEquipmentId = each;
    for (int i = 0; i < each; ++i) {
        PetDetail pet;
        pet.id = std::to_string(i);
        pet.level = 1 + i % 60;
        pet.exp = i * 31;
        pet.petType = PetType(1 + i % 89);
        // Takes the skill types from the pet's own pool, replacing the ones made by skill(). The
        // pool must hold at least four.
        const auto& pool = pet.Info()->poolSkill;
        for (size_t s = 0; s < 4; ++s) {
            pet.passiveSkills.push_back(skill(i + static_cast<int>(s)));
            pet.passiveSkills.back().myType = pool[s];
        }
        save.petData->listPetDetail.push_back(std::make_shared<PetDetail>(pet));
        // From 89 pets on, each type from 1 to 89 has been entered.
        save.kinnadexData->Enter(pet.petType);
    }
    for (int i = 0; i < each; ++i) {
        EquipmentItemData piece;
        piece.infoId = ItemID(100 + i % 19);
        piece.id = std::to_string(i);
        piece.level = i % 13;
        piece.rarity = Rarity(i % 5);
        // Five neighbouring remainders of 17 differ, so no stat comes twice in a piece: i = 15
        // gives 35, 36, 20, 21 and 22.
        for (int s = 0; s < 5; ++s)
            piece.substats.push_back(
                {EquipmentItemStatId(20 + (i + s) % 17), 1.1f * static_cast<float>(i), 0.7f});
        piece.primaryStat = piece.substats[0];
        save.inventoryData->equipments.push_back(std::make_shared<EquipmentItemData>(piece));
    }
    // Ships that the save already has are dropped, since one of each kind is added below and would
    // otherwise be there twice.
    save.mountData->listMountDetail.clear();
    for (const auto& kind : DOListShip::Instance().listShip) {
        MountDetail ship;
        ship.mountType = kind->mountType;
        ship.level = 1;
        ship.hasSummoned = true;
        // Five levels for the one active and the four passive skills.
        ship.levelSkills = {1, 1, 1, 1, 1};
        ship.activeSkills.resize(1);
        for (int s = 0; s < 4; ++s) ship.passiveSkills.push_back(skill(s));
        ship.bonusEffects.resize(5);
        ship.RenewSkills();
        save.mountData->listMountDetail.push_back(std::make_shared<MountDetail>(ship));
    }
    // Numbers the missions from first on. The ranges do not meet: week 0 has 3000 to 3005, week 1
    // starts at 3010.
    const auto missions = [](int first, int count) {
        MissionData::Missions list;
        for (int i = 0; i < count; ++i) {
            list.push_back(std::make_shared<WSOrderedMissionDetail>(first + i));
            list.back()->typeMonsters = {Monster(1), Monster(5), Monster(9), Monster(12)};
        }
        return list;
    };
    save.missionData->allStarterMissions = missions(1, 60);
    save.missionData->dailyMissions = missions(2000, 6);
    for (int week = 0; week < 4; ++week)
        save.missionData->currentWeeklyMissions.push_back(missions(3000 + week * 10, 6));
    save.playerData->seasonPassData.rewards.resize(30);
    for (SeasonPassReward& level : save.playerData->seasonPassData.rewards) {
        // Makes each reward present with default contents, so that it is not left out as an empty
        // one.
        level.freeReward.emplace();
        level.premiumReward.emplace();
        level.superPremiumReward.emplace();
        level.poolFreeReward.resize(3);
    }
    *save.randomProvider;
}

}  // namespace game
