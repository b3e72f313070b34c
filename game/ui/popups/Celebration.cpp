/*
 * Keeps the clock of a celebration and leads it to its end. OnEnabled starts the clock, Pause
 * moves it on, and Finish sends the goods home before it closes.
 */
#include "game/ui/popups/Celebration.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/ui/cards/GoodsCounter.h"

namespace game {

DESCRIBE(Celebration) { AUTHORED(panelAnimator, submit); }

void Celebration::OnCreated() {
    submit->tapped.Add(this, &Celebration::Finish);
    shade->Get<Button>().tapped.Add(this, [this] {
        if (IsUnderWay()) Hurry();
    });
}

void Celebration::OnEnabled() {
    IPopupController::OnEnabled();
    moment = World::Current().time.realNow;
    isHurried = false;
}

void Celebration::OnReturned() {
    IPopupController::OnReturned();
    unseen.clear();
}

void Celebration::KeepBack(const FlyingGoods& goods) {
    unseen.push_back(GoodsCounter::KeepBack(goods.item, goods.amount));
}

bool Celebration::IsUnderWay() const { return panelAnimator->IsPlaying("Show"); }
void Celebration::Hurry() {
    isHurried = true;
    panelAnimator->SkipToEnd();
}

// However long frames take, the story keeps its time.
Routine Celebration::Pause(float seconds) {
    // Due times add up from OnEnabled: after pauses of 0.25 and 0.07 seconds the second ends at
    // 0.32, so a late frame shortens the next wait.
    moment += seconds;
    const auto isDue = [this] { return isHurried || World::Current().time.realNow >= moment; };
    if (!isDue()) co_await Until(isDue);
}

void Celebration::Finish() {
    if (IsClosing()) return;
    // While "Show" plays, a press just skips to its end; it takes another to close.
    if (IsUnderWay()) return Hurry();
    // Flights keep the amounts back anew, so they start before unseen lets go.
    FlyHome(Goods());
    unseen.clear();
    Close();
}

void Celebration::FadeAway() {
    auto& group = GetObject().Get<Group>();
    group.blocksTouches = true;
    panelAnimator->Play("Leave");
    FadeTo(group, 0, 0.25f).Delay(0.3f).RealTime().Then([this] { GetObject().Return(); });
}

}  // namespace game
