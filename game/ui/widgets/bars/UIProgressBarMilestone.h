#pragma once
// A bar with a mark at each of several points, which lights up as the points are reached: the score that a
// stage asks for each of its stars.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Template.h"
#include "game/ui/widgets/bars/UIProgressBarController.h"

namespace game {

class UIProgressBarMilestone : public UIProgressBarController {
    COMPONENT(UIProgressBarMilestone, UIProgressBarController)
  public:
    Event<> OnReachEndPoint;  // each time that progress is told which has come so far

    // In rising order; the last one is the end of the bar.
    void Install(std::vector<float> points);
    void SetProgress(float point);
    void ShowAura() { aura->SetActive(true); }

    void OnReturned() override;

  private:
    void Light(size_t index, bool on);

    TemplateRef mark;   // its child "lit" is shown once it is reached
    Ref<Object> marks;  // as long as the bar
    Ref<Object> aura;
    std::vector<float> mileStonePoint;
};

}  // namespace game
