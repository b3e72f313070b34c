// How monsters fly, what holds them up, and when they attack.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/movement/Lunges.h"
#include "game/fight/enemies/movement/MonsterAttack.h"
#include "game/fight/enemies/movement/MonsterMoveWithTeleportController.h"
#include "game/fight/enemies/movement/MonsterWithCustomPathController.h"
#include "game/fight/enemies/movement/MonsterWithGenericMovePathController.h"
#include "game/fight/enemies/movement/MonsterWithIntroPathController.h"
#include "game/fight/guns/patterns/GunController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// Flies single monsters along short paths, holds them up with ice, slows, blows and holds, and
// times their shots. A test sends a monster built from inline XML, often with a FlightPaths of its
// own, advances the clock with Pass and compares position, state or shot times with what speed and
// elapsed time give. Shots are noted by a callback on the gun together with the world time.
// Because effects overlap, the order of the calls and the seconds between them are part of what is
// tested. This template, with speed 1 and 100 baseHp, makes one unit of path last one second.
static const char* flier =
    "<object name='m' layer='Enemy'><MonsterWithCustomPathController baseHp='100'/>"
    "<PathFollower speed='1'/></object>";

// The monster starts at the first point of its move path and not at the position given to Send.
// Arriving takes one second for the one unit from y = 4 to 3; after that it stays around the idle
// points, at x = 1 or more, until it is told to retreat.
TEST_F(Enemies, FlyInStayAndRetreat) {
    const FlightPaths paths{.movePath = {{0, 4}, {0, 3}},
                            .idlePath = {{1, 3}, {2, 3}},
                            .retreatPath = {{2, 8}},
                            .pathType = PathCurve::Straight};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {9, 9}, 0, &paths);
    int arrived = 0, finished = 0;
    monster.onReachedDestination.Add([&](Object&) { ++arrived; });
    monster.onFinished.Add([&](IWaveController&) { ++finished; });
    EXPECT_EQ(monster.Position(), Vec2(0, 4));
    Pass(1.1);
    EXPECT_EQ(arrived, 1);
    Pass(10);
    EXPECT_GE(monster.Position().x, 0.99f);
    monster.Retreat();
    // The way out to (2, 8) is little more than five units, so eight seconds are enough.
    Pass(8);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(run.collectionInfo.numEnemiesAlived, 1);
    EXPECT_FALSE(monster.IsActive());
}

// Paths written in the template are laid relative to the monster's place. The intro path ends at
// 0,0, which is (2, 1) here, and its four units take half a second at speed 8. On retreat x stays
// at 2, where an absolute path would pull it towards 0.
TEST_F(Enemies, LeaveFromWhereTheyAreWithTheirOwnPaths) {
    auto& monster = Send<MonsterWithIntroPathController>(
        "<object name='m'><MonsterWithIntroPathController baseHp='100'>"
        "<paths introPath='0,4 0,0' retreatPath='0,6'/></MonsterWithIntroPathController>"
        "<PathFollower speed='8'/></object>",
        {2, 1});
    Pass(1.5);
    EXPECT_EQ(monster.Position(), Vec2(2, 1));
    monster.Retreat();
    Pass(0.3);
    EXPECT_GT(monster.Position().y, 2);
    EXPECT_NEAR(monster.Position().x, 2, 0.01f);
}

// After the intro the Chase operation carries the monster to the ship, far from where it was
// placed. The retreat path still belongs to its place at x = 2, so it has to come back over to
// that side while it climbs, instead of rising from the ship.
TEST_F(Enemies, LeaveOverTheirOwnPlaceAfterAChase) {
    auto& monster = Send<MonsterWithIntroPathController>(
        "<object name='m'><MonsterWithIntroPathController baseHp='100'>"
        "<paths introPath='0,4 0,0' retreatPath='0,6'/><onIntroPathFinished operation='Chase'/>"
        "</MonsterWithIntroPathController><PathFollower speed='8'/>"
        "<FindTargetController targetType='player'/><Chases beside='0'/></object>",
        {2, 1});
    Pass(3);
    EXPECT_LT(Distance(monster.Position(), run.ship->Position()), 0.1f);
    monster.Retreat();
    while (monster.IsActive() && monster.Position().y < 4) Pass(0.05);
    EXPECT_GT(monster.Position().x, 1);
}

