/*
 * Checks the dances of the BlossomPeacock by the petals it fires and the way it moves. Put() takes
 * one from the pool without starting its fight, so it performs the dance it is given by
 * SetAction() and no other gets in between. Watch() does that while it notes the place, heading
 * and time of each petal that leaves one gun. The tests then compare those notes with the pattern,
 * or follow the position of the boss or its fan.
 */
#include "game/fight/bosses/blossompeacock/BlossomPeacock.h"

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/blossompeacock/ThrownFan.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class BlossomPeacocks : public WrittenBosses {
  protected:
    using Dance = BlossomPeacock::Dance;

    // One that stands there and waits to be asked.
    BlossomPeacock& Put() {
        auto& peacock = Pool::Named(PoolName::boss)
                            .Take(Template::Load("bosses/blossompeacock"), {0, 2})
                            .Get<BlossomPeacock>();
        peacock.Install(0, 100, 0);
        peacock.SetPosition({0, 2});
        peacock.GetObject().SetActive(true);
        return peacock;
    }
    // Guns are found by the names in the boss's template; a name that is missing there ends in a
    // null pointer.
    static ParticleEmitter& Gun(const IBossController& peacock, const char* name) {
        return *peacock.GetObject().FindDescendant(name)->FindBelow<ParticleEmitter>();
    }
    struct Petal {
        Vec2 from;
        float heading;
        double at;
    };
    // Petals come back in the order of their birth, which the tests rely on when they pick one by
    // its number.
    std::vector<Petal> Watch(BlossomPeacock& peacock, Dance dance, const char* gun, double seconds) {
        std::vector<Petal> petals;
        ParticleEmitter& emitter = Gun(peacock, gun);
        emitter.onBirth.Add(&peacock, [&](const Particle& one) {
            petals.push_back({emitter.WorldPosition(one), AngleOf(one.velocity), world.time.now});
        });
        peacock.SetAction(dance);
        Pass(seconds);
        // The function added above refers to locals of this method, so it must go before they do.
        emitter.onBirth.Remove(&peacock);
        return petals;
    }
};

TEST_F(BlossomPeacocks, SendAFastRingThroughTheGapsOfTheSlowOne) {
    BlossomPeacock& peacock = Put();
    std::vector<float> fast;
    // Listens by hand because Watch() follows one gun, and both rings are needed from the same
    // dance.
    Gun(peacock, "fast ring").onBirth.Add(&peacock, [&](const Particle& one) {
        fast.push_back(AngleOf(one.velocity));
    });
    const std::vector<Petal> slow = Watch(peacock, Dance::Rings, "slow ring", 2);
    ASSERT_EQ(slow.size(), 12u);
    ASSERT_EQ(fast.size(), 12u);
    for (size_t i = 0; i < 12; ++i) {
        // Twelve petals make steps of 30 degrees, and the fast ring is turned by half a step, 15.
        EXPECT_NEAR(AngleBetween(30 * static_cast<float>(i), slow[i].heading), 0, 0.1);
        EXPECT_NEAR(AngleBetween(slow[i].heading, fast[i]), 15, 0.1);
    }

    IBulletInfo skill;
    skill.isInstalled = true;
    skill.style = IBulletInfo::BulletStyle::skill;
    Gun(peacock, "petals").Emit(3);
    // A skill wipes out the petals but not the rings, so only those three count as destroyed. The
    // rings go with the boss.
    const size_t before = Gun(peacock, "slow ring").Count();
    peacock.SetUpHit(skill, {});
    EXPECT_EQ(Gun(peacock, "petals").Count(), 0u);
    EXPECT_EQ(Gun(peacock, "slow ring").Count(), before) << "rings last";
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 3);
    peacock.DestroyEnemy();
    EXPECT_EQ(Gun(peacock, "slow ring").Count(), 0u);
}

TEST_F(BlossomPeacocks, ThrowAFanOfPetalsWithEachHand) {
    BlossomPeacock& peacock = Put();
    const std::vector<Petal> petals = Watch(peacock, Dance::Fans, "petals", 3);
    ASSERT_EQ(petals.size(), 14u);
    for (const size_t first : {0, 7}) {
        // Measured from where the hand let go. The offsets run through 75, 50, 25 and 0 to -75,
        // mirrored for the first hand, so the fourth petal of each fan flies straight at the ship.
        const float aim = AngleOf(run.ship->Position() - petals[first].from);
        const float side = first == 0 ? -1 : 1;
        for (size_t i = 0; i < 7; ++i)
            EXPECT_NEAR(AngleBetween(aim, petals[first + i].heading),
                        side * (75 - 25 * static_cast<float>(i)), 0.5);
    }
    EXPECT_LT(petals[0].from.x, petals[7].from.x);
}

