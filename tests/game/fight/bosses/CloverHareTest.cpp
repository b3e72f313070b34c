/*
 * Tests the clover hare's eggs, clovers, light and leverets. For eggs and flocks the whole boss is
 * sent and the test waits for her to act; lights and leverets are taken alone from their templates
 * and started by hand, so that their timing and paths can be measured from a known moment. Clovers
 * are particles of her gun's emitter, not objects, and are counted there.
 */
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/cloverhare/CharmLight.h"
#include "game/fight/bosses/cloverhare/CloverEgg.h"
#include "game/fight/bosses/cloverhare/Leveret.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class CloverHares : public WrittenBosses {
  protected:
    // Looks at the first gun only and gives 0 while there is none. A gun is expected to have its
    // emitter somewhere below it.
    size_t Clovers() const {
        const auto guns = All<IGunOfBossController>();
        return guns.empty() ? 0 : guns.front()->GetObject().FindBelow<ParticleEmitter>()->Count();
    }
    CharmLight& Shine(Vec2 from, Vec2 to, bool turns, float pace = 1) {
        auto& light = Pool::Named(PoolName::boss)
                          .Take(Template::Load("bosses/cloverhare/light"), {0, 0})
                          .Get<CharmLight>();
        light.Shine(from, to, turns, pace);
        return light;
    }
    static EdgeCollider& Ray(const CharmLight& light) {
        return light.GetObject().FindDescendant("ray")->Get<EdgeCollider>();
    }
    Leveret& Call(Vec2 place) { return Bring<Leveret>("cloverhare/leveret", place); }
};

TEST_F(CloverHares, LayNewEggsOnceTheLastIsGone) {
    SendBoss("cloverhare");
    // The second round shows that she lays seven more after the first seven are shot down.
    for (int again = 0; again < 2; ++again) {
        ASSERT_TRUE(PassUntil(40, [&] { return All<CloverEgg>().size() == 7; }));
        for (CloverEgg* one : All<CloverEgg>()) one->SetUpDie();
        Pass(0.2);
        EXPECT_TRUE(All<CloverEgg>().empty());
        EXPECT_EQ(Clovers(), 0u) << "those that are shot down don't burst";
    }
}

TEST_F(CloverHares, LetTheirEggsBurstIntoTenCloversEach) {
    SendBoss("cloverhare");
    run.ship->SetPosition({0, -30});  // nothing ends there
    // Waiting ends as soon as a clover is seen, while only the first egg has burst, hence ten and
    // not more.
    ASSERT_TRUE(PassUntil(200, [&] { return Clovers() > 0; }));
    EXPECT_EQ(Clovers(), 10u);
    const float warned = 0.8f, pause = 0.4f;
    EXPECT_EQ(All<CloverEgg>().size(), 7u) << "it is dying";
    Pass(0.2);
    EXPECT_EQ(All<CloverEgg>().size(), 6u);
    // The six that are left get 0.8 + 7 * 0.4 = 3.6 seconds to burst in their turn.
    EXPECT_TRUE(PassUntil(warned + 7 * pause, [&] { return All<CloverEgg>().empty(); }));
}

TEST_F(CloverHares, MarkTheWayOfTheirLight) {
    // Both times count from the call of Shine: when the ray comes out and when the light is over.
    // Pace divides them, so at pace 2 the 0.6 and 1.4 become 0.3 and 0.7.
    const struct {
        bool turns;
        float pace, out, over;
    } lights[] = {
        {false, 1, 0.6f, 1.4f}, {true, 1, 0.6f, 3.2f}, {false, 2, 0.3f, 0.7f}, {true, 2, 0.3f, 1.6f}};
    run.ship->SetPosition({0, -30});
    for (const auto& how : lights) {
        CharmLight& light = Shine({0, 2}, {1, -2}, how.turns, how.pace);
        // The light is looked at just before and after each change: the first one at 0.55, 0.7,
        // 1.3 and 1.6 seconds.
        Pass(how.out - 0.05f);
        EXPECT_FALSE(light.IsOut());
        EXPECT_FALSE(Ray(light).IsActive()) << "a mark strikes nobody";
        Pass(0.15f);
        EXPECT_TRUE(light.IsOut());
        Pass(how.over - how.out - 0.2f);
        EXPECT_TRUE(light.IsActive());
        Pass(0.3f);
        EXPECT_FALSE(light.IsActive());
    }
}

