#pragma once
// A place for one pet on a land of the treasure hunt: a pad of light in the element that it asks for, with
// the stars that the pet needs, or the pet that stands on it. Its template is ui/menu/expeditions/place.

#include "engine/scene/Component.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class SelectedDroneCell final : public Component {
    COMPONENT(SelectedDroneCell, Component)

  public:
    void ShowWish(const HuntRequirementData& wish);
    void ShowPet(const LightweightDroneInfo& pet);
    void SetPointerBorderEnabled(bool on);  // the next pet comes here
    void HopFrom(Vec2 place) const;         // in the world, where its pet was until now
    Button& Tapped() const;

  private:
    Ref<ImageView> pad, emblem, pet;
    Ref<Object> wish, pointer, shadow;
    Ref<Label> stars;
};

}  // namespace game
