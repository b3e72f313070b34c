// Bonuses of a ship or pet that hold only for a while.

#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Plays the events that bonuses depend on by calling the callbacks of guns and of the run
// directly, without bullets or real kills. The guns share one host, where the bonuses are summed
// up, and tests read the totals from there. A bonus is set on the host first, then Begin starts
// the gun, then events follow.
class ConditionalBonusTest : public GunRange {
  protected:
    ICharacterController& ship = Object::Create("ship").Add<ICharacterController>();
    IGunController& gun = Object::Create("gun").Add<IGunController>();  // fires nothing by itself
    std::shared_ptr<CharactorParameterBonus> host = std::make_shared<CharactorParameterBonus>();
    CallbackInGamePlay& happens = run.callbackManager;

    void Begin() { Begin(gun); }
    // The level and the host must be there before Install, which sets the gun up for level 1. The
    // short Pass lets a frame go by before events come. May be called for several guns on the same
    // host, or again after ResetData.
    void Begin(IGunController& one) {
        one.gunValueDetail.gunsLevelDetail.resize(1);
        one.parameterBonusFromHost = host;
        one.Install(&ship, 1);
        one.SetUpShot();
        Pass(0.02);
    }
    float Critical() const { return host->TotalCriticalChanceBonus(); }
    float Damage() const { return host->TotalPercentDamageBonus(); }
    float Speed() const { return host->TotalPercentAttackSpeedBonus(); }
};

TEST_F(ConditionalBonusTest, MissesAddUpUntilAHit) {
    host->criticalChanceBonusWhenShootMiss = 30;
    Begin();
    std::vector<float> seen;
    for (int i = 0; i < 4; ++i) gun.callbackShotMiss(), seen.push_back(Critical());
    // The fourth miss would make 120 and is held at 100; a hit takes it all back to nothing.
    EXPECT_EQ(seen, (std::vector<float>{30, 60, 90, 100}));
    IBulletInfo shot;
    gun.callbackHitEnemy(ship.GetObject(), shot);
    EXPECT_EQ(Critical(), 0);
}

TEST_F(ConditionalBonusTest, EveryThirdShotIsBetter) {
    host->percentDamageBonusAfterThreeTimesShot = 50;
    Begin();
    std::vector<float> seen;
    for (int i = 0; i < 7; ++i) gun.callbackStartWaveShot(), seen.push_back(Damage());
    // The bonus belongs to the third shot alone: it comes as that one starts and goes as the next
    // one does. The seventh starts a third round.
    EXPECT_EQ(seen, (std::vector<float>{0, 0, 50, 0, 0, 50, 0}));
}

TEST_F(ConditionalBonusTest, HitsOnTheSameTargetAddUp) {
    host->comboStrikeValueDetail = {.percentDamageBonus = 20, .limitPercentDamageBonus = 30};
    Begin();
    Dummy &a = Enemy({}), &b = Enemy({});
    IBulletInfo shot;
    std::vector<float> seen;
    for (Dummy* target : {&a, &a, &a, &b, &b})
        gun.callbackHitEnemy(target->GetObject(), shot), seen.push_back(Damage());
    // The first hit on a target gives nothing, the second 20, and the third is cut from 40 to the
    // limit of 30. Changing over to b starts from nothing.
    EXPECT_EQ(seen, (std::vector<float>{0, 20, 30, 0, 20}));
    happens.callbackDestroyEnemy(a);
    // The death of a doesn't matter any more, since b is the one being struck. Only the death of b
    // ends the bonus.
    EXPECT_EQ(Damage(), 20);
    happens.callbackDestroyEnemy(b);
    EXPECT_EQ(Damage(), 0);
}

