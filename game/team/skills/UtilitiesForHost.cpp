#include "game/team/skills/UtilitiesForHost.h"

namespace game {

// No kind of skill, equipment or bonus effect exists yet.
void UtilitiesForHost::InstallPassiveSkills(IMountController&) {}
void UtilitiesForHost::InstallPassiveSkills(IPetController&) {}
void UtilitiesForHost::InstallEquipment(IMountController&, const std::vector<EquipmentItemStatData>&) {}
void UtilitiesForHost::InstallBonusEffects(IMountController&) {}
void UtilitiesForHost::InstallActiveSkill(IMountController&) {}

}  // namespace game
