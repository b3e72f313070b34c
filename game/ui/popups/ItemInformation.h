#pragma once
// What a tap on an item tells of it: what it is, and how much of it the player has, as far as that can be
// said.

#include "game/catalogue/ItemID.h"
#include "game/ui/framework/PopupManager.h"

namespace game {

InfoBox InformationOf(ItemID item);

}  // namespace game
