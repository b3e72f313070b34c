// What ships and pets have learned, and what ships wear, at work in a run.

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/team/AuraController.h"
#include "game/fight/team/MountGuns.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

using Skill = PassiveSkillType;

// The bonuses checked here are built when a run takes off, so a test first fills equipment if it
// needs any, then calls Begin, and only then reads OfShip and OfPet.
struct SkillBonusTest : Flight {
    std::vector<EquipmentItemStatData> equipment;

    // Expected numbers come from the same catalogue the game reads, so the tests check how bonuses
    // combine and keep passing when the balance changes.
    static float Value(Skill skill, int level = 1) {
        return IPassiveSkillInfo::Of(skill)->GetMainValueDetail(level).value;
    }
    // Skills are learned in the order listed and one may be listed twice with different levels.
    // Both matter to the tests, as some skills add up and others keep the last entry.
    static std::shared_ptr<PetDetail> Pet(std::initializer_list<std::pair<Skill, int>> skills) {
        auto pet = std::make_shared<PetDetail>();
        pet->petType = PetType::Pet_00;
        for (const auto& [skill, level] : skills) pet->AddNewPassiveSkill(skill, level);
        return pet;
    }
    // The equipment is copied into the squad data here, so items added to the fixture after Begin
    // no longer reach the ship.
    SquadData Evolved(MountType kind, std::shared_ptr<PetDetail> pet = nullptr) const {
        return {std::make_shared<MountDetail>(kind, MountData::levelEvolutionMax), pet, {}, equipment};
    }
    // Replaces the whole formation with a single ship and its pet. A null pet leaves the ship
    // alone, and OfPet then has nothing to read.
    void Begin(MountType kind, std::shared_ptr<PetDetail> pet = nullptr) {
        run.plan.formation = {Evolved(kind, std::move(pet))};
        TakeOff(0);
    }
    // Looks up the ship in flight on each call, so a check made after a reinstall or a change of
    // ship reads current values.
    const CharactorParameterBonus& OfShip() { return *Flying().parameterBonus; }
    // The at() throws when no pet is out, so a missing pet fails the test instead of reading past
    // the end.
    const CharactorParameterBonus& OfPet() { return *team.petControllers.at(0)->parameterBonus; }
};

TEST_F(SkillBonusTest, EverybodyHasItsOwnAndPetsThoseOfTheirShipToo) {
    Begin(MountType::Tamblet_00, Pet({{Skill::GreatAmmunition, 1},
                                      {Skill::GreatAmmunition, 2},
                                      {Skill::SuddenDeath, 3},
                                      {Skill::SuddenDeath, 1},
                                      {Skill::BloodThirsty, 1},
                                      {Skill::BloodThirsty, 2},
                                      {Skill::TormentExtender, 1},
                                      {Skill::Leadership, 1}}));
    const float ammunition = Value(Skill::GreatAmmunition);
    // The ship's total is one level 1 share alone: the pet's level 2 and Leadership must not leak
    // back to the ship.
    EXPECT_EQ(OfShip().TotalPercentDamageBonus(), ammunition);
    EXPECT_EQ(OfPet().percentDamageBonus,
              ammunition + Value(Skill::GreatAmmunition, 2) + Value(Skill::Leadership));
    // Level 3 is learned before level 1, yet the value of level 1 is expected, which rules out
    // both a sum and a maximum.
    EXPECT_EQ(OfPet().killIfPercentHpOfEnemyRemain, Value(Skill::SuddenDeath)) << "the last one counts";
    const IPassiveSkillInfo& thirst = *IPassiveSkillInfo::Of(Skill::BloodThirsty);
    // Two fields of one skill combine differently: the damage bonus is that of level 2 alone,
    // while its limit is the sum of levels 1 and 2.
    EXPECT_EQ(OfPet().bloodThirstyValueDetail.percentDamageBonus, thirst.Value("percentDamageBonus", 2));
    EXPECT_EQ(OfPet().bloodThirstyValueDetail.limitPercentDamageBonus,
              thirst.Value("limitPercentDamageBonus", 1) + thirst.Value("limitPercentDamageBonus", 2));
    EXPECT_EQ(OfPet().percentStatusEffectTimeBonus, Value(Skill::TormentExtender));
}

