/*
 * Registers a place named "Rating" that opens the popup only while the saved reminder data says it
 * is due. A tap on a star sets the count, lights the row up to it and decides whether the submit
 * button can be used. Submitting and turning away both report to the same reminder data before the
 * popup closes, and only submitting is logged.
 */
#include "game/ui/menu/settings/RateAppController.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/core/LogEvent.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(RateAppController) { AUTHORED(stars, btnRate, buttonBack); }

static Routine Show() {
    co_await PopupManager::Instance().Open<RateAppController>("ui/menu/settings/rate").UntilClosed();
}

Routine RateAppController::ShowIfDue() {
    const auto& menu = *MainMenuScreenController::Instance();
    const bool isAtHome = menu.tabBar->CurrentPage() == menu.Page("Home");
    // When it is not due, the empty Routine means that no popup is opened.
    return DataManager::Instance().remindRatingData.CanShowPopupRemindRating(isAtHome) ? Show() : Routine();
}

void RateAppController::OnCreated() {
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i]->Get<Button>().tapped.Add(this, [this, i] { Choose(i + 1); });
    btnRate->tapped.Add(this, [this] { OnButtonSubmitClicked(); });
    buttonBack->tapped.Add(this, [this] { OnButtonBackClicked(); });
}

void RateAppController::OnEnabled() {
    IPopupController::OnEnabled();
    // Each time the popup is enabled it starts without stars, so an earlier choice can't be
    // submitted by mistake.
    Choose(0);
}

void RateAppController::Choose(size_t count) {
    star = count;
    SetUsable(*btnRate, star > 0);
    for (size_t i = 0; i < stars.size(); ++i) {
        // With a count of 3 the stars at 0, 1 and 2 are lit and the rest go dark; 0 darkens them
        // all.
        stars[i]->FindChild("foreground")->SetActive(i < star);
        if (i < star) PunchScale(*stars[i], {0.18f, 0.18f}, 0.35f, 3);
    }
}

void RateAppController::OnButtonSubmitClicked() {
    if (star == 0) return;
    // Only the full row counts as liking the game: of five stars, 5 gives true and 4 gives false.
    const bool likesIt = star == stars.size();
    DataManager::Instance().remindRatingData.RateNow(likesIt, nullptr);
    LogEvent("rate_app", {{"player_lv", Player().level}, {"star", static_cast<int>(star)}});
    Close();
}

void RateAppController::OnButtonBackClicked() {
    DataManager::Instance().remindRatingData.RateLater();
    Close();
}

static const Place rating("Rating", {.opens = &RateAppController::ShowIfDue});

}  // namespace game