// Between teleports the monster is parked far above the view, at a y of more than 50. A death
// there has to bring it back at once, before any time passes, so that it is seen.
TEST_F(Enemies, DieInSightEvenWhileTheyAreAway) {
    auto& monster = Send<MonsterMoveWithTeleportController>(
        "<object name='m'><MonsterMoveWithTeleportController baseHp='100'/><Animator/></object>");
    Pass(0.2);
    EXPECT_GT(monster.Position().y, 50);
    monster.SetUpDie();  // of poison
    EXPECT_LT(monster.Position().y, 5);
}

TEST_F(Enemies, RetreatEvenWhileTheyFlyInButNeverWhileDying) {
    // At x = 9 this path passes beside the view, so the monster stays in its intro state however
    // far it gets.
    const FlightPaths besideTheView{
        .movePath = {{9, 8}, {9, -8}}, .retreatPath = {{5, 2}}, .pathType = PathCurve::Straight};
    auto& unseen = Send<MonsterWithCustomPathController>(flier, {}, 0, &besideTheView);
    Pass(1);
    EXPECT_EQ(unseen.state, IEnemyController::State::intro);
    unseen.Retreat();
    // A tenth of a second is far too short to fly a retreat path from there: an unseen monster is
    // simply taken away.
    Pass(0.1);
    EXPECT_FALSE(unseen.IsActive());

    const FlightPaths paths{.movePath = {{0, 3}, {0, 2}}};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {}, 0, &paths);
    Pass(0.1);
    monster.SetUpDie();
    // A retreat after death must not replace the die state, or the dying monster would fly off
    // instead.
    monster.Retreat();
    EXPECT_EQ(monster.state, IEnemyController::State::die);
}

// At 0.1 s the monster is at about y = 7.9, above the view, and the hit takes nothing from its 100
// hp. Four seconds later it is near y = 3.9, and the same shot hurts it.
TEST_F(Enemies, CantBeHitBeforeTheyAreSeen) {
    const FlightPaths paths{.movePath = {{0, 8}, {0, 2}}};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {}, 0, &paths);
    Pass(0.1);
    monster.SetUpHit(shot, {});
    EXPECT_EQ(monster.hp, 100);
    Pass(4);
    monster.SetUpHit(shot, {});
    EXPECT_LT(monster.hp, 100);
}

// Each effect runs on its own clock. The slow of 50 percent halves the first second, from y = 3 to
// 2.5, and its other second passes while the monster is frozen. Ice of one second is not cut short
// by a later one of half a second. A blow shifts the monster off its path, and it finds its way
// back by itself.
TEST_F(Enemies, SlowsFreezesAndBlowsHoldThemUpForTheirTimeOnly) {
    const FlightPaths paths{.movePath = {{0, 4}, {0, -4}}, .pathType = PathCurve::Straight};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {}, 0, &paths);
    Pass(1);
    EXPECT_NEAR(monster.Position().y, 3, 0.05f);
    monster.SetUpSlow(2, 50);
    Pass(1);
    EXPECT_NEAR(monster.Position().y, 2.5f, 0.05f);
    monster.SetUpFreeze(1);
    monster.SetUpFreeze(0.5f);  // shorter than what is left
    Pass(0.95);
    EXPECT_NEAR(monster.Position().y, 2.5f, 0.05f);
    // The ice lasts 0.05 s more, then one second at full speed leads from 2.5 to 1.5. Had the slow
    // waited for the thaw, the monster would only have come to 2.
    Pass(1.05);
    EXPECT_NEAR(monster.Position().y, 1.5f, 0.05f) << "thawed, at full speed again: the slow is over";
    monster.SetUpKnockBack(0.5f, {1, 0});
    Pass(0.5);
    EXPECT_NEAR(monster.Position().x, 1, 0.05f);
    Pass(8);
    EXPECT_NEAR(monster.Position().x, 0, 0.01f) << "back on its path";
    EXPECT_NEAR(monster.Position().y, -4, 0.01f);
    monster.SetUpKnockBack(0.5f, {1, 0});
    Pass(3);
    EXPECT_NEAR(monster.Position().x, 0, 0.01f) << "and back to its place, where the path had ended";
}