TEST_F(ConditionalBonusTest, SkillsBoostForAWhileEachOfThem) {
    host->percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill = 40;
    host->percentDamageBonusAfterUsingSpecialSkill = 10;
    Begin();
    happens.callbackActiveSkillFinished();
    Pass(5);
    happens.callbackActiveSkillFinished();
    EXPECT_EQ(Speed(), 80);
    gun.GetObject().SetActive(false);  // its bonuses end on time all the same
    Pass(10.1);
    // The first boost is 15.1 seconds old and over, the second 10.1 and still on. Each has its own
    // 15 seconds; the later one doesn't prolong the earlier.
    EXPECT_EQ(Speed(), 40);
    Pass(5);
    EXPECT_EQ(Speed(), 0);
    EXPECT_EQ(Damage(), 20) << "this one stays";
}

TEST_F(ConditionalBonusTest, ThirtyKillsMakeBerserk) {
    host->berserkValueDetail = {.percentAtkSpeedBonus = 50, .timeDuration = 4};
    Begin();
    for (int i = 0; i < 29; ++i) happens.callbackEnemyDie();
    EXPECT_EQ(Speed(), 0);
    happens.callbackEnemyDie();
    EXPECT_EQ(Speed(), 50);
    // Thirty more would be enough for another turn if kills during berserk were counted, and the
    // speed would not be back at 0 afterwards.
    for (int i = 0; i < 30; ++i) happens.callbackEnemyDie();  // these don't count
    Pass(4.1);
    EXPECT_EQ(Speed(), 0);
}

TEST_F(ConditionalBonusTest, FollowWhatHappensAroundTheShip) {
    host->criticalBonusWhenMountStandStill = 15;
    host->percentDamageBonusWhenBeSurrounded = 5;
    host->percentAtkSpeedBonusWhenBeBleeding = 7;
    host->bloodThirstyValueDetail = {.percentDamageBonus = 60, .limitPercentDamageBonus = 100};
    Begin();
    Pass(0.6);
    EXPECT_EQ(Critical(), 0);
    Pass(0.2);
    // The ship has stood still for about 0.8 seconds, against 0.6 at the check before. A single
    // move takes the bonus away at once.
    EXPECT_EQ(Critical(), 15);
    happens.callbackMountMoved({1, 0});
    EXPECT_EQ(Critical(), 0);

    for (const Vec2 place : {Vec2(1, 1), Vec2(0, 3), Vec2(0, 4.5f), Vec2(-3.6f, 0)})
        run.enemyContainer.AddEnemy(Enemy(place));
    Pass(0.02);
    // Two of the four count, at 5 each. The number around the ship is taken anew as time passes,
    // so the emptied list shows after the next short Pass.
    EXPECT_EQ(Damage(), 10) << "one is too far away, one out of view";
    run.enemyContainer.listEnemies.clear();
    Pass(0.02);

    happens.callbackEnemyDie();
    happens.callbackEnemyDie();
    // Two kills at 60 make 120, held at the limit of 100. The bonus is gone about a second later.
    EXPECT_EQ(Damage(), 100);
    Pass(1.1);
    EXPECT_EQ(Damage(), 0);

    happens.callbackMountIsBleeding();
    Pass(20);
    happens.callbackMountIsBleeding();
    // The first bleeding still counts after 20 seconds, so two give 14. Eleven seconds later it
    // has run out and the second is left with 7.
    EXPECT_EQ(Speed(), 14);
    Pass(11);
    EXPECT_EQ(Speed(), 7);
    gun.SetCanAddParameterBonus(false);
    EXPECT_EQ(Speed(), 0);
    happens.callbackMountIsBleeding();
    // Switched off, the gun not only gives back what it had but also takes no new bonus.
    EXPECT_EQ(Speed(), 0);
}

TEST_F(ConditionalBonusTest, BossesAreFoughtWithTheirsToTheEnd) {
    host->percentDamageBonusWhenFightBoss = 20;
    Begin();
    happens.callbackFightBoss();
    EXPECT_EQ(Damage(), 20);
    gun.SetCanAddParameterBonus(false);
    EXPECT_EQ(Damage(), 0);
    // The boss is not announced again: the fight is still remembered, so the bonus returns by
    // itself until callbackFinishBoss.
    gun.SetCanAddParameterBonus(true);
    EXPECT_EQ(Damage(), 20) << "it was lost and revived";
    happens.callbackFinishBoss();
    EXPECT_EQ(Damage(), 0);
}

