/*
 * Checks a boss that appears as a series of forms while one clock holds the health and the
 * statistics. Damage to a form is taken from the clock, and beating one brings on the next until
 * seven have fallen. The tests wait until a given number of forms can be hurt, hit one, and read
 * the result from the clock or from the run's counters. Shots are watched through the clock's own
 * guns, found by name.
 */
#include "game/fight/bosses/mouseclock/MouseClock.h"

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/mouseclock/ClockForm.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class MouseClocks : public WrittenBosses {
  protected:
    IBossController& SendClock() {
        IBossController& clock = SendBoss("mouseclock");
        // EXPECT is used here because the fatal ASSERT macros need a function that returns void.
        EXPECT_TRUE(WaitForForms(1));
        return clock;
    }
    // A form that is still on its way can't be damaged, so the right number alone is not enough.
    bool WaitForForms(size_t count) {
        return PassUntil(20, [&] {
            const std::vector<ClockForm*> forms = All<ClockForm>();
            return forms.size() == count &&
                   std::ranges::all_of(forms, [](const ClockForm* form) { return form->canBeDamaged; });
        });
    }
    // Hits for twice a form's full health, more than it can hold, then gives the clock 0.1 s to
    // react.
    void Beat(ClockForm& form) {
        shot.valueDetail.damageBasic = form.maxHp * 2;
        shot.isInstalled = true;
        form.SetUpHit(shot, form.Position());
        Pass(0.1);
    }
    static ParticleEmitter& Gun(const IBossController& clock, const char* name) {
        return *clock.GetObject().FindDescendant(name)->FindBelow<ParticleEmitter>();
    }
};

TEST_F(MouseClocks, AreSevenThatShareOneHealthBar) {
    shot.style = IBulletInfo::BulletStyle::skill;
    for (int again = 0; again < 2; ++again) {
        IBossController& clock = SendClock();
        EXPECT_EQ(clock.hp, 700);
        EXPECT_EQ(run.enemyContainer.listEnemies.size(), 1u) << "who can't be seen is nobody's target";

        ClockForm& first = *All<ClockForm>().front();
        first.TakeDamage(nullptr, first.maxHp / 4);
        // A form holds 100 of the 700: a quarter of it is 25, which leaves 675.
        EXPECT_FLOAT_EQ(clock.hp, 675);
        Beat(first);
        EXPECT_EQ(Gun(clock, "splinters").Count(), 4u);
        float left = 600;
        // One form came first; these are the numbers present before each of the six further hits.
        // The clock falls from 600 to 0 in steps of 100, and may not be dying before the last of
        // them.
        for (const size_t forms : {2, 3, 4, 3, 2, 1}) {
            EXPECT_FLOAT_EQ(clock.hp, left);
            EXPECT_NE(clock.state, IEnemyController::State::die);
            ASSERT_TRUE(WaitForForms(forms));
            Beat(*All<ClockForm>().front());
            left -= 100;
        }
        EXPECT_EQ(clock.hp, 0);
        EXPECT_EQ(clock.state, IEnemyController::State::die);
        EXPECT_TRUE(All<ClockForm>().empty());
        Pass(4);
        EXPECT_FALSE(clock.IsActive());
        EXPECT_EQ(run.collectionInfo.numBossesKilled, again + 1);
        // The shot counts as a skill for all seven hits, yet the counters may rise by one per
        // clock.
        EXPECT_EQ(run.collectionInfo.numBossKilledUsingSpecialSkill, again + 1) << "one boss, not seven";
        EXPECT_EQ(run.collectionInfo.numKilledOfType[clock.typeEnemy], again + 1);
    }
}

TEST_F(MouseClocks, CanNotBeHurtOnTheirWay) {
    SendBoss("mouseclock");
    ASSERT_TRUE(PassUntil(5, [&] { return !All<ClockForm>().empty(); }));
    ClockForm& first = *All<ClockForm>().front();
    // There is no wait for the form to become vulnerable, so this hit comes too early and must
    // cost nothing.
    Beat(first);
    EXPECT_EQ(first.hp, first.maxHp);
}

TEST_F(MouseClocks, ShootFromWhereTheLowestMouseWas) {
    IBossController& clock = SendClock();
    std::vector<Vec2> places;
    ParticleEmitter &flash = Gun(clock, "flash"), &cogs = Gun(clock, "cogs");
    // The flash marks the place and the cogs must start from the latest mark, so a cog without an
    // earlier flash fails.
    flash.onBirth.Add(&clock, [&](const Particle& one) { places.push_back(flash.WorldPosition(one)); });
    cogs.onBirth.Add(&clock, [&](const Particle& one) {
        ASSERT_FALSE(places.empty());
        EXPECT_LT(Distance(cogs.WorldPosition(one), places.back()), 0.01f);
        const Vec2 way = run.ship->Position() - places.back();
        EXPECT_NEAR(AngleBetween(AngleOf(one.velocity), AngleOf(way)), 0, 0.5f);
    });
    Pass(12);
    EXPECT_GE(places.size(), 3u);
    for (const Vec2 place : places) EXPECT_LT(place.y, clock.Position().y - 1.2f);
}

TEST_F(MouseClocks, LoseTheirShotsToASkillAndArePoisonedOnce) {
    IBossController& clock = SendClock();
    ParticleEmitter& cogs = Gun(clock, "cogs");
    ASSERT_TRUE(PassUntil(10, [&] { return cogs.Count() > 0; }));
    IBulletInfo skill;
    skill.isInstalled = true;
    skill.style = IBulletInfo::BulletStyle::skill;
    // The skill hits a form, but the cogs in flight belong to the clock's gun; they must vanish at
    // once and count as three.
    All<ClockForm>().front()->SetUpHit(skill, {});
    EXPECT_EQ(cogs.Count(), 0u);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 3);

    // The poisoned form is beaten before the clock falls. The counter must stay at 0 until the
    // clock itself dies, and then show one.
    All<ClockForm>().front()->SetUpPoison(shot, 5, 1, nullptr);
    Beat(*All<ClockForm>().front());
    ASSERT_TRUE(WaitForForms(2));
    for (ClockForm* form : All<ClockForm>()) form->SetUpSlow(5, 20);
    EXPECT_EQ(run.collectionInfo.numMonstersPoisoned, 0);
    clock.TakeDamage(nullptr, clock.hp);
    clock.SetUpDie();
    Pass(4);
    EXPECT_EQ(run.collectionInfo.numMonstersPoisoned, 1);
}

}  // namespace game