// Fifty blows of one unit each come every 0.05 s, faster than the 0.2 s that one takes, and would
// add up to far more than the height of the area. The monster has to stop 0.9 below its top or
// lower.
TEST_F(Enemies, ManyBlowsDontThrowThemOutOverTheTop) {
    const FlightPaths paths{.movePath = {{0, 4}, {0, -4}}, .pathType = PathCurve::Straight};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {}, 0, &paths);
    Pass(1);
    for (int blow = 0; blow < 50; ++blow) {
        monster.SetUpKnockBack(0.2f, {0, 1});
        Pass(0.05);
    }
    EXPECT_LE(monster.Position().y, BattleArea().max.y - 0.9f);
}

// Each Hold keeps the monster still until it is destroyed or replaced by an empty one, and shock
// and ice hold it as well. It flies on only when all of them are gone. A blow moves it in spite of
// a Hold.
TEST_F(Enemies, MoveOnlyWhenTheLastHandLetsGo) {
    const FlightPaths paths{.movePath = {{0, 4}, {0, -4}}, .pathType = PathCurve::Straight};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {}, 0, &paths);
    const auto moved = [&](float seconds) {
        const Vec2 before = monster.Position();
        Pass(seconds);
        return Distance(before, monster.Position());
    };
    {
        const Hold one = monster.HoldStill(), other = monster.HoldStill();
        monster.SetUpParalyzed();
        EXPECT_EQ(moved(0.5f), 0) << "the shock is over, two hands are left";
    }
    // The block has ended and both holds with it, so half a second yields half a unit again.
    EXPECT_NEAR(moved(0.5f), 0.5f, 0.05f);

    Hold hand = monster.HoldStill();
    monster.SetUpKnockBack(0.2f, {1, 0});
    // Exactly the one unit of the blow: the 0.3 s after it add nothing, as the hand still keeps
    // the monster from flying back to its path.
    EXPECT_NEAR(moved(0.5f), 1, 0.01f);
    monster.SetUpFreeze(1);
    hand = {};
    EXPECT_EQ(moved(0.8f), 0) << "the ice holds it still";
    // The ice has 0.2 s left, so about 0.3 s of this half second are spent moving.
    EXPECT_GT(moved(0.5f), 0.2f);

    hand = monster.HoldStill();
    // A retreat doesn't free the monster from a hand that is still held.
    monster.Retreat();
    EXPECT_EQ(moved(0.5f), 0);
    monster.DestroyEnemy();
    // Letting go late, after DestroyEnemy, must not upset the count of the next life, which has to
    // begin without a hold.
    hand = {};  // of a life that is over
    monster.Install(0, 100, 0);
    EXPECT_FALSE(monster.IsHeld());
}

// A playing clip holds the monster. The hold has to go when another clip takes over or the monster
// retreats, not just when the clip reaches its end, because a clip that is cut off never gets
// there.
TEST_F(Enemies, AreHeldByAClipNoLongerThanItPlays) {
    auto& monster = Send<MonsterWithCustomPathController>(R"(
        <object name='m'><MonsterWithCustomPathController baseHp='100'/><PathFollower speed='1'/>
          <Animator clips='monsters/cactus'/><object name='figure'/></object>)");
    ASSERT_TRUE(monster.PlayClip("Shot"));
    Pass(0.3);
    EXPECT_TRUE(monster.IsHeld());
    ASSERT_TRUE(monster.PlayClip("Idle"));  // its end is never reached
    Pass(0.1);
    EXPECT_FALSE(monster.IsHeld());

    ASSERT_TRUE(monster.PlayClip("Shot"));
    Pass(0.3);
    EXPECT_TRUE(monster.IsHeld());
    monster.Retreat();
    // Checked without any time passing: the retreat itself lets go.
    EXPECT_FALSE(monster.IsHeld()) << "its wave doesn't wait for the clip";
}

