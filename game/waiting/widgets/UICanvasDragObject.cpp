/*
 * Lets one picture follow one finger. PickUp finds the scene's layer, Carry picks the finger and
 * shows the picture, OnFrame moves it until that finger lifts or is gone, and Drop hides it. They
 * share the finger's index, where -1 means that nothing is carried.
 */
#include "game/waiting/widgets/UICanvasDragObject.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(UICanvasDragObject) { AUTHORED(picture); }

UICanvasDragObject* UICanvasDragObject::Instance() {
    return World::Current().Scene().FindBelow<UICanvasDragObject>();
}

void UICanvasDragObject::PickUp(const ImageView& shown) {
    if (UICanvasDragObject* layer = Instance()) layer->Carry(shown);
}

Vec2 UICanvasDragObject::GetPositionFromScreen(const Finger& at) const {
    return GetObject().Place().Inverse() * Interface::PlaceOf(at);
}

void UICanvasDragObject::Carry(const ImageView& shown) {
    const auto away = [&](const Finger& one) { return Distance(Interface::PlaceOf(one), shown.Position()); };
    const std::vector<Finger>& fingers = World::Current().Get<Input>().Fingers();
    // The caller does not say which finger holds the item, so the one closest to the image is
    // taken; with no finger down nothing is picked up.
    const auto nearest = std::ranges::min_element(fingers, {}, away);
    if (nearest == fingers.end()) return;
    finger = nearest->index;
    picture->Show(shown.Shown());
    picture->TakeNaturalSize();
    picture->GetObject().SetActive(true);
    picture->GetObject().SetLocalScale(0.6f);
    ScaleTo(*picture, 1, 0.2f).Ease(Ease::OutBack);
    // Places the picture at once; otherwise it would stay where the last drag left it until the
    // next frame.
    OnFrame();
}

void UICanvasDragObject::Drop() {
    finger = -1;
    if (picture) picture->GetObject().SetActive(false);
}

void UICanvasDragObject::OnFrame() {
    if (finger < 0) return;
    const std::vector<Finger>& fingers = World::Current().Get<Input>().Fingers();
    const auto holds = std::ranges::find(fingers, finger, &Finger::index);
    if (holds == fingers.end() || holds->isUp) return Drop();
    picture->GetObject().Get<Box>().SetOffset(GetPositionFromScreen(*holds));
}

}  // namespace game
