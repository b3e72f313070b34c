#pragma once
// Pull to refresh: whoever pulls a list down far enough and lets go has it loaded again. A sign grows in the
// gap above the list and is at work until the screen says that the answer has come, or none will. It stands
// beside the scroll view.

#include "engine/base/Event.h"
#include "engine/motion/Animator.h"
#include "engine/ui/ScrollView.h"
#include "game/Game.h"

namespace game {

class ScrollRectDragToRefreshController : public Component {
    COMPONENT(ScrollRectDragToRefreshController, Component)
  public:
    Event<> onRefreshTriggered;

    void FinishRefresh();
    bool IsRefreshing() const { return isRefreshing; }

    void OnCreated() override;
    void OnEnabled() override { ShowIndicator(); }
    void OnDisabled() override { FinishRefresh(); }  // whoever comes back finds the list as it is
    void OnReturned() override { onRefreshTriggered.EndLife(); }

  private:
    ScrollView& View() const { return GetObject().Get<ScrollView>(); }
    void ShowIndicator();

    Ref<Object> indicator;
    Ref<Animator> indicatorAnim;  // plays "Play" from when letting go would refresh, else "Idle"
    float preferedHeight = 110;   // design pixels that the list has to be pulled
    bool isRefreshing = false, isAnimating = false;
};

}  // namespace game
