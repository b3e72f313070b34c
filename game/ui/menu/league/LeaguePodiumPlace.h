#pragma once
// One of the three best of the league before the moon, alive with their pets. Its template is
// ui/menu/league/podium.

#include <functional>

#include "engine/scene/Component.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"

namespace engine {
class Label;
}

namespace game {

class FormationUiLoader;

class LeaguePodiumPlace final : public Component {
    COMPONENT(LeaguePodiumPlace, Component)

  public:
    std::function<void(const WSLeaderBoardItem&)> onTapped;

    void Show(const WSLeaderBoardItem& player);
    void ShowNobody();

    void OnCreated() override;

  private:
    WSLeaderBoardItem player;
    Ref<FormationUiLoader> squad;
    Ref<Label> name, point;
    Ref<Object> mine;     // the glow round the player
    Ref<Object> climbed;  // beside the medal of who has just flown up here
};

}  // namespace game
