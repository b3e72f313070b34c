// The page of the furniture scene that tries the smaller things: bars that count, countdowns, and a long list
// that can be pulled down.

#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/RowList.h"
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"
#include "game/ui/widgets/bars/ProgressBarController.h"
#include "game/ui/widgets/bars/SliderBarController.h"
#include "game/ui/widgets/bars/UILabelSlider.h"
#include "game/ui/widgets/bars/UIProgressBarMilestone.h"
#include "game/ui/widgets/clocks/ClockController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/clocks/UITimer.h"
#include "game/waiting/widgets/UICanvasDragObject.h"

namespace game {

// Somebody in the list.
class SampleGuest : public Component {
    COMPONENT(SampleGuest, Component)

  public:
    // Fills a row from its index and the number of visits alone, so the same row can be filled
    // again after each refresh.
    void Show(size_t rank, int visits) {
        static constexpr const char* friends[] = {"pets/emberfox", "pets/frillotl", "pets/leafhog"};
        static constexpr const char* names[] = {"Marmalade", "Captain Featherstonehaugh", "Bo"};
        // Since 7 leaves 1 when divided by 3, this goes 0, 1, 2, 0 and picks portrait and name
        // together.
        const size_t kind = rank * 7 % 3;
        place->SetText(Format("{0:N0}", rank + 1));
        portrait->Show(friends[kind]);
        words->SetText(names[kind]);
        // Between 0 and 99. Rank 3 gives 111, so 11; after one visit it is 124, so 24.
        const float points = static_cast<float>((rank * 37 + static_cast<size_t>(visits) * 13) % 100);
        bar->Init(0, 100);
        bar->UpdateValue(points);
        portraitButton->longPressed.Set(this, [this] { UICanvasDragObject::PickUp(*portrait); });
        // Takes a copy of points, so further taps aim at the same value, 36 for a row that began
        // with 11, rather than adding 25 each time.
        visit->tapped.Set(this, [this, points] { bar->SetValue(points + 25, true); });
    }

  private:
    Ref<Label> place, words;
    Ref<ImageView> portrait;
    Ref<Button> portraitButton, visit;
    Ref<ProgressBarController> bar;
};
DESCRIBE(SampleGuest) { AUTHORED(place, words, portrait, portraitButton, visit, bar); }

class SampleWidgets : public Component {
    COMPONENT(SampleWidgets, Component)

  public:
    void OnStarted() override {
        volume->Show(70);
        more->tapped.Add(this, [this] { Score(points + 9); });
        // Reads visits when a row is filled, not when this is set up, which is how a refresh gets
        // new numbers.
        list->Show(1000, [this](Object& row, size_t i) { row.Get<SampleGuest>().Show(i, visits); }, 0.05f);
        refresh->onRefreshTriggered.Add(this, [this] {
            After(1.5f, [this] {
                // Must come before the list is refreshed, or the rows would show the old points
                // again.
                ++visits;
                list->Refresh();
                refresh->FinishRefresh();
            });
        });
    }
    void OnEnabled() override {
        // 3.52 days are 3 days, 12 hours, 28 minutes and 48 seconds, counted anew each time the
        // page is enabled.
        untilParty->Load(Clock::Local() + TimeSpan::Days(3.52));
        milestones->Install({10, 20, 40});
        Score(12);
        StartRoutine(Tick());
    }

  private:
    Routine Tick() {
        co_await NextFrame();  // all on the page is there now
        for (int second = 0;; ++second) {
            // True in round 0, so the countdown starts at once, then again in rounds 25, 50 and so
            // on, about a second apiece.
            if (second % 25 == 0) timer->ShowCountdown(20);
            clock->Tick();
            co_await Seconds(1);
        }
    }
    // From 12, taps lead to 21, 30 and 39; the next would be 48, which is past the last milestone
    // of 40, so it starts over at 0 with the milestones installed afresh. Exactly 40 would still
    // count.
    void Score(float to) {
        points = to > 40 ? 0 : to;
        if (points == 0) milestones->Install({10, 20, 40});
        milestones->SetProgress(points);
        patrol->SetValueForAnimation(points, 40, 0.4f, true);
    }

    Ref<ClockController> clock;
    Ref<ClockTicker> untilParty;
    Ref<UITimer> timer;
    Ref<UIProgressBarMilestone> milestones;
    Ref<SliderBarController> patrol;
    Ref<UILabelSlider> volume;
    Ref<Button> more;
    Ref<RowList> list;
    Ref<ScrollRectDragToRefreshController> refresh;
    float points = 0;
    int visits = 0;
};
DESCRIBE(SampleWidgets) {
    AUTHORED(clock, untilParty, timer, milestones, patrol, volume, more, list, refresh);
}

}  // namespace game
