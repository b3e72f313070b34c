// How enemies come, suffer and die.

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// The scores fit 2.5 percent more for each level: 10 times 2.25 is 22.5, 30 times 1.25 is 37.5,
// and 20 times 1.5 is 30. The two halves go to the even neighbour, 22 and 38.
TEST_F(Enemies, GrowWithTheirLevels) {
    const struct {
        const char* fields;
        int hpLevel;
        bool allHaveArmor;
        float hp;
        int score;
    } cases[] = {{"baseHp='100' score='10'", 50, false, 175, 22},  // 22.5: to the even one
                 {"baseHp='100' score='30' hasArmor='true'", 10, false, 100, 38},
                 {"baseHp='100' score='20'", 20, true, 7, 30},
                 {"baseHp='8' score='20'", 0, true, 1, 20}};
    for (const auto& c : cases) {
        // Set before Send, because Send installs the enemy and its health is worked out by then.
        run.plan.enemies.enemiesHaveArmor = c.allHaveArmor;
        IEnemyController& enemy = Send(
            "<object name='e'><IEnemyController " + std::string(c.fields) + "/></object>", {}, c.hpLevel);
        EXPECT_FLOAT_EQ(enemy.maxHp, c.hp) << c.fields;
        EXPECT_EQ(enemy.score, c.score) << c.fields;
        EXPECT_FLOAT_EQ(enemy.moveSpeedMultiplierThisLevel, 1);
    }
    // One for each row above, so installing an enemy is what counts it.
    EXPECT_EQ(run.collectionInfo.totalNumberOfMonster, 4);
}

TEST_F(Enemies, SlowsAndBurnsAddUpToTheirLimits) {
    IEnemyController& enemy = Send("<object name='e'><IEnemyController baseHp='1000'/></object>");
    // Each slow of 50 halves what is left: 0.5, 0.25, 0.125. The fourth would give 0.0625 but
    // stops at the limit of 0.1.
    for (const float pace : {0.5f, 0.25f, 0.125f, 0.1f}) {
        enemy.SetUpSlow(1, 50);
        EXPECT_FLOAT_EQ(enemy.Pace(), pace);
    }
    enemy.SetUpBurned(1, 15);
    // The longer burn outlasts the first. The slow is over after 1.1, while the burn holds until
    // 2.
    enemy.SetUpBurned(2, 15);
    shot.valueDetail.damageBasic = 0;  // a shot that only burns still strikes
    EXPECT_EQ(run.collectionInfo.numMonstersPoisoned, 2) << "each fresh slow and burn once";
    Pass(1.1);
    EXPECT_FLOAT_EQ(enemy.Pace(), 1);
    EXPECT_TRUE(enemy.IsBurned());
    Pass(1);
    EXPECT_FALSE(enemy.IsBurned());
}

TEST_F(Enemies, PoisonTicksForAsLongAsItLastsAndTellsWhoKilled) {
    IEnemyController& enemy = Send("<object name='e'><IEnemyController baseHp='1000'/></object>");
    // Poison strikes every 0.1 and two doses run side by side: ten strikes from the first and five
    // from the second, as 0.55 holds only five whole steps. That leaves 850, give or take two
    // strikes.
    enemy.SetUpPoison(shot, 1, 10);
    enemy.SetUpPoison(shot, 0.55f, 10);
    Pass(2);
    EXPECT_NEAR(enemy.hp, 1000 - 10 * 10 - 5 * 10, 20);

    int kills = 0;
    gun.callbackKillEnemy.Add([&](IEnemyController&) { ++kills; });
    enemy.SetUpPoison(shot, 5, 500);
    // The poison goes on after its shot is emptied, so it must keep for itself which gun to
    // credit. Two strikes of 500 are enough for the 850 or so that are left.
    shot.ResetData();  // its bullet flies for somebody else by now
    Pass(0.5);
    EXPECT_EQ(kills, 1);
    EXPECT_EQ(run.collectionInfo.numEnemiesKilled, 1);
}

