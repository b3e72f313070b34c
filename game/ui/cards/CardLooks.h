#pragma once
// How cards and cells tell the kinds of things apart at a glance: by the frame around them, and by an emblem.

#include "game/catalogue/Element.h"
#include "game/catalogue/Emblem.h"
#include "game/catalogue/items/EquipmentItemData.h"

namespace game {

const char* FrameOf(Element element);
const char* FrameOf(Rarity rarity);
const char* PedestalOf(Element element);  // below who flies; grey for nobody

}  // namespace game
