#pragma once
// The gun that the magic chests of a run bring which teaches the game: the one with which its ships take off.

#include "game/catalogue/waves/GunItemDrops.h"

namespace game {

TemplateRef ItemGunTutorial(const GunItemDrops& drops);  // none where the table has no such gun

}  // namespace game
