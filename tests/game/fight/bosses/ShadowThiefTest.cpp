/*
 * Checks a thief's shadows, first as he sends them out himself and then as single parts. With the
 * boss on the field the tests watch counts, poses and births of leaves over time. For the rest
 * they take a shadow or half of one straight from the boss pool, so that diving, aiming, following
 * and being hit by a skill can be measured without him. In some tests the ship is moved far below
 * the field to keep it out of the shadows' way.
 */
#include "engine/motion/Animator.h"
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/shadowthief/Shadowling.h"
#include "game/fight/bosses/shadowthief/StolenShadow.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class ShadowThieves : public WrittenBosses {
  protected:
    template <class Part>
    Part& Bring(const char* name, Vec2 position) {
        auto& part = Pool::Named(PoolName::boss)
                         .Take(Template::Load(std::string("bosses/shadowthief/") + name), position)
                         .template Get<Part>();
        // The part is installed with its own bullet data, as no thief is there to do it.
        part.Install(part.bulletInfo, position);
        return part;
    }
    static bool IsIn(const IBossController& thief, Symbol pose) {
        return thief.GetObject().FindBelow<Animator>()->IsPlaying(pose);
    }
};

TEST_F(ShadowThieves, LetOutMoreShadowsTheWorseTheyFare) {
    const struct {
        float health;
        size_t shadows;
    } cases[] = {{0.99f, 6}, {0.5f, 8}, {0.1f, 9}};
    for (const auto& one : cases) {
        IBossController& thief = SendBoss("shadowthief", one.health);
        run.ship->SetPosition({0, -30});  // nothing ends there
        size_t most = 0;
        // Keeps the highest count so far and stops as soon as it drops, so the result is the peak
        // of the first batch.
        PassUntil(30, [&] {
            const size_t now = All<StolenShadow>().size();
            most = std::max(most, now);
            return now < most;  // the first is gone
        });
        EXPECT_EQ(most, one.shadows) << "at " << one.health;
        thief.SetUpDie();
        // His shadows must go within the call to SetUpDie, before any time passes.
        EXPECT_TRUE(All<StolenShadow>().empty());
        Pass(3);
    }
}

// Now they come out of his cloak, now he leaves one behind at each of six leaps.
TEST_F(ShadowThieves, GetThemOutInTurns) {
    const IBossController& thief = SendBoss("shadowthief");
    run.ship->SetPosition({0, -30});
    std::string poses;
    bool wasOpen = false, wasLeaping = false;
    PassUntil(120, [&] {
        // The exchange returns the old state and stores the new one, so a letter is added only
        // when a pose begins. From false to true adds one; a pose that goes on adds none.
        if (!std::exchange(wasOpen, IsIn(thief, "OpenCloak")) && wasOpen) poses += 'o';
        if (!std::exchange(wasLeaping, IsIn(thief, "Leap")) && wasLeaping) poses += 'l';
        return poses.size() == 16;
    });
    // The pattern repeats after seven letters. The text has 27, so the 16 recorded ones fit in
    // wherever in the cycle the watching began.
    EXPECT_NE(std::string("llllllollllllollllllollllll").find(poses), std::string::npos) << poses;
}

// With each leap there is one shadow more to throw a fan of five.
TEST_F(ShadowThieves, ThrowLeavesWithAllTheirShadows) {
    const IBossController& thief = SendBoss("shadowthief");
    // Leaves born at the same instant share a key and so form one volley; the map also keeps the
    // volleys in order of time.
    std::map<double, std::vector<float>> volleys;
    thief.GetObject().FindDescendant("leaves")->FindBelow<ParticleEmitter>()->onBirth.Add(
        &thief, [&](const Particle& leaf) { volleys[world.time.now].push_back(AngleOf(leaf.velocity)); });
    ASSERT_TRUE(PassUntil(60, [&] { return volleys.size() == 6; }));
    size_t throwers = 1;
    for (const auto& [when, headings] : volleys) {
        // The number of throwers is raised before it is used: the first volley has 2 of them and
        // 10 leaves, the sixth has 7 and 35.
        ASSERT_EQ(headings.size(), 5 * ++throwers);
        // Compares each leaf with the middle one of its own fan. Leaf 5 opens the second fan,
        // whose middle is leaf 7, and is due at -60; leaf 7 itself at 0. The cast to int keeps the
        // negative sum from wrapping as unsigned.
        for (size_t i = 0; i < headings.size(); ++i)
            EXPECT_NEAR(AngleBetween(headings[i / 5 * 5 + 2], headings[i]),
                        -60 + 30 * static_cast<int>(i % 5), 0.1);
    }
}

