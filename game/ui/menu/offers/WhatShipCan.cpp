/*
 * Fills two rows with cards for a ship, active and passive skills in the first and bonus effects
 * in the second, after clearing what the rows held. An entry gets a card only if its info is found
 * and the ship has it unlocked from the start.
 */
#include "game/ui/menu/offers/WhatShipCan.h"

#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

void ShowWhatShipCan(const IMountInfo& ship, const Template& cell, Object& skills, Object& bonuses) {
    // Takes any of the three kinds of entry. A ship whose basicLevelEvolution is 2 shows what
    // unlocks at 1 or 2, but not what unlocks at 3.
    const auto has = [&ship](const auto& one) {
        return one.levelEvolutionCanBeUnlocked <= ship.basicLevelEvolution;
    };
    for (Object* row : {&skills, &bonuses})  // of the ship before
        for (size_t i = 0; i < row->ChildCount(); ++i) row->Child(i).Destroy();
    // The explanation comes as finished text and not as a term, because skills translate a term
    // while bonus effects build their own description.
    const auto add = [&cell](Object& row, const auto& can, std::string about) {
        cell.Create(&row).Get<RewardCellController>().SetData(can.avatar, Texts::Of(can.NameTerm()),
                                                              std::move(about));
    };
    // Active skills go before passive ones, since both are added to the same row.
    for (const StackActiveSkillInfo& one : ship.activeSkill)
        if (const auto* skill = IActiveSkillInfo::Of(one.info); skill && has(one))
            add(skills, *skill, Texts::Of(skill->DescriptionTerm()));
    for (const StackPassiveSkillInfo& one : ship.passiveSkill)
        if (const auto* skill = IPassiveSkillInfo::Of(one.info); skill && has(one))
            add(skills, *skill, Texts::Of(skill->DescriptionTerm()));
    for (const StackBonusEffectInfo& one : ship.bonusEffectData)
        if (const auto* effect = IBonusEffectInfo::Of(one.myType, one.myTarget); effect && has(one))
            add(bonuses, *effect, effect->Description());
}

}  // namespace game
