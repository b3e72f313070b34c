/*
 * Puts cards in the place of ads by filling in the hooks of the platform's ad objects, so that
 * callers of show notice no difference. The kind chosen in PretendAds travels into each hook and
 * decides in Play how the answer comes out. It is set by --ads, or by the late start at a desktop
 * if no rewarded ad is loaded by then.
 */
#include "game/app/PretendedAds.h"

#include "engine/app/App.h"
#include "engine/app/Options.h"
#include "engine/base/Log.h"
#include "game/shell/LateStart.h"
#include "game/ui/popups/AdBanner.h"
#include "game/ui/popups/AdCard.h"
#include "platform/BannerAd.h"
#include "platform/FullScreenAd.h"
#include "platform/RewardedAd.h"

namespace game {

static Routine Play(platform::Ad* ad, PretendedAd kind, AdCard::Kind card, Answer<bool> seen) {
    // A failing ad answers false before isOpen or opened are touched, as one that never came up.
    ad->error = kind == PretendedAd::Failing ? "it was told to fail" : "";
    if (!ad->error.empty()) co_return seen(false);
    ad->isOpen = true;
    ad->opened();
    const bool wasSeen = co_await AdCard::Show(card);
    ad->isOpen = false;
    // The condition never comes true, so the answer is never given, although the card is closed
    // and isOpen is false again.
    if (kind == PretendedAd::Hanging) co_await Until([] { return false; });
    if (kind == PretendedAd::PayingLate) co_await RealSeconds(3);
    // Nobody has to look at those between two screens to their end.
    seen(card == AdCard::Kind::BetweenScreens || (wasSeen && kind != PretendedAd::Unpaid));
}

template <class Ad>
static void Pretend(PretendedAd kind, AdCard::Kind card) {
    Ad& ad = Ad::Current();
    // True for Failing as well, so that the failure shows only when the ad is played.
    ad.isLoaded = true;
    ad.network = "desktop";
    ad.show = [&ad, kind, card] {
        const Answer<bool> seen;
        World::Current().routines.Start(Play(&ad, kind, card, seen));
        return Request<bool>(seen);
    };
}

static void PretendBanner(PretendedAd kind) {
    auto& banner = platform::BannerAd::Current();
    banner.network = "desktop";
    banner.isLoaded = kind != PretendedAd::Failing;
    banner.load = [&banner] { banner.loadFailed(0); };
    AdBanner::Begin();
}

void PretendAds(PretendedAd kind) {
    PretendBanner(kind);
    Pretend<platform::RewardedAd>(kind, AdCard::Kind::Video);
    Pretend<platform::FullScreenAd>(kind, AdCard::Kind::BetweenScreens);
}

static const AddedOption option("--ads", "KIND",
                                "cards in place of ads: Good, Failing, Hanging, PayingLate or Unpaid",
                                [](const std::string& said) {
                                    if (const auto kind = NamesOf(PretendedAd{}).ValueOf(said))
                                        PretendAds(static_cast<PretendedAd>(*kind));
                                    else
                                        LogError("there are no ads of the kind " + said);
                                });

// Who plays without a script has them anyway.
static const LateStart atDesktop(LateStart::Ads, [] {
    // After --ads the rewarded ad counts as loaded, so the kind chosen there isn't replaced by
    // Good.
    const App* app = App::Find();
    if (app && !app->settings.Repeats() && !platform::RewardedAd::Current().isLoaded) PretendAds();
});

}  // namespace game
