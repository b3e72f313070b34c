/*
 * Lets a picture follow one finger from touch to release, then reports the place and destroys
 * itself.
 */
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

void Carried::By(const Touch& touch, const Picture* what, const Object& on, std::function<void(Vec2)> letGo) {
    // It hangs below the canvas, not below the object it was taken from, so it doesn't move along
    // with that one.
    Object& screen = on.FindAbove<Canvas>()->GetObject();
    Object& made = Template::Load("ui/menu/equipment/carried")->Create(&screen, touch.place);
    made.Get<ImageView>().Show(what);
    ScaleTo(made, 1.25f, 0.2f).Ease(Ease::OutBack).RealTime();
    auto& carried = made.Get<Carried>();
    carried.finger = touch.finger;
    carried.letGo = std::move(letGo);
}

void Carried::OnFrame() {
    // Already let go: this keeps letGo from being called again should another frame come before
    // the object is gone.
    if (finger < 0) return;
    const auto& fingers = World::Current().Get<Input>().Fingers();
    const auto found = std::ranges::find(fingers, finger, &Finger::index);
    if (found != fingers.end()) {
        const Vec2 place = Interface::PlaceOf(*found);
        // The offset is counted in the parent's space, hence the inverse.
        GetObject().Get<Box>().SetOffset(GetObject().Parent()->Place().Inverse() * place);
        if (!found->isUp) return;
        letGo(place);
    }
    finger = -1;
    GetObject().Destroy();
}

}  // namespace game
