#pragma once
// A stop on the road of a season: a terrace with a lantern that says which level it is, three rewards, and
// lights that lead on to the next one. Its template is ui/menu/season/stop.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class Group;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardItemUI;

class RewardItemContainerUI final : public Component {
    COMPONENT(RewardItemContainerUI, Component)

  public:
    static constexpr size_t nobody = SIZE_MAX;

    Event<RewardItemUI&> onCollect;  // one of its rewards was tapped

    void SetReward(size_t itsLevel);  // from 0
    size_t Level() const { return level; }
    void PlayUnlockEffect();

    // As it is seen from so many stops away; the mist takes what is far.
    void SetHaze(float share);
    void ShowRewards(float opacity);
    // The lights lead along these places, seen from the stop.
    void LeadOn(const std::vector<Vec2>& lights);

    void OnCreated() override;

  private:
    Ref<ImageView> terrace, crook, lantern;
    Ref<Label> levelText;
    Ref<Group> rewards;
    std::vector<Ref<RewardItemUI>> gifts;  // free, premium, super premium
    std::vector<Ref<Box>> lights;
    size_t level = nobody;
};

}  // namespace game
