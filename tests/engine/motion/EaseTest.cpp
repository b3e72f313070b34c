/*
 * Holds the functions that shape movement over time to known values: eases from 0 to 1, curves
 * through written keys, and smoothing that follows a target frame by frame. Eases and curves
 * depend on nothing but the time asked for. Smoothed also needs the velocity it left behind in the
 * last call, so the loops pass the same variable again and again.
 */
#include "engine/motion/Ease.h"

#include <gtest/gtest.h>

#include "engine/motion/Curve.h"
#include "engine/motion/Smooth.h"

namespace engine {
namespace {

TEST(EaseTest, EveryEaseStartsAtItsStartAndEndsAtItsEnd) {
    // Goes through the table of names, so an ease added there is tested as well.
    for (const auto& [name, value] : NamesOf(Ease{}).entries) {
        const Ease ease = static_cast<Ease>(value);
        EXPECT_EQ(Eased(ease, 0), 0) << name;
        EXPECT_EQ(Eased(ease, -1), 0) << name;
        EXPECT_EQ(Eased(ease, 1), 1) << name;
        EXPECT_EQ(Eased(ease, 2), 1) << name;
        // Hold stays at 0 until the very end and may jump. For the others 0.05 is just wide
        // enough: InCircle is still 1 - sqrt(1 - 0.999 * 0.999) = 0.955 shortly before its end.
        if (ease == Ease::Hold) continue;
        EXPECT_NEAR(Eased(ease, 0.001f), 0, 0.05f) << name << " jumps at its start";
        EXPECT_NEAR(Eased(ease, 0.999f), 1, 0.05f) << name << " jumps at its end";
    }
}

TEST(EaseTest, RunsAsItIsCalled) {
    // In and Out mirror each other, which helps when adding a row: InBounce at 0.25 is 1 -
    // OutBounce at 0.75, or 1 - 0.8999 = 0.1001.
    const struct {
        Ease ease;
        float at, done;
    } cases[] = {
        {Ease::Linear, 0.3f, 0.3f},
        {Ease::Smooth, 0.25f, 0.15625f},
        {Ease::Hold, 0.99f, 0},
        {Ease::InQuad, 0.5f, 0.25f},
        {Ease::OutQuad, 0.5f, 0.75f},
        {Ease::InOutQuad, 0.25f, 0.125f},
        {Ease::InCubic, 0.5f, 0.125f},
        {Ease::OutQuart, 0.5f, 0.9375f},
        {Ease::InQuint, 0.5f, 0.03125f},
        {Ease::InCircle, 0.6f, 0.2f},
        {Ease::OutSine, 0.5f, 0.70711f},
        {Ease::InOutSine, 0.5f, 0.5f},
        {Ease::InBack, 0.42f, -0.1f},
        {Ease::OutBack, 0.58f, 1.1f},
        {Ease::OutElastic, 0.15f, 1.354f},
        {Ease::Smoother, 0.25f, 0.06561f},
        {Ease::Fade, 0.25f, 0.10352f},
        {Ease::InOutCircle, 0.25f, 0.06699f},
        {Ease::InSwing, 0.5f, -0.125f},
        {Ease::OutSwing, 0.5f, 1.125f},
        {Ease::InOutSwing, 0.75f, 1.125f},
        {Ease::OutBounce, 0.25f, 0.5407f},
        {Ease::OutBounce, 0.5f, 0.7409f},
        {Ease::OutBounce, 0.75f, 0.8999f},
        {Ease::InBounce, 0.25f, 0.1001f},
    };
    for (const auto& [ease, at, done] : cases)
        EXPECT_NEAR(Eased(ease, at), done, 0.001f)
            << NamesOf(ease).NameOf(static_cast<int>(ease)) << " at " << at;
}

TEST(CurveTest, RunsThroughItsKeysAndNeverBeyondThem) {
    Curve curve;
    ASSERT_TRUE(ValueText<Curve>::FromText(curve, "0 0, 0.3 1.2, 1 1"));
    float highest = 0;
    // The middle key is the highest, so a curve that swings past its keys would show here.
    for (int i = 0; i <= 100; ++i) highest = std::max(highest, curve.At(i * 0.01f));
    EXPECT_FLOAT_EQ(curve.At(0.3f), 1.2f);
    EXPECT_FLOAT_EQ(highest, 1.2f);
    EXPECT_FLOAT_EQ(curve.At(-5), 0);
    EXPECT_FLOAT_EQ(curve.At(5), 1);

    Curve again;
    ASSERT_TRUE(ValueText<Curve>::FromText(again, ValueText<Curve>::ToText(curve)));
    EXPECT_FLOAT_EQ(again.At(0.17f), curve.At(0.17f));
}

TEST(CurveTest, KeepsItsValueWhenTheTextMeansNothing) {
    Curve curve = Curve::Through({{0, 2}, {1, 4}});
    for (const char* text : {"0", "0 a", "1 0, 0 1", "0 1 2 3 4", "0 nan", "0 1, ,"})
        EXPECT_FALSE(ValueText<Curve>::FromText(curve, text)) << text;
    EXPECT_FLOAT_EQ(curve.At(0.5f), 3);
}

TEST(SmoothTest, ArrivesWithoutOvershootAtAnyFrameRate) {
    for (const float delta : {0.005f, 1 / 60.0f, 0.1f, 1.0f}) {
        float value = 0, velocity = 0;
        // The bit above 0.3 keeps rounding from dropping the last step. A delta of 1 takes no step
        // here, hence the condition below. After one smoothing time 1 - 3 / e^2 = 0.594 of the way
        // is done, however it is divided.
        for (float time = delta; time < 0.301f; time += delta) {
            value = Smoothed(value, 10, velocity, 0.3f, unlimited, delta);
            EXPECT_LE(value, 10);
        }
        if (delta <= 0.1f) EXPECT_NEAR(value, 5.94f, 0.02f) << delta;
        for (int i = 0; i < 1000; ++i) value = Smoothed(value, 10, velocity, 0.3f, unlimited, delta);
        EXPECT_NEAR(value, 10, 1e-4f) << delta;
    }
}

TEST(SmoothTest, KeepsToItsTopSpeedAndTurnsTheShortWay) {
    Vec2 place, velocity;
    for (int i = 0; i < 60; ++i) {
        const Vec2 next = Smoothed(place, {100, 0}, velocity, 0.2f, 5, 1 / 60.0f);
        EXPECT_LE(Distance(place, next), 5 / 60.0f + 1e-4f);
        place = next;
    }
    EXPECT_GT(place.x, 4);
    float angle = 170, spin = 0;
    angle = SmoothedAngle(angle, -170, spin, 0.2f, unlimited, 0.1f);
    // From 170 to -170 it is 20 degrees by way of 190, and the result runs on past 180 instead of
    // wrapping.
    EXPECT_GT(angle, 170);
    EXPECT_LT(angle, 190);
    EXPECT_FLOAT_EQ(AngleTowards(170, -170, 5), 175);
    EXPECT_FLOAT_EQ(Towards(1.0f, 0.0f, 5), 0);
}

}  // namespace
}  // namespace engine
