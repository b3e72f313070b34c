#pragma once
// The strip of advertising at the lower edge of the screen. A desktop has none, but
// game/app/PretendedAds.h.

#include "platform/Ad.h"

namespace platform {

struct BannerAd final : Ad {
    explicit BannerAd(engine::World&) {}
    static BannerAd& Current() { return engine::World::Current().Get<BannerAd>(); }

    void Show(bool shown) {
        shown = shown && isLoaded;
        if (shown == isShown) return;
        isShown = shown;
        changed();
    }

    bool isShown = false;
    engine::Event<> changed;  // it came or went
};

}  // namespace platform
