#pragma once
// A squad in the menu, as it flies: a ship with a pet at each side. Home shows the three of the player; its
// template is ui/menu/home/squad.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/player/save/Squads.h"

namespace game {

class ModelLook;
struct WSLeaderBoardItem;

class FormationUiLoader final : public Component {
    COMPONENT(FormationUiLoader, Component)

  public:
    Event<> onShipTapped, onPetTapped;

    // Empty places ask for somebody when the player can choose who flies there.
    void Load(const SquadMembers& squad, bool canChoose = false);
    void Load(const WSLeaderBoardItem& player);  // as a board knows them

    void OnCreated() override;

  private:
    Ref<ModelLook> ship, leftPet, rightPet;
};

}  // namespace game
