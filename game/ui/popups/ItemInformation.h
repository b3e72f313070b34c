#pragma once
// What a tap on an item tells of it: what it is, and how much of it the player has, as far as that can be
// said.

#include "game/core/ItemID.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

InfoBox InformationOf(ItemID item);

}  // namespace game
