// The boss of a new player's first run: what she does in each of her three acts, and what the lesson hears.

#include "game/fight/bosses/cloverhare/Leveret.h"
#include "game/fight/bosses/cloverhare/lesson/Boss07Tutorial_Controller.h"
#include "game/fight/bosses/cloverhare/lesson/Burrow.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class LessonHares : public WrittenBosses {
  protected:
    Boss07Tutorial_Controller& SendHare(float health = 1) {
        // The cast to a reference throws if the template holds another controller, so a wrong
        // template ends the test here.
        return dynamic_cast<Boss07Tutorial_Controller&>(SendBoss("cloverhare/lesson", health));
    }
    bool PassToAct(const Boss07Tutorial_Controller& hare, int act, double most = 30) {
        return PassUntil(most, [&] { return hare.currentPhase == act; });
    }
    // The places come in the order of All, and the ring test compares two such lists index by
    // index.
    std::vector<Vec2> Flock() const {
        std::vector<Vec2> places;
        for (const Leveret* one : All<Leveret>()) places.push_back(one->Position());
        return places;
    }
};

TEST_F(LessonHares, ThrowARingThatKeepsItsShape) {
    const Boss07Tutorial_Controller& hare = SendHare();
    ASSERT_TRUE(PassUntil(20, [&] { return All<Leveret>().size() == 10; }));
    EXPECT_LT(hare.Position().x, 0);
    Pass(0.6);
    const std::vector<Vec2> before = Flock();
    // The first leveret is the middle of the ring; the other nine stand 0.9 away from it.
    for (size_t i = 1; i < before.size(); ++i) {
        EXPECT_NEAR(Distance(before[i], before[0]), 0.9f, 0.01f);
        EXPECT_GT(before[i].x, 0) << "the ring is on the other side";
    }
    ASSERT_TRUE(PassUntil(3, [&] { return Flock()[0].y < before[0].y - 0.5f; }));
    // Offsets from the middle one are compared, not places, so the flight of the whole ring drops
    // out and only a change of shape shows.
    const std::vector<Vec2> flying = Flock();
    ASSERT_EQ(flying.size(), before.size());
    for (size_t i = 1; i < flying.size(); ++i)
        EXPECT_LT(Distance(flying[i] - flying[0], before[i] - before[0]), 0.02f);
}

TEST_F(LessonHares, GoOnWithTheirPlayAsTheyAreBeaten) {
    struct Course {
        float health;
        bool tossesFans;
    };
    for (const Course& how : {Course{0.5f, true}, Course{0.1f, false}}) {
        Boss07Tutorial_Controller& hare = SendHare(how.health);
        ASSERT_TRUE(PassToAct(hare, 1));
        ASSERT_TRUE(PassToAct(hare, 2));
        EXPECT_TRUE(All<Leveret>().empty()) << "only once the ring is gone";
        // At half health she must still be in her second act after 12 seconds; at a tenth she goes
        // on to the third by herself.
        EXPECT_EQ(PassToAct(hare, 3, 12), !how.tossesFans);
        if (how.tossesFans) {
            EXPECT_EQ(All<Burrow>().size(), 2u);
            // Takes her from 0.5 to 0.1 of her health, which lets the third act begin.
            hare.TakeDamage(nullptr, hare.maxHp * 0.4f);
            EXPECT_TRUE(PassToAct(hare, 3, 5));
        }
        hare.DestroyEnemy();
        Pass(0.1);
    }
}

TEST_F(LessonHares, FreeNobodyWhenABurrowIsShotDown) {
    SendHare(0.5f);
    run.ship->SetPosition({0, -30});
    ASSERT_TRUE(PassUntil(30, [&] { return All<Burrow>().size() == 2; }));
    Pass(0.1);
    const size_t before = All<Leveret>().size();
    for (Burrow* one : All<Burrow>()) one->SetUpDie();
    Pass(0.3);
    EXPECT_TRUE(All<Burrow>().empty());
    // Not an exact match, since leverets that were already out may leave in the meantime.
    EXPECT_LE(All<Leveret>().size(), before);
}

TEST_F(LessonHares, CantBeStoppedFromTheirSpellExceptByTheLesson) {
    Boss07Tutorial_Controller& hare = SendHare(0.1f);
    int casts = 0, ends = 0;
    hare.onSpellCast.Add([&] { ++casts; });
    hare.onBeaten.Add([&] { ++ends; });
    ASSERT_TRUE(PassToAct(hare, 3));
    shot.canPenetrated = true;
    shot.valueDetail.damageBasic = 1e6f;
    hare.SetUpHit(shot, hare.Position());
    // A hit of 1e6 takes nothing from her in the third act.
    EXPECT_NEAR(hare.RatioCurrentHp(), 0.1f, 0.01f);
    ASSERT_TRUE(PassUntil(20, [&] { return All<Burrow>().size() == 10; }));
    // The burrows of the spell withstand the same shot, unlike a direct SetUpDie in the test
    // above.
    for (Burrow* one : All<Burrow>()) one->SetUpHit(shot, one->Position());
    Pass(0.3);
    EXPECT_EQ(All<Burrow>().size(), 10u);
    ASSERT_TRUE(PassUntil(20, [&] { return All<Burrow>().empty(); }));
    // Ten burrows with ten each make 100; the lower bound leaves room for those that are gone by
    // now.
    EXPECT_GT(All<Leveret>().size(), 80u) << "ten of each";
    ASSERT_TRUE(PassUntil(6, [&] { return casts == 1; }));

    // Called directly, this ends her where a shot could not. The second call must not report her
    // beaten again.
    hare.SetUpDie();
    hare.SetUpDie();
    EXPECT_EQ(ends, 1);
    Pass(3);
    EXPECT_TRUE(All<IEnemyController>().empty());
    EXPECT_EQ(casts, 1);
}

TEST_F(LessonHares, WaitForTheirCueInALesson) {
    // Set before she is sent, so that she starts out in a lesson: she then stays in act 0 until
    // the routine below is started for her.
    run.plan.mode = GamePlayMode::Tutorial;
    Boss07Tutorial_Controller& hare = SendHare();
    Pass(8);
    EXPECT_EQ(hare.currentPhase, 0);
    hare.StartRoutine(hare.Tutorial_ControlRoutine());
    Pass(0.2);
    EXPECT_EQ(hare.currentPhase, 1);
}

// They would go on into the next scene.
TEST_F(LessonHares, MakeNoMoreLeveretsOnceTheyAreGone) {
    // She goes before any time has passed, so whatever she had begun to prepare is cut short.
    SendHare().DestroyEnemy();
    const TemplateRef leveret = Template::Load("bosses/cloverhare/leveret");
    // Taken right after she is gone; a second later the pool's count for this template must not
    // have grown.
    const size_t made = Pool::Named(PoolName::boss).Count(leveret);
    Pass(1);
    EXPECT_EQ(Pool::Named(PoolName::boss).Count(leveret), made);
    EXPECT_LT(made, 20u);
}

}  // namespace game
