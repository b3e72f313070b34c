#pragma once
// The strip of advertising at the lower edge of the screen. A desktop has none: it never loads.

#include "engine/scene/World.h"

namespace platform {

class BannerAd : public engine::Module {
  public:
    explicit BannerAd(engine::World&) {}
    static BannerAd& Current() { return engine::World::Current().Get<BannerAd>(); }

    void Load() {}
    void Show(bool shown) { isShown = shown && isLoaded; }

    bool isLoaded = false, isShown = false;
};

}  // namespace platform
