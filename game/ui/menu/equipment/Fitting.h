#pragma once
// What a piece of equipment would change for a ship that wore it.

#include <memory>

namespace game {

struct EquipmentItemData;
struct MountDetail;

namespace Fitting {

using Ship = std::shared_ptr<MountDetail>;
using Piece = std::shared_ptr<EquipmentItemData>;

Piece WornInPlaceOf(const MountDetail& ship, const EquipmentItemData& piece);  // null: nothing
float MoreDamage(const Ship& ship, const Piece& with);                         // in percent
bool IsBetter(const Ship& ship, const Piece& with);                            // so much that it is worth it

}  // namespace Fitting

}  // namespace game
