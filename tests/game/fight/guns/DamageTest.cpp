// What a shot does to whom it strikes.

#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/team/CharactorParameterBonus.h"

namespace game {

// Checks how a shot turns its gun's values, its host's bonuses and its target into damage, and
// what it reports back. The fixture is itself the shot's carrier, so critical effects arrive here
// and are counted, while hits, misses and kills come through the gun's callbacks. Most tests
// change the gun, the host or the enemy and then fire through Hit, which prepares the one shared
// shot anew. The others call Init themselves and follow a shot through hits, copies and its end.
class Damage : public testing::Test, public IBulletCarrier {
  protected:
    World world;
    IGunController& gun = Object::Create("gun").Add<IGunController>();
    IEnemyController& enemy = Object::Create("enemy").Add<IEnemyController>();
    // Bound to the very object the gun holds, so changing host changes what the gun sees. The gun
    // must be declared before it.
    CharactorParameterBonus& host =
        *(gun.parameterBonusFromHost = std::make_shared<CharactorParameterBonus>());
    IBulletInfo shot;
    int criticalEffects = 0, misses = 0;

    Damage() {
        gun.gunValueDetail.gunsLevelDetail = {{.damage = 100, .armorPierceDamage = 3}};
        gun.Install(nullptr, 1);
        enemy.hp = enemy.maxHp = 1000;
        // Ten units from the origin, which is too far for the bonus against close enemies until a
        // test moves the shooter.
        enemy.SetPosition({0, 10});
        gun.callbackShotMiss.Add([this] { ++misses; });
    }
    void AddEffectCritical(IBulletInfo&, Object*, Vec2) override { ++criticalEffects; }

    // Against armour there is no chance in it, apart from critical hits.
    float Hit(int roll = 99) {
        // The order matters: Init takes over the gun's present values, so what is set by hand has
        // to follow it.
        shot.ResetData();
        shot.Init(gun, this);
        shot.valueDetail.armorPierceDamage = 100;
        // Marks the roll as already made, so the shot keeps the one given here. The default of 99
        // is no critical hit at the low chances the other tests leave in place.
        shot.hasSetCritical = true;
        shot.criticalRoll = static_cast<uint8_t>(roll);
        return shot.GetArmorPierceDamage(enemy, {});
    }
};

TEST_F(Damage, GrowsAndShrinksWithTheElements) {
    const struct {
        // Fire beats wood, wood beats water and water beats fire. The stronger side gains 30
        // percent and the weaker loses 30, and canBoostElemental doubles both. Equal or unknown
        // elements leave the 100 as it is.
        Element shot, target;
        float usual, boosted;
    } cases[] = {{Element::fire, Element::wood, 130, 160},   {Element::wood, Element::water, 130, 160},
                 {Element::water, Element::fire, 130, 160},  {Element::fire, Element::water, 70, 40},
                 {Element::wood, Element::fire, 70, 40},     {Element::water, Element::wood, 70, 40},
                 {Element::fire, Element::fire, 100, 100},   {Element::unknown, Element::wood, 100, 100},
                 {Element::wood, Element::unknown, 100, 100}};
    for (const auto& c : cases) {
        // The element of the bullet and that of the gun are set alike, so the result doesn't
        // depend on which of them is asked.
        gun.SetElementOfBullet(c.shot);
        gun.gunValueDetail.element = c.shot;
        enemy.element = c.target;
        enemy.canBoostElemental = false;
        EXPECT_FLOAT_EQ(Hit(), c.usual);
        enemy.canBoostElemental = true;
        EXPECT_FLOAT_EQ(Hit(), c.boosted);
    }
}

// With a bonus of 50 each critical hit adds 150 to the 100. A chance of 250 gives two for certain
// and a third at 50 percent: roll 49 makes 100 + 3 * 150 = 550, roll 50 makes 400. A chance of
// zero or below gives none, even at roll 0.
TEST_F(Damage, CriticalHitsAddUpBeyondAHundredPercent) {
    host.percentCriticalDamageBonus = 50;
    const struct {
        float chance;
        int roll;
        float damage;
        bool effect;
    } cases[] = {{0, 0, 100, false},  {30, 29, 250, true},  {30, 30, 100, true},  {30, 31, 100, false},
                 {100, 0, 250, true}, {250, 49, 550, true}, {250, 50, 400, true}, {-10, 0, 100, false}};
    for (const auto& c : cases) {
        gun.gunValueDetail.criticalChance = c.chance;
        criticalEffects = 0;
        EXPECT_FLOAT_EQ(Hit(c.roll), c.damage) << c.chance << " against " << c.roll;
        // One effect at most is shown, however many critical hits add up.
        EXPECT_EQ(criticalEffects, c.effect) << c.chance << " against " << c.roll;
    }
}

TEST_F(Damage, BonusesDependOnTheTarget) {
    enemy.hp = 500;
    enemy.element = Element::water;
    EXPECT_FLOAT_EQ(Hit(), 100);

    const auto with = [&](float CharactorParameterBonus::* bonus) {
        // Clears the bonus of the call before, so each result shows one bonus alone.
        host = {};
        host.*bonus = 20;
        return Hit();
    };
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusVsWaterMonster), 120);
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusVsFireMonster), 100);
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusAtFirstHit), 100);
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusWhenEnemyIsWeak), 100);
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::killIfPercentHpOfEnemyRemain), 100);
    // 200 of 1000 is exactly the 20 percent of the kill bonus, which still counts as reached. The
    // damage is then all the health that is left, not 120.
    enemy.hp = 200;
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusWhenEnemyIsWeak), 120);
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::killIfPercentHpOfEnemyRemain), 200) << "dead at once";
    // At full health again, which is what makes the next hit a first one; at 500 this bonus gave
    // nothing.
    enemy.hp = 1000;
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusAtFirstHit), 120);

    ICharacterController& shooter = Object::Create("ship").Add<ICharacterController>();
    // The shooter starts at the origin, 10 units from the enemy, and gets no bonus; from {0, 6} it
    // is 4 units and does.
    gun.whoShot = &shooter;
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusWhenEnemyClose), 100);
    shooter.SetPosition({0, 6});
    EXPECT_FLOAT_EQ(with(&CharactorParameterBonus::percentDamageBonusWhenEnemyClose), 120);
}

