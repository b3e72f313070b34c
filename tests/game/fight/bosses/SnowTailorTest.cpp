/*
 * Checks a tailor's blades and snowflakes by the headings and times of their particles, and his
 * claws as shields that take no harm. The headings are collected by a callback on a gun, one for
 * each instant of firing, so a whole fan counts as a single entry. The spin of the fan depends on
 * his health and the length of a row of blades on whether he is the easy kind. The claws share his
 * life: they stop catching shots when he falls and go when he is destroyed.
 */
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/snowtailor/Claw.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class SnowTailors : public WrittenBosses {
  protected:
    static ParticleEmitter& Gun(const IBossController& tailor, const char* name) {
        return *tailor.GetObject().FindDescendant(name)->FindBelow<ParticleEmitter>();
    }
    // Where the first shots of a gun fly, until there are that many; of those at once only the first.
    std::vector<float> Headings(const IBossController& tailor, const char* name, size_t count) {
        std::vector<float> headings;
        double last = -1;
        ParticleEmitter& gun = Gun(tailor, name);
        gun.onBirth.Add(&tailor, [&](const Particle& shot) {
            // The exchange stores the present time and returns the previous one. Further shots of
            // the same instant find them equal and are skipped; the start value of -1 lets the
            // first one through.
            if (std::exchange(last, world.time.now) != world.time.now)
                headings.push_back(AngleOf(shot.velocity));
        });
        PassUntil(60, [&] { return headings.size() >= count; });
        // The callback refers to locals of this method, so it must be off the gun before they end.
        // When time runs out, the list comes back shorter than asked.
        gun.onBirth.Remove(&tailor);
        return headings;
    }
};

TEST_F(SnowTailors, DropTheirShearsStraightDown) {
    const IBossController& tailor = SendBoss("snowtailor");
    // Straight down may be given as 180 or -180, hence the absolute value.
    for (const float heading : Headings(tailor, "blades", 6)) EXPECT_NEAR(std::abs(heading), 180, 0.1);
}

// To one side, not at all, and to the other.
TEST_F(SnowTailors, SpinTheirFanByTheirTemper) {
    const struct {
        float health, turn;
    } cases[] = {{0.99f, 10}, {0.5f, 0}, {0.1f, -10}};
    for (const auto& one : cases) {
        IBossController& tailor = SendBoss("snowtailor", one.health);
        const std::vector<float> headings = Headings(tailor, "snowflakes", 4);
        ASSERT_EQ(headings.size(), 4u);
        EXPECT_NEAR(std::abs(headings[0]), 180, 0.1) << "it begins straight down";
        // Compares neighbours, not the start, so the turn must be the same at each step: three
        // steps of 10, 0 or -10 degrees.
        for (size_t i = 1; i < 4; ++i)
            EXPECT_NEAR(AngleBetween(headings[i - 1], headings[i]), one.turn, 0.1) << "at " << one.health;
        // The tailor himself is tilted while he spins. SetUpDie has to set him upright at once,
        // and the spin may not go on while he falls.
        EXPECT_NE(tailor.GetObject().Angle(), 0);
        tailor.SetUpDie();
        EXPECT_EQ(tailor.GetObject().Angle(), 0) << "everybody sees him fall";
        Pass(0.5);
        EXPECT_EQ(tailor.GetObject().Angle(), 0);
        Pass(3);
    }
}

TEST_F(SnowTailors, DropOnlyAFewWhileTheyAreEasy) {
    for (const bool isEasy : {false, true}) {
        const IBossController& tailor = SendBoss(isEasy ? "snowtailor/easy" : "snowtailor");
        size_t mostInARow = 0, row = 0;
        double last = -9;
        Gun(tailor, "blades").onBirth.Add(&tailor, [&](const Particle&) {
            // Blades less than a second apart belong to one row, and a longer gap starts again at
            // 1. The start value of -9 makes the first blade open a row.
            row = world.time.now - last < 1 ? row + 1 : 1;  // there is a rest after each attack
            last = world.time.now;
            mostInARow = std::max(mostInARow, row);
        });
        Pass(90);
        if (isEasy) {
            EXPECT_GE(mostInARow, 3u);
            EXPECT_LE(mostInARow, 5u);
        } else
            EXPECT_GT(mostInARow, 5u);
        // The tailor is held as const here, so he is looked up again to be destroyed before the
        // other kind comes.
        All<IBossController>().front()->DestroyEnemy();
    }
}

TEST_F(SnowTailors, HideBehindTheirClaws) {
    shot.valueDetail.timeSlow = shot.valueDetail.timePoison = 5;
    // With a chance of 100, a claw that let these effects through would be slowed and poisoned by
    // the first hit.
    shot.valueDetail.slowChance = shot.valueDetail.poisonChance = 100;
    for (int again = 0; again < 2; ++again) {
        IBossController& tailor = SendBoss("snowtailor");
        Pass(2);
        ASSERT_EQ(All<Claw>().size(), 2u);
        // The two claws are on the field but not in the list, which holds the tailor alone.
        EXPECT_EQ(run.enemyContainer.listEnemies.size(), 1u) << "nobody aims at a shield";
        for (Claw* claw : All<Claw>()) {
            for (const auto style : {IBulletInfo::BulletStyle::normal, IBulletInfo::BulletStyle::skill}) {
                shot.style = style;
                claw->SetUpHit(shot, claw->Position());
            }
            EXPECT_EQ(claw->hp, claw->maxHp);
            EXPECT_FALSE(claw->IsSlow() || claw->IsPoisoned());
            EXPECT_TRUE(claw->IsActive());
        }
        tailor.SetUpDie();
        // Claws still present while he falls must already be on layer 0; DestroyEnemy below then
        // has to remove them at once.
        for (const Claw* claw : All<Claw>())
            EXPECT_EQ(claw->GetObject().layer, 0) << "no shot ends on them any more";
        tailor.DestroyEnemy();
        EXPECT_TRUE(All<Claw>().empty());
    }
}

}  // namespace game
