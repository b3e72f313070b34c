#pragma once
// The gift of a map for who wins it the first time: how far a lost run was from it.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Slider;
}

namespace game {

struct DataSubmitScore;

class PanelGiftBox_StoryMode final : public Component {
    COMPONENT(PanelGiftBox_StoryMode, Component)

  public:
    void Install(const DataSubmitScore& result);
    Routine Show();

  private:
    Ref<Slider> bar;
    float end = 0;  // how full the run made it
};

}  // namespace game
