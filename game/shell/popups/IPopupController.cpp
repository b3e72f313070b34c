/*
 * Carries a popup through one showing and makes it ready for the next. OnEnabled lets it swell in,
 * Close has PopupManager remove it and then tells onClose, and Leave makes it untouchable and
 * starts the fade that returns it to the pool.
 */
#include "game/shell/popups/IPopupController.h"

#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(IPopupController) {
    AUTHORED(panel, shade);
    OPERATIONS(Close);
}

void IPopupController::OnEnabled() {
    auto& group = GetObject().Get<Group>();
    // Leave switched both off in the showing before.
    group.usable = group.blocksTouches = true;
    group.opacity = 0;
    // In real time, so it also moves while the game's time stands still.
    ChangeTo(group, member<&Group::opacity>, 1.0f, 0.1f).RealTime();
    if (!backKey) backKey = BackKey::Does([this] { OnBackKey(); });
    if (!panel) return;
    panel->SetLocalScale(0.7f);
    ScaleTo(*panel, 1, 0.28f).Ease(Ease::OutBack).RealTime();
}

void IPopupController::SetButton(Button& button, const std::string& text, std::string_view otherwise) {
    button.GetObject().FindBelow<Label>()->SetText(text.empty() ? Texts::Of(otherwise) : text);
}

void IPopupController::Answer(const std::function<void()>& action, bool closes) {
    if (closing) return;
    const Spawned<IPopupController> thisTime =
        this;  // the action may close all popups, and open this one anew
    // A copy, since the action may close this popup and so clear the function it came from.
    if (const auto kept = action) Guarded("in the answer to a popup", kept);
    if (closes && thisTime) Close();
}

void IPopupController::Close() {
    if (closing || GetObject().IsIdle()) return;
    PopupManager::Instance().RemovePopupActive(*this);
    // Emptied before the call, so closing again from within it tells nobody twice.
    if (const auto told = std::exchange(onClose, {})) told();
}

Wait IPopupController::UntilClosed() {
    // Bound to this showing: the wait also ends if the popup has gone back and been opened anew.
    return Until([thisTime = Spawned<IPopupController>(this)] { return !thisTime || thisTime->IsClosing(); });
}

void IPopupController::Leave() {
    closing = true;
    backKey = {};
    auto& group = GetObject().Get<Group>();
    group.usable = group.blocksTouches = false;
    FadeAway();
}

void IPopupController::FadeAway() {
    ChangeTo(GetObject().Get<Group>(), member<&Group::opacity>, 0.0f, 0.12f).RealTime().Then([this] {
        GetObject().Return();
    });
    if (panel) ScaleTo(*panel, 0.9f, 0.12f).Ease(Ease::InQuad).RealTime();
}

void IPopupController::OnReturned() {
    // The next showing must not tell whoever opened this one.
    onClose = {};
    closing = false;
    backKey = {};
}

}  // namespace game
