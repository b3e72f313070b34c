#pragma once
// The road of a season: from stop to stop it winds up to the last one, before the moon. A finger that pulls
// it down brings the next stops nearer. There are only as many as can be seen. Its template is
// ui/menu/season/road.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Box;
class Group;
class ScrollView;
}  // namespace engine

namespace game {

class RewardItemContainerUI;
class RewardItemUI;

class SeasonRoad final : public Component {
    COMPONENT(SeasonRoad, Component)

  public:
    Event<RewardItemUI&> onCollect;

    void Refresh();  // what lies there now
    // Walks to that stop, from 0; not animated: is there. It stands in front then.
    void GoTo(size_t level, bool animated);
    void PlayUnlockEffect();

    void OnCreated() override;
    void OnLateFrame() override;

  private:
    float Walked() const;  // stops that lie behind
    float Longest() const;
    void Arrange();
    RewardItemContainerUI& StopOf(int level) const;
    void ShowGoal(float away);

    Ref<ScrollView> scroll;
    Ref<Box> way;       // as long as all stops together
    Ref<Object> place;  // of the stops
    Ref<Group> goal;    // the last prize, seen from far away
    Ref<RewardItemUI> prize;
    TemplateRef stop;
    std::vector<Ref<RewardItemContainerUI>> stops;  // each stop has its own, by its level
    size_t levels = 0;
    float walked = -1, height = 0;  // as arranged
    std::optional<size_t> wanted;   // to go to once there is a layout
};

}  // namespace game
