#pragma once
// Lets a pet of the menu show how it shoots: its shots rise over its head now and then, as many at once as in
// a run.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
}

namespace game {

struct IPetInfo;

class PetShot final : public Component {
    COMPONENT(PetShot, Component)

  public:
    void Show(const IPetInfo* pet);  // null: none

  private:
    Routine Fire();

    std::vector<Ref<ImageView>> shots;
    float resting = 2.2f;  // seconds
    const IPetInfo* shown = nullptr;
    Routine firing;
};

}  // namespace game
