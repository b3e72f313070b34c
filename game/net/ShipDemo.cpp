/*
 * Puts a ship at its highest level and evolution into borrowedMount of the save, where it stays
 * until the next call replaces or clears it.
 */
#include "game/net/ShipDemo.h"

#include "game/save/DataManager.h"
#include "game/save/ships/MountData.h"

namespace game {

void LendForDemo(MountType ship) {
    MountData& ships = *DataManager::Instance().mountData;
    const auto shown = ship != MountType::None ? ships.CopyFromCurrentMountDetail(ship) : nullptr;
    // Written before the null check, so None also takes back a ship lent earlier.
    ships.borrowedMount = shown;
    if (!shown) return;
    shown->level = shown->LevelMax();
    shown->levelEvolution = MountData::levelEvolutionMax;
    shown->BuildSkills();
    shown->ForcedSummon();
}

}  // namespace game