// A blow in the middle of a lunge ends it at once. Whatever held the monster for the lunge must be
// released with it, or the monster would stay held and the next lunge could not begin.
TEST_F(Enemies, LungeAgainAfterABlowHasEndedOne) {
    auto& monster = Send<MonsterWithIntroPathController>(
        "<object name='m'><MonsterWithIntroPathController baseHp='100'/><PathFollower/>"
        "<FindTargetController targetType='player'/><Lunges jumpSpeed='4'/></object>");
    auto& lunges = monster.GetObject().Get<Lunges>();
    Pass(0.1);
    lunges.Lunge();
    Pass(0.3);
    monster.SetUpKnockBack(0.2f, {1, 0});
    EXPECT_FALSE(lunges.IsLunging());
    const float x = monster.Position().x;
    Pass(0.5);
    // The blow counts from where the lunge was broken off, and moves the monster its whole unit.
    EXPECT_NEAR(monster.Position().x, x + 1, 0.05f);
    EXPECT_FALSE(monster.IsHeld());
    lunges.Lunge();
    EXPECT_TRUE(lunges.IsLunging());
}

// While canMagnet is set, the hole draws the monster to itself, away from the end of its path.
// Clearing the flag on the source is enough to free it; nothing has to be called on the monster.
TEST_F(Enemies, ArePulledUntilTheSourceLetsGo) {
    const FlightPaths paths{.movePath = {{0, 2}, {0, 1.9f}}};
    auto& monster = Send<MonsterWithCustomPathController>(flier, {}, 0, &paths);
    auto& hole = Object::Create("hole").Add<GravityInfo>();
    hole.SetPosition({2, 0});
    hole.canMagnet = true;
    monster.SetUpGravitated(hole);
    Pass(1);
    EXPECT_NEAR(Distance(monster.Position(), {2, 0}), 0, 0.1f);
    // A blow is refused altogether during the pull, so it isn't kept for later either.
    monster.SetUpKnockBack(1, {0, 3});  // it is held
    EXPECT_FALSE(monster.IsKnockBack());
    hole.canMagnet = false;
    // The way back from (2, 0) is about 2.8 units, which speed 1 covers within the five seconds.
    Pass(5);
    EXPECT_NEAR(Distance(monster.Position(), {0, 1.9f}), 0, 0.1f);
}

// Both monsters get the same FlightPaths, whose second leg is turned towards the ship when it is
// flown. The turned points have to stay in the monster's own copy: if they were written into the
// shared paths, the second monster would start from the first one's aim.
TEST_F(Enemies, AimedLegsEndBehindTheShipInTheirOwnPathsOnly) {
    FlightPaths paths;
    paths.movePaths = {{.path = {{0, 4}, {0, 3}}, .delay = 0.5f},
                       {.path = {{0, 3}, {3, 3}}, .moveToPath = true, .speed = 20, .aimToPlayer = true}};
    paths.pathType = PathCurve::Straight;
    const char* xml =
        "<object name='m'><MonsterWithGenericMovePathController baseHp='100'/><PathFollower speed='2'/>"
        "<FindTargetController targetType='player'/></object>";
    auto& monster = Send<MonsterWithGenericMovePathController>(xml, {}, 0, &paths);
    // The first leg takes 0.5 s for one unit at speed 2, then its delay of 0.5 s begins, so the
    // monster is still waiting at y = 3.
    Pass(0.9);
    EXPECT_NEAR(monster.Position().y, 3, 0.05f);
    Pass(2);
    EXPECT_NEAR(monster.Position().y, -9, 0.05f) << "twelve units down, where the ship is";
    monster.DestroyEnemy();
    auto& next = Send<MonsterWithGenericMovePathController>(xml, {}, 0, &paths);
    // The ship is moved before the aimed leg starts. It is now to the right at the same height, so
    // the leg runs twelve units along x instead of down.
    run.ship->SetPosition({4, 3});
    Pass(3);
    EXPECT_NEAR(next.Position().x, 12, 0.05f);
}