TEST_F(ConditionalBonusTest, CrowdsMakeItStronger) {
    host->percentDamageBonusWhenHaveManyEnemiesInScreen = 25;
    Begin();
    std::vector<Dummy*> crowd;
    for (int i = 0; i < 6; ++i) run.enemyContainer.AddEnemy(*crowd.emplace_back(&Enemy({})));
    // Six enemies are a crowd and four are not; the bonus follows as they come and go, without any
    // Pass.
    EXPECT_EQ(Damage(), 25);
    for (int i = 0; i < 2; ++i) run.enemyContainer.RemoveEnemy(*crowd[i]);
    EXPECT_EQ(Damage(), 0);

    for (int i = 0; i < 2; ++i) run.enemyContainer.AddEnemy(*crowd[i]);
    EXPECT_EQ(Damage(), 25);
    // The crowd goes away while the gun is reset and doesn't listen. A bonus kept from before
    // would never be taken back.
    gun.ResetData();
    for (Dummy* gone : crowd) run.enemyContainer.RemoveEnemy(*gone);
    Begin();
    EXPECT_EQ(Damage(), 0) << "a ship that comes back has left its crowd behind";
}

TEST_F(ConditionalBonusTest, BelongToAllGunsOfAShip) {
    host->berserkValueDetail = {.percentAtkSpeedBonus = 50, .timeDuration = 4};
    host->criticalChanceBonusWhenShootMiss = 30;
    host->percentDamageBonusAfterThreeTimesShot = 50;
    IGunController& lent = Object::Create("lent gun").Add<IGunController>();
    Begin();
    Begin(lent);
    for (int i = 0; i < 29; ++i) happens.callbackEnemyDie();
    // Both guns hear of the same 29 kills. Counted by each gun, they would be 58 and berserk long
    // since.
    EXPECT_EQ(Speed(), 0) << "no kill counts twice";
    happens.callbackEnemyDie();
    EXPECT_EQ(Speed(), 50);

    // The shots of both guns run through one count, so the second shot of this gun is the third of
    // the ship.
    for (IGunController* one : {&gun, &lent, &gun}) one->callbackStartWaveShot();
    EXPECT_EQ(Damage(), 50) << "the third of all";

    gun.GetObject().SetActive(false);
    gun.callbackShotMiss();
    EXPECT_EQ(Critical(), 0) << "one that is switched off gives nothing";
    lent.callbackShotMiss();
    EXPECT_EQ(Critical(), 30);
    IBulletInfo shot;
    gun.callbackHitEnemy(ship.GetObject(), shot);
    EXPECT_EQ(Critical(), 30) << "nor does it take";

    // One gun is reset and the other switched off, yet the time of berserk must still run out.
    lent.ResetData();
    Pass(4.1);
    EXPECT_EQ(Speed(), 0) << "they end on time while no gun fires";
}

TEST_F(ConditionalBonusTest, EndWithTheLastGunAndComeAnew) {
    host->berserkValueDetail = {.percentAtkSpeedBonus = 50, .timeDuration = 4};
    host->percentAtkSpeedBonusWhenBeBleeding = 7;
    // The second life must give 57 again, 50 and 7. Leftover kills, bonuses or callbacks from the
    // first would change the sum.
    for (int life = 0; life < 2; ++life) {
        Begin();
        for (int i = 0; i < 30; ++i) happens.callbackEnemyDie();
        happens.callbackMountIsBleeding();
        EXPECT_EQ(Speed(), 57);
        gun.ResetData();  // its ship burst; it may be called back
        EXPECT_EQ(Speed(), 0);
    }
}

TEST_F(ConditionalBonusTest, EnemiesHaveNone) {
    host->percentDamageBonusWhenFightBoss = 20;
    // The tag is set before Begin, so the gun is installed for an enemy. The same bonus and event
    // give 20 to a ship that isn't one.
    ship.GetObject().tag = "Enemy";
    Begin();
    happens.callbackFightBoss();
    EXPECT_EQ(Damage(), 0);
}

}  // namespace game
