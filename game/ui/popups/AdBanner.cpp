/*
 * Its view follows platform::BannerAd: it is switched with each change and once at creation, for
 * the state that is there already, and taps are handed back.
 */
#include "game/ui/popups/AdBanner.h"

#include "engine/ui/Button.h"
#include "game/core/Lasting.h"
#include "platform/BannerAd.h"

namespace game {

DESCRIBE(AdBanner) { AUTHORED(view); }

void AdBanner::Begin() { Lasting<AdBanner>("ui/ad-banner"); }

void AdBanner::OnCreated() {
    auto& banner = platform::BannerAd::Current();
    const auto show = [this, &banner] { view->SetActive(banner.isShown); };
    banner.changed.Add(this, show);
    view->Get<Button>().tapped.Add(this, [&banner] { banner.clicked(); });
    show();
}

}  // namespace game
