/*
 * Runs one routine that writes the time left once a second and makes the label throb near the end.
 * ShowCountdown stops the routine before it and calms the label, which puts back the scale and
 * colour noted in OnCreated.
 */
#include "game/ui/widgets/clocks/UITimer.h"

#include "engine/motion/Looks.h"
#include "engine/scene/World.h"

namespace game {

DESCRIBE(UITimer) { AUTHORED(textTime, aura, throb); }

void UITimer::OnCreated() {
    restScale = textTime->GetObject().LocalScale();
    restColor = textTime->color;
}

void UITimer::OnReturned() {
    OnFinishedCallBack.EndLife();
    On15sLeftCallBack.EndLife();
    TimeCounted = 0;
    if (aura) aura->SetActive(false);
    Calm();
}

void UITimer::ShowCountdown(float totalTime, std::string format) {
    if (!IsActive()) return;
    countdown.Stop();
    Calm();
    countdown = StartRoutine(CountDown(totalTime, std::move(format)));
}

Routine UITimer::CountDown(float totalTime, std::string format) {
    const FrameTime& time = World::Current().time;
    const double start = time.now;
    // Zero is shown too: a total of 3 shows 3, 2, 1 and 0, and finishes 4 seconds after the start.
    for (int passed = 0; totalTime - static_cast<float>(passed) >= 0;) {
        const float left = totalTime - static_cast<float>(passed);
        textTime->SetText(FormatOne(TimeSpan::Seconds(left), format));
        if (left < 16) {
            // Taken out before it is called: later seconds find it empty, and what a handler
            // subscribes meanwhile is kept.
            std::exchange(On15sLeftCallBack, {})();
            Throb();
        }
        ++passed;
        co_await Seconds(start + passed - time.now);  // so that late frames don't add up
        ++TimeCounted;
    }
    OnFinishedCallBack();
}

void UITimer::Throb() {
    Calm();
    ScaleTo(*textTime, restScale * throb, 0.25f).Ease(Ease::InOutQuart).PingPong(2);
    ColorTo(*textTime, {1, 0, 0}, 0.25f).Ease(Ease::InOutQuart).PingPong(2);
}

void UITimer::Calm() {
    // Tweens go first, or one still running would change the rest values again.
    KillTweens(textTime->GetObject());
    textTime->GetObject().SetLocalScale(restScale);
    textTime->color = restColor;
}

}  // namespace game
