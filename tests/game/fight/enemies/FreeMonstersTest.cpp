// Monsters that need no path: they glide, fall, ram, or keep above the ship.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/free/BombController.h"
#include "game/fight/enemies/free/GlidingMonsterController.h"
#include "game/fight/enemies/free/HomingMonsterController.h"
#include "game/fight/enemies/free/ShadowingMonsterController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

static const char* const body = "<bodyCharInfo bodySize='0.5,0.5' sizeOnCamera='0.5,0.5'/>";

// Puts the fields into the controller's own tag, with the body inside it and a search for the
// player beside it. Fields are inserted as they are, so they have to be complete attributes.
static std::string FreeMonster(const std::string& kind, const std::string& fields) {
    return "<object name='m'><" + kind + " baseHp='100' " + fields + ">" + body + "</" + kind +
           "><FindTargetController targetType='player'/></object>";
}

TEST_F(Enemies, GlideFasterWhileTheyComeAndAreHeldByHits) {
    // With a moveSpeed of 1 it covers 0.8 in the first 0.2, four times its usual pace. Both ranges
    // are 1, so nothing is left to chance.
    auto& monster = Send<GlidingMonsterController>(
        FreeMonster("GlidingMonsterController", "moveSpeed='1' moveSpeedRangeMultiplier='1' scaleRange='1'"));
    const float start = monster.Position().y;
    EXPECT_GT(start, BattleArea().max.y) << "from above, wherever its wave puts it";
    Pass(0.2);
    EXPECT_NEAR(start - monster.Position().y, 0.8f, 0.1f);
    while (monster.state == IEnemyController::State::intro) Pass(0.1);
    const float before = monster.Position().y;
    // A hit brakes it: less than half a unit in a time that would otherwise take it one whole
    // unit. By 3 later it is back to 0.5 in 0.5.
    monster.SetUpHit(shot, monster.Position());
    Pass(1);
    const float slowly = before - monster.Position().y;
    EXPECT_GT(slowly, 0.1f);
    EXPECT_LT(slowly, 0.5f);
    Pass(3);
    const float recovered = monster.Position().y;
    Pass(0.5);
    EXPECT_NEAR(recovered - monster.Position().y, 0.5f, 0.05f);
}

TEST_F(Enemies, FallByTheirTimetable) {
    const auto& monster = Send<FallingMonsterController>(
        "<object name='m'><FallingMonsterController baseHp='100'><customSpeed totalSec='1' "
        "speedMultiplier='2'/><customSpeed totalSec='2' speedMultiplier='0.5'/></FallingMonsterController>"
        "</object>");
    // The first row holds up to 1 but not at 1, where the second takes over. Past the end of the
    // table the last row stays in force.
    const std::pair<float, float> cases[] = {{0, 2}, {0.99f, 2}, {1, 0.5f}, {2.9f, 0.5f}, {9, 0.5f}};
    for (const auto& [seconds, speed] : cases)
        EXPECT_EQ(monster.GetCustomSpeedMultiplier(seconds), speed) << seconds;
}

// What one life has drawn is not what the next one begins with.
TEST_F(Enemies, FallAsFastInEachOfTheirLives) {
    const Template& made =
        Template::Define("thrown again", FreeMonster("FallingMonsterController",
                                                     "moveSpeed='1' initialDirection='0,1' gravity='0' "
                                                     "moveSpeedMultiplierRange='0.5' scaleRange='1'"));
    for (const bool isThrownByItsWave : {false, true, false}) {
        auto& monster = Pool::Named(PoolName::monster).Take(&made, {}).Get<FallingMonsterController>();
        // Has to come before Install. The speed of 4 is halved by the multiplier, so half a second
        // moves it by 1 to the side; unthrown it rises 1 times 0.5 times 0.5, which is 0.25.
        if (isThrownByItsWave) monster.SetFall({1, 0}, 4, 0);
        monster.Install(0, 100, 0);
        monster.Run();
        Pass(0.5);
        const Vec2 wanted = isThrownByItsWave ? Vec2(1, 0) : Vec2(0, 0.25f);
        EXPECT_LT(Distance(monster.Position(), wanted), 0.06f);
        // Gives the monster back, so the next round may get the same object. The third round must
        // fall like the first, with nothing left of the throw in between.
        monster.DestroyEnemy();
        Pass(0.1);
    }
}

TEST_F(Enemies, WaitBeforeTheyFallAlsoWhileTheGameIsPaused) {
    auto& monster = Send<FallingMonsterController>(
        FreeMonster("FallingMonsterController", "startDelay='1' moveSpeed='0' gravity='-2'"));
    world.time.scale = 0;
    // The delay of 1 has to run out during these frames although game time stands still. The Pass
    // of 0.5 below would be too short for it, so a fall by then shows that the delay was spent
    // here.
    for (int frame = 0; frame < 70; ++frame) world.Frame(false);
    EXPECT_EQ(monster.Position().y, 2);
    world.time.scale = 1;
    Pass(0.5);
    EXPECT_LT(monster.Position().y, 1.9f);
}