TEST_F(BlossomPeacocks, TurnTheirFlowersAndBack) {
    const std::vector<Petal> petals = Watch(Put(), Dance::Bloom, "flowers", 7);
    // Two turns of ten volleys with nine petals each. Index 9 * 9 is the first petal of the tenth
    // volley and 19 * 9 that of the twentieth, where the turns end.
    ASSERT_EQ(petals.size(), 2u * 10 * 9);
    EXPECT_NEAR(AngleBetween(petals[9 * 9].heading, 90), 0, 0.1);
    EXPECT_NEAR(AngleBetween(petals[19 * 9].heading, -90), 0, 0.1);
    // Nine pauses lie between the first and the tenth volley, about 0.2 seconds each.
    EXPECT_NEAR(petals[9 * 9].at - petals[0].at, 1.8, 0.2);
}

TEST_F(BlossomPeacocks, CloseInFromBothSides) {
    const std::vector<Petal> petals = Watch(Put(), Dance::Sweep, "petals", 3.6);
    ASSERT_EQ(petals.size(), 40u);
    float before = 180;
    // Petals come in pairs, one from each side. The angle between them may not grow from pair to
    // pair; it shrinks from 117 degrees to 6, so a narrow gap stays open.
    for (size_t i = 0; i < 40; i += 2) {
        const float apart = AngleBetween(petals[i].heading, petals[i + 1].heading);
        EXPECT_LE(apart, before + 0.01f);
        before = apart;
    }
    EXPECT_NEAR(AngleBetween(petals[0].heading, petals[1].heading), 117, 0.5);
    EXPECT_NEAR(before, 6, 0.1);
}

TEST_F(BlossomPeacocks, DiveOutOfTheSkyAndComeAgainFromAbove) {
    BlossomPeacock& peacock = Put();
    peacock.SetAction(Dance::Dive);
    int dives = 0;
    bool climbs = false;
    float last = peacock.Position().y, lowest = 9;
    // The function returns false so that all 14 seconds pass; it is there to look at each step.
    PassUntil(14, [&] {
        const float y = peacock.Position().y;
        // A leap of more than 5 in one step is no flight but the return to the top, and marks the
        // end of a dive.
        if (y > last + 5)
            ++dives;
        else if (y > last && y < 0)
            climbs = true;
        lowest = std::min(lowest, last = y);
        return false;
    });
    EXPECT_EQ(dives, 2);
    EXPECT_LT(lowest, -6);
    EXPECT_FALSE(climbs) << "through whoever flies there";
    EXPECT_NEAR(peacock.Position().y, 2.5, 0.01);
}

TEST_F(BlossomPeacocks, ThrowAFanThatComesHalfWayBack) {
    BlossomPeacock& peacock = Put();
    peacock.SetAction(Dance::Toss);
    ASSERT_TRUE(PassUntil(3, [&] { return !All<ThrownFan>().empty(); }));
    ThrownFan* fan = All<ThrownFan>().front();
    const Vec2 start = fan->Position();
    // The direction across the middle: -1 for a boss on the right, 1 otherwise.
    const float away = peacock.Position().x > 0 ? -1 : 1;
    float lowest = start.y, out = 0, back = 0;
    Vec2 last;
    // Reads the place only while the fan is active, so last holds the final point of its flight.
    while (fan->IsActive()) {
        last = fan->Position();
        const float aside = (last.x - start.x) * away;
        out = std::max(out, aside), back = std::min(back, aside);
        lowest = std::min(lowest, last.y);
        Pass(0.01);
    }
    EXPECT_NEAR(lowest, run.ship->Position().y, 0.05);
    // It turns at the ship's height and is gone half way up again: from 2 down to -4 it would end
    // near -1. On the way it swings 1.5 to either side.
    EXPECT_NEAR(last.y, (start.y + lowest) / 2, 0.3);
    EXPECT_NEAR(out, 1.5, 0.1);
    EXPECT_NEAR(back, -1.5, 0.1);
}

TEST_F(BlossomPeacocks, BraidTwoStrandsThatMeetAgain) {
    BlossomPeacock& peacock = Put();
    ParticleEmitter &left = Gun(peacock, "strand 1"), &right = Gun(peacock, "strand 2");
    peacock.SetAction(Dance::Braids);
    ASSERT_TRUE(PassUntil(3, [&] { return left.Count() > 0; }));
    // Compares the oldest petal of each strand: wide apart after half a second, together again
    // after a whole one.
    const auto apart = [&] { return Distance(left.WorldPosition(left[0]), right.WorldPosition(right[0])); };
    Pass(0.5);
    EXPECT_GT(apart(), 0.5f);
    Pass(0.5);
    EXPECT_LT(apart(), 0.2f);
}

}  // namespace game
