// How a player makes ships, pets and equipment better.

#include <algorithm>
#include <numeric>
#include <tuple>

#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/run/ShipPowerCalculator.h"
#include "game/fight/team/SquadData.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "tests/game/player/progress/life/Count.h"

namespace game {

using namespace life;

Pets PlayerLife::FlyingPets() {
    Pets flying;
    for (size_t squad = 0; squad < 3; ++squad)
        for (const auto& pet :
             {Save().petData->GetLeftPetDetail(squad), Save().petData->GetRightPetDetail(squad)})
            if (pet) flying.push_back(pet);
    return flying;
}

float PlayerLife::Strength() const {
    const MountData& ships = *Save().mountData;
    float strength = 0;
    for (size_t squad = 0; squad < 3; ++squad)
        if (const auto ship = ships.GetShipFormation(squad); ship && ship->hasSummoned)
            strength += ShipPowerCalculator(
                            {.mountDetail = ship, .equipment = ship->GetListStatFromEquipment()}, ships)
                            .CalculatorAllDamage();
    for (const auto& pet : FlyingPets()) strength += pet->AtkPower();
    return strength;
}

// Stars and skills of all ships: each star makes the others stronger, too.
int PlayerLife::Steps() const {
    const MountData& ships = *Save().mountData;
    int steps = ships.TotalShipStar();
    for (const auto& ship : ships.listMountDetail)
        steps = std::accumulate(ship->levelSkills.begin(), ship->levelSkills.end(), steps);
    return steps;
}

void PlayerLife::Grow() {
    GrowShips();
    GrowPets();
    GrowEquipment();
}

// Once the hearts for a star are nearly there, gold waits for it and is spent on nothing else: for the ship
// that flies, or for the cheapest star of any other.
int PlayerLife::GoldKeptForStar() const {
    const auto main = Save().mountData->CurrentMountDetail();
    const auto isNear = [&](const MountDetail& ship, int owned) {
        const int hearts = ship.NumSoulStoneNeedToEvolve();
        return ship.hasSummoned && ship.IsMaxLevel() && hearts > 0 && owned * 10 >= hearts * 9;
    };
    if (isNear(*main, Count::Hearts())) return main->GoldNeedToEvolve();
    int kept = 0;
    for (const auto& ship : Save().mountData->listMountDetail)
        if (isNear(*ship, ship->soulStone) && (kept == 0 || ship->GoldNeedToEvolve() < kept))
            kept = ship->GoldNeedToEvolve();
    return kept;
}

// The first ship comes first, then those that take over from it. Whatever is left over makes others better,
// until one of them is so much stronger that it takes a place.
void PlayerLife::GrowShips() {
    const Count count{ledger["- ships"]};
    MountData& mounts = *Save().mountData;
    const auto main = mounts.CurrentMountDetail();
    const auto place = [&](const auto& ship) {
        const int squad = mounts.GetShipFormationIndex(*ship);
        return squad < 0 ? 3 : squad;
    };
    auto ships = mounts.listMountDetail;
    std::ranges::sort(ships, {}, [&](const auto& ship) {
        return std::tuple(place(ship), !ship->hasSummoned, -ship->CurrentAtkPower());
    });
    for (const auto& ship : ships) {
        if (ship->CanSummon()) ship->Summon();
        if (!ship->hasSummoned) continue;
        const int hearts = ship->NumSoulStoneNeedToEvolve();
        // Parts that any ship can use wait for the main one, until that has all its stars.
        const bool mayUseParts = ship == main || main->levelEvolution == MountData::levelEvolutionMax;
        if (ship->CanFeedToEvolve() && (mayUseParts || ship->soulStone >= hearts)) ship->Evolve();
        if (ship != main && Player().gold < GoldKeptForStar()) continue;
        while (ship->CanFeedToUpLevel()) ship->Feed(ship->ExpLimit() - ship->exp);
        const auto learn = [&](const auto& skills) {
            for (const auto& skill : std::vector(skills))
                if (const int price = MountData::SoulStoneNeedToUpgradeSkill(skill.level);
                    price * 8 <= hearts || ship->soulStone - price >= hearts)
                    ship->UpgradeSkill(skill);
        };
        learn(ship->activeSkills);
        learn(ship->passiveSkills);
        if (!ship->IsMaxLevel() && place(ship) < 3) return;  // it needs all the gold
        for (size_t squad = 0; squad < 3; ++squad) {
            const auto there = mounts.GetShipFormation(squad);
            if (place(ship) <= static_cast<int>(squad)) break;
            if (there && there->hasSummoned && there->CurrentAtkPower() * 1.2f >= ship->CurrentAtkPower())
                continue;
            mounts.SetShipFormation(squad, ship);
            break;
        }
    }
}

// Two fly along with each ship, the best with the first. They rise star by star: they learn from weaker ones,
// then equals give themselves to them.
void PlayerLife::GrowPets() {
    const Count count{ledger["- pets"]};
    PetData& pets = *Save().petData;
    for (const PetShard& shards : std::vector(pets.petShards))
        while (Succeeds(pets.Summon(shards.petType)));
    Pets best;
    for (const auto& pet : pets.listPetDetail)
        if (!IPetInfo::IsFood(pet->petType) && !Save().treasureHuntV2Data->IsAway(pet->id))
            best.push_back(pet);
    std::ranges::sort(best, std::greater(), &PetDetail::AtkPower);
    const size_t places = Save().mountData->TotalShipUnlocked() < 3 || best.size() < 12 ? 2 : 6;
    if (best.size() > places) best.resize(places);
    for (size_t place = 0; place < best.size(); ++place) {
        const size_t squad = place / 2;
        const bool isLeft = place % 2 == 0;
        if ((isLeft ? pets.GetLeftPetDetail(squad) : pets.GetRightPetDetail(squad)) == best[place]) continue;
        isLeft ? pets.SetPetOnLeftSlot(best[place], squad) : pets.SetPetOnRightSlot(best[place], squad);
    }
    for (const auto& pet : best)
        while (Player().gold >= GoldKeptForStar() && RaisePet(pet));
    if (pets.TotalPetSlotsEmpty() < 2) pets.ExtendPetSlot();
    for (const auto& pet : Pets(pets.listPetDetail))  // nobody needs these
        if (pets.TotalPetSlotsEmpty() < 2 && Hunts::MayHunt(*pet) && !std::ranges::count(best, pet))
            pets.Sell(pet);
}

// One step; false when there is none.
bool PlayerLife::RaisePet(const std::shared_ptr<PetDetail>& pet) {
    PetData& pets = *Save().petData;
    Pets food, equals, next;
    for (const auto& other : pets.listPetDetail) {
        if (other == pet || !Hunts::MayHunt(*other)) continue;
        if (other->levelEvolution == pet->levelEvolution && !IPetInfo::IsFood(other->petType))
            equals.push_back(other);
        else if (other->levelEvolution <= 2 || IPetInfo::IsFood(other->petType))
            food.push_back(other);
        else if (other->levelEvolution == pet->levelEvolution - 1)
            next.push_back(other);
    }
    for (Pets* those : {&food, &equals, &next})
        std::ranges::sort(*those, {}, [](const auto& other) { return other->level; });
    if (pet->level < pet->LevelCap()) {
        if (pet->levelEvolution <= 2 && food.empty()) food = equals;
        food.resize(std::min<size_t>(food.size(), 5));
        return !food.empty() && Succeeds(pets.Leveling(pet, food));
    }
    const int needed = PetData::PetsSacrificeNeedToEvolve(pet->levelEvolution);
    if (needed < 0) return false;
    if (std::ssize(equals) >= needed) {
        equals.resize(static_cast<size_t>(needed));
        return Succeeds(pets.Evolve(pet, equals));
    }
    return !next.empty() && RaisePet(next.back());
}

// The best of each kind is worn, by one ship after the other; five others make one of these stronger.
void PlayerLife::GrowEquipment() {
    const Count count{ledger["- equipment"]};
    InventoryData& inventory = *Save().inventoryData;
    const auto worth = [](const auto& piece) { return static_cast<int>(piece->rarity) * 4 + piece->level; };
    std::vector<std::shared_ptr<EquipmentItemData>> worn;
    for (size_t squad = 0; squad < 3; ++squad)
        for (const ItemType kind : {ItemType::Weapon, ItemType::Clothes, ItemType::Jewelry}) {
            const auto ship = Save().mountData->GetShipFormation(squad);
            std::shared_ptr<EquipmentItemData> best;
            for (const auto& piece : inventory.equipments)
                if (ItemTypeForId(piece->infoId) == kind && !std::ranges::count(worn, piece) &&
                    (!best || worth(piece) > worth(best)))
                    best = piece;
            if (!best || !ship || !ship->hasSummoned) continue;
            worn.push_back(best);
            if (!ship->IsEquipEquipment(best->id)) inventory.EquipEquipment(ship, best);
        }
    for (const auto& piece : worn) {
        EquipmentItemData::Sacrifices others;
        for (const auto& other : inventory.equipments)
            if (!std::ranges::count(worn, other) && !Save().ShipThatWears(other->id) && others.size() < 5)
                others.push_back(other);
        if (others.size() >= 3 && Player().diamond > 50) inventory.UpgradeEquipment(piece, others);
    }
    for (const auto& piece : std::vector(inventory.equipments))
        if (inventory.TotalEquipmentSlotsEmpty() < 2 && !std::ranges::count(worn, piece))
            inventory.SellEquipment(piece);
}

}  // namespace game
