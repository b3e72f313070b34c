#pragma once
// The same words for a skill wherever it is shown: what its main value is called, how much that is at a
// level, and what the next level costs. Ships and pets share the passive ones.
//
//     PassiveSkillView::GetMainStatName(skill) + " " + PassiveSkillView::GetMainValue(skill, skill.level)

#include <string>

#include "game/Game.h"

namespace game {

struct ActiveSkillDetail;
struct MountDetail;
struct PassiveSkillDetail;

struct ActiveSkillView {
    static int GetSoulStoneAmountToUpgrade(const ActiveSkillDetail& skill);  // -1 after the last level
    static int GetGoldAmountToUpgrade(const ActiveSkillDetail& skill);
    static std::string GetMainStatName(const ActiveSkillDetail& skill);
    static std::string GetMainValue(const ActiveSkillDetail& skill, int level, const MountDetail& ship);
};

struct PassiveSkillView {
    static int GetSoulStoneAmountToUpgrade(const PassiveSkillDetail& skill);
    static int GetGoldAmountToUpgrade(const PassiveSkillDetail& skill);
    static std::string GetMainStatName(const PassiveSkillDetail& skill);
    static std::string GetMainStatUnit(const PassiveSkillDetail& skill);
    // With its unit: "12.5%". What a companion does depends on the ship's attack.
    static std::string GetMainValue(const PassiveSkillDetail& skill, int level, float atkPowerOfMount = 0);
};

}  // namespace game
