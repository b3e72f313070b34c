/*
 * Sets the Canvas's top and bottom by whether there is room for a banner, at each enabling and
 * whenever roomChanged is raised.
 */
#include "game/ui/widgets/placing/AdBannerResizer.h"

#include "engine/ui/Canvas.h"
#include "game/player/services/BannerAdHelper.h"

namespace game {

DESCRIBE(AdBannerResizer) { AUTHORED(offsetTop, originTop, originBottom); }

void AdBannerResizer::OnCreated() {
    BannerAdHelper::Current().roomChanged.Add(this, [this] { Fit(); });
}

void AdBannerResizer::Fit() {
    constexpr float heightOfBanner = 71.5f;
    const bool hasRoom = BannerAdHelper::Current().HasRoom();
    // With a banner the bottom is its fixed height; the other three values are authored.
    GetObject().Get<Canvas>().UpdateTopBottomAnchor(hasRoom ? offsetTop : originTop,
                                                    hasRoom ? heightOfBanner : originBottom);
}

}  // namespace game
