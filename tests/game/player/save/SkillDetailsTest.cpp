/*
 * Checks how the skills and bonus effects of ships and pets are unlocked, upgraded, rerolled and
 * brought up to date with the catalogue. A skill holds its own level, cap and type, while Info()
 * finds the catalogue entry for them, or null when the host has none. Skills of ships are paid for
 * with the ship's soul stones and copy their level into levelSkills; skills of pets refuse that
 * way and change through Reroll. RenewSkills and ValidateData then repair records saved under
 * older rules.
 */
#include "game/player/save/SkillDetails.h"

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountDetail.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class SkillDetailsTest : public ProfileTest {
  protected:
    MountDetail ship{MountType::Tamblet_00, 1};
    // These three refer into the ship's own containers, so a test that assigns new lists must read
    // the skills through ship afterwards.
    ActiveSkillDetail& special = ship.activeSkills.at(0);
    PassiveSkillDetail& first = ship.passiveSkills.at(0);
    PassiveSkillDetail& later = ship.passiveSkills.at(1);
};

TEST_F(SkillDetailsTest, AreUnlockedAsTheShipEvolves) {
    using enum UnlockSkillStatus;
    const int needed = later.levelCanBeUnlocked;
    // Above 1, so that needed - 1 below is still a real ship level.
    ASSERT_GT(needed, 1);
    EXPECT_EQ(Unlock(later, needed - 1), NotEnoughLevel);
    EXPECT_FALSE(later.unLocked);
    // CanUnlock only asks: the flag must still be false after it says Successful.
    EXPECT_EQ(CanUnlock(later, needed), Successful);
    EXPECT_FALSE(later.unLocked);
    EXPECT_EQ(Unlock(later, needed), Successful);
    EXPECT_EQ(Unlock(later, needed), Already);
    later.myType = PassiveSkillType::SharkHead;  // of another ship
    // The skill is unlocked by now, yet the answer is Unknown and not Already, so the type is
    // looked up before the flag counts.
    EXPECT_EQ(Unlock(later, needed), Unknown);
    EXPECT_FALSE(later.ShowValueDetail());
}

TEST_F(SkillDetailsTest, ThoseOfShipsGrowForSoulStones) {
    using enum UpgradeSkillStatus;
    EXPECT_EQ(later.Upgrade(ship), NotBeUnlocked);
    // Four prices lead from level 1 to 5. One stone less than the price is refused, and the exact
    // price leaves 0.
    for (const int cost : {10, 20, 50, 100}) {
        ship.soulStone = cost - 1;
        EXPECT_EQ(first.Upgrade(ship), NotEnoughSoulStone);
        ship.soulStone = cost;
        EXPECT_EQ(first.Upgrade(ship), Successful);
        EXPECT_EQ(ship.soulStone, 0);
        // levelSkills keeps a second copy of the level under myIndex, and both must move together.
        EXPECT_EQ(ship.levelSkills[first.myIndex], first.level);
    }
    ship.soulStone = 1000;
    EXPECT_EQ(first.Upgrade(ship), MaxLevel);
    first.levelMax = 9;  // beyond what has a price
    // Raising the cap to 9 doesn't help, because there is no fifth price; level 5 and all 1000
    // stones stay.
    EXPECT_EQ(first.Upgrade(ship), MaxLevel);
    EXPECT_EQ(first.level, 5);
    EXPECT_EQ(ship.soulStone, 1000);

    special.level = special.levelMax - 1;
    EXPECT_EQ(special.Upgrade(ship), Successful);
    EXPECT_FALSE(special.CanLevelUp());
    EXPECT_EQ(special.Upgrade(ship), MaxLevel);
    EXPECT_EQ(special.ShowValueDetail(ship), special.Info()->GetMainValue(special.levelMax, ship.level));
}

