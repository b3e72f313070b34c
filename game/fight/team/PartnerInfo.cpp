/*
 * Builds partners out of other players' teams and keeps the list of them. The texts of a team go
 * through Read and then a reader for ship, pet or equipment, which brings numbers into their
 * ranges and refuses what the catalogue doesn't know. Without a ship there is no partner; a pet or
 * piece that can't be read is just left empty. Init replaces the whole list, so InitMasterDovra
 * has to come after it, and sorting after both.
 */
#include "game/fight/team/PartnerInfo.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <tuple>

#include "engine/base/Json.h"
#include "engine/base/Texts.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

static constexpr const char* dovra = PartnerInfo::dovra;

static std::shared_ptr<PetDetail> Pet(int number, int level) {
    auto pet = std::make_shared<PetDetail>();
    // Counted from Pet_00 and not checked, so the number has to lead to an existing PetType.
    pet->petType = static_cast<PetType>(static_cast<int>(PetType::Pet_00) + number);
    pet->level = level;
    pet->levelEvolution = 3;
    pet->isNew = true;
    return pet;
}

std::vector<EquipmentItemStatData> PartnerInfo::StatsOfEquipment() const {
    std::vector<EquipmentItemStatData> stats;
    // Any of the three may be missing. Each piece gives its primary stat first, then its substats.
    for (const auto& piece : {weaponData, hatData, jewelData})
        if (piece) {
            stats.push_back(piece->primaryStat);
            stats.insert(stats.end(), piece->substats.begin(), piece->substats.end());
        }
    return stats;
}

// ---- from the service

namespace {

template <class T>
std::optional<T> Read(const std::string& text) {
    // Empty text is an ordinary case, such as a slot with nothing in it, and isn't logged; text
    // that can't be parsed is. Both give an empty result, so callers need only one check.
    if (text.empty()) return {};
    try {
        return FromJson<T>(text);
    } catch (const JsonError& error) {
        LogError(std::string("another player's team can't be read: ") + error.what());
        return {};
    }
}

std::shared_ptr<MountDetail> ReadShip(const std::string& text) {
    const auto told = Read<WSMountDetail>(text);
    // A ship that the catalogue doesn't have is refused here, before anything asks for its values.
    if (!told || !DOListShip::GetMountInfo(told->mountType)) return nullptr;
    auto ship = std::make_shared<MountDetail>(
        told->mountType, std::clamp(told->levelEvolution, 1, MountData::levelEvolutionMax));
    // The highest level is asked of the ship itself, so type and evolution must be set first.
    // Raising that limit to at least 1 keeps the clamp's bounds in order: with a limit of 40, 99
    // becomes 40 and 0 becomes 1.
    ship->level = std::clamp(told->level, 1, std::max(ship->LevelMax(), 1));
    ship->levelSkills = told->levelSkills;
    // Comes after levelSkills, which it has to find in place.
    ship->BuildSkills();
    return ship;
}

std::shared_ptr<PetDetail> ReadPet(const std::string& text) {
    const auto told = Read<WSPetDetail>(text);
    const IPetInfo* info = told ? DOListPet::GetPetInfo(told->petType) : nullptr;
    // Food is listed among the pets but can't fly along.
    if (!info || info->IsFood()) return nullptr;
    auto pet = std::make_shared<PetDetail>();
    pet->isNew = true;
    pet->petType = told->petType;
    pet->levelEvolution = std::clamp(told->levelEvolution, 1, PetData::levelEvolutionMax);
    pet->level = std::clamp(told->level, 1, std::max(pet->LevelCap(), 1));
    for (const auto& [type, level] : told->passiveSkills) {
        // A skill that isn't one for pets is passed over without using up a place; once
        // levelEvolutionMax skills are in, the rest is dropped.
        const bool canKnow =
            IPassiveSkillInfo::OfPet(type) && pet->passiveSkills.size() < PetData::levelEvolutionMax;
        if (canKnow) pet->AddNewPassiveSkill(type, level);
    }
    return pet;
}

// A stat is worth no more than its best roll, once more for each level.
bool Believe(EquipmentItemStatData& stat, std::span<const EquipmentItemStatInfo> possible) {
    const auto found = std::ranges::find(possible, stat.id, &EquipmentItemStatInfo::id);
    // Tells the caller to discard a stat that this item can't have.
    if (found == possible.end()) return false;
    const float best = found->rdValue.max;
    // Tested for finite first, because a clamp lets NaN through.
    stat.baseValue = std::isfinite(stat.baseValue) ? std::clamp(stat.baseValue, 0.0f, best) : 0;
    // The limit counts the best roll once for the item and once for each level: a best of 10 and
    // three levels would allow 40. A value that isn't finite falls back on baseValue, which
    // therefore has to be put right first.
    stat.value = std::isfinite(stat.value)
                     ? std::clamp(stat.value, 0.0f, best * (1 + EquipmentItemData::levelMax))
                     : stat.baseValue;
    return true;
}

std::shared_ptr<EquipmentItemData> ReadEquipment(const std::string& text, ItemType kind) {
    auto told = Read<EquipmentItemData>(text);
    const ItemInfo* info = told ? DOListItem::GetItemInfo(told->infoId) : nullptr;
    // The kind has to fit the slot, so that a hat told as a weapon isn't accepted.
    if (!info || !info->equipment || ItemTypeForId(told->infoId) != kind) return nullptr;
    told->level = std::clamp(told->level, 0, EquipmentItemData::levelMax);
    told->rarity = std::clamp(told->rarity, Rarity::Common, Rarity::Legendary);
    // A wrong primary stat costs the whole piece, a wrong substat only itself.
    if (!Believe(told->primaryStat, std::span(&info->equipment->primaryStat, 1))) return nullptr;
    std::erase_if(told->substats, [&](EquipmentItemStatData& stat) {
        return !Believe(stat, info->equipment->poolSecondaryStats);
    });
    return std::make_shared<EquipmentItemData>(std::move(*told));
}

}  // namespace

