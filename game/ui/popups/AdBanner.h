#pragma once
// Stands where the strip of advertising would be, at the lower edge of the screen, for who plays at a
// desktop. A tap counts as one on the ad.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class AdBanner final : public Component {
    COMPONENT(AdBanner, Component)

  public:
    static void Begin();  // from now on it comes and goes with platform::BannerAd

    void OnCreated() override;

  private:
    Ref<Object> view;
};

}  // namespace game
