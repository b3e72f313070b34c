#pragma once
// How many hearts a ship has for its next star: its own come first, and those that fit any ship fill up the
// rest in a colour of their own.

#include "engine/scene/Component.h"
#include "game/core/Kinds.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct MountDetail;

class UIEstimateShipPartController final : public Component {
    COMPONENT(UIEstimateShipPartController, Component)

  public:
    // Up to where the bar is filled: by its own, and by both. Whatever is there can be seen.
    struct PercentUIModifierValue {
        float firstPercent = 0, secondPercent = 0;
    };
    static PercentUIModifierValue FillInProgressBar(int specific, int generic, int required);

    void SetIndicatorForShipPartRequirement(const MountDetail& ship, int genericValue);

    void OnCreated() override;

  private:
    Ref<ImageView> fillSpecific, fillGeneric, iconSpecific;
    Ref<Label> textFillBar, textSpecific, textGeneric;
    Ref<Button> specific, generic;  // each tells what it is
    MountType shown{};
};

}  // namespace game
