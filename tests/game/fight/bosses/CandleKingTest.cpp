/*
 * Plays out fights against the candle king and drives his candles, ring and lanterns one at a
 * time, stepping game time with Pass or PassUntil before it checks counts, places and states.
 * Tests of the whole boss send him from his template and wait for what he does; tests of a part
 * bring it alone and call its flight or hit methods directly. The last test stands apart: it
 * builds a world of its own twice from one seed and compares how the two fights end.
 */
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/Scenes.h"
#include "game/fight/bosses/base/BossBulletController.h"
#include "game/fight/bosses/candleking/CandleRing.h"
#include "game/fight/bosses/candleking/Lantern.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class CandleKings : public WrittenBosses {
  protected:
    IBossController& SendKing(float health = 1) { return SendBoss("candleking", health); }
};

TEST_F(CandleKings, CallSixCandlesAndReplaceThoseThatAreOut) {
    SendKing();
    ASSERT_TRUE(PassUntil(8, [&] { return All<Candle>().size() == 6; }));
    const CandleRing& ring = *All<CandleRing>().front();
    EXPECT_EQ(ring.Burning(), 6);
    // Slots 1 and 4 go out, so four still burn and the first empty slot is the lower one, 1.
    ring.candles[1]->SetUpDie();
    ring.candles[4]->SetUpDie();
    Pass(0.2);
    EXPECT_EQ(ring.Burning(), 4);
    EXPECT_EQ(ring.FirstEmpty(), 1);
    // Nothing here lights the candles again; the king has to fill both gaps by himself within 30
    // seconds.
    EXPECT_TRUE(PassUntil(30, [&] { return ring.Burning() == 6; }));
}

// Each drop falls from a candle: where one is missing, there is a gap.
TEST_F(CandleKings, DripFromTheCandlesThatAreLeft) {
    // With 0 missing, all six candles drip; with 3, slots 0 to 2 are emptied and three drops are
    // left.
    for (const int missing : {0, 3}) {
        IBossController& king = SendKing();
        bool wasThinned = false;
        const bool dripped = PassUntil(60, [&] {
            const auto rings = All<CandleRing>();
            const bool isReady = !rings.empty() && rings.front()->Burning() == 6;
            // The exchange stands last in the condition, so the flag is set only once the ring is
            // full and the pose has begun. Tested earlier, it would be used up before there was a
            // candle to remove.
            if (isReady && king.GetObject().Get<Animator>().IsPlaying("Command") &&
                !std::exchange(wasThinned, true))
                for (int i = 0; i < missing; ++i) rings.front()->candles[i]->DestroyEnemy();
            return !All<BossBulletController>().empty();
        });
        EXPECT_TRUE(dripped);
        EXPECT_EQ(All<BossBulletController>().size(), 6u - missing);
        // Checked before any time passes: his death takes drops, candles and ring with it at once.
        king.SetUpDie();
        EXPECT_TRUE(All<BossBulletController>().empty() && All<Candle>().empty() &&
                    All<CandleRing>().empty());
        Pass(3);
    }
}

TEST_F(CandleKings, UseAllTheirPowersOnlyAtTheEnd) {
    const struct {
        float health;
        std::vector<const char*> poses, others;
    } phases[] = {{0.9f, {"Command", "Gather", "Throw"}, {"RaiseLantern", "RaiseRing"}},
                  {0.5f, {"Command", "Gather", "Throw"}, {"RaiseLantern", "RaiseRing"}},
                  {0.1f, {"Command", "Gather", "Throw", "RaiseLantern", "RaiseRing"}, {}}};
    for (const auto& phase : phases) {
        IBossController& king = SendKing(phase.health);
        auto& animator = king.GetObject().Get<Animator>();
        std::set<std::string> seen;
        std::string last;
        // The condition is never true, so PassUntil runs for the full 120 seconds and serves only
        // to note the pose at each check.
        PassUntil(120, [&] {
            seen.insert(std::string(animator.Playing().Text()));
            return false;
        });
        for (const char* pose : phase.poses)
            EXPECT_TRUE(seen.contains(pose)) << pose << " at " << phase.health;
        for (const char* pose : phase.others)
            EXPECT_FALSE(seen.contains(pose)) << pose << " at " << phase.health;
        king.SetUpDie();
        Pass(3);
    }
    EXPECT_TRUE(run.enemyContainer.listEnemies.empty());
}

