/*
 * Takes a text from its pool, puts it where it can be read, and starts its motions side by side: a
 * drift, a punch of its scale and a fade. The end of the fade returns the object.
 */
#include "game/combat/effects/FloatingText.h"

#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "game/combat/BattleArea.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"

namespace game {

DESCRIBE(FloatingText) { AUTHORED(text); }

// Where it can be read: not among the counters and the hearts, and not cut off at the sides.
static Vec2 Readable(Vec2 place) {
    constexpr Vec2 side{0.4f, 0}, counters{0, 1.2f}, hearts{0, 0.9f};
    const Rect view = BattleArea();
    // For a view from (-3, -5) to (3, 5), x stays within ±2.6 and y between -4.1 and 3.8. The view
    // must be larger than these margins, as clamp needs its bounds in order.
    const Vec2 least = view.min + side + hearts, most = view.max - side - counters;
    return {std::clamp(place.x, least.x, most.x), std::clamp(place.y, least.y, most.y)};
}

void FloatingText::Create(Vec2 position, std::string content, float seconds) {
    if (const Template* look = Template::Load("effects/floatingText"))
        Pool::Named(PoolName::floatingText)
            .Take(look, Readable(position))
            .Get<FloatingText>()
            .Show(std::move(content), seconds);
}

void FloatingText::Show(std::string content, float seconds) {
    text->SetText(std::move(content));
    // The fade of its last life has left it at 0.
    text->color.a = 1;
    const Vec2 drift{Chance().Between(-0.2f, 0.2f), Chance().Between(-0.02f, 0.01f)};
    Sequence({MoveBy(*this, drift, AtSpeed(0.3f)), MoveBy(*this, {drift.x > 0 ? 0.1f : -0.1f, -0.2f}, 1)});
    PunchScale(*this, {0.35f, 0.35f}, 0.25f, 2, 0.4f);
    // With seconds = 1 it fades from 1 to 1.6 and then goes back.
    FadeTo(*text, 0, 0.6f).Delay(seconds).Ease(Ease::InSine).Then(this, [this] { GetObject().Return(); });
}

}  // namespace game
