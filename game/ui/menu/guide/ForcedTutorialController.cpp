/*
 * Lays a cover over the screen with a hole above one button, and passes presses and taps in the
 * hole on to it. ShowFocusOnRectTransform sets the target and waits until the cover is inactive; a
 * tap, a call to Hide or a target that has gone can bring that about. In between, OnFrame carries
 * the press over and OnLateFrame lets the hole follow the button.
 */
#include "game/ui/menu/guide/ForcedTutorialController.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(ForcedTutorialController) { AUTHORED(canvasGroup, focusedRect, darkness, pointer, hole); }

void ForcedTutorialController::OnCreated() {
    hole->tapped.Add(this, &ForcedTutorialController::OnFocusedRectClicked);
}

Routine ForcedTutorialController::ShowFocusOnRectTransform(Ref<Button> rect, Look look) {
    // Comes before the target changes, so a button that is still held down by the last focus gets
    // its release.
    Hide();
    target = rect;
    hideOnClick = look.hideOnClick;
    isAppearing = look.animated;
    darkness->SetActive(look.blocks);
    canvasGroup->opacity = look.animated ? 0.0f : 1.0f;
    GetObject().SetActive(true);
    FollowRect();
    if (isAppearing) {
        co_await FadeTo(*canvasGroup, 1, 0.5f);
        isAppearing = false;
    }
    co_await Until([this] { return !IsActive(); });
}

void ForcedTutorialController::Hide() {
    PassOnPress(false);
    GetObject().SetActive(false);
}

bool ForcedTutorialController::IsPointing() const {
    return IsActive() && target && target->IsActive() && target->IsUsable();
}

// ---- the hole

// As large as what is seen in it, wherever its pivot is; a finger finds small ones, too.
void ForcedTutorialController::FollowRect() {
    // Hiding also ends the routine that waits in ShowFocusOnRectTransform, so nobody is left
    // before a hole with nothing in it.
    if (!target || !target->IsActive()) return Hide();
    constexpr float edge = 34, smallest = 172;  // design pixels
    const Rect area = target->GetObject().Get<Box>().AreaIn(GetObject());
    focusedRect->SetOffset(area.Centre());
    // A button of 100 by 200 gets a hole of 172 by 234.
    focusedRect->SetExtra(
        {std::max(area.Size().x + edge, smallest), std::max(area.Size().y + edge, smallest)});
    // The hand comes from where there is room for it.
    const Rect screen = GetObject().Get<Box>().Area();
    pointer->SetLocalAngle(area.Centre().y < screen.min.y + 170 ? 165.0f : 0.0f);
    pointer->SetLocalScale({area.max.x > screen.max.x - 90 ? -1.0f : 1.0f, 1});
}

void ForcedTutorialController::OnFocusedRectClicked() {
    if (isAppearing || !target) return;
    // Both are copied first, since the action may start the next focus and replace them while it
    // runs.
    const Ref<Button> tapped = target;
    const auto act = onFocusOnRectClicked;
    if (hideOnClick) Hide();
    act ? act() : tapped->Tap();
}

void ForcedTutorialController::PassOnPress(bool isPressed) {
    // Only a change is passed on: a finger that rests for many frames gives one OnPress, and one
    // OnRelease when it leaves.
    if (std::exchange(isPressing, isPressed) == isPressed || !target) return;
    isPressed ? target->OnPress({}) : target->OnRelease({});
}

void ForcedTutorialController::OnFrame() {
    PassOnPress(hole->IsPressed() && !isAppearing);
    // Whoever touches the dark sees the hand again.
    const auto isInTheDark = [this](const Finger& finger) {
        return finger.isNew && darkness->IsActive() && !focusedRect->Contains(Interface::PlaceOf(finger));
    };
    if (std::ranges::any_of(World::Current().Get<Input>().Fingers(), isInTheDark))
        PunchScale(*focusedRect, {0.18f, 0.18f}, 0.35f, 2).RealTime();
}

}  // namespace game
