/*
 * Works out what a ship costs to grow, how hard it hits and which stats its equipment adds. Costs
 * and growth come from the shared rules of MountData, asked with the ship's level, evolution or
 * type, and gun damage comes from its catalogue entry. Equipment is held as ids, which are
 * resolved through the inventory when stats are gathered.
 */
#include "game/save/MountDetail.h"

#include "game/catalogue/ships/IMountInfo.h"
#include "game/save/DataManager.h"
#include "game/save/InventoryData.h"
#include "game/save/MountData.h"

namespace game {

MountDetail::MountDetail(MountType type, int evolution) : mountType(type), levelSkills(5, 1) {
    const IMountInfo* info = Info();
    level = info ? info->basicLevel : 1;
    // Only a negative evolution asks for the kind's own start; 0 is a real value and is kept.
    levelEvolution = evolution >= 0 ? evolution : info ? info->basicLevelEvolution : 1;
}

const IMountInfo* MountDetail::Info() const { return DOListShip::GetMountInfo(mountType); }

// ---- growing

int MountDetail::LevelMax() const { return MountData::LevelMax(levelEvolution); }
int MountDetail::ExpLimit() const { return MountData::ExpNeedToUpLevel(level); }
int MountDetail::GoldNeedToUpLevel() const { return MountData::GoldNeedToUpLevel(level); }
int MountDetail::GoldNeedToEvolve() const { return MountData::GoldNeedToEvolve(levelEvolution); }
float MountDetail::GrowthValue() const { return MountData::GrowthValue(levelEvolution); }

int MountDetail::NumSoulStonesNeedToSummon() const {
    return MountData::NumShardNeedToUnlock(mountType, levelEvolution);
}

int MountDetail::NumSoulStoneNeedToEvolve() const {
    return MountData::NumSoulStonesNeedToEvolve(mountType, levelEvolution);
}

int MountDetail::GoldNeedToSummon() const {
    int gold = 0;
    // Summoning pays for the evolution steps the ship already has: at evolution 2 that is step 0
    // plus step 1, and at 0 nothing.
    for (int e = 0; e < std::min(levelEvolution, MountData::levelEvolutionMax); ++e)
        gold += MountData::GoldNeedToEvolve(e);
    return gold;
}

float MountDetail::AtkPowerAt(int atLevel, int atEvolution) const {
    const IMountInfo* info = Info();
    if (!info) return 0;
    const float basic = info->gunInfo.damage.basic;
    // Growth is a percentage of basic damage for each level: basic 200, growth 5 and level 10 give
    // 200 + 5 * 2000 / 100 = 300.
    return basic + MountData::GrowthValue(atEvolution) * (basic * static_cast<float>(atLevel)) / 100;
}

// ---- what it wears

void MountDetail::EquipEquipment(const EquipmentItemData& equipment) {
    switch (ItemTypeForId(equipment.infoId)) {
        case ItemType::Weapon:
            weaponId = equipment.id;
            break;
        case ItemType::Clothes:
            clothesId = equipment.id;
            break;
        case ItemType::Jewelry:
            jewelryId = equipment.id;
            break;
        default:
            break;
    }
}

void MountDetail::UnEquipEquipment(const EquipmentItemData& equipment) {
    // Matching by id needs no item type, and a piece that is not worn changes nothing.
    for (std::string* slot : {&weaponId, &clothesId, &jewelryId})
        if (*slot == equipment.id) *slot = "-1";
}

std::vector<EquipmentItemStatData> MountDetail::GetListStatFromEquipment() const {
    std::vector<EquipmentItemStatData> stats;
    for (const std::string* slot : {&weaponId, &clothesId, &jewelryId})
        if (const auto piece = DataManager::Instance().inventoryData->GetEquipmentData(*slot)) {
            // Stats of the same kind stay separate entries; they are not added up here.
            stats.push_back(piece->primaryStat);
            stats.insert(stats.end(), piece->substats.begin(), piece->substats.end());
        }
    return stats;
}

}  // namespace game
