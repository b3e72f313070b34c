#pragma once
// A land of the older treasure hunt, to which one ship flies at a time: what can be done there now. Its
// template is waiting/hunts/land.

#include <functional>

#include "engine/scene/Component.h"
#include "game/player/progress/hunt/TreasureHuntData.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;

class TreasureHuntPanelRowController final : public Component {
    COMPONENT(TreasureHuntPanelRowController, Component)

  public:
    std::function<void(const std::string& landId)> onGo;
    std::function<void()> onOver;  // its ship is back

    void SetData(const TreasureLandData& land, int index);
    static const char* PictureOf(TreasureLandType type);

    void OnCreated() override;
    void OnFrame() override;

  private:
    Ref<ImageView> picture, imgSoulstone;
    Ref<Label> txtName, textGo;
    Ref<ClockTicker> txtCountdown;
    Ref<CurrencyCostItemUI> price;
    Ref<Button> go;
    Ref<Object> lock, treasure, badge;
    std::string landId;
};

}  // namespace game