TEST_F(SkillBonusTest, PetsThatComeBackAreAsStrongAsBefore) {
    Begin(MountType::Tamblet_00, Pet({{Skill::FirstTouch, 1}, {Skill::WealthyMagic, 1}}));
    for (int life = 0; life < 2; ++life) {
        EXPECT_EQ(OfPet().percentDamageBonusAtFirstHit, Value(Skill::FirstTouch));
        EXPECT_EQ(OfShip().percentGetDoubleCoinFromMonster, Value(Skill::WealthyMagic));
        // Taking the field and installing the guns again must rebuild the bonuses from nothing. If
        // they were added to the old ones, the second pass would read twice the value.
        team.TakeField(Flying());
        team.InstallGuns(false);
    }
}

TEST_F(SkillBonusTest, FriendsBringNoCoins) {
    Begin(MountType::Tamblet_00);
    // GreatAmmunition is the control: it must still count, which shows that the partner's pet did
    // get its skills and that the two zeros are deliberate exceptions.
    const auto pet = Pet({{Skill::WealthyMagic, 1}, {Skill::BloodThirsty, 1}, {Skill::GreatAmmunition, 1}});
    IMountController& partner =
        team.CreateMount(Evolved(MountType::Tamblet_01, pet), &IMountController::InstallForPartner);
    team.TakeField(partner);
    EXPECT_EQ(OfShip().percentGetDoubleCoinFromMonster, 0);
    EXPECT_EQ(OfPet().bloodThirstyValueDetail.percentDamageBonus, 0);
    EXPECT_EQ(OfPet().percentDamageBonus, Value(Skill::GreatAmmunition));
}

TEST_F(SkillBonusTest, AQuickLearnerGainsMoreFromEachLevel) {
    Begin(MountType::Tamblet_01);
    for (int items = 1; items <= 2; ++items) {
        Flying().GetItemPowerUp(PowerUpController::TypePowerUp::TeamLevelUp);
        // The gain is linear: one item gives the skill's value, two give twice that. Equality also
        // means that nothing else adds to this ship's damage.
        EXPECT_EQ(OfShip().TotalPercentDamageBonus(), Value(Skill::QuickLearner) * static_cast<float>(items));
    }
}

TEST_F(SkillBonusTest, ShipsAndPetsInARageGlow) {
    Begin(MountType::Tamblet_06, Pet({{Skill::Berserk, 1}}));
    // Ship and pet each hold an aura of their own, and both must exist before they are used below,
    // hence the ASSERT.
    const Ref<AuraController>&aura = Flying().auraBerserk, &ofPet = team.petControllers.at(0)->auraBerserk;
    ASSERT_TRUE(aura && ofPet);
    EXPECT_FALSE(aura->IsActive());
    // The kills are reported straight through the callback, so no enemies are needed. Thirty are
    // enough to start the rage.
    for (int kill = 0; kill < 30; ++kill) run.callbackManager.callbackEnemyDie();
    EXPECT_TRUE(aura->IsActive() && ofPet->IsActive());
    EXPECT_GT(OfShip().TotalPercentAttackSpeedBonus(), 0);
    // The skill's main value serves as the length of the rage in seconds, and one second more gets
    // past its end.
    Pass(Value(Skill::Berserk) + 1);
    EXPECT_FALSE(aura->IsActive() || ofPet->IsActive());
}

TEST_F(SkillBonusTest, AllShipsOfThePlayerHelpWhoeverFlies) {
    const auto own = [](MountType kind, bool hasSummoned) {
        auto ship = std::make_shared<MountDetail>(kind, MountData::levelEvolutionMax);
        ship->hasSummoned = hasSummoned;
        // These ships join the player's collection, not the formation, so whatever they give must
        // come from being owned.
        DataManager::Instance().mountData->listMountDetail.push_back(ship);
    };
    own(MountType::Tamblet_00, true);
    own(MountType::Tamblet_01, true);
    // The kind that flies is listed as not summoned. The ship in flight is a separate MountDetail
    // made by Evolved, so flying it doesn't make it count as owned.
    own(MountType::Tamblet_06, false);
    Begin(MountType::Tamblet_06, Pet({}));
    const auto gives = [](BonusEffectType type, BonusEffectTarget target) {
        return IBonusEffectInfo::Of(type, target)->statValue;
    };
    using enum BonusEffectType;
    using For = BonusEffectTarget;
    // Team effects reach both sides, while SHIP effects stop at the ship and DRONE effects at the
    // pet, so each sum has one share of its own and one in common.
    EXPECT_EQ(OfShip().percentDamageBonus, gives(ATTACK_POWER, For::SHIP) + gives(ATTACK_POWER, For::TEAM));
    EXPECT_EQ(OfPet().percentDamageBonus, gives(ATTACK_POWER, For::DRONE) + gives(ATTACK_POWER, For::TEAM));
    EXPECT_EQ(OfShip().percentDecreaseSpecialSkillCountdown, gives(ACTIVE_SKILL, For::SHIP));
    EXPECT_EQ(OfShip().criticalChanceBonus, 0) << "this one isn't owned yet";
}