TEST_F(Enemies, ComeInOnceAndRepeatTheRest) {
    FlightPaths paths;
    paths.movePaths = {{.path = {{0, 4}, {0, 3}}},
                       {.path = {{0, 3}, {1, 3}}, .moveToPath = true},
                       {.path = {{1, 3}, {0, 3}}, .moveToPath = true}};
    paths.repeatsMovePaths = true;
    // Index 1 is the second leg: the entry from y = 4 is flown a single time, and the other two go
    // round.
    paths.repeatsFrom = 1;
    paths.pathType = PathCurve::Straight;
    auto& monster = Send<MonsterWithGenericMovePathController>(
        "<object name='m'><MonsterWithGenericMovePathController baseHp='100'/><PathFollower "
        "speed='2'/></object>",
        {}, 0, &paths);
    // The entry leg takes 0.5 s, so by now the monster is among the legs that repeat; a return to
    // the entry would show as a height above 3.
    Pass(1.2);
    float highest = 0, farthest = 0;
    for (int i = 0; i < 40; ++i) {
        Pass(0.1);
        highest = std::max(highest, monster.Position().y);
        // Only samples from 1.6 s onwards count. All three legs together take 1.5 s, so reaching x
        // = 1 this late means that they are being repeated.
        if (i > 15) farthest = std::max(farthest, monster.Position().x);
    }
    EXPECT_NEAR(highest, 3, 0.01f);
    EXPECT_NEAR(farthest, 1, 0.2f) << "still going to and fro";
}

// Each step fires its guns and then waits its own time before the next: left at 1 s, right at 1.5,
// left again at 3. Without interference the next right shot would come at 3.5; ice and a slow push
// it back, and the test follows how much of the wait is kept.
TEST_F(Enemies, AttackInTheRhythmOfTheirLevel) {
    Template::Define("test bullet", "<object name='bullet'><BulletController/></object>");
    const char* xml = R"(
        <object name="m"><MonsterWithIntroPathController baseHp="100"/><PathFollower/>
          <MonsterAttack start="1"><steps guns="left" then="0.5"/><steps guns="right" then="1.5"/></MonsterAttack>
          <object name="left"><GunNormalController numberOfShot="1">
            <values atkSpeed="10"><gunsLevelDetail bulletPrefab="test bullet"/></values></GunNormalController></object>
          <object name="right"><GunNormalController numberOfShot="1">
            <values atkSpeed="10"><gunsLevelDetail bulletPrefab="test bullet"/></values></GunNormalController></object>
        </object>)";
    auto& monster = Send<MonsterWithIntroPathController>(xml);
    std::vector<std::pair<char, double>> shots;
    const double began = world.time.now;
    monster.GetObject().ForEachBelow<IGunController>([&](IGunController& fires) {
        // The side is captured by value, as the first letter of the gun's name, so both guns can
        // write into one list.
        fires.callbackStartWaveShot.Add(
            [&, side = fires.GetObject().name[0]] { shots.emplace_back(side, world.time.now - began); });
    });
    Pass(3.2);
    monster.SetUpFreeze(1);  // 0.2 s into the wait for the second
    Pass(1.05);
    monster.SetUpSlow(10, 50);  // what was waited counts, the whole wait is twice as long
    Pass(4);
    // At 3.2 s, 0.2 of the 0.5 s wait are over. Ice lasts until 4.2 and the slow comes at 4.25,
    // with 0.25 s waited. The whole wait is now 1 s, so 0.75 s remain and the shot falls at 5. The
    // following 1.5 s become 3, hence 8.
    const std::pair<char, double> expected[] = {{'l', 1}, {'r', 1.5}, {'l', 3}, {'r', 5}, {'l', 8}};
    ASSERT_EQ(shots.size(), std::size(expected));
    for (size_t i = 0; i < shots.size(); ++i) {
        EXPECT_EQ(shots[i].first, expected[i].first);
        EXPECT_NEAR(shots[i].second, expected[i].second, 0.1) << i;
    }

    monster.Retreat();
    // The next shot would have been due about a second after the last one, well within these five
    // seconds.
    Pass(5);
    EXPECT_EQ(shots.size(), std::size(expected));
}

