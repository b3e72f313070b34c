#pragma once
// Turns what a ship has learned and wears into what it can do in a run: into values of its bonus records, and
// into skills that fly with it. The ship asks in this order, before its guns are installed.

#include "game/Game.h"

namespace game {

class IMountController;

namespace UtilitiesForHost {

void InstallPassiveSkills(IMountController& ship);
void InstallEquipment(IMountController& ship);
void InstallBonusEffects(IMountController& ship);  // of all ships that the player owns
void InstallActiveSkill(IMountController& ship);   // its currentActiveSkill

}  // namespace UtilitiesForHost

}  // namespace game