TEST_F(Enemies, ACloudPoisonsThoseInItAndAWhileLonger) {
    IEnemyController& enemy = Send("<object name='e'><IEnemyController baseHp='100000'/></object>");
    // A component of any kind will do here; it only tells one cloud from another.
    Component& cloud = Object::Create("cloud").Add<GravityInfo>();
    enemy.SetUpPoison(shot, 1, 10, &cloud);
    // Three times as long as the dose of 1, which does not run out while the enemy is in the
    // cloud.
    Pass(3);
    enemy.SetUpOutOfPoisonGas(cloud);
    Pass(0.5);
    enemy.SetUpPoison(shot, 1, 10, &cloud);  // back in it: not twice as bad
    const float before = enemy.hp;
    Pass(2);
    // Twenty strikes of 10. If coming back had added a second dose to the one still fading, it
    // would be nearer 300 or more.
    EXPECT_NEAR(before - enemy.hp, 200, 10);
    // A cloud that disappears counts as left: the last dose runs for 1 more, so it is still felt
    // at 0.9 and gone at 1.1.
    cloud.GetObject().Destroy();
    Pass(0.9);
    EXPECT_TRUE(enemy.IsPoisoned());
    Pass(0.2);
    EXPECT_FALSE(enemy.IsPoisoned());
}

TEST_F(Enemies, ResistWhatTheyAreImmuneTo) {
    IEnemyController& enemy = Send(
        "<object name='e'><IEnemyController baseHp='1000'><resistanceDetail coldResistance='100' "
        "burnedResistance='50'/></IEnemyController></object>");
    BulletValueDetail& of = shot.valueDetail;
    // A chance of 100 takes luck out of the shot, so only the resistances decide.
    of.slowChance = of.burnChance = 100;
    of.timeSlow = of.timeBurn = 1;
    of.percentSpeedSlow = 40;
    of.percentDamageBonusWhenBurn = 10;
    enemy.SetUpHit(shot, {});
    EXPECT_FALSE(enemy.IsSlow());
    EXPECT_TRUE(enemy.IsBurned());
}

TEST_F(Enemies, DieOnceWithTheirScoreAndDrops) {
    run.plan.enemies.goldDropMultiplier = 1.5f;
    // The enemy's text names its drop by template, so that template has to exist under this name.
    Template::Define("coin", "<object name='coin'><ItemGoldController/></object>");
    const char* xml =
        "<object name='e'><IEnemyController typeEnemy='Monster_01' baseHp='10' score='20' itemDropRate='1' "
        "numItemCanDrop='2'><listItemCanDrop item='coin' weight='1'/></IEnemyController></object>";
    int finished = 0;
    // Strikes a body with 10 health three times over: two hits of 100 and an order to die. Only
    // the first may count, or the scores, drops and totals below would be too high.
    const auto kill = [&](Vec2 at) {
        IEnemyController& enemy = Send(xml, at);
        enemy.onFinished.Add([&](IWaveController&) { ++finished; });
        shot.valueDetail.damageBasic = 100;
        enemy.SetUpHit(shot, at);
        enemy.SetUpHit(shot, at);
        enemy.SetUpDie();
        Pass(0.1);
    };
    kill({0, -3});  // within 1.25 units of the ship
    EXPECT_EQ(run.collectionInfo.Score(), 80);
    EXPECT_EQ(Pool::Named(PoolName::item).Count(Template::Load("coin")), 3u) << "two, times 1.5";
    // Four units from the ship, so this kill adds 40, half of what the near one brought.
    kill({0, 0});
    EXPECT_EQ(run.collectionInfo.Score(), 120);
    // Without an active ship a kill brings no score, yet it still ends the enemy and counts for
    // its type, as the totals of three show.
    run.ship->GetObject().SetActive(false);
    kill({0, 3});
    EXPECT_EQ(run.collectionInfo.Score(), 120);
    EXPECT_EQ(finished, 3);
    EXPECT_EQ(run.collectionInfo.numKilledOfType[Monster(1)], 3);
    EXPECT_EQ(run.collectionInfo.numMonstersKilledUsingMelee, 1);
    EXPECT_TRUE(run.enemyContainer.listEnemies.empty());
}

// Differs from an ordinary enemy only in calling itself a boss. DESCRIBE lets the texts below name
// it.
class RichBoss : public IEnemyController {
    COMPONENT(RichBoss, IEnemyController)
  public:
    bool IsBoss() const override { return true; }
};
DESCRIBE(RichBoss) {}