// The time before the first attack is treated differently from the waits between steps: a slow
// stretches just what is left of it. A lunge stops the waiting, and the time it takes is added to
// the wait.
TEST_F(Enemies, AttackLaterWhenSlowedAndNeverWhileTheyLunge) {
    Template::Define("test bullet", "<object name='bullet'><BulletController/></object>");
    auto& monster = Send<MonsterWithIntroPathController>(R"(
        <object name="m"><MonsterWithIntroPathController baseHp="100"/><PathFollower/>
          <FindTargetController targetType="player"/><Lunges jumpSpeed="8"/>
          <MonsterAttack start="1"><steps then="2"/></MonsterAttack>
          <object name="gun"><GunNormalController numberOfShot="1" numWavePerShot="2" timeDelayForEachWave="1">
            <values atkSpeed="10"><gunsLevelDetail bulletPrefab="test bullet"/></values></GunNormalController></object>
        </object>)");
    const double began = world.time.now;
    std::vector<double> shots;
    monster.GetObject().ForEachBelow<IGunController>([&](IGunController& fires) {
        fires.callbackStartWaveShot.Add([&] { shots.push_back(world.time.now - began); });
    });
    Pass(0.5);
    // Slowed from 0.5 s to 1.55 s, just past the first shot at 1.5, so nearly all of the following
    // two seconds run at normal speed.
    monster.SetUpSlow(1.05f, 50);
    Pass(1.5);
    ASSERT_EQ(shots.size(), 1u);
    EXPECT_NEAR(shots[0], 1.5, 0.05) << "only the half second that was left takes twice as long";
    auto& lunges = monster.GetObject().Get<Lunges>();
    lunges.Lunge();
    const double lungedFrom = world.time.now;
    while (lunges.IsLunging()) Pass(0.02);
    const double lunged = world.time.now - lungedFrom;
    Pass(2);
    ASSERT_EQ(shots.size(), 2u);
    // The second shot would be due at 1.5 + 2 = 3.5 s, and is late by just the length of the
    // lunge.
    EXPECT_NEAR(shots[1], 3.5 + lunged, 0.1);
}

// Ice comes at 0.2 s for half a second, a slow to half speed at 1 s, and the first wait is 2 s. So
// 0.5 s have been waited when the slow begins, or 1 s if ice counts. The cases differ in what the
// slow stretches: the whole wait, what is left of it, only the next one, or none.
TEST_F(Enemies, CountTheirWaitsAsTheirKindDoes) {
    Template::Define("test bullet", "<object name='bullet'><BulletController/></object>");
    struct {
        const char* step;
        double second, third;
    } const cases[] = {{"then='2'", 4.5, 8.5},
                       {"then='2' slowed='Left'", 4, 8},
                       {"then='2' slowed='Left' countsInIce='true'", 3, 7},
                       {"then='2' slowed='Next'", 2.5, 6.5},
                       {"then='2' slowed='Next' countsInIce='true'", 2, 6},
                       {"then='2' slowed='Never' countsInIce='true'", 2, 4}};
    for (const auto& [step, second, third] : cases) {
        auto& monster = Send<MonsterWithIntroPathController>(
            "<object name='m'><MonsterWithIntroPathController baseHp='100'/><PathFollower/>"
            "<MonsterAttack><steps " +
            std::string(step) +
            "/></MonsterAttack><object name='gun'><GunNormalController numberOfShot='1'>"
            "<values atkSpeed='10'><gunsLevelDetail bulletPrefab='test bullet'/></values>"
            "</GunNormalController></object></object>");
        std::vector<double> shots;
        const double began = world.time.now;
        monster.GetObject().FindDescendant("gun")->Get<IGunController>().callbackStartWaveShot.Add(
            [&] { shots.push_back(world.time.now - began); });
        Pass(0.2);
        monster.SetUpFreeze(0.5f);
        Pass(0.8);
        monster.SetUpSlow(20, 50);
        Pass(8);
        ASSERT_GE(shots.size(), 3u) << step;
        EXPECT_NEAR(shots[1], second, 0.1) << step;
        EXPECT_NEAR(shots[2], third, 0.15) << step;
        monster.DestroyEnemy();
    }
}

