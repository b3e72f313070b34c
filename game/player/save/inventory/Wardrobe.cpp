// What ships wear, and what is sold for it.

#include <algorithm>

#include "game/player/net/WebserviceHelper.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

using Status = EquipmentResult::Status;
using Ship = std::shared_ptr<MountDetail>;

// Asks every ship instead of looking for the wearer first, so a piece that nobody wears needs no
// case of its own.
static void TakeOff(const EquipmentItemData& piece) {
    for (const Ship& ship : Ships().listMountDetail) ship->UnEquipEquipment(piece);
}

// None means that no ship wears the piece. Taking off is refused then, while a sale goes on with
// None as the wearer.
static MountType Wearer(const EquipmentItemData& piece) {
    const Ship ship = DataManager::Instance().ShipThatWears(piece.id);
    return ship ? ship->mountType : MountType::None;
}

// Compares pointers, not contents: a copy with the same id doesn't count as owned. Null is false,
// so callers may dereference the piece once this holds.
bool InventoryData::Has(const std::shared_ptr<EquipmentItemData>& piece) const {
    return piece && std::ranges::count(equipments, piece) > 0;
}

Request<EquipmentResult> InventoryData::EquipEquipment(const Ship& ship,
                                                       const std::shared_ptr<EquipmentItemData>& piece) {
    // The lambdas hold copies of both pointers, so ship and piece stay alive until the reply is
    // handled.
    const auto check = [=, this] {
        if (!ship || !Has(piece)) return EquipmentResult{Status::Unknown};
        return EquipmentResult{ship->hasSummoned ? Status::Successful : Status::NotBeSummonedYet};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::EquipEquipment(ship->mountType, *piece); },
        [=](const auto&, const auto&) {
            // Off every ship first, or a piece that moves from one ship to another would be worn
            // twice.
            TakeOff(*piece);
            ship->EquipEquipment(*piece);
            DataManager::Save();
        });
}

Request<EquipmentResult> InventoryData::UnEquipEquipment(const std::shared_ptr<EquipmentItemData>& piece) {
    const auto check = [=, this] {
        if (!Has(piece)) return EquipmentResult{Status::Unknown};
        if (Wearer(*piece) == MountType::None) return EquipmentResult{Status::NotEquipped};
        // The piece needs one free slot to go back to: with 0 left it stays on the ship, with 1 it
        // may come off.
        return EquipmentResult{TotalEquipmentSlotsEmpty() < 1 ? Status::FullEquipmentSlot
                                                              : Status::Successful};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::UnEquipEquipment(Wearer(*piece), *piece); },
        [=](const auto&, const auto&) {
            TakeOff(*piece);
            DataManager::Save();
        });
}

Request<EquipmentResult> InventoryData::SellEquipment(const std::shared_ptr<EquipmentItemData>& piece) {
    return Agreed([=, this] { return EquipmentResult{Has(piece) ? Status::Successful : Status::Unknown}; },
                  {}, [=] { return WebserviceHelper::SellEquipment(Wearer(*piece), *piece); },
                  [=, this](const auto&, const auto&) {
                      // Comes before the removal, so that no ship goes on wearing what the player
                      // no longer owns.
                      TakeOff(*piece);
                      RemoveEquipment(piece);
                      // The captured pointer keeps the piece alive after its removal, so its price
                      // can still be read.
                      ReceiveReward({{ItemID::gold, piece->GetSalePrice()}});
                  });
}

}  // namespace game
