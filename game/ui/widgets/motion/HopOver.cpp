/*
 * Moves a pooled picture along an arc between two places and gives it back to the pool at the end.
 * Both places are turned into canvas coordinates once, at the start, so a target that moves
 * meanwhile isn't followed.
 */
#include "game/ui/widgets/motion/HopOver.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageView.h"
#include "game/core/Names.h"

namespace game {

Routine HopOver(const Picture* who, Vec2 from, Vec2 to, const Object& on, float seconds, float size) {
    Object& screen = on.FindAbove<Canvas>()->GetObject();
    const Affine toCanvas = screen.Place().Inverse();
    const Vec2 start = toCanvas * from, end = toCanvas * to;
    const Ref<Box> hopper =
        &Pool::Named(PoolName::ui).Take(Template::Load("ui/widgets/hopper"), from, 0, &screen).Get<Box>();
    hopper->GetObject().Get<ImageView>().Show(who);
    const float height = 90 + std::abs(end.y - start.y) * 0.12f;
    const auto fly = [=](double share) {
        const auto t = static_cast<float>(share);
        // The factor 4t(1 - t) is 0 at both ends and 1 halfway, so height is the peak above the
        // straight line: 102 where the ends differ by 100 in y.
        hopper->SetOffset(Lerp(start, end, t) + Vec2(0, 4 * t * (1 - t) * height));
        hopper->GetObject().SetLocalScale(Lerp(size, 0.75f, t));
    };
    // Sets place and size before the count takes its first step.
    fly(0);
    co_await Count(hopper.Get(), 0, 1, seconds, fly).Ease(Ease::InOutQuad).RealTime();
    hopper->GetObject().Return();
}

}  // namespace game
