// What ships gain from all that they have learnt and wear: figures worked out by hand.

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

using Bonus = CharactorParameterBonus;
using PetBonus = CharacterPetParameterBonus;
using Wears = EquipmentItemStatId;

// Takes a ship with a given number of stars and given equipment into a run, then compares the
// bonuses it carries with sums worked out by hand. The equipment becomes stats in the formation,
// the fixture flies the ship, and the results are read from the ship's own bonuses and from those
// for its pets. Expected figures are pairs of a member pointer and a value, so one test body
// serves whatever figures a case names. A figure that a case leaves out is not checked.
struct Host {
    const char* name;
    MountType ship;
    int stars;  // say which of its skills it knows
    std::vector<std::pair<Wears, float>> equipment;
    std::vector<std::pair<float Bonus::*, float>> own;
    std::vector<std::pair<float PetBonus::*, float>> ofPets;
};
struct HostFigures : Flight, testing::WithParamInterface<Host> {};

TEST_P(HostFigures, AddUp) {
    const Host& host = GetParam();
    std::vector<EquipmentItemStatData> stats;
    // The value fills both numbers of the stat, so the sum is the same whichever of the two is
    // read.
    for (const auto& [stat, value] : host.equipment) stats.push_back({stat, value, value});
    // This replaces the whole formation with the one ship of the case. Its stars go in through the
    // constructor of MountDetail.
    run.plan.formation = {{std::make_shared<MountDetail>(host.ship, host.stars), {}, {}, stats}};
    // Zero keeps Install from adding ships of its own behind the one set above. With the default
    // of 1, a plain Tamblet_00 would join the formation.
    TakeOff(0);
    // The index goes into the message, as a member pointer has no name to print. "figure 1" is the
    // second entry of the case.
    for (size_t i = 0; i < host.own.size(); ++i)
        EXPECT_FLOAT_EQ(*Flying().parameterBonus.*host.own[i].first, host.own[i].second) << "figure " << i;
    // An empty list for the pets skips this loop, so such a case says nothing about them.
    for (size_t i = 0; i < host.ofPets.size(); ++i)
        EXPECT_FLOAT_EQ(Flying().petParameterBonus.*host.ofPets[i].first, host.ofPets[i].second)
            << "figure " << i << " of its pets";
}

// The sums show where a figure comes from: first what the ship has without equipment, then what it
// wears. The narwhal in full dress has 5, and two pieces of the same stat add 12 and 3, which
// makes 20. With one star and nothing worn the 5 is still there, but both figures of its pets are
// 0. A figure expected to be 0, as one of Emberray's is, makes sure that nothing is added in the
// wrong place.
INSTANTIATE_TEST_SUITE_P(
    Ships, HostFigures,
    testing::Values(Host{"NarwhalInFullDress",
                         MountType::Tamblet_00,
                         5,
                         {{Wears::IncreaseMountAttack, 12},
                          {Wears::IncreaseMountAttack, 3},
                          {Wears::IncreaseMountFlatAttack, 30},
                          {Wears::IncreasePetAttack, 7},
                          {Wears::IncreasePetExp, 4}},
                         {{&Bonus::percentDamageBonus, 5 + 12 + 3}, {&Bonus::damageBonus, 30}},
                         {{&PetBonus::percentDamageBonusBuff, 10 + 7}, {&PetBonus::percentExpBonus, 10 + 4}}},
                    Host{"NarwhalWithOneStar",
                         MountType::Tamblet_00,
                         1,
                         {},
                         {{&Bonus::percentDamageBonus, 5}},
                         {{&PetBonus::percentDamageBonusBuff, 0}, {&PetBonus::percentExpBonus, 0}}},
                    Host{"Emberray",
                         MountType::Tamblet_01,
                         5,
                         {{Wears::IncreaseMountAttackSpeed, 6}, {Wears::MonsterNumberIncrease, 9}},
                         {{&Bonus::percentAtkSpeedBonus, 4 + 6},
                          {&Bonus::killIfPercentHpOfEnemyRemain, 3},
                          {&Bonus::percentDamageBonusFromPowerUp, 0}},
                         {}},
                    Host{"Bat",
                         MountType::Tamblet_04,
                         4,
                         {{Wears::IncreaseScore, 8}, {Wears::IncreaseGold, 5}},
                         {{&Bonus::percentDamageBonusAtFirstHit, 30},
                          {&Bonus::percentScoreCollectedBonus, 3 + 8},
                          {&Bonus::percentGoldCollectedBonus, 5}},
                         {}},
                    Host{"Lion",
                         MountType::Tamblet_08,
                         5,
                         {{Wears::IncreaseMountDamageVSBoss, 5}},
                         {{&Bonus::percentDamageBonusWhenFightBoss, 10 + 5},
                          {&Bonus::percentDamageBonusAfterUsingSpecialSkill, 3}},
                         {{&PetBonus::percentDamageBonusBuff, 10}}},
                    Host{"Turtle",
                         MountType::Tamblet_02,
                         5,
                         {{Wears::IncreaseMountCriticalRateVSBoss, 4},
                          {Wears::IncreaseDamageVsFireMonster, 11}},
                         {{&Bonus::criticalBonusWhenMountStandStill, 10},
                          {&Bonus::criticalChanceBonusWhenFightBoss, 8 + 4},
                          {&Bonus::percentDamageBonusVsFireMonster, 11}},
                         {}}),
    [](const auto& info) { return std::string(info.param.name); });

}  // namespace game
