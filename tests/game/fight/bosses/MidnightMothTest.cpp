/*
 * Measures two attacks of a moth against its health: rings held back until their holes have been
 * visible for a while, and guns that stay silent at full health. Each case sends a new moth, lets
 * game time pass and counts particles below a gun found by name.
 */
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/combat/effects/EffectController.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class MidnightMoths : public WrittenBosses {
  protected:
    static size_t Shots(const IBossController& moth, const char* gun) {
        return moth.GetObject().FindDescendant(gun)->FindBelow<ParticleEmitter>()->Count();
    }
    size_t Holes() const {
        return static_cast<size_t>(std::ranges::count_if(
            All<EffectController>(), [](const auto* effect) { return effect->GetObject().name == "hole"; }));
    }
};

TEST_F(MidnightMoths, LetNothingOutOfAHoleThatCouldNotBeSeenBefore) {
    const struct {
        float health;
        size_t ring;
    } cases[] = {{1, 8}, {0.5f, 9}, {0.1f, 10}};
    for (const auto& [health, ring] : cases) {
        IBossController& moth = SendBoss("midnightmoth", health);
        ASSERT_TRUE(PassUntil(60, [&] { return Holes() > 0; }));
        EXPECT_EQ(Shots(moth, "rings"), 0u);
        // Counted from the first hole, no shot may be out at 0.9 s, and the whole ring must be out
        // at 1.05 s.
        Pass(0.9);
        EXPECT_EQ(Shots(moth, "rings"), 0u) << "a second to get away";
        Pass(0.15);
        EXPECT_EQ(Shots(moth, "rings"), ring) << "at " << health;
        moth.DestroyEnemy();
        EXPECT_EQ(Holes(), 0u);
    }
}

TEST_F(MidnightMoths, OpenTheEyesOnTheirWingsOnceTheyAreHurt) {
    for (const float health : {1.0f, 0.5f}) {
        const IBossController& moth = SendBoss("midnightmoth", health);
        // At full health the wait must run out its 60 seconds; at half health it must end early
        // with a shot.
        EXPECT_EQ(PassUntil(60, [&] { return Shots(moth, "glances") > 0; }), health < 1);
    }
}

}  // namespace game
