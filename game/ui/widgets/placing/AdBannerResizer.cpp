#include "game/ui/widgets/placing/AdBannerResizer.h"

#include "engine/ui/Canvas.h"
#include "platform/BannerAd.h"

namespace game {

DESCRIBE(AdBannerResizer) { AUTHORED(offsetTop, originTop, originBottom); }

void AdBannerResizer::OnCreated() {
    platform::BannerAd::Current().changed.Add(this, [this] { Fit(); });
}

void AdBannerResizer::Fit() {
    constexpr float heightOfBanner = 71.5f;
    const bool isShown = platform::BannerAd::Current().isShown;
    GetObject().Get<Canvas>().UpdateTopBottomAnchor(isShown ? offsetTop : originTop,
                                                    isShown ? heightOfBanner : originBottom);
}

}  // namespace game
