#pragma once
// Many eggs at once: they lie in their nests side by side and burst one after the other. The best one waits
// for the last, and opens alone, like each pet of four or five stars. Its template is ui/menu/eggs/together.

#include "engine/scene/Template.h"
#include "game/ui/popups/RewardDetailPanelController.h"

namespace game {

class HatchTogether final : public Celebration {
    COMPONENT(HatchTogether, Celebration)

  public:
    static constexpr size_t most = 10;  // nests
    static bool CanShow(const std::vector<WSRewardData>& rewards);
    static Routine Show(std::vector<WSRewardData> pets);

    void Init(std::vector<PresentedReward> pets);  // the best first
    void OnReturned() override;

  protected:
    bool IsUnderWay() const override { return !isDone; }
    std::vector<FlyingGoods> Goods() const override;
    void FadeAway() override;

  private:
    Routine Hatch();
    void Lay(size_t egg);
    void Play(size_t egg, const char* clip);

    std::vector<PresentedReward> hatching;
    bool isDone = false;

    TemplateRef nest;
    Ref<Object> nests;
    Ref<Label> title;
};

}  // namespace game
