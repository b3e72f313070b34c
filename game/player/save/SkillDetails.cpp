/*
 * Finds the catalogue row of a learned skill or effect and raises skill levels. The methods go
 * through Info, which is null when the catalogue doesn't list the skill for its ship, so a record
 * with an unknown kind stays harmlessly in the save and can't be upgraded. Upgrades make all their
 * checks before they change anything, then let LevelUp raise the level here and in the ship's
 * list.
 */
#include "game/player/save/SkillDetails.h"

#include <algorithm>

#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

// ---- special skills

const IActiveSkillInfo* ActiveSkillDetail::Info() const {
    const IMountInfo* ship = DOListShip::GetMountInfo(mountType);
    // Being in the catalogue is not enough: this very ship has to list the skill.
    const bool isKnown = ship && std::ranges::count(ship->activeSkill, myType, &StackActiveSkillInfo::info);
    return isKnown ? IActiveSkillInfo::Of(myType) : nullptr;
}

UpgradeSkillStatus ActiveSkillDetail::Upgrade(MountDetail& ship) {
    if (!Info()) return UpgradeSkillStatus::Unknown;
    if (!unLocked) return UpgradeSkillStatus::NotBeUnlocked;
    if (IsMaxLevel()) return UpgradeSkillStatus::MaxLevel;
    LevelUp(*this, ship.levelSkills);
    return UpgradeSkillStatus::Successful;
}

int ActiveSkillDetail::ShowValueDetail(const MountDetail& ship) const {
    const IActiveSkillInfo* info = Info();
    return info ? info->GetMainValue(level, ship.level) : 0;
}

// ---- passive skills

PassiveSkillDetail PassiveSkillDetail::OfPet(std::string petID, PassiveSkillType type, int level, int index) {
    PassiveSkillDetail learned;
    learned.petID = std::move(petID);
    // Comes before the level is set, because it resets the level to 1 and finds levelMax, the
    // limit for the clamp. It relies on typeHost being pet by default.
    learned.Reroll(type);
    // An unknown skill has levelMax 0, and std::clamp needs an upper bound that is not below the
    // lower one. With levelMax 5, a level of 7 becomes 5.
    learned.level = std::clamp(level, 1, std::max(learned.levelMax, 1));
    learned.levelCanBeUnlocked = 1;
    learned.unLocked = true;
    learned.myIndex = index;
    return learned;
}

const IPassiveSkillInfo* PassiveSkillDetail::Info() const {
    // A pet's skill is looked up by its type alone; petID plays no part.
    if (typeHost == TypeHost::pet) return IPassiveSkillInfo::OfPet(myType);
    const IMountInfo* ship = DOListShip::GetMountInfo(mountType);
    const bool isKnown = ship && std::ranges::count(ship->passiveSkill, myType, &StackPassiveSkillInfo::info);
    return isKnown ? IPassiveSkillInfo::Of(myType) : nullptr;
}

int PassiveSkillDetail::NumSoulStonesNeedToUpgrade() const { return EntryOr(soulStonesToUpgrade, level); }

UpgradeSkillStatus PassiveSkillDetail::Upgrade(MountDetail& ship) {
    if (typeHost == TypeHost::pet || !Info()) return UpgradeSkillStatus::Unknown;
    if (!unLocked) return UpgradeSkillStatus::NotBeUnlocked;
    // The price is that of leaving the present level: at level 2 it is 20, so a ship with 25 soul
    // stones keeps 5 and the skill reaches level 3.
    const int cost = NumSoulStonesNeedToUpgrade();
    if (IsMaxLevel() || cost < 0) return UpgradeSkillStatus::MaxLevel;
    if (ship.soulStone < cost) return UpgradeSkillStatus::NotEnoughSoulStone;
    ship.soulStone -= cost;
    LevelUp(*this, ship.levelSkills);
    return UpgradeSkillStatus::Successful;
}

void PassiveSkillDetail::Reroll(PassiveSkillType newType) {
    myType = newType;
    level = 1;
    const IPassiveSkillInfo* info = Info();
    // Info goes by myType, so the new type must be set before. A maximum of 0 makes an unknown
    // skill count as fully levelled.
    levelMax = info ? info->LevelMax() : 0;
}

std::optional<PassiveSkillValueDetailInfo> PassiveSkillDetail::ShowValueDetail(float atkPowerOfMount) const {
    const IPassiveSkillInfo* info = Info();
    return info ? std::optional(info->GetMainValueDetail(level, atkPowerOfMount)) : std::nullopt;
}

// ---- bonus effects

const IBonusEffectInfo* BonusEffectDetail::Info() const {
    const IMountInfo* ship = DOListShip::GetMountInfo(mountType);
    // Type and target must both match, as the same effect may be given for another target.
    const bool isGiven = ship && std::ranges::any_of(ship->bonusEffectData, [this](const auto& given) {
                             return given.myType == myType && given.myTarget == myTarget;
                         });
    return isGiven ? IBonusEffectInfo::Of(myType, myTarget) : nullptr;
}

}  // namespace game