// A slow of 90 percent makes a clip last ten times as long, possibly longer than the wait between
// two attacks. If each attack began the clip again, it would never reach the point where it fires,
// so at least two shots have to come out.
TEST_F(Enemies, ShootHoweverSlowlyTheirClipsPlay) {
    auto& monster = Pool::Named(PoolName::monster)
                        .Take(Template::Load("monsters/puffer"), {0, 2})
                        .Get<MonsterWithCustomPathController>();
    monster.Install(0, 100, 0);
    monster.Run();
    int shots = 0;
    monster.GetObject().FindDescendant("quills")->Get<IGunController>().callbackStartWaveShot.Add(
        [&] { ++shots; });
    while (monster.state != IEnemyController::State::attack) Pass(0.1);
    monster.SetUpSlow(60, 90);
    Pass(50);
    EXPECT_GE(shots, 2) << "a clip that takes longer than the wait is not begun anew";
}

// A shot of three waves is under way when the monster retreats, and another is asked for while it
// leaves. Shown lets both fire, 3 + 3 = 6; Begun finishes the first and refuses the second; None
// stops after the wave that is already out.
TEST_F(Enemies, FinishTheirShotsOnTheirWayOutAsTheirKindDoes) {
    struct {
        const char* name;
        size_t begun, shown;
    } const cases[] = {{"Shown", 3, 6}, {"Begun", 3, 3}, {"None", 1, 1}};
    for (const auto& [name, begun, shown] : cases) {
        // Each case has a bullet template of its own, so bullets left from an earlier case are not
        // counted.
        const Template& bullet = Template::Define(std::string("bullet ") + name,
                                                  "<object name='bullet'><BulletController/></object>");
        auto& monster = Send<MonsterWithIntroPathController>(
            "<object name='m'><MonsterWithIntroPathController baseHp='100' shotsWhenLeaving='" +
            std::string(name) +
            "'/><PathFollower speed='1'/><MonsterAttack><steps then='9'/></MonsterAttack><object "
            "name='gun'><GunNormalController "
            "numberOfShot='1' numWavePerShot='3' timeDelayForEachWave='0.2' speedOfBullet='1'>"
            "<values atkSpeed='10'><gunsLevelDetail bulletPrefab='bullet " +
            name + "'/></values></GunNormalController></object></object>");
        const auto fired = [&] { return Pool::Named(PoolName::bulletsOfEnemy).Count(&bullet); };
        auto& attack = monster.GetObject().Get<MonsterAttack>();
        Pass(0.1);
        attack.Shoot();
        Pass(0.1);
        monster.Retreat();
        // The two remaining waves are 0.2 s apart, so they are all out by now if they may come.
        Pass(0.6);
        EXPECT_EQ(fired(), begun) << name;
        attack.Shoot();  // a clip gets there
        Pass(0.8);
        EXPECT_EQ(fired(), shown) << name;
        monster.DestroyEnemy();
    }
}

// Install works out the gun's speedInShot from the value 400 and the monster's pauseInShot. With
// Steady the pauses in a shot stay as they are written, at speed 1, while the other two kinds
// quicken them by different factors.
TEST_F(Enemies, KeepTheShapeOfTheirShotsAtEachLevel) {
    const std::pair<const char*, float> cases[] = {{"Steady", 1}, {"AsAttacks", 2}, {"AsBullets", 3.25f}};
    for (const auto& [pause, speed] : cases) {
        const Template& made = Template::Define(
            pause, "<object name='m'><IMonsterController baseHp='1' pauseInShot='" + std::string(pause) +
                       "'/><object name='gun'><GunNormalController/></object></object>");
        auto& monster = Pool::Named(PoolName::monster).Take(&made, {}).Get<IMonsterController>();
        monster.Install(0, 400, 0);
        EXPECT_FLOAT_EQ(monster.GetObject().FindDescendant("gun")->Get<GunController>().speedInShot, speed);
    }
}

}  // namespace game