TEST_F(ShadowThieves, SendShadowsThatDiveFasterAndFaster) {
    for (const float heading : {180.0f, 90.0f}) {
        auto& shadow = Bring<StolenShadow>("shadow", {0, 2});
        shadow.StartDive(heading, 8);
        Pass(0.5);
        const float first = Distance(shadow.Position(), {0, 2});
        Pass(0.5);
        const float second = Distance(shadow.Position(), {0, 2}) - first;
        // The distances fit a steady acceleration of 8 from rest: half of 8 times 0.5 squared is
        // 1, and after a full second it is 4, so the second half adds 3.
        EXPECT_NEAR(first, 1, 0.15);
        EXPECT_NEAR(second, 3, 0.3);
        EXPECT_NEAR(AngleBetween(shadow.GetObject().Angle(), heading), 0, 0.1) << "head first";
        EXPECT_TRUE(PassUntil(1.5, [&] { return !shadow.IsActive(); })) << "out of view";
    }
}

TEST_F(ShadowThieves, ShadowsTakeAimAsLongAsThereIsAShip) {
    auto& shadow = Bring<StolenShadow>("shadow", {0, 2});
    // At 360 degrees a second the shadow has turned by 72 after 0.2 s. The ship lies 135 degrees
    // round, which it reaches well before the next check.
    const Routine aiming = shadow.StartRoutine(shadow.TurnAfter(&run.ship->GetObject(), 360));
    run.ship->SetPosition({3, -1});
    Pass(0.2);
    EXPECT_NEAR(std::abs(shadow.GetObject().Angle()), 72, 10) << "it takes a moment";
    Pass(0.5);
    EXPECT_NEAR(AngleBetween(shadow.GetObject().Angle(), AngleOf({3, -3})), 0, 0.1);
    // The routine follows the ship's object, so it must end by itself when that object is
    // destroyed.
    run.ship->GetObject().Destroy();
    Pass(0.1);
    EXPECT_FALSE(aiming);
}

TEST_F(ShadowThieves, HalvesOfShadowsFlyOffAndComeBack) {
    run.ship->SetPosition({0, -3});
    auto& half = Bring<Shadowling>("shadowling", {0, 2});
    half.StartFollow(&run.ship->GetObject(), 1);
    const auto isFar = [&](float distance) {
        return Distance(half.Position(), run.ship->Position()) > distance;
    };
    // It starts 5 units from the ship, so passing 5.1 means that it first flies away; then it must
    // come within 0.4.
    EXPECT_TRUE(PassUntil(1, [&] { return isFar(5.1f); }));
    EXPECT_TRUE(PassUntil(4, [&] { return !isFar(0.4f); }));

    auto& lost = Bring<Shadowling>("shadowling", {0, 1});
    lost.StartFollow(nullptr, 1);
    Pass(1);
    EXPECT_EQ(lost.Position(), Vec2(0, 1)) << "without a ship it stays";
}

TEST_F(ShadowThieves, LoseTheirShadowsToASkill) {
    auto& shadow = Bring<StolenShadow>("shadow", {0, 2});
    auto& half = Bring<Shadowling>("shadowling", {0.1f, 2});
    // A bare object with the tag, layer and collider of a skill is enough here; both parts lie
    // within reach of it, and both must be counted.
    Object& skill = Object::Create("skill");
    skill.SetPosition({0, 2});
    skill.tag = Tag::skill;
    skill.layer = Layers::Named("Skill");
    skill.Add<CircleCollider>();
    Pass(0.1);
    EXPECT_FALSE(shadow.IsActive());
    EXPECT_FALSE(half.IsActive());
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 2);
}

}  // namespace game
