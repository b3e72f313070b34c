/*
 * Takes sparks from the pool, gives each a routine of its own and waits for all of them. A flight
 * goes out, pauses, goes home and returns its spark before it plays the sound and punches the
 * target's scale.
 */
#include "game/ui/widgets/motion/Sparks.h"

#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"

namespace game {

static Routine Fly(Ref<Box> spark, Vec2 out, Vec2 home, Ref<Object> to) {
    co_await SlideBy(*spark, out, 0.3f).Ease(Ease::OutCubic);
    // The random pause spreads the arrivals, so that sounds and punches don't all fall together.
    co_await Seconds(Chance().Between(0.0f, 0.15f));
    co_await SlideTo(*spark, home, 0.4f).Ease(Ease::InCubic);
    spark->GetObject().Return();
    AudioManager::PlaySound("soundProgress");
    PunchScale(*to, {0.12f, 0.12f}, 0.25f, 2);
}

Routine FlySparks(TemplateRef spark, Vec2 from, Ref<Object> to, int count) {
    Object& screen = to->FindAbove<Canvas>()->GetObject();
    const Affine toCanvas = screen.Place().Inverse();
    std::vector<Routine> flights;
    for (int i = 0; i < count; ++i) {
        auto& one = Pool::Named(PoolName::ui).Take(spark, from, 0, &screen).Get<Box>();
        one.SetOffset(toCanvas * from);
        // Even steps round a circle: 7 sparks stand about 51 degrees apart. A count of 0 never
        // gets to the division.
        const float angle = 360.0f / static_cast<float>(count) * static_cast<float>(i);
        const Vec2 out = Direction(angle) * Chance().Between(70, 120);
        // Home is worked out once, before the flight; a target that moves later isn't followed.
        flights.push_back(Fly(&one, out, toCanvas * to->Position(), to));
    }
    co_await All(std::move(flights));
}

}  // namespace game