TEST_F(SkillBonusTest, EquipmentDoesWhatItSays) {
    using enum EquipmentItemStatId;
    for (const auto& [stat, value] :
         std::initializer_list<std::pair<EquipmentItemStatId, float>>{{IncreaseMountFlatAttack, 50},
                                                                      {IncreaseMountFlatAttack, 70},
                                                                      {IncreasePetAttack, 9},
                                                                      {BurnEnemyWhenAttack, 30},
                                                                      {BurnEnemyWhenAttack, 40},
                                                                      {SlowEnemyWhenAttack, 50},
                                                                      {Immune, 1},
                                                                      {IncreaseMiningPowerOnEveryLand, 5}})
        equipment.push_back({stat, value, value});
    Begin(MountType::Tamblet_01, Pet({}));  // of fire
    // Equal stats add up: 50 + 70 = 120 flat damage here, and 30 + 40 = 70 for the chance to burn
    // below.
    EXPECT_EQ(OfShip().damageBonus, 120);
    EXPECT_EQ(OfPet().percentDamageBonus, 9);
    EXPECT_EQ(OfShip().burnStatusEffectBonus.CurrentBurnChance(), 70);
    // The slowing item is worn, but a ship of fire gets nothing from it, so the chance stays 0
    // instead of 50.
    EXPECT_EQ(OfShip().freezeStatusEffectBonus.CurrentSlowChance(), 0);
    // Immune is tested by trying to silence the ship, which must have no effect.
    Flying().SetUpSilent();
    EXPECT_FALSE(Flying().IsSilent());
}

// Who burns already burns more often, and no weaker.
TEST_F(SkillBonusTest, EquipmentAddsToWhatAGunDoesByItself) {
    equipment = {{EquipmentItemStatId::BurnEnemyWhenAttack, 30, 30}};
    Begin(MountType::Tamblet_01);
    // The reference is kept across InstallAgain below, so the gun has to be set up again in place
    // and not replaced.
    const IGunController& gun = *Flying().guns->Active();
    const BurnStatusEffectInfo& own = gun.gunValueDetail.burnStatusEffect;
    // Without a chance of its own, the gun couldn't show that the item adds to it, and the test
    // would prove nothing.
    ASSERT_GT(own.CurrentBurnChance(), 0);
    // The second pass checks that installing again starts from the gun's own chance: it must stay
    // at own + 30 and not climb to own + 60.
    for (int installed = 0; installed < 2; ++installed) {
        EXPECT_FLOAT_EQ(gun.Basic(GunValue::burnChance), own.CurrentBurnChance() + 30);
        EXPECT_GE(gun.Basic(GunValue::timeBurn), own.CurrentTimeBurn());
        Flying().guns->InstallAgain();
    }
}

TEST_F(SkillBonusTest, APetWithoutAGunHelpsItsShipToShoot) {
    const auto stork = Pet({{Skill::GreatAmmunition, 2}, {Skill::Alchemy, 1}, {Skill::TormentExtender, 1}});
    // Pet() makes every pet a Pet_00, so the type is changed before Begin hands the pet over.
    stork->petType = static_cast<PetType>(31);
    Begin(MountType::Tamblet_00, stork);
    // Here the pet's damage skill does go to the ship: its level 2 share joins the ship's own
    // level 1 share.
    EXPECT_EQ(OfShip().percentDamageBonus, Value(Skill::GreatAmmunition) + Value(Skill::GreatAmmunition, 2));
    EXPECT_EQ(OfShip().percentStatusEffectTimeBonus, Value(Skill::TormentExtender));
    // Adding ship and pet together catches gold that is counted on both sides, whichever of them
    // holds it.
    EXPECT_EQ(OfShip().percentGoldCollectedBonus + OfPet().percentGoldCollectedBonus, Value(Skill::Alchemy))
        << "once";
}

TEST_F(SkillBonusTest, TormentsOfAnyPetHelpItsShip) {
    // This pet keeps the Pet_00 type, so its damage skill stays with it. If that leaked, the ship
    // would show the level 1 value twice; only the longer torments are shared.
    Begin(MountType::Tamblet_00, Pet({{Skill::TormentExtender, 1}, {Skill::GreatAmmunition, 1}}));
    EXPECT_EQ(OfShip().percentStatusEffectTimeBonus, Value(Skill::TormentExtender));
    EXPECT_EQ(OfShip().percentDamageBonus, Value(Skill::GreatAmmunition)) << "its own";
}

}  // namespace game