// Unlike the damage against armour this one is drawn at random, from 70 to 130 percent, and
// rounded up to whole numbers. A thousand draws are enough to come within 5 of both ends.
TEST_F(Damage, VariesButNeverBelowOne) {
    shot.Init(gun, this);
    float least = 1000, most = 0;
    for (int i = 0; i < 1000; ++i) {
        const float damage = shot.GetTotalDamage(enemy, {});
        EXPECT_EQ(damage, std::ceil(damage));
        least = std::min(least, damage), most = std::max(most, damage);
    }
    EXPECT_TRUE(least >= 70 && least < 75) << least;
    EXPECT_TRUE(most > 125 && most <= 130) << most;
    // 130 percent of this is still next to nothing, so only the lower limit can bring it to 1.
    shot.valueDetail.damageBasic = 0.001f;
    EXPECT_GE(shot.GetTotalDamage(enemy, {}), 1);
}

// Each hit adds 10 percent of the first 100, and 5 to the critical chance, so two hits make 120
// and 10. That it is the same enemy twice makes no difference to a shot of this style.
TEST_F(Damage, ShotsThatGoOnGrowWithEachEnemy) {
    host.percentDamageBonusToNextTarget = 10;
    host.criticalChanceBonusToNextTarget = 5;
    shot.Init(gun, this);
    shot.SetCritical();
    shot.HitEnemy(enemy.GetObject());
    shot.HitEnemy(enemy.GetObject());
    EXPECT_FLOAT_EQ(shot.valueDetail.damageBasic, 120) << "not 121: it grows by its first damage";
    EXPECT_FLOAT_EQ(shot.valueDetail.criticalChance, 10);
    EXPECT_FALSE(shot.hasSetCritical) << "the next hit has a new chance";
}

// The blast is copied after the shot's hit, so a shot that had grown would show in it as well.
TEST_F(Damage, ShotsThatExplodeDontGrowAndNeitherDoTheirBlasts) {
    host.percentDamageBonusToNextTarget = 10;
    shot.canExplode = true;
    shot.Init(gun, this);
    shot.HitEnemy(enemy.GetObject());
    IBulletInfo blast;
    blast.Init(shot);
    // Without this the blast would stay at 100 merely because it can explode; it has to know that
    // it came from a shot that did.
    blast.canExplode = false;
    blast.HitEnemy(enemy.GetObject());
    EXPECT_FLOAT_EQ(blast.valueDetail.damageBasic, 100);
}

TEST_F(Damage, BeamsDontGrowByBurningTheSameOne) {
    host.percentDamageBonusToNextTarget = 10;
    shot.style = IBulletInfo::BulletStyle::Laser;
    shot.Init(gun, this);
    for (int i = 0; i < 100; ++i) shot.HitEnemy(enemy.GetObject());
    EXPECT_FLOAT_EQ(shot.valueDetail.damageBasic, 100);
}

TEST_F(Damage, AShotIsMissedOnceAndOnlyWhenItHitNobody) {
    shot.Init(gun, this);
    shot.Finish();
    shot.Finish();
    EXPECT_EQ(misses, 1);

    // Begins a new shot in the same object, which may be missed or hit on its own account.
    shot.ResetData();
    shot.Init(gun, this);
    shot.HitEnemy(enemy.GetObject());  // nobody listens for hits, they count all the same
    shot.Finish();
    EXPECT_EQ(misses, 1);
}

TEST_F(Damage, AShotTellsItsGunWhatItsTemplateSays) {
    using Reports = IBulletInfo::Reports;
    int hits = 0;
    gun.callbackHitEnemy.Add([&](Object&, IBulletInfo&) { ++hits; });
    const struct {
        Reports reports;
        int hits, misses;
    } cases[]{{Reports::hitsAndMisses, 1, 1}, {Reports::hits, 1, 0}, {Reports::nothing, 0, 0}};
    for (const auto& expected : cases) {
        hits = misses = 0;
        // Set once for two shots: it has to outlast the ResetData below, or the miss of the second
        // would be reported by the wrong rule.
        shot.reports = expected.reports;
        shot.Init(gun, this);
        shot.HitEnemy(enemy.GetObject());
        shot.ResetData();
        shot.Init(gun, this);
        shot.Finish();
        EXPECT_EQ(hits, expected.hits);
        EXPECT_EQ(misses, expected.misses);
    }
}

// A copy keeps its values and its gun, so a late kill still reaches the gun, but not the carrier,
// which may be in use again by then.
TEST_F(Damage, ACopyOutlivesItsShot) {
    shot.Init(gun, this);
    IBulletInfo copy;
    copy.Init(shot);
    shot.ResetData();
    copy.ShowEffectCritical(nullptr, {});
    EXPECT_EQ(criticalEffects, 0) << "its carrier has long been carrying another shot";
    EXPECT_FLOAT_EQ(copy.valueDetail.damageBasic, 100);
    int kills = 0;
    gun.callbackKillEnemy.Add([&](IEnemyController&) { ++kills; });
    copy.KillEnemy(enemy);
    EXPECT_EQ(kills, 1);
}

}  // namespace game
