#pragma once
// When packs are offered to a player, and which of them come with something for nothing.

#include "engine/base/Type.h"
#include "game/catalogue/remote/Bounded.h"

namespace game {

struct OfferConfig {
    Bounded<0, 1000> starterAfterLogins{3}, starterDelay{1};    // days
    Bounded<0, 1000> playGameAfterMin{2}, playGameAfterMax{7};  // battles, drawn between these
    bool starterHasGift = false, playGameHasGift = false;       // one of the items of its table
    bool dailyHasGift = true, weeklyHasGift = true;
    Bounded<0, 2> limitedShipLayout{0};

    // ---- chapter packs open by themselves
    Bounded<0, 100000> chapterPackFromStage{9};
    Bounded<0, 1000> chapterPackAfterMin{3}, chapterPackAfterMax{5};  // lost battles, drawn between these

    FIELDS(OfferConfig, Key(starterAfterLogins, "loginpack_show_at"), Key(starterDelay, "loginpack_delay"),
           Key(playGameAfterMin, "playgameoffer_min_required"),
           Key(playGameAfterMax, "playgameoffer_max_required"), Key(starterHasGift, "freeStarterOffer"),
           Key(playGameHasGift, "freeSpecialOffer"), Key(dailyHasGift, "freeDailyOffer"),
           Key(weeklyHasGift, "freeWeeklyOffer"), Key(limitedShipLayout, "limit_offer_layout"),
           Key(chapterPackFromStage, "stageUnlockAutoPopupChapterPack"),
           Key(chapterPackAfterMin, "loseTimeAutoPopupChapterPackMin"),
           Key(chapterPackAfterMax, "loseTimeAutoPopupChapterPackMax"))
};

}  // namespace game
