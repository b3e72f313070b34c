#include "game/ui/menu/equipment/Carried.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(Carried) {}

static Object& Create(const Picture* what, Vec2 at, const Object& on) {
    Object& made =
        Template::Load("ui/menu/equipment/carried")->Create(&on.FindAbove<Canvas>()->GetObject(), at);
    made.Get<ImageView>().Show(what);
    return made;
}

void Carried::By(const Touch& touch, const Picture* what, const Object& on, std::function<void(Vec2)> letGo) {
    Object& made = Create(what, touch.place, on);
    ScaleTo(made, 1.25f, 0.2f).Ease(Ease::OutBack).RealTime();
    auto& carried = made.Get<Carried>();
    carried.finger = touch.finger;
    carried.letGo = std::move(letGo);
}

void Carried::OnFrame() {
    if (finger < 0) return;
    const auto& fingers = World::Current().Get<Input>().Fingers();
    const auto found = std::ranges::find(fingers, finger, &Finger::index);
    if (found != fingers.end()) {
        const Vec2 place = Interface::PlaceOf(*found);
        GetObject().Get<Box>().SetOffset(GetObject().Parent()->Place().Inverse() * place);
        if (!found->isUp) return;
        letGo(place);
    }
    finger = -1;
    GetObject().Destroy();
}

Routine Carried::Fly(const Picture* what, Vec2 from, Vec2 to, const Object& on, float seconds) {
    const Ref<Box> flier = &Create(what, from, on).Get<Box>();
    const Affine toCanvas = flier->GetObject().Parent()->Place().Inverse();
    const Vec2 start = toCanvas * from, end = toCanvas * to;
    const float height = 70 + std::abs(end.y - start.y) * 0.12f;
    co_await Count(flier.Get(), 0, 1, seconds,
                   [=](double share) {
                       const auto t = static_cast<float>(share);
                       flier->SetOffset(Lerp(start, end, t) + Vec2(0, 4 * t * (1 - t) * height));
                   })
        .Ease(Ease::InOutQuad)
        .RealTime();
    flier->GetObject().Destroy();
}

}  // namespace game
