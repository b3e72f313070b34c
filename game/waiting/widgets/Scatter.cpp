/*
 * Gives copies of a small object a spin, size or place of their own. Spin and size are drawn each
 * time the object is enabled, the bubble's place and stay on each round of an endless routine.
 */
#include "game/waiting/widgets/Scatter.h"

#include "engine/motion/Tween.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Box.h"

namespace game {

DESCRIBE(RandomRotationOnEnable) { AUTHORED(rotation, speed); }
DESCRIBE(RandomScaleOnEnable) { AUTHORED(scale); }
DESCRIBE(RandomBubblePosition) { AUTHORED(leftBotPosition, rightTopPosition, delayRandom, randomLifeTime); }

namespace {
// That of what is only seen: it takes no numbers from what counts.
Random& Chance() { return World::Current().Get<Particles>().random; }
}  // namespace

void RandomRotationOnEnable::OnEnabled() { drawn = rotation.Draw(Chance()); }

void RandomRotationOnEnable::OnFrame() {
    // A draw of 20 at speed 1 turns it by 1 degree in a frame of 0.05 seconds.
    const float turned = drawn * speed * World::Current().time.delta;
    GetObject().SetLocalAngle(GetObject().LocalAngle() + turned);
}

void RandomScaleOnEnable::OnEnabled() { GetObject().SetLocalScale(scale.Draw(Chance())); }

Routine RandomBubblePosition::ComeAndGo() {
    Object& bubble = GetObject();
    for (;;) {
        // At scale zero the move to the next place is not seen; the bubble grows only once it is
        // there.
        bubble.SetLocalScale(0);
        co_await Seconds(delayRandom);
        const Vec2 place{Chance().Between(leftBotPosition.x, rightTopPosition.x),
                         Chance().Between(leftBotPosition.y, rightTopPosition.y)};
        if (Box* box = bubble.Find<Box>())
            box->SetOffset(place);
        else
            bubble.SetLocalPosition(place);
        // Not awaited, so the 0.3 seconds of growing count towards the stay drawn below.
        ScaleTo(bubble, 1, 0.3f).Ease(Ease::OutBack);
        co_await Seconds(randomLifeTime.Draw(Chance()));
        co_await ScaleTo(bubble, 0, 0.15f).Ease(Ease::InQuad);
    }
}

}  // namespace game