std::shared_ptr<PartnerInfo> FriendTeam::ToPartner() const {
    auto ship = ReadShip(tambletDetail);
    // Checked before the rest is read, since a partner can't do without a ship, and sorting reads
    // mountDetail unchecked.
    if (!ship) return nullptr;
    return std::make_shared<PartnerInfo>(
        PartnerInfo{.myName = name,
                    .fbID = fbId,
                    .playerID = playerId,
                    .avatar = avatar,
                    .mountDetail = std::move(ship),
                    .petOnLeftDetail = ReadPet(leftPetDetail),
                    .petOnRightDetail = ReadPet(rightPetDetail),
                    .weaponData = ReadEquipment(weaponDetail, ItemType::Weapon),
                    .hatData = ReadEquipment(hatDetail, ItemType::Clothes),
                    .jewelData = ReadEquipment(jewelDetail, ItemType::Jewelry),
                    .canUseInGame = canRequestHelp});
}

void ListPartnerInfo::Init(const std::vector<FriendTeam>& leaderboard, const std::string& myPlayerId,
                           bool isTemporary) {
    // Temporary data may fill the list early but not replace full data. Full data replaces
    // whatever is there.
    if (isTemporary && hasInitFullData) return;
    partnersInfo.clear();
    for (const FriendTeam& other : leaderboard)
        if (other.playerId != myPlayerId)
            if (auto partner = other.ToPartner()) partnersInfo.push_back(std::move(partner));
    hasInitFullData = !isTemporary;
}

void ListPartnerInfo::ClearList() {
    partnersInfo.clear();
    // Lets temporary data in again.
    hasInitFullData = false;
}

// ---- who is always there

void ListPartnerInfo::InitMasterDovra(bool canUseInGame) {
    // Makes a second call harmless: the list holds this partner at most once by its playerID.
    if (std::ranges::any_of(partnersInfo, [](const auto& known) { return known->playerID == dovra; })) return;
    auto ship = std::make_shared<MountDetail>();
    ship->mountType = MountType::Tamblet_05;
    ship->level = 35;
    ship->levelEvolution = 3;
    // Five skills at level 1, set before BuildSkills uses them. The partner has no equipment,
    // which StatsOfEquipment allows for.
    ship->levelSkills.assign(5, 1);
    ship->BuildSkills();
    partnersInfo.push_back(
        std::make_shared<PartnerInfo>(PartnerInfo{.myName = Texts::Of("Names/MasterDovra_Partner"),
                                                  .fbID = "1",
                                                  .playerID = dovra,
                                                  .avatar = dovra,
                                                  .mountDetail = std::move(ship),
                                                  .petOnLeftDetail = Pet(3, 30),
                                                  .petOnRightDetail = Pet(5, 37),
                                                  .canUseInGame = canUseInGame}));
}

void ListPartnerInfo::SortListPartnerAgain() {
    const auto rank = [](const std::shared_ptr<PartnerInfo>& partner) {
        // Smaller comes first: false goes before true, and the minus signs put high numbers in
        // front. A usable partner with evolution 3 and level 35 comes before one with 3 and 20,
        // and both before an unusable one with 5 and 90.
        return std::tuple(!partner->canUseInGame, -partner->mountDetail->levelEvolution,
                          -partner->mountDetail->level);
    };
    // upper_bound puts a partner behind those of the same rank, which keeps their order.
    std::vector<std::shared_ptr<PartnerInfo>> sorted;  // equal ones stay in their order
    for (const auto& partner : partnersInfo)
        sorted.insert(std::ranges::upper_bound(sorted, rank(partner), {}, rank), partner);
    partnersInfo = std::move(sorted);
}

}  // namespace game
