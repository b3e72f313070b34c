// Every boss that designers have written, in all its poses and at each third of its health: it is never at a
// loss, can be beaten or put away in the middle of anything, leaves nothing behind and comes out of its pool
// as new. A boss joins by being there, in assets/templates/bosses.

#include "engine/base/Log.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/particles/Particles.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "tests/game/WrittenTemplates.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class EveryBoss : public WrittenBosses, public testing::WithParamInterface<std::string> {
  protected:
    LogCapture log;

    EveryBoss() { world.Get<Particles>(); }  // they draw their own chance from the world's, once
    ~EveryBoss() override {
        for (const LogCapture::Line& line : log.lines) ADD_FAILURE() << line.message;
    }

    // With the same chances, and the same frames between two physics steps, all fights begin alike.
    IBossController& SendAnew(float health) {
        while (world.time.frame % 6 != 0) world.Frame(false);
        world.random = Random(7);
        return SendBoss(GetParam().c_str(), health);
    }
    static Symbol PoseOf(const IBossController& boss) {
        return boss.GetObject().FindBelow<Animator>()->Playing();
    }
    std::string MomentOf(const IBossController& boss) const {
        size_t bullets = All<BulletController>().size();
        for (const ParticleEmitter* gun : All<ParticleEmitter>()) bullets += gun->Count();
        return Format("{0} {1:F1} {2:F1} {3}", PoseOf(boss).Text(), boss.Position().x, boss.Position().y,
                      bullets);
    }
    // How a fight goes in its first seconds: pose by pose, and how much flew through the air.
    struct Course {
        std::string poses;
        size_t bullets = 0;
    };
    Course Watch(const IBossController& boss) {
        Course course;
        for (int i = 0; i < 16; ++i) {
            Pass(0.5);
            const Vec2 at = boss.Position();
            course.poses +=
                Format("{0} at {1:F1} {2:F1}, {3:F1} large, {4} parts\n", PoseOf(boss).Text(), at.x, at.y,
                       boss.GetObject().LocalScale().x, All<IEnemyController>().size());
            course.bullets += All<BulletController>().size();
        }
        return course;
    }
    void ExpectNothingLeft(const std::string& after) {
        EXPECT_TRUE(run.enemyContainer.listEnemies.empty()) << after;
        EXPECT_TRUE(All<IEnemyController>().empty()) << after;
        EXPECT_TRUE(All<BulletController>().empty()) << after;
        EXPECT_FALSE(run.isBossDying) << after;
    }
};

TEST_P(EveryBoss, IsAsNewAfterAnyPose) {
    bool isBeaten = false;  // or only sent back
    for (const float health : {0.99f, 0.5f, 0.1f}) {
        IBossController* boss = &SendAnew(health);
        const Course first = Watch(*boss);
        std::set<std::string> met;
        std::string pose;
        const auto isInNewPose = [&, lasted = 0]() mutable {
            const std::string now(PoseOf(*boss).Text());
            lasted = now == pose ? lasted + 1 : 0;
            pose = now;
            return lasted > 12 && met.insert(pose).second;
        };
        while (PassUntil(45, isInNewPose)) {
            const std::string after = pose + " at " + std::to_string(health);
            isBeaten = !isBeaten;
            isBeaten ? boss->SetUpDie() : boss->DestroyEnemy();
            if (isBeaten)
                EXPECT_TRUE(BattleArea().Contains(boss->Position())) << "nobody sees it fall " << after;
            Pass(3);
            ExpectNothingLeft(after);
            boss = &SendAnew(health);
            const Course again = Watch(*boss);
            ASSERT_EQ(again.poses, first.poses) << after;
            ASSERT_NEAR(again.bullets, first.bullets, 1 + first.bullets / 20) << after;
        }
        boss->DestroyEnemy();
        Pass(0.1);
    }
}

TEST_P(EveryBoss, FightsUntilItFalls) {
    IBossController& boss = SendAnew(1);
    std::string before;
    int idle = 0;
    for (int half = 0; half < 150 && boss.state != IEnemyController::State::die; ++half) {
        Pass(0.5);
        boss.TakeDamage(nullptr, boss.maxHp / 140);
        if (boss.hp <= 0) boss.SetUpDie();
        const std::string now = MomentOf(boss);
        idle = now == before ? idle + 1 : 0;
        before = now;
        ASSERT_LT(idle, 24) << "nothing has happened for 12 seconds: " << now;
    }
    Pass(3);
    EXPECT_FALSE(boss.IsActive());
    EXPECT_EQ(run.collectionInfo.numBossesKilled, 1);
    ExpectNothingLeft("its fall");
}

// It dies in the middle of anything, and comes back.
TEST_P(EveryBoss, FightsOnAfterTheShipIsLost) {
    for (const float health : {0.99f, 0.1f}) {
        const IBossController& boss = SendAnew(health);
        for (int loss = 0; loss < 12; ++loss) {
            Pass(3.7);
            run.ship->GetObject().SetActive(false);
            Pass(loss % 3 == 0 ? 6 : 0.4);
            run.ship->GetObject().SetActive(true);
        }
        std::set<std::string> moments;
        for (int i = 0; i < 80; ++i) {
            Pass(0.5);
            moments.insert(MomentOf(boss));
        }
        EXPECT_GT(moments.size(), 5u) << "it does nothing any more at " << health;
        All<IBossController>().front()->DestroyEnemy();
        Pass(0.1);
    }
}

TEST_P(EveryBoss, StandsStillWhileTheGameIsPaused) {
    for (const float health : {0.99f, 0.1f}) {
        const IBossController& boss = SendAnew(health);
        for (int pause = 0; pause < 15; ++pause) {
            Pass(1.7);
            world.time.scale = 0;
            for (int frame = 0; frame < 4; ++frame) world.Frame(false);  // a clip that is over gives way
            const std::string before = MomentOf(boss);
            for (int frame = 0; frame < 200; ++frame) world.Frame(false);
            EXPECT_EQ(MomentOf(boss), before);
            world.time.scale = 1;
        }
        All<IBossController>().front()->DestroyEnemy();
        Pass(0.1);
    }
}

INSTANTIATE_TEST_SUITE_P(Written, EveryBoss, testing::ValuesIn(WrittenTemplates<IBossController>("bosses")),
                         [](const auto& boss) {
                             std::string name = boss.param;
                             std::ranges::replace(name, '/', '_');
                             return name;
                         });

}  // namespace game
