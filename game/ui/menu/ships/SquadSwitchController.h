#pragma once
// The flags below the ships: which of the player's squads is looked at. All rooms of the hangar have them and
// share the choice; whoever shows a squad listens to GameEvent::OnSwitchSquadUi.
//
//     const auto squad = DataHelper::GetSquadData(SquadSwitchController::Selected());

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Toggle;
}

namespace game {

class SquadSwitchController final : public Component {
    COMPONENT(SquadSwitchController, Component)

  public:
    static size_t Selected();  // from 0
    static void Select(size_t squad);

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }

  private:
    void Refresh();

    std::vector<Ref<Toggle>> flags;  // one for each
};

}  // namespace game
