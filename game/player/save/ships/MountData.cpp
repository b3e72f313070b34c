/*
 * Keeps the player's ships, repairs them after loading and holds the formation of three in which
 * they fly. Ships are found by their type, so the list should hold each type once; ValidateData
 * drops repeated ones and adds those that the save lacks. The formation stores types, not ships,
 * and apart from repairs it changes through SetShipFormation, which swaps places and keeps
 * currentMountType equal to the first. The prices come from tables, and the remote config can
 * replace the numbers of soul stones for single ships.
 */
#include "game/player/save/ships/MountData.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "engine/base/Log.h"
#include "game/catalogue/Costs.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/ships/ShipLevels.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/SetAside.h"

namespace game {

namespace {

// Index e holds the price of the step from star e to e + 1, so going from 0 to 1 takes 30 stones
// and 5000 gold.
constexpr int soulStonesToEvolve[] = {30, 50, 150, 450, 1350};
constexpr int goldToEvolve[] = {5000, 10000, 20000, 50000, 100000};
// Indexed by the present level of the skill, which starts at 1, so the leading 0 only fills the
// place: from level 1 to 2 it takes 1000 gold and 30 stones.
constexpr int goldForSkill[] = {0, 1000, 3000, 9000, 27000};
constexpr int soulStonesForSkill[] = {0, 30, 90, 270, 810};

// Null when the config has no entry for this type. The pointer leads into the config's own list,
// so use it at once and don't keep it.
const ShipShardCustomData* CustomShards(MountType type) {
    const char* name = NamesOf(type).NameOf(static_cast<int>(type));
    for (const ShipShardCustomData& ship : RemoteConfig::Get<ShopConfig>().shipShards)
        if (name && ship.shipId == name) return &ship;
    return nullptr;
}

}  // namespace

// ---- the player's ships

void MountData::InitData() {
    // AddNewMount doesn't add a type twice, so this can run again on a loaded save and brings in
    // only what is missing.
    for (const auto& info : DOListShip::Instance().listShip)
        if (info && info->canEnable) AddNewMount(info->mountType);
}

void MountData::ValidateData() {
    SetAside(listMountDetail, ofLaterVersions,
             [](const auto& ship) { return ship->mountType == MountType::None || ship->Info() != nullptr; });
    // None was let through above and is erased here, because the set holds it from the start. Of
    // ships with the same type the first one stays.
    std::set known{MountType::None};
    std::erase_if(listMountDetail, [&](const auto& ship) { return !known.insert(ship->mountType).second; });
    const size_t before = listMountDetail.size();
    InitData();
    if (listMountDetail.size() > before)
        std::ranges::sort(listMountDetail, {}, [](const auto& ship) { return ship->mountType; });
    for (const auto& ship : listMountDetail) {
        const std::string whose = " of ship " + std::to_string(static_cast<int>(ship->mountType));
        ship->levelEvolution = Within(0, ship->levelEvolution, levelEvolutionMax, "stars" + whose);
        ship->level = Within(1, ship->level, LevelMax(levelEvolutionMax), "level" + whose);
        // Comes after the stars are put right, because they decide which skills are unlocked.
        ship->RenewSkills();
    }
    const auto canFly = [this](MountType type) {
        const auto ship = GetMountDetail(type);
        return ship && ship->hasSummoned && ship->Info();
    };
    if (!canFly(listSelectedMount[0])) BeginWith(MountType::Tamblet_00);
    // With the one that the player began with, these are everybody's.
    for (const MountType type : {MountType::Tamblet_06, MountType::Tamblet_05})
        if (const auto ship = GetMountDetail(type)) ship->ForcedSummon();
    // Earlier versions let a ship fly in two places, and later ones may have ships that this one lacks.
    for (MountType& place : std::views::reverse(listSelectedMount)) {
        if (place == MountType::None) continue;
        if (!canFly(place))
            place = MountType::None;
        else if (std::ranges::count(listSelectedMount, place) == 1)
            continue;
        // Fills the place from the default formation with an owned ship that has no place yet. As
        // the loop runs from the back, Tamblet 06, 05, 06 loses its last entry and becomes 06, 05,
        // 00 if 00 can fly, so the present ship stays in front.
        for (const MountType type : MountData().listSelectedMount)
            if (canFly(type) && std::ranges::count(listSelectedMount, type) == 0) place = type;
    }
}

// Resets everything first, including the formation and the ships set aside.
void MountData::ReplaceBy(const WSMountData& account) {
    *this = {.isDirty = true, .originalMountType = account.originalMountType};
    for (const WSMountDetail& ship : account.listMountDetail)
        listMountDetail.push_back(std::make_shared<MountDetail>(ship));
    // The current ship comes second and so ends up in front if it is owned; otherwise the original
    // one stays there. With current 06 the default 00, 06, 05 becomes 06, 00, 05.
    for (const MountType present : {account.originalMountType, account.currentMountType})
        if (const auto ship = GetMountDetail(present); ship && ship->hasSummoned) SetCurrentMount(ship);
    ValidateData();
}

void MountData::BeginWith(MountType type) {
    const auto ship = GetMountDetail(type);
    if (!ship) return LogError("there is no ship to begin with");
    // Must precede SetCurrentMount, which refuses a ship that is not summoned.
    ship->ForcedSummon();
    SetCurrentMount(ship);
    originalMountType = type;
}

std::shared_ptr<MountDetail> MountData::AddNewMount(MountType type, int levelEvolution) {
    isDirty = true;
    if (GetMountDetail(type)) return nullptr;
    return listMountDetail.emplace_back(std::make_shared<MountDetail>(type, levelEvolution));
}

std::shared_ptr<MountDetail> MountData::GetMountDetail(MountType type) const {
    const auto found =
        std::ranges::find(listMountDetail, type, [](const auto& ship) { return ship->mountType; });
    return found == listMountDetail.end() ? nullptr : *found;
}

bool MountData::SetCurrentMount(const std::shared_ptr<MountDetail>& ship) {
    if (SetShipFormation(0, ship)) return true;
    LogError("only a ship that the player owns can be the present one");
    return false;
}

bool MountData::CanFlyAt(size_t index, const MountDetail& ship) const {
    if (!ship.hasSummoned) return false;
    const auto replaced = GetShipFormation(index);
    return index == 0 || GetShipFormationIndex(ship) != 0 || (replaced && replaced->hasSummoned);
}

bool MountData::SetShipFormation(size_t index, const std::shared_ptr<MountDetail>& ship) {
    if (!ship || !CanFlyAt(index, *ship)) return false;
    MountType& place = listSelectedMount.at(index);
    // Whoever flies there goes to where the ship came from: 05 for index 0 turns 00, 06, 05 into
    // 00, 06, 00 and then into 05, 06, 00. A ship from home finds no match, and the one it
    // replaces stays at home.
    std::ranges::replace(listSelectedMount, ship->mountType, MountType{place});
    place = ship->mountType;
    currentMountType = listSelectedMount[0];
    isDirty = true;
    return true;
}

Request<bool> MountData::SetCurrentMount(MountType type) {
    // The formation changes only once the service has agreed, and the ship is looked up then, as
    // the save may have changed in the meantime.
    return WebserviceHelper::SellectMount(type).Then(DataManager::Life(), [this, type](const auto& reply) {
        if (!reply) reply.Error().Show();
        if (!reply || !SetCurrentMount(GetMountDetail(type))) return false;
        DataManager::MarkChanged();
        return true;
    });
}

int MountData::GetShipFormationIndex(const MountDetail& ship) const {
    const auto found = std::ranges::find(listSelectedMount, ship.mountType);
    return found == listSelectedMount.end() ? -1 : static_cast<int>(found - listSelectedMount.begin());
}

std::shared_ptr<MountDetail> MountData::CopyFromCurrentMountDetail(MountType type) const {
    const auto present = CurrentMountDetail();
    if (!present) return nullptr;
    // Made like a ship of the account, so it gets the skills of its own type. Skill levels and
    // soul stones are not carried over, and the player's list doesn't get the ship.
    return std::make_shared<MountDetail>(WSMountDetail{.level = present->level,
                                                       .levelEvolution = present->levelEvolution,
                                                       .exp = present->exp,
                                                       .mountType = type,
                                                       .weaponId = present->weaponId,
                                                       .hatId = present->clothesId,
                                                       .jewelId = present->jewelryId});
}

int MountData::TotalShipUnlocked() const {
    return static_cast<int>(std::ranges::count_if(listMountDetail, &MountDetail::hasSummoned,
                                                  [](const auto& ship) -> auto& { return *ship; }));
}

int MountData::TotalShipStar() const {
    int stars = 0;
    for (const auto& ship : listMountDetail)
        if (ship->hasSummoned) stars += ship->levelEvolution;
    return stars;
}

// ---- what all ships have in common

int MountData::ExpNeedToUpLevel(int level) { return EntryOr(ShipLevels::Instance().expNeedToUpLevel, level); }
int MountData::GoldNeedToUpLevel(int level) {
    return EntryOr(ShipLevels::Instance().goldNeedToUpLevel, level);
}
int MountData::GoldNeedToEvolve(int levelEvolution) { return EntryOr(goldToEvolve, levelEvolution); }
int MountData::GoldNeedToUpgradeSkill(int level) { return EntryOr(goldForSkill, level); }
int MountData::SoulStoneNeedToUpgradeSkill(int level) { return EntryOr(soulStonesForSkill, level); }

int MountData::NumSoulStonesNeedToEvolve(MountType type, int levelEvolution) {
    // The fixed table decides whether there is a next star at all: for star 5 it gives -1 and the
    // config is not asked. A config list that is too short falls back on the usual number.
    const int usual = EntryOr(soulStonesToEvolve, levelEvolution);
    const ShipShardCustomData* custom = usual < 0 ? nullptr : CustomShards(type);
    return custom ? EntryOr(custom->shardNeedToEvolve, levelEvolution, usual) : usual;
}

int MountData::NumShardNeedToUnlock(MountType type, int levelEvolution) {
    const ShipShardCustomData* custom = CustomShards(type);
    if (custom && custom->shardNeedToUnlock) return *custom->shardNeedToUnlock;
    int stones = 0;
    // A ship costs the stones of the stars that it comes with: 2 stars make 30 + 50 = 80. The
    // table is read without a range test, so it needs an entry for each star below
    // levelEvolutionMax.
    for (int e = 0; e < std::min(levelEvolution, levelEvolutionMax); ++e) stones += soulStonesToEvolve[e];
    return stones;
}

}  // namespace game
