#pragma once
// A land of the treasure hunt, far away in the sky: who hunts there or may, how hard it is, and what can be
// done. A tap brings it near. Its template is ui/menu/expeditions/far-land.

#include "engine/scene/Component.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

namespace engine {
class ImageView;
class Label;
class Slider;
}  // namespace engine

namespace game {

class ClockTicker;
class HuntTeam;
class StarsHelper;

class TreasureHuntV2PanelRowController final : public Component {
    COMPONENT(TreasureHuntV2PanelRowController, Component)

  public:
    void SetData(const TreasureLandV2Data& land);
    void ShowLocked(int level);  // of the player, at which there is another land

    void OnFrame() override;

  private:
    Ref<ImageView> picture;
    Ref<Label> name, action;
    Ref<StarsHelper> stars;
    Ref<HuntTeam> team;
    Ref<Object> lock, bar, treasure, duration;
    Ref<Label> hours;
    Ref<Slider> progress;
    Ref<ClockTicker> timeLeft;
    DateTime end;
    TimeSpan length;
};

}  // namespace game
