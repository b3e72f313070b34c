#pragma once
// Who flew: the ship in its light, and the pets beside it, who have learnt something.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ModelLook;
class PetExperience;
struct DataSubmitScore;

class PanelCharacterController final : public Component {
    COMPONENT(PanelCharacterController, Component)

  public:
    void Install(const DataSubmitScore& result, bool showPets = true);
    void Shine(bool on) { rays->SetActive(on); }  // for who has won
    Routine Show();                               // ends with the first pet; the other bar fills on

  private:
    Ref<Object> rays;
    Ref<ModelLook> mount;
    Ref<PetExperience> petOnLeft, petOnRight;
};

}  // namespace game
