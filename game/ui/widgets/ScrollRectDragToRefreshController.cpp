/*
 * Starts a refresh when the list was pulled past its top by more than preferedHeight, and holds a
 * gap open until FinishRefresh.
 */
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"

namespace game {

DESCRIBE(ScrollRectDragToRefreshController) { AUTHORED(indicator, indicatorAnim, preferedHeight); }

void ScrollRectDragToRefreshController::OnCreated() {
    View().moved.Add(this, [this] { ShowIndicator(); });
    View().pulledPastEnd.Add(this, [this](Vec2 past) {
        if (!IsEnabled() || isRefreshing || past.y >= -preferedHeight) return;
        // Set before the event, so that a listener may call FinishRefresh right away.
        isRefreshing = true;
        View().room = preferedHeight;
        onRefreshTriggered();
    });
}

void ScrollRectDragToRefreshController::FinishRefresh() {
    if (!isRefreshing) return;
    isRefreshing = false;
    View().room = 0;
    ShowIndicator();
}

void ScrollRectDragToRefreshController::ShowIndicator() {
    constexpr float unseen = 20;  // a pull that may not be meant
    const float pulled = -View().Scrolled().y;
    // With a height of 110, a pull of 65 gives (65 - 20) / 90, a sign of half its size.
    const float share = (pulled - unseen) / std::max(preferedHeight - unseen, 1.0f);
    indicator->SetLocalScale(Clamp01(share));
    const bool works = isRefreshing || share >= 1;
    if (!IsActive() || std::exchange(isAnimating, works) == works) return;
    indicatorAnim->Trigger(works ? "Play" : "Idle");
}

}  // namespace game
