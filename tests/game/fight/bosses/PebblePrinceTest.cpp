/*
 * Checks how a prince makes a pebble, runs after it, lets it burst into a ring and spits embers,
 * with ring size and number of volleys set by his health. The pebble is an object of its own, but
 * the ring comes from a gun of the prince, so the tests hit the one and count particles on the
 * other. An ordinary death of the pebble delays the ring, while a skill sets it off at once.
 */
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/pebbleprince/Pebble.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class PebblePrinces : public WrittenBosses {
  protected:
    // Of the big embers that a gun has fired.
    static size_t Shots(const IBossController& prince, const char* gun) {
        return prince.GetObject().FindDescendant(gun)->FindBelow<ParticleEmitter>()->Count();
    }
    Pebble* WaitForPebble() {
        return PassUntil(20, [&] { return !All<Pebble>().empty(); }) ? All<Pebble>().front() : nullptr;
    }
};

TEST_F(PebblePrinces, LetTheirPebbleBurstIntoARing) {
    const struct {
        float health;
        size_t ring;
    } cases[] = {{1, 8}, {0.99f, 8}, {0.5f, 12}, {0.1f, 16}};
    for (const auto& one : cases) {
        IBossController& prince = SendBoss("pebbleprince", one.health);
        Pebble* pebble = WaitForPebble();
        ASSERT_TRUE(pebble);
        Pass(1);
        pebble->TakeDamage(nullptr, pebble->maxHp);
        pebble->SetUpDie();
        Pass(0.2);
        // Dying twice must not add a ring or bring it early: nothing may be out after 0.2 s, and
        // exactly one ring 0.25 s later.
        pebble->SetUpDie();
        EXPECT_EQ(Shots(prince, "ring"), 0u) << "it trembles first";
        Pass(0.25);
        EXPECT_EQ(Shots(prince, "ring"), one.ring) << "at " << one.health;
        EXPECT_TRUE(All<Pebble>().empty());
        EXPECT_TRUE(WaitForPebble()) << "he makes another one";
        prince.DestroyEnemy();
        EXPECT_TRUE(All<Pebble>().empty());
    }
}

TEST_F(PebblePrinces, LoseTheirPebbleToASkillAtOnce) {
    IBossController& prince = SendBoss("pebbleprince");
    Pebble* pebble = WaitForPebble();
    ASSERT_TRUE(pebble);
    shot.style = IBulletInfo::BulletStyle::skill;
    pebble->SetUpHit(shot, pebble->Position());
    // The second hit finds the pebble already struck, so it may be counted only once. The ring
    // must be out within 0.1 s, without the delay of an ordinary death.
    pebble->SetUpHit(shot, pebble->Position());
    Pass(0.1);
    EXPECT_EQ(Shots(prince, "ring"), 8u);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 1);
    // Now the skill hits the prince himself: the ring in flight vanishes, but the counter keeps
    // the one from the pebble.
    prince.SetUpHit(shot, prince.Position());
    Pass(0.05);
    EXPECT_EQ(Shots(prince, "ring"), 0u);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 1) << "a ring counts for nobody";
}

TEST_F(PebblePrinces, SpitOnceMoreWithEachThirdAndTurnRound) {
    for (const auto& [health, volleys] : {std::pair{0.99f, 1}, {0.5f, 2}, {0.1f, 3}}) {
        IBossController& prince = SendBoss("pebbleprince", health);
        const Object& view = *prince.GetObject().FindChild("view");
        std::vector<float> headings;
        ParticleEmitter& gun = *prince.GetObject().FindDescendant("embers")->FindBelow<ParticleEmitter>();
        gun.onBirth.Add(&prince, [&](const Particle& ember) { headings.push_back(AngleOf(ember.velocity)); });
        ASSERT_TRUE(PassUntil(30, [&] { return !headings.empty(); }));
        EXPECT_EQ(view.LocalScale().x, 1);
        // The wait grows with the volleys: 1.4, 2.5 and 3.6 seconds for one, two and three. Each
        // brings three embers, so 3, 6 and 9 headings are due.
        Pass(static_cast<float>(volleys) * 1.1f + 0.3f);
        ASSERT_EQ(headings.size(), 3u * volleys) << "at " << health;
        // The middle ember is born first, then one 20 degrees to either side.
        EXPECT_NEAR(AngleBetween(headings[0], headings[1]), 20, 0.1);
        EXPECT_NEAR(AngleBetween(headings[0], headings[2]), -20, 0.1);
        // He turns round with each volley, so an odd number leaves him mirrored and an even one as
        // he was.
        EXPECT_EQ(view.LocalScale().x, volleys % 2 ? -1 : 1);
        // The callback writes to a list that ends with this turn of the loop, so it is taken off
        // first.
        gun.onBirth.Remove(&prince);
        prince.DestroyEnemy();
    }
}

TEST_F(PebblePrinces, RunAfterTheirPebble) {
    const IBossController& prince = SendBoss("pebbleprince");
    const Pebble* pebble = WaitForPebble();
    ASSERT_TRUE(pebble);
    float left = 0, right = 0, furthest = 0;
    // The condition is never true on purpose: the wait runs its full 30 seconds and serves to
    // sample the extremes.
    PassUntil(30, [&] {
        left = std::min(left, pebble->Position().x);
        right = std::max(right, pebble->Position().x);
        furthest = std::max(furthest, std::abs(prince.Position().x));
        return false;
    });
    EXPECT_FLOAT_EQ(left, -1.5f);
    EXPECT_FLOAT_EQ(right, 1.5f);
    EXPECT_GT(furthest, 1);
}

}  // namespace game
