#pragma once
// How often advertising comes that nobody asked for: pictures between two battles, and the strip at the lower
// edge.

#include "engine/base/Type.h"
#include "game/catalogue/remote/Bounded.h"

namespace game {

struct AdsConfig {
    // ---- between battles
    bool isLateAfterResult = false;  // when the player leaves the result, instead of before it
    bool followsLostStages = true;
    Bounded<0, 86400> secondsBetween{10};
    Bounded<0, 100000> firstStage{3};  // of the story
    Bounded<0, 100000> battlesBetween{1};
    Bounded<0, 86400> secondsFromStart{60};  // of the program, without any
    bool followsReviveVideo = false, followsBoxVideo = false, followsGoldVideo = false;
    Bounded<0, 1000> placeOfCardOffer{0};  // so many a day, then the offer of the premium card opens instead

    // ---- the strip
    Bounded<0, 100000> bannerFromStage{0};
    bool isBannerInRuns = false;
    bool isBannerAtStart = false;  // while the splash screen is seen
    bool payersSeeBanner = true;   // unless they paid in this version or later:
    Bounded<0, 100000000> versionWithoutBanner{30900};

    FIELDS(AdsConfig, Key(isLateAfterResult, "ad_show_after_result"),
           Key(followsLostStages, "ad_show_if_failed_v2"), Key(secondsBetween, "delay_show_ad_v2"),
           Key(firstStage, "ad_begin_show_at_v2"), Key(battlesBetween, "ad_show_frequency_v2"),
           Key(secondsFromStart, "ad_show_after_seconds_enter_game"),
           Key(followsReviveVideo, "ad_show_after_rv_revive"), Key(followsBoxVideo, "ad_show_after_rv_box"),
           Key(followsGoldVideo, "ad_show_after_gold_bonus"),
           Key(placeOfCardOffer, "interstitialCountToPopupMonthlyCard "),  // the blank belongs to it
           Key(bannerFromStage, "banner_start_at_stage"), Key(isBannerInRuns, "banner_in_gameplay"),
           Key(isBannerAtStart, "enableBannerAtSplashScreen"), Key(payersSeeBanner, "forceShowBanner"),
           Key(versionWithoutBanner, "checkForceShowBannerVersion"))
};

}  // namespace game
