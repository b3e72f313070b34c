#pragma once
// How cards of ships show their element. The table is assets/tables/shipElements.json.

#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/Element.h"

namespace game {

struct ShipElementLook {
    Color color;                                             // of the ground behind the ship
    const Picture *border = nullptr, *borderFull = nullptr;  // of a small card, and round the whole ship
    FIELDS(ShipElementLook, color, border, borderFull)

    static const ShipElementLook& Of(Element element);  // the first for unknown
};

}  // namespace game
