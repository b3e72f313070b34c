/*
 * Plays the small bosses through their scripted attacks and checks gun order, movement and death.
 * The tests follow a boss by the animation clip it plays: they wait for a clip to begin, note a
 * position, and compare it with what comes later. One table-driven test covers the firing order of
 * seven bosses, while the others look at the special moves of single ones. All of them use the
 * fixture's simulated clock, so a wait ends on a condition or after a limit in game seconds.
 */
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/returning/BulletRecallableController.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class MiniBosses : public WrittenBosses {
  protected:
    static bool Plays(const IBossController& boss, const char* clip) {
        return boss.GetObject().Get<Animator>().IsPlaying(clip);
    }
    bool PassUntilPlays(const IBossController& boss, const char* clip) {
        return PassUntil(60, [&] { return Plays(boss, clip); });
    }
    static bool IsAway(const IBossController& boss) { return boss.Position().y > 50; }
};

// Which of their guns fire in one round, in order, and with which the next one begins.
TEST_F(MiniBosses, GoThroughTheSameRoundOfAttacks) {
    // Repeats a list of gun names. Each name ends in a space, so the expected order and the
    // recorded one can be compared as plain text: times(2, "a b ") gives "a b a b ".
    const auto times = [](int count, const std::string& guns) {
        std::string all;
        for (int i = 0; i < count; ++i) all += guns;
        return all;
    };
    const struct {
        const char* name;
        std::string round;
    } fights[] = {
        {"hivehouse", times(9, "gun gun-left gun-right ") + times(6, "gun-big-left gun-big-right ")},
        {"stormkettle", times(3, "gun-left gun-right ") + times(3, "gun-big ")},
        {"lighthousekeeper",
         times(2, "gun-left gun-middle gun-right ") +
             times(2, "gun-spiral-top gun-spiral-bottom gun-spiral-left gun-spiral-right ") +
             times(2,
                   "gun-homing-top-left gun-homing-top-right gun-homing-bottom-left "
                   "gun-homing-bottom-right ")},
        {"moonangler", times(3, "gun-normal ") + times(3, "gun-recall ")},
        {"thunderram", times(3, "gun-normal ")},
        {"bedtimebook", times(15, "gun-bats ") + times(3, "gun-left gun-right gun-middle ")},
        {"crystalarmadillo", times(2, "gun-spiral ") + times(3, "gun-crystals ")},
    };
    for (const auto& fight : fights) {
        IBossController& boss = SendBoss((std::string("minis/") + fight.name).c_str(), 0.3f);
        std::string fired;
        // The guns share one string and add their name when a wave starts, which keeps the order
        // across guns. The callbacks write to this local string, so the boss is destroyed while it
        // is still in scope.
        boss.GetObject().ForEachBelow<IGunController>([&fired](IGunController& gun) {
            gun.callbackStartWaveShot.Add(&gun, [&] { fired += gun.GetObject().name + " "; });
        });
        // Two rounds are needed to see with which gun the next one begins. For thunderram,
        // "gun-normal " has 11 characters, a round 33, so the wait ends at 66. Running out of time
        // leaves a shorter text, which fails the comparison below.
        PassUntil(90, [&] { return fired.size() >= fight.round.size() * 2; });
        EXPECT_EQ(fired.substr(0, fight.round.size() * 2), fight.round + fight.round) << fight.name;
        boss.DestroyEnemy();
        Pass(0.1);
    }
}

TEST_F(MiniBosses, AnglersReelInWhatTheyHaveCastFromTheOtherSide) {
    IBossController& angler = SendBoss("minis/moonangler");
    // The side is noted at the first four bullets, before she changes over; by the time of the
    // recall there are twelve.
    ASSERT_TRUE(PassUntil(60, [&] { return All<BulletRecallableController>().size() == 4; }));
    const float side = angler.Position().x;
    ASSERT_TRUE(PassUntilPlays(angler, "Recall"));
    // A negative product means that the two x values have opposite signs, so she has crossed the
    // middle.
    EXPECT_LT(angler.Position().x * side, 0);
    const auto cast = All<BulletRecallableController>();
    ASSERT_EQ(cast.size(), 12u);
    // One bullet goes missing before it is reeled in; the others must still come back.
    cast.front()->SelfDestruction();
    const Spawned<BulletRecallableController> one = cast.back();
    const float before = Distance(one->Position(), angler.Position());
    // The handle is tested before it is used, because the bullet may have arrived and gone between
    // two checks. Otherwise it must have covered more than half of its way.
    EXPECT_TRUE(
        PassUntil(3, [&] { return !one || Distance(one->Position(), angler.Position()) < before / 2; }));
    EXPECT_TRUE(PassUntil(1, [&] { return All<BulletRecallableController>().empty(); }));
}

