// The words for what a skill changes.

#include "game/ui/cards/skills/SkillViews.h"

#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using SkillViewsTest = ProfileTest;

// Asks the skill views for the name and the value they would print, for skills of the ships in the
// save and for skills made on the spot. Levels 1 and 2 have to give different texts, or an upgrade
// would seem to change nothing; the trace names the ship that fails.
TEST_F(SkillViewsTest, EachSkillOfEachShipSaysWhatItChangesAndByHowMuch) {
    for (const auto& ship : Save().mountData->listMountDetail) {
        SCOPED_TRACE(ship->Info()->MountName());
        for (const ActiveSkillDetail& skill : ship->activeSkills) {
            EXPECT_EQ(ActiveSkillView::GetMainStatName(skill), "Damage");
            EXPECT_NE(ActiveSkillView::GetMainValue(skill, 1, *ship),
                      ActiveSkillView::GetMainValue(skill, 2, *ship));
        }
        for (const PassiveSkillDetail& skill : ship->passiveSkills) {
            EXPECT_FALSE(PassiveSkillView::GetMainStatName(skill).empty());
            EXPECT_NE(PassiveSkillView::GetMainValue(skill, 1, 20),
                      PassiveSkillView::GetMainValue(skill, 2, 20));
        }
    }
}

TEST_F(SkillViewsTest, ValuesHaveTheirUnits) {
    const auto shown = [](PassiveSkillType type, int level) {
        const PassiveSkillDetail skill = PassiveSkillDetail::OfPet("1", type, level, 0);
        return PassiveSkillView::GetMainStatName(skill) + " " + PassiveSkillView::GetMainValue(skill, level);
    };
    EXPECT_EQ(shown(PassiveSkillType::EagleEyes, 2), "Critical chance 3%");
    EXPECT_EQ(shown(PassiveSkillType::Berserk, 1).back(), 's');
    // Level 5 is the last of this skill, so there is no price to ask for: gold and soulstones both
    // come back as -1.
    PassiveSkillDetail last = PassiveSkillDetail::OfPet("1", PassiveSkillType::EagleEyes, 5, 0);
    EXPECT_EQ(PassiveSkillView::GetGoldAmountToUpgrade(last), -1);
    EXPECT_EQ(PassiveSkillView::GetSoulStoneAmountToUpgrade(last), -1);
    // A type that no skill has gives an empty name instead of failing.
    last.myType = PassiveSkillType{9999};
    EXPECT_EQ(PassiveSkillView::GetMainStatName(last), "");
}

}  // namespace
}  // namespace game