TEST_F(CloverHares, SwingTheirLightToTheSideOfTheShip) {
    for (const float side : {-1.0f, 1.0f}) {
        CharmLight& light = Shine({0, 2}, {0, -2}, true);
        // The ship moves after the light has started. In the second round it is still at -2 when
        // Shine is called, yet the ray must swing to +2, so the side can't be settled at the
        // start.
        run.ship->SetPosition({side * 2, -2});
        Pass(1.9);
        EXPECT_NEAR(Ray(light).to.x, 0, 0.01f);
        ASSERT_TRUE(PassUntil(1, [&] { return std::abs(Ray(light).to.x) > 3.1f; }));
        // A ray 12 long, turned by 15 degrees, ends 12 * sin(15) = 3.106 to the side, just past
        // the 3.1 waited for above.
        EXPECT_NEAR(Ray(light).to.x, side * 12 * std::sin(Radians(15)), 0.02f);
        Pass(1);
    }
}

TEST_F(CloverHares, LoseTheirLightToASkill) {
    CharmLight& light = Shine({0, 2}, {0, -2}, false);
    // After one second this light is out, which it is from 0.6 to 1.4.
    Pass(1);
    Send(R"(<object name="monster"><IMonsterController baseHp="1"/></object>)");
    Object& skill = Object::Create("skill");
    skill.tag = Tag::skill;
    skill.layer = Layers::Named("Skill");
    skill.Add<CircleCollider>();
    Pass(0.1);
    EXPECT_FALSE(light.IsActive());
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 1);
}

TEST_F(CloverHares, GetRidOfLeveretsThatMissed) {
    // At speed 5 the limits allow about 6 units down, 4 to either side and 15 up.
    const struct {
        Vec2 direction;
        double after;
    } flights[] = {{{0, -1}, 1.2}, {{1, 0}, 0.8}, {{-1, 0}, 0.8}, {{0, 1}, 3}};
    for (const auto& flight : flights) {
        Leveret& flung = Call({0, 0});
        flung.StartShoot(flight.direction, 5);
        EXPECT_TRUE(PassUntil(flight.after, [&] { return !flung.IsActive(); })) << flight.direction.y;
    }
}

TEST_F(CloverHares, SendLeveretsDownInADance) {
    for (const int side : {-1, 1}) {
        Leveret& one = Call({0, 2});
        one.StartMoveZigzag(side);
        float least = 0, most = 0;
        Pass(0.5);
        EXPECT_NEAR(one.Position().x, side, 0.1f);
        // Never true, so that the sway is followed for the whole 4 seconds.
        PassUntil(4, [&] {
            least = std::min(least, one.Position().x);
            most = std::max(most, one.Position().x);
            return false;
        });
        EXPECT_NEAR(least, -1, 0.01f);
        EXPECT_NEAR(most, 1, 0.01f);
        EXPECT_LT(one.Position().y, 0.6f);
        EXPECT_TRUE(PassUntil(20, [&] { return !one.IsActive(); }));
    }
}

TEST_F(CloverHares, LeveretsCountAsBullets) {
    for (const auto style : {IBulletInfo::BulletStyle::normal, IBulletInfo::BulletStyle::skill}) {
        Leveret& one = Call({0, 2});
        shot.style = style;
        shot.canPenetrated = true;
        shot.valueDetail.damageBasic = 1e6f;
        one.SetUpHit(shot, {0, 2});
        // The second hit finds it already dying and must not count again: four hits on two
        // leverets make 2.
        one.SetUpHit(shot, {0, 2});
        Pass(0.2);
        EXPECT_FALSE(one.IsActive());
    }
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 2);
    EXPECT_EQ(run.collectionInfo.numEnemiesKilled, 0);
}

// A flock comes only when the last one is gone, and she goes on after each of them.
TEST_F(CloverHares, NeverCallAFlockOnTopOfAnother) {
    SendBoss("cloverhare");
    size_t flocks = 0, before = 0;
    const bool cameOften = PassUntil(300, [&] {
        const size_t now = All<Leveret>().size();
        EXPECT_LE(now, 24u);
        // Adds one only on the step from none to some. A flock that came on top of another would
        // not be counted, but would push the number past 24.
        flocks += before == 0 && now > 0;
        before = now;
        return flocks == 4;
    });
    EXPECT_TRUE(cameOften) << flocks;
}

}  // namespace game
