// What a gun is worth: its table, its level, and what its host adds.

#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Works out what a gun is worth from a table, a level and the bonuses of a host, and compares it
// with sums done by hand. Basic gives the value for the level, Current the same with the host's
// bonuses on top. The fixture's table has three levels and grows by its second number with each:
// damage 100, 120, 140. It is passed to Install by address, and the later InstallAgain calls go
// without it.
class GunValues : public GunRange {
  protected:
    IGunController& gun = Object::Create("gun").Add<IGunController>();
    GunInfo info{.element = Element::wood,
                 .atkSpeed = 4,
                 .criticalChance = 10,
                 .bulletsInfo = std::vector<BulletLevelDetailInfo>(3),
                 .damage = {100, 20},
                 .sizeOfBulletIncrease = {0, 0.1f}};

    GunValues() {
        info.poisonStatusEffect.basicDamagePoison = 20;
        info.poisonStatusEffect.poisonChance = {10, 2};
        info.poisonStatusEffect.timePoison = {3, 0};
    }
};

// At level 2 poison chance is 10 + 2 and poison damage 20 + 10. Four shots a second leave 0.25 s
// between two.
TEST_F(GunValues, GrowWithTheLevel) {
    gun.Install(nullptr, 2, &info);
    EXPECT_EQ(gun.Basic(GunValue::damage), 120);
    EXPECT_FLOAT_EQ(gun.currentSizeOfBulletIncrease, 0.1f);
    EXPECT_EQ(gun.Basic(GunValue::poisonChance), 12);
    EXPECT_EQ(gun.Basic(GunValue::damagePoison), 30) << "half of its basic damage for each level";
    EXPECT_EQ(gun.TimeDelayToShot(), 0.25f);

    gun.SetBasic(GunValue::damage, 500);
    EXPECT_EQ(gun.Basic(GunValue::damage), 500);
    // A new level is worked out from the table again, so the 500 set by hand is lost.
    gun.InstallAgain(nullptr, 3);
    EXPECT_EQ(gun.Basic(GunValue::damage), 140);
    gun.InitStatusEffectInfoAgain(5, 3);
    EXPECT_EQ(gun.Basic(GunValue::damagePoison), 56);
    gun.InstallAgain(nullptr, 4);
    EXPECT_EQ(gun.Basic(GunValue::damage), 140) << "above its table it is as good as at its end";
    gun.ResetData();
    EXPECT_EQ(gun.TimeDelayToShot(), 0);
    // The gun keeps its own values and leaves the table alone.
    EXPECT_EQ(info.damage.basic, 100);
}

TEST_F(GunValues, AGunPushesUnlessAllGunsOfItsShipDo) {
    // The gun's own push, which stays as long as the table brings none; the table's push takes its
    // place in the second half.
    gun.gunValueDetail.knockBackInfo = {.knockBackChance = 100, .timeKnockBack = 0.2f};
    gun.Install(nullptr, 1, &info);
    EXPECT_EQ(gun.gunValueDetail.knockBackInfo.timeKnockBack, 0.2f);
    gun.ResetData();
    info.knockBackInfo = {.knockBackChance = 50, .timeKnockBack = 0.5f};
    gun.Install(nullptr, 1, &info);
    EXPECT_EQ(gun.gunValueDetail.knockBackInfo.timeKnockBack, 0.5f);
}

// Percentages add up and apply to the table's damage alone: 100 + 7 + 30 percent of 100 is 137,
// not 1.3 * 107. Speed 4 grows to 5, hence 0.2 s, while the chance of an effect grows by points,
// 10 + 15.
TEST_F(GunValues, HostsAddToThem) {
    gun.Install(nullptr, 1, &info);
    // Given after Install, and it counts at once: the bonuses are added when a value is asked for.
    auto host = gun.parameterBonusFromHost = std::make_shared<CharactorParameterBonus>();
    host->damageBonus = 7;
    host->percentDamageBonus = 10;
    host->live.percentDamageBonusWhenFightBoss = 20;
    host->criticalChanceBonus = 5;
    host->percentCriticalDamageBonus = 50;
    host->percentAtkSpeedBonus = 25;
    host->percentStatusEffectAppearBonus = 15;
    host->percentStatusEffectTimeBonus = 100;
    EXPECT_FLOAT_EQ(gun.Current(GunValue::damage), 137);
    EXPECT_FLOAT_EQ(gun.Current(GunValue::criticalChance), 15);
    EXPECT_FLOAT_EQ(gun.CurrentCriticalDamageRatio(), 1.5f);
    EXPECT_FLOAT_EQ(gun.TimeDelayToShot(), 0.2f);
    EXPECT_FLOAT_EQ(gun.Current(GunValue::poisonChance), 25);
    EXPECT_FLOAT_EQ(gun.Current(GunValue::timePoison), 6);
    EXPECT_FLOAT_EQ(gun.Current(GunValue::burnChance), 0) << "it has no fire to begin with";

    run.plan.attackModifiers = {{Element::wood, 50}, {Element::fire, 100}};
    gun.SetElementOfBullet(Element::fire);  // what counts is what the gun is made of
    EXPECT_FLOAT_EQ(gun.Current(GunValue::damage), 137 * 1.5f);
}

// Bonuses that depend on the moment count in part: 10 on a miss as 2, and 9 while bleeding as 3.
// The totals hold only what applies right now, so they stay at zero.
TEST_F(GunValues, EstimatesWeighWhatHoldsNowAndThen) {
    CharactorParameterBonus host;
    host.criticalChanceBonusWhenShootMiss = 10;
    host.killIfPercentHpOfEnemyRemain = 10;
    host.comboStrikeValueDetail.limitPercentDamageBonus = 30;
    host.percentAtkSpeedBonusWhenBeBleeding = 9;
    host.percentTimeUseAtkPowerUpBonus = 4;
    EXPECT_FLOAT_EQ(host.EstimatedCriticalChanceBonus(), 2);
    EXPECT_FLOAT_EQ(host.EstimatedPercentDamageBonus(), 20);
    EXPECT_FLOAT_EQ(host.EstimatedPercentAttackSpeedBonus(), 3);
    EXPECT_EQ(host.TotalPercentDamageBonus() + host.TotalCriticalChanceBonus(), 0);
    host.ResetData();
    EXPECT_EQ(host.EstimatedPercentDamageBonus(), 0);
    EXPECT_EQ(host.percentTimeUseAtkPowerUpBonus, 4) << "this one is the template's";
}

}  // namespace game
