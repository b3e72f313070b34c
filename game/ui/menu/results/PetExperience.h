#pragma once
// One of the pets that flew along: what it learnt in the run fills its bar, through as many levels as that
// was worth.

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/player/progress/runs/CollectionInfo.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class ModelLook;
struct PetDetail;

class PetExperience final : public Component {
    COMPONENT(PetExperience, Component)

  public:
    // Null for nobody, who is not shown.
    void Install(const PetDetail* pet, const CollectionInfo::PetBefore& before);
    Routine Fill();

  private:
    Routine FillTo(float share);
    void ShowLevel(int level) const;

    Ref<ModelLook> pet;
    Ref<Slider> bar;
    Ref<Label> txtLevel;
    Ref<Object> panelLevelUp;
    int lastLevel = 1, level = 1;
    float target = 0;  // of the bar, at its last level
};

}  // namespace game
