/*
 * Takes the look at the element's number less one: 0 and 1 both give the first, 3 the last, and 4
 * makes at() throw.
 */
#include "game/catalogue/ships/ShipElementLook.h"

#include <array>

#include "game/core/Table.h"

namespace game {

using Looks = std::array<ShipElementLook, 3>;  // fire, wood, water
static const TablesAt<Looks> table("shipElements");

const ShipElementLook& ShipElementLook::Of(Element element) {
    return Table<Looks>("shipElements").at(static_cast<size_t>(std::max(static_cast<int>(element) - 1, 0)));
}

}  // namespace game
