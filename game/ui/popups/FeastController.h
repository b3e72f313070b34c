#pragma once
// A festive table for several things that the player got at once: a letter or a box pours them onto it, and
// the best of them stands in the middle, in its light. Its template is ui/feast.

#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "game/ui/popups/RewardDetailPanelController.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

class FeastController final : public Celebration {
    COMPONENT(FeastController, Celebration)

  public:
    static constexpr size_t most = 11;  // that the table holds

    void Init(const std::vector<PresentedReward>& rewards, const HandedOver& by);  // the best first
    void OnReturned() override;

  protected:
    void Hurry() override;
    std::vector<FlyingGoods> Goods() const override;
    void FadeAway() override;

  private:
    Routine Serve(float after);
    void Pour(Object& thing, Vec2 to, float width);
    Vec2 PlaceOf(size_t thing) const;
    void ShowBringer(const HandedOver& by);

    std::vector<PresentedReward> served;
    std::vector<Tween> falling;

    TemplateRef thing;
    Ref<Object> goods, letterWay, letter, box;
    Ref<GradeLight> lights;
    Ref<Label> title;
};

}  // namespace game