TEST_F(Enemies, TurnToTheShipOnlyForAWhile) {
    auto& monster = Send<HomingMonsterController>(FreeMonster(
        "HomingMonsterController", "speed='0' acceleration='0' rotSpeed='90' timeFollowTarget='1.5'"));
    // Measured from zero with its sign, so that a full turn does not matter. Zero looks down at
    // the ship, and 90 to the right.
    const auto heading = [&] { return AngleBetween(0, monster.GetObject().Angle()); };
    monster.SetPosition({0, 0});
    run.ship->SetPosition({0, -4});
    monster.StartMove();
    EXPECT_NEAR(heading(), 0, 0.5f);
    // At 90 degrees a second it is halfway after 0.5 and there after 1. It has no speed, so it
    // turns on the spot and the direction to the ship stays exact.
    run.ship->SetPosition({4, 0});
    Pass(0.5);
    EXPECT_NEAR(heading(), 45, 4);
    Pass(0.7);
    EXPECT_NEAR(heading(), 90, 4);
    Pass(0.5);
    // By now 1.7 have passed, more than the 1.5 for which it follows, so this move must no longer
    // turn it.
    run.ship->SetPosition({0, -4});
    Pass(1);
    EXPECT_NEAR(heading(), 90, 4) << "it has given that up";
}

TEST_F(Enemies, ThatFollowForEverLeaveWithTheirWave) {
    auto& monster = Send<HomingMonsterController>(
        FreeMonster("HomingMonsterController", "speed='3' rotSpeed='720' timeFollowTarget='-1'"));
    // A negative time means that it does not give up, so it is still there after 8 and needs
    // Retreat to go.
    Pass(8);
    ASSERT_TRUE(monster.IsActive());
    monster.Retreat();
    Pass(6);
    EXPECT_FALSE(monster.IsActive());
}

TEST_F(Enemies, BombsAreBattedUpAndStoppedByNothingElse) {
    const std::string xml = FreeMonster("BombController",
                                        "moveSpeed='1' initialDirection='1,0' gravity='0' "
                                        "moveSpeedMultiplierRange='1' scaleRange='1' "
                                        "knockBackMagnitudeOnHit='2'");
    auto& bomb = Send<BombController>(xml, {0, 0});
    // Neither ice nor slowness may hold a bomb: in 0.5 it still drifts 0.5 at its speed of 1.
    bomb.SetUpFreeze(5);
    bomb.SetUpSlow(5, 90);
    Pass(0.5);
    EXPECT_NEAR(bomb.Position().x, 0.5f, 0.05f);
    const float drifted = bomb.Position().x;
    // An ordinary hit replaces its sideways drift with a push upwards of 2, so 0.5 later it is 1
    // higher at the same x.
    bomb.SetUpHit(shot, bomb.Position());
    Pass(0.5);
    EXPECT_NEAR(bomb.Position().x, drifted, 0.05f) << "no longer sideways";
    EXPECT_NEAR(bomb.Position().y, 1, 0.1f);
    // A skill destroys it at once where an ordinary shot only bats it away.
    shot.style = IBulletInfo::BulletStyle::skill;
    bomb.SetUpHit(shot, bomb.Position());
    EXPECT_EQ(bomb.state, IEnemyController::State::die);
    Pass(1);
    // Bombs are left out of both totals, so they neither have to be killed nor count as kills.
    EXPECT_EQ(run.collectionInfo.totalNumberOfEnemies + run.collectionInfo.numEnemiesKilled, 0);
}

TEST_F(Enemies, KeepAboveTheShipAndLeaveToTheRight) {
    auto& monster = Send<ShadowingMonsterController>(FreeMonster("ShadowingMonsterController", "speed='2'"));
    run.ship->SetPosition({1, -4});
    Pass(4);
    EXPECT_NEAR(monster.Position().x, 1, 0.1f);
    run.ship->SetPosition({-1, -4});
    Pass(2);
    EXPECT_NEAR(monster.Position().x, -1, 0.1f);
    // The ship stays at -1, so moving right shows that it has stopped following. At a speed of 2
    // it gets from -1 to 1 in the first second, and then goes on out of the view.
    monster.Retreat();
    Pass(1);
    EXPECT_NEAR(monster.Position().x, 1, 0.1f);
    Pass(3);
    EXPECT_FALSE(monster.IsActive());
}

}  // namespace game
