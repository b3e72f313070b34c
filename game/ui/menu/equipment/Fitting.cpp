/*
 * Weighs a piece against what a ship wears in the same place: it finds the piece that would have
 * to make way, and compares the damage of the ship before and after the change, trying the new
 * outfit on a copy.
 */
#include "game/ui/menu/equipment/Fitting.h"

#include "game/fight/run/ShipPowerCalculator.h"
#include "game/fight/team/SquadData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// A piece that the ship already wears is its own answer; otherwise it is the one in a slot that
// has the same item type.
auto Fitting::WornInPlaceOf(const MountDetail& ship, const EquipmentItemData& piece) -> Piece {
    const InventoryData& inventory = Inventory();
    if (ship.IsEquipEquipment(piece.id)) return inventory.GetEquipmentData(piece.id);
    for (const std::string* slot : {&ship.weaponId, &ship.clothesId, &ship.jewelryId})
        if (const Piece there = inventory.GetEquipmentData(*slot);
            there && ItemTypeForId(there->infoId) == ItemTypeForId(piece.infoId))
            return there;
    return nullptr;
}

float Fitting::MoreDamage(const Ship& ship, const Piece& with) {
    if (ship->IsEquipEquipment(with->id)) return 0;
    const auto damage = [&ship](const MountDetail& dressed) {
        return ShipPowerCalculator({.mountDetail = ship, .equipment = dressed.GetListStatFromEquipment()},
                                   Ships())
            .CalculatorAllDamage();
    };
    MountDetail dressed = *ship;
    const float before = damage(dressed);
    dressed.EquipEquipment(*with);
    // From 200 to 210 damage gives 100 * (210 / 200 - 1) = 5; a ship without damage gets 0 instead
    // of a division by zero.
    return before > 0 ? 100 * (damage(dressed) / before - 1) : 0;
}

bool Fitting::IsBetter(const Ship& ship, const Piece& with) { return MoreDamage(ship, with) >= 0.5f; }

}  // namespace game
