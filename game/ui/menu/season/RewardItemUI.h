#pragma once
// One reward on its plinth beside the road of a season. What can be taken floats in its light; what belongs
// to a pass that nobody has bought stands under glass. Its template is ui/menu/season/gift.

#include "engine/scene/Component.h"
#include "game/player/progress/missions/SeasonRewards.h"

namespace engine {
class Animator;
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardItemUI final : public Component {
    COMPONENT(RewardItemUI, Component)

  public:
    void SetData(const SeasonReward& itsReward);
    const SeasonReward& Reward() const { return reward; }
    void Unlock();  // its glass has just been lifted

    Ref<Button> button;

  private:
    Ref<ImageView> image;
    Ref<Label> quantity;
    Ref<Object> jar, claimed, thing;
    Ref<Animator> anim;
    SeasonReward reward;
    bool isClosed = false, isUnlocked = false;  // the second: since it was shown last
};

}  // namespace game
