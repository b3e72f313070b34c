// Nobody has to fly alone: whoever comes to the title without ever having had a pet is joined by the two that
// wait there beside the ship.

#include "engine/scene/Component.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/pets/PetData.h"

namespace game {

class FirstCompanions final : public Component {
    COMPONENT(FirstCompanions, Component)

  public:
    void OnStarted() override { StartRoutine(Join()); }

  private:
    Routine Join() {
        co_await Until(GameStart::IsDone);
        PetData& pets = OwnPets();
        if (pets.currentIdCreated > 0) co_return;
        const auto left = pets.AddNewPet(petOnLeft), right = pets.AddNewPet(petOnRight);
        pets.SetCurrentPetOnLeft(left.get());
        pets.SetCurrentPetOnRight(right.get());
        left->isNew = right->isNew = false;  // they have been there all along
        DataManager::MarkChanged();
    }

    PetType petOnLeft{}, petOnRight{};
};
DESCRIBE(FirstCompanions) { AUTHORED(petOnLeft, petOnRight); }

}  // namespace game