TEST_F(Enemies, BossesDropMoreWhileAnEventSaysSo) {
    Template::Define("prize", "<object name='prize'><ItemGoldController/></object>");
    run.plan.enemies.goldDropMultiplier = 3;  // not for bosses
    // Five and half of that are 7.5, which becomes 8. Had the multiplier of 3 been used as well,
    // there would be far more.
    run.plan.enemies.percentNumGoldItemDropBonusFromBoss = 50;
    Send(
        "<object name='b'><RichBoss baseHp='10' itemDropRate='1' numItemCanDrop='5'>"
        "<listItemCanDrop item='prize' weight='1'/></RichBoss></object>")
        .SetUpDie();
    Pass(0.02);
    EXPECT_EQ(Pool::Named(PoolName::item).Count(Template::Load("prize")), 8u) << "five, and half of that";
}

// For a boss, slow and poison together count as one, where an ordinary enemy counts once for each
// kind. A new Install has to clear that mark, or a boss taken from the pool again would not be
// counted.
TEST_F(Enemies, BossesCountAsPoisonedOnceInEachLife) {
    IEnemyController& boss = Send("<object name='b'><RichBoss baseHp='10'/></object>");
    for (int life = 1; life <= 2; ++life) {
        boss.SetUpSlow(1, 10);
        // So weak a poison that the 10 health outlast it, as a death would spoil the count.
        boss.SetUpPoison(shot, 1, 0.1f);
        EXPECT_EQ(run.collectionInfo.numMonstersPoisoned, life);
        boss.GetObject().Return();
        boss.Install(0, 100, 0);
    }
}

// The flash is drawn on the figure below the monster. A hit raises it slightly, to 0.15 at most so
// that the face can still be seen, and it has to fade within 0.1.
TEST_F(Enemies, LightUpWhenHitAndKeepTheirFaces) {
    auto& monster = Send<IMonsterController>(
        "<object name='m'><IMonsterController baseHp='1000'/><object "
        "name='figure'><DrawGroup/></object></object>");
    const DrawGroup& figure = monster.GetObject().FindDescendant("figure")->Get<DrawGroup>();
    Pass(0.1);
    monster.SetUpFreeze(1);
    EXPECT_EQ(figure.flash.a, 0) << "a status colours the light around it only";
    monster.SetUpHit(shot, {});
    EXPECT_GT(figure.flash.a, 0);
    EXPECT_LE(figure.flash.a, 0.15f);
    Pass(0.1);
    EXPECT_EQ(figure.flash.a, 0);
}

TEST_F(Enemies, FollowValuesFromOutside) {
    // The numbers are those of the monsters plus ten: 11 is Monster(1) and 34 is Monster(24). A
    // missing rate, as after 12, is read as zero, while a word without a colon and a negative rate
    // are left out.
    RemoteConfig::Current().Set("enemyDropItem", "11:0,34:2.5,oops,12:,13:-1");
    RemoteConfig::Current().Set("monster_hp_bar", "0");
    const EnemyRules rules = EnemyRules::Of(GamePlayModeInfo(), nullptr);
    EXPECT_EQ(rules.itemDropRates,
              (std::map<TypeEnemy, float>{{Monster(1), 0}, {Monster(2), 0}, {Monster(24), 2.5f}}));
    EXPECT_FALSE(rules.showsHpBars);
}

// Two different limits keep the callbacks from alternating when the number wavers around one
// value. Seven arrivals report "many" once, going down to five reports nothing, and going on to
// three reports "few" once.
TEST_F(Enemies, AreManyFromSixOnUntilFourAreLeft) {
    int many = 0, few = 0;
    run.callbackManager.callbackWhenHaveManyEnemiesInScreen.Add([&] { ++many; });
    run.callbackManager.callbackWhenHaveNotMuchEnemiesInScreen.Add([&] { ++few; });
    // Called before the first enemy is sent, so that the check sees the number grow.
    run.enemyContainer.RegisterActionCheckQuantityEnemiesInScreen();
    std::vector<IEnemyController*> all;
    for (int i = 0; i < 7; ++i)
        all.push_back(&Send("<object name='e'><IEnemyController baseHp='1'/></object>"));
    EXPECT_EQ(many, 1);
    for (int i = 0; i < 2; ++i) all[i]->DestroyEnemy();
    EXPECT_EQ(few, 0);
    for (int i = 2; i < 4; ++i) all[i]->DestroyEnemy();
    EXPECT_EQ(few, 1);
    EXPECT_EQ(many, 1);
}

}  // namespace game
