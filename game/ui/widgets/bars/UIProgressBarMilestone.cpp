/*
 * Spreads marks over a progress bar in proportion to their points and lights them as progress is
 * told. Install comes first: it sets the points that SetProgress measures against, fits the number
 * of marks to them and puts them out. Without points, SetProgress does nothing.
 */
#include "game/ui/widgets/bars/UIProgressBarMilestone.h"

#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"

namespace game {

DESCRIBE(UIProgressBarMilestone) { AUTHORED(mark, marks, aura); }

void UIProgressBarMilestone::OnReturned() {
    OnReachEndPoint.EndLife();
    aura->SetActive(false);
    Install({});
}

void UIProgressBarMilestone::Install(std::vector<float> points) {
    mileStonePoint = std::move(points);
    while (marks->ChildCount() > mileStonePoint.size()) marks->Child(marks->ChildCount() - 1).Return();
    while (marks->ChildCount() < mileStonePoint.size()) Pool::Named("widgets").Take(mark, {}, 0, marks.Get());
    for (size_t i = 0; i < mileStonePoint.size(); ++i) {
        // Points of 10, 20 and 40 put the marks at 0.25, 0.5 and 1. An end of 0 puts them at 1
        // instead of dividing by it.
        const float end = mileStonePoint.back(), along = end > 0 ? Clamp01(mileStonePoint[i] / end) : 1;
        marks->Child(i).Get<Box>().SetAnchors(Anchors::At(along, 0.5f));
        Light(i, false);
    }
    SetFillAmount(0);
}

void UIProgressBarMilestone::SetProgress(float point) {
    if (mileStonePoint.empty()) return;
    const float end = mileStonePoint.back();
    FillTo(end > 0 ? point / end : 1, 0.2f);
    // Marks are only lit here: progress that falls back puts none out until the next Install.
    for (size_t i = 0; i < mileStonePoint.size(); ++i)
        if (mileStonePoint[i] <= point) Light(i, true);
    if (point >= end) OnReachEndPoint();
}

void UIProgressBarMilestone::Light(size_t index, bool on) {
    Object& one = marks->Child(index);
    Object* lit = one.FindChild("lit");
    if (!lit || lit->IsSwitchedOn() == on) return;
    lit->SetActive(on);
    if (on) PunchScale(one, {0.5f, 0.5f}, 0.4f, 3);
}

}  // namespace game
