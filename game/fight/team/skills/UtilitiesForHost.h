#pragma once
// Turns what ships and pets have learned and wear into what they can do in a run: into values of their bonus
// records, and into skills that fly with them. The team asks in this order, before guns are installed.

#include <vector>

#include "game/Game.h"

namespace game {

class IMountController;
class IPetController;
struct EquipmentItemStatData;

namespace UtilitiesForHost {

void InstallPassiveSkills(IMountController& ship);
void InstallPassiveSkills(IPetController& pet);               // again whenever its ship takes the field
void InstallPassiveSkillsForShip(const IPetController& pet);  // what those do for its ship: once
void InstallEquipment(IMountController& ship, const std::vector<EquipmentItemStatData>& stats);
void InstallBonusEffects(IMountController& ship);  // of all ships that the player owns
void InstallActiveSkill(IMountController& ship);   // its currentActiveSkill

}  // namespace UtilitiesForHost

}  // namespace game
