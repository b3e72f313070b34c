/*
 * Opens popups, keeps the list of those that are open, and runs the toast and the covers. Dialogs,
 * messages and infos all go through Open, which takes an object from the pool, fills it by Init
 * and only then lists it in popupsActive. RemovePopupActive lets a single popup leave, while
 * UnActiveAllPopups returns the whole list at once. IsCalm and UntilCalm read that same list. The
 * two covers follow the holds taken on them.
 */
#include "game/shell/popups/PopupManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/motion/Looks.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupDialogController.h"
#include "game/shell/popups/PopupInfoController.h"
#include "game/shell/popups/PopupMessageController.h"

namespace game {

DESCRIBE(PopupManager) { AUTHORED(popups, overlayLoading, overlayBlockingTouch, toast); }

PopupManager& PopupManager::Instance() { return Lasting<PopupManager>("ui/popups"); }

void PopupManager::OnCreated() {
    overlayLoading->SetActive(false);
    overlayBlockingTouch->SetActive(false);
    toast->SetActive(false);
    Pool::Named(PoolName::popup).SetLasting(true);
}

// ---- opening and closing

void PopupManager::CreatePopupDialog(Dialog dialog) {
    Open<PopupDialogController>("ui/dialog", std::move(dialog));
}

Request<bool> PopupManager::Ask(Dialog dialog) {
    const Answer<bool> agreed;  // goes with the dialog, unless a button gives it
    // Replaces an onSubmit that the caller has set. The lambda keeps a copy of the answer that is
    // returned below, so the dialog's callback and the waiting routine share one result.
    dialog.onSubmit = [agreed] { agreed(true); };
    CreatePopupDialog(std::move(dialog));
    return agreed;
}

void PopupManager::CreatePopupMessage(std::string title, std::string message, std::string button,
                                      std::function<void()> onSubmit) {
    Open<PopupMessageController>("ui/message", std::move(title), std::move(message), std::move(button),
                                 std::move(onSubmit));
}

void PopupManager::CreatePopupMessageNoTitle(const std::string& description, const std::string& message,
                                             std::string button, std::function<void()> onSubmit) {
    CreatePopupMessage({}, "<color=#ffd964>" + description + "</color>\n" + message, std::move(button),
                       std::move(onSubmit));
}

PopupManager::Info PopupManager::CreatePopupInfo(const InfoBox& box) {
    // Joined only to see whether all five texts are empty. Then nothing is taken from the pool and
    // the caller gets an empty Info.
    if ((box.name + box.nameDescription + box.description + box.youHaveValue + box.note).empty()) return {};
    return &Open<PopupInfoController>("ui/popup-info", box);
}

void PopupManager::CreateToast(const std::string& text) {
    toast->FindBelow<Label>()->SetText(text);
    toast->SetActive(true);
    AudioManager::PlaySound("popupToast");
    // The routine of an earlier toast would otherwise go on and hide the new one: started 1.5
    // seconds before, it would begin to fade it after half a second.
    toasting.Stop();
    toasting = StartRoutine(ShowToast());
}

Routine PopupManager::ShowToast() {
    auto& group = toast->Get<Group>();
    auto& box = toast->Get<Box>();
    // A toast that was cut short may have left tweens behind, which would write the same opacity
    // and offset as the new ones.
    KillTweens(group);
    KillTweens(box);
    group.opacity = 0;
    FadeTo(group, 1, 0.2f).RealTime();
    constexpr float below = 70;  // where it comes from
    Count(&box, -below, 0, 0.5f, [&box](double y) { box.SetOffset({0, static_cast<float>(y)}); })
        .Ease(Ease::InOutQuad)
        .RealTime();
    // Fading in and sliding up run during these two seconds, as neither is awaited. With the fade
    // at the end a toast lasts about 2.5 seconds.
    co_await RealSeconds(2);
    co_await FadeTo(group, 0, 0.5f).RealTime();
    toast->SetActive(false);
}

Object& PopupManager::Take(std::string_view templatePath) {
    return Pool::Named(PoolName::popup)
        .Take(Template::Load(templatePath), popups->Position(), 0, popups.Get());
}

void PopupManager::AddPopupActive(IPopupController& popup) {
    ScreenOverlayCanvasManager::Instance().LowerAll();
    // Moves it behind the last child, and so above the popups that are already open.
    popup.GetObject().SetSiblingIndex(popups->ChildCount());
    popupsActive.push_back(&popup);
}

void PopupManager::RemovePopupActive(IPopupController& popup) {
    // Off the list before it leaves, so a celebration that is on its way out no longer keeps
    // IsCalm false.
    std::erase(popupsActive, &popup);
    popup.Leave();
}

void PopupManager::UnActiveAllPopups() {
    // The list is emptied before the first popup returns, so changes to popupsActive during the
    // loop cannot upset it. Entries whose popup is gone are skipped, and Leave is not called.
    for (const auto& popup : std::exchange(popupsActive, {}))
        if (popup) popup->GetObject().Return();
}

bool PopupManager::IsCalm() const {
    // An empty list is calm, and so are entries whose popup is gone.
    return std::ranges::none_of(popupsActive,
                                [](const auto& popup) { return popup && popup->IsCelebrating(); });
}

Routine PopupManager::UntilCalm() {
    if (!IsCalm()) co_await Until([this] { return IsCalm(); });
}

// ---- covers

void PopupManager::ShowCover(bool shown) {
    if (!overlayLoading) return;
    auto& group = overlayLoading->Get<Group>();
    // Ends a fade-out that is still under way, which would go on to switch off a cover that is
    // wanted again.
    KillTweens(group);
    if (shown) {
        overlayLoading->SetActive(true);
        group.opacity = 1;
    } else {
        FadeTo(group, 0, 0.25f).RealTime().Then(this, [this] { overlayLoading->SetActive(false); });
    }
}

Hold PopupManager::ShowPopupBlockingTouch(float timeOut) {
    // One timer serves all holds, and each call starts it anew: two calls with 10 seconds, 6
    // seconds apart, let go 16 seconds after the first.
    timeout.Stop();
    timeout = AfterReal(timeOut, [this] { blockingTouch.LetGo(); });
    return blockingTouch.Take();
}

}  // namespace game
