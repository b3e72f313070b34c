#include "game/team/skills/UtilitiesForHost.h"

namespace game {

// No kind of skill, equipment or bonus effect exists yet.
void UtilitiesForHost::InstallPassiveSkills(IMountController&) {}
void UtilitiesForHost::InstallEquipment(IMountController&) {}
void UtilitiesForHost::InstallBonusEffects(IMountController&) {}
void UtilitiesForHost::InstallActiveSkill(IMountController&) {}

}  // namespace game