TEST_F(SkillDetailsTest, OlderShipsLearnWhatIsNew) {
    using enum PassiveSkillType;
    // Copied before the ship is changed, as the measure of what the catalogue gives today.
    const MountDetail now = ship;
    const PassiveSkillType moved = now.passiveSkills.at(1).myType;
    const auto saved = [this](PassiveSkillType type, int level, int index) {
        return PassiveSkillDetail{.typeHost = PassiveSkillDetail::TypeHost::mount,
                                  .myType = type,
                                  .mountType = ship.mountType,
                                  .level = level,
                                  .levelMax = 4,
                                  .unLocked = true,
                                  .myIndex = index};
    };
    ship.passiveSkills = {saved(moved, 4, 1), saved(SharkHead, 2, 3)};  // the other one is gone now
    ship.activeSkills[0].level = 3;
    ship.bonusEffects.pop_back();
    ship.bonusEffects[0].unLocked = true;
    ship.levelSkills = {3, 4, 1, 2};
    for (int start = 0; start < 2; ++start) {
        ship.RenewSkills();
        // Levels follow the skill, not the place: the 4 moves from place 1 to place 2 with its
        // skill, place 3 keeps its 2, and places 1 and 4 start at 1. The second turn must find
        // nothing left to change.
        EXPECT_EQ(ship.levelSkills, (std::vector{3, 1, 4, 2, 1}));
        ASSERT_EQ(ship.passiveSkills.size(), now.passiveSkills.size());
        for (size_t i = 0; i < now.passiveSkills.size(); ++i) {
            const PassiveSkillDetail& skill = ship.passiveSkills[i];
            EXPECT_EQ(skill.myType, now.passiveSkills[i].myType);
            EXPECT_EQ(skill.level, ship.levelSkills[skill.myIndex]);
            EXPECT_EQ(skill.levelMax, 5);
            // The unlocked flag of SharkHead isn't handed on to the skill that replaces it.
            EXPECT_EQ(skill.unLocked, skill.myType == moved || now.passiveSkills[i].unLocked);
        }
        EXPECT_EQ(ship.activeSkills.at(0).level, 3);
        EXPECT_EQ(ship.bonusEffects.size(), now.bonusEffects.size());
        EXPECT_TRUE(ship.bonusEffects[0].unLocked);
    }
}

TEST_F(SkillDetailsTest, APetLearnsSomethingElse) {
    auto skill = PassiveSkillDetail::OfPet("7", PassiveSkillType::Berserk, 3, 0);
    // A skill of a pet can't be paid for by a ship, whatever stones it has.
    EXPECT_EQ(skill.Upgrade(ship), UpgradeSkillStatus::Unknown);
    EXPECT_EQ(skill.ShowValueDetail()->typeValue, PassiveSkillValueDetailInfo::TypeValue::Second);
    skill.Reroll(PassiveSkillType::EagleEyes);
    EXPECT_EQ(skill.Info(), IPassiveSkillInfo::Of(PassiveSkillType::EagleEyes));
    EXPECT_EQ(skill.level, 1);
    EXPECT_EQ(skill.levelMax, skill.Info()->LevelMax());
    skill.Reroll(PassiveSkillType::Leadership);
    EXPECT_EQ(skill.Info(), nullptr) << "only ships lead";
    // Without an entry for the new type, the cap drops to 0 instead of staying that of the old
    // skill.
    EXPECT_EQ(skill.levelMax, 0);
}

TEST_F(SkillDetailsTest, ThoseOfAPetStayWithItAndGrowWithTheGame) {
    PetData& pets = *Save().petData;
    const auto pet = std::make_shared<PetDetail>(
        WSPetDetail{.petType = PetType::Pet_00, .passiveSkills = {{PassiveSkillType::EagleEyes, 2}}});
    pets.AddNewPet(pet);
    PassiveSkillDetail& skill = pet->passiveSkills.at(0);
    EXPECT_EQ(skill.petID, pet->id);
    skill.levelMax = 3;  // as an earlier version had it
    // Validating takes the cap from the catalogue again, so the saved 3 doesn't last.
    pets.ValidateData();
    EXPECT_EQ(skill.levelMax, skill.Info()->LevelMax());
}

TEST_F(SkillDetailsTest, AnEffectFindsItsOwnTarget) {
    const MountDetail giver(MountType::Tamblet_01, 5);  // attack power for pets, and for all
    for (const BonusEffectDetail& effect : giver.bonusEffects) {
        ASSERT_TRUE(effect.Info());
        // Two effects may share a type and differ in target, so a search by type alone would
        // return the wrong one.
        EXPECT_EQ(effect.Info()->myTarget, effect.myTarget);
        EXPECT_EQ(effect.Info()->myType, effect.myType);
    }
    // No near match is offered: a pair of type and target that this ship doesn't have gives null.
    EXPECT_EQ(
        (BonusEffectDetail{BonusEffectType::CRIT_DAMAGE, BonusEffectTarget::TEAM, giver.mountType}).Info(),
        nullptr);
}

}  // namespace
}  // namespace game