TEST_F(MiniBosses, RamsFallOnTheShipAndStayBelow) {
    IBossController& ram = SendBoss("minis/thunderram");
    run.ship->SetPosition({1.2f, -3});
    ASSERT_TRUE(PassUntilPlays(ram, "ChargeAttack"));
    const Vec2 from = ram.Position();
    EXPECT_NEAR(from.x, 1.2f, 1e-3f);
    // The ship leaves after the charge has begun. The ram was above x 1.2 by then, and the new
    // place must show only in where it turns up afterwards.
    run.ship->SetPosition({-1, -3});
    float lowest = from.y;
    ASSERT_TRUE(PassUntil(5, [&] {
        lowest = std::min(lowest, ram.Position().y);
        return !Plays(ram, "ChargeAttack") || ram.Position().x < 0;
    }));
    // The lowest point is collected during the wait, since the ram may be elsewhere when the wait
    // ends.
    EXPECT_NEAR(lowest, from.y - 12, 0.01f);
    EXPECT_NEAR(ram.Position().x, -1, 1e-3f) << "the next cloud gathers where the ship is now";
}

TEST_F(MiniBosses, ArmadillosRollThroughTheWholeSkyHoweverSlowlyTheyDo) {
    IBossController& armadillo = SendBoss("minis/crystalarmadillo");
    float usual = 0;
    for (const bool isSlow : {false, true}) {
        ASSERT_TRUE(PassUntilPlays(armadillo, "Roll"));
        // The first pass sets the usual time, the second repeats the roll slowed by 50. The path
        // must keep its length of about 27.6 while the time doubles.
        if (isSlow) armadillo.SetUpSlow(100, 50);
        float path = 0, seconds = 0, lowest = 10;
        Vec2 last = armadillo.Position();
        // Adds up the short straight pieces between samples 0.01 s apart, and checks at each
        // sample that he has not left the battle area.
        while (Plays(armadillo, "Roll")) {
            Pass(0.01);
            const Vec2 at = armadillo.Position();
            path += Distance(last, at), seconds += 0.01f, lowest = std::min(lowest, at.y);
            last = at;
            ASSERT_TRUE(BattleArea().Contains(at)) << at.x << ", " << at.y;
        }
        EXPECT_NEAR(path, 4.6f * 6, 0.5f);
        EXPECT_LT(lowest, -3);
        if (isSlow) EXPECT_NEAR(seconds, usual * 2, 0.2f);
        usual = seconds;
    }
}

// Poison may find them when nobody sees them.
TEST_F(MiniBosses, ThatAreAwayFallWhereTheyWereSeen) {
    for (const char* name : {"minis/moonangler", "minis/thunderram"}) {
        IBossController& boss = SendBoss(name);
        ASSERT_TRUE(PassUntilPlays(boss, "Attack"));
        const Vec2 seen = boss.Position();
        ASSERT_TRUE(PassUntil(10, [&] { return IsAway(boss); })) << name;
        EXPECT_TRUE(IsOutOfBattle(boss.BodyCentre(), boss.bodyCharInfo.bodySize));
        // The killing blow and the death are called by hand while the boss is off the field.
        // SetUpDie has to put it back at once, within 0.2 of where its attack was seen to begin.
        boss.TakeDamage(nullptr, boss.maxHp);
        boss.SetUpDie();
        EXPECT_LT(Distance(boss.Position(), seen), 0.2f) << name;
        Pass(3);
        EXPECT_FALSE(boss.IsActive());
    }
}

}  // namespace game