TEST_F(CandleKings, LanternsStopEverythingButASkill) {
    auto& lantern = Bring<Lantern>("candleking/lantern", {0, 3});
    shot.canPenetrated = true;
    shot.valueDetail = {.damageBasic = 1e6f, .slowChance = 100, .timeSlow = 1, .percentSpeedSlow = 50};
    for (int i = 0; i < 100; ++i) lantern.SetUpHit(shot, {0, 3});
    EXPECT_EQ(lantern.state, IEnemyController::State::attack);
    EXPECT_FALSE(lantern.IsSlow());
    // The count follows the lantern's own end, not the shots that hit it: a hundred hits leave it
    // at 0, the one skill makes it 1.
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 0);
    // Only the style changes; the damage is the same 1e6 that did nothing before.
    shot.style = IBulletInfo::BulletStyle::skill;
    lantern.SetUpHit(shot, {0, 3});
    EXPECT_EQ(lantern.state, IEnemyController::State::die);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 1);
}

TEST_F(CandleKings, LanternsFlyTwelveUnitsAtTheShip) {
    auto& lantern = Bring<Lantern>("candleking/lantern", {3, 0});
    run.ship->SetPosition({3, -2});
    lantern.StartFlyToPlayer(10);
    // At speed 10 the lantern is 11 units down after 1.1 seconds and still flying; its 12 units
    // are used up at 1.2, so it is gone at 1.3.
    Pass(1.1);
    EXPECT_TRUE(lantern.IsActive());
    EXPECT_NEAR(lantern.Position().y, -11, 0.5);
    Pass(0.2);
    EXPECT_FALSE(lantern.IsActive());
    EXPECT_EQ(run.collectionInfo.numEnemiesKilled, 0);
}

TEST_F(CandleKings, CandlesFlyOffToOneSide) {
    for (const int side : {-1, 1})
        for (int i = 0; i < 20; ++i) {
            auto& candle = Bring<Candle>("candleking/candle", {0, 3});
            run.ship->SetPosition({0, -4});
            candle.StartFlyToPlayer(side, &run.ship->GetObject());
            Pass(0.04);
            const Vec2 way = candle.Position() - Vec2(0, 3);
            // The angle is measured from straight down, where the ship is: a way of (0, -1) gives
            // 0 degrees, (1, -1) gives 45. Multiplying by the side makes a flight to the proper
            // side positive in both cases.
            const float off = side * Degrees(std::atan2(way.x, -way.y));
            EXPECT_GE(off, 8);
            EXPECT_LE(off, 46);
            candle.DestroyEnemy();
        }
}

TEST_F(CandleKings, TheRingThatMissedComesBackEmpty) {
    auto& ring =
        Pool::Named(PoolName::boss).Take(Template::Load("bosses/candleking/ring"), {0, 2}).Get<CandleRing>();
    // A bare object is enough of a king here, as the ring is only given it as its centre to return
    // to.
    Object& king = Object::Create("king");
    king.SetPosition({0, 2});
    ring.centre = &king;
    for (const int slot : {0, 2, 5}) ring.Put(Bring<Candle>("candleking/candle", {0, 2}), slot);
    run.ship->SetPosition({2, -4});
    const Routine flight = ring.StartRoutine(ring.FlyToPlayer(&run.ship->GetObject(), 1));
    Pass(0.5);
    EXPECT_LT(ring.Position().y, 1.5f);
    EXPECT_NEAR(ring.candles[2]->Position().y - ring.Position().y, -1.6f, 1) << "they fly with it";
    ASSERT_TRUE(PassUntil(20, [&] { return !flight; }));
    EXPECT_TRUE(All<Candle>().empty());
    Pass(0.1);
    EXPECT_EQ(ring.Position(), king.Position());
}

// With the same chances, a whole fight repeats itself to the last hit.
TEST(BossArena, AFightRepeatsItself) {
    const auto fight = [] {
        const std::string folder = testing::TempDir() + "arena";  // of a new player, each time
        // A save left by the first fight would change the second. A folder that doesn't exist yet
        // is no error.
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        LogCapture log;
        World world;
        // Seeded before the scene loads, so that whatever loading draws is the same in both runs
        // too.
        world.random = Random(7);
        Scenes::Current().Load("boss");
        while (!log.Has("fell after") && world.time.now < 150) world.Frame(false);
        std::string fell;  // and no line of the save, which is written beside the fight
        for (const LogCapture::Line& line : log.lines) {
            EXPECT_EQ(line.level, LogLevel::Info) << line.message;
            if (line.message.find("fell after") != std::string::npos) fell = line.message;
        }
        // The next random number shows whether both fights drew equally often, even if they end at
        // the same time with the same line.
        return fell + " " + std::to_string(world.time.now) + " " + std::to_string(world.random.Next());
    };
    const std::string once = fight();
    // Without this, two fights that both ran out of time at 150 could pass as equal.
    EXPECT_NE(once.find("fell after"), std::string::npos) << once;
    EXPECT_EQ(fight(), once);
}

}  // namespace game
