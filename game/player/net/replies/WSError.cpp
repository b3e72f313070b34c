/*
 * Puts an error into words for the player and shows it in a popup, with the length and reason of a
 * ban where there is one.
 */
#include "game/player/net/replies/WSError.h"

#include "engine/base/Texts.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

static std::string TimeUntilAllowed(int minutes) {
    constexpr int hour = 60, day = 24 * hour;
    if (minutes == -1) return Texts::Of("Error/Forever");
    // 1565 minutes give 1 day, 2 hours and 5 minutes; exactly 60 still counts as plain minutes.
    if (minutes > hour)
        return Texts::Fill("Error/Timeleft1", minutes / day, minutes % day / hour, minutes % hour);
    return minutes > 0 ? Texts::Fill("Error/Timeleft", minutes) : "";
}

std::string WSError::Message() const {
    std::string term = "Error/" + std::to_string(code);
    // An unknown code borrows the text of serverError, but the number in front stays its own.
    if (!Texts::Has(term)) term = "Error/" + std::to_string(ErrorCode::serverError);
    const std::string number = std::to_string(code) + "-";
    if (code != banned) return number + Texts::Of(term);
    return number + Texts::Fill(term, TimeUntilAllowed(timeLeft),
                                banReason.empty() ? "" : Texts::Fill("Error/BanReason", banReason));
}

void WSError::Show() const {
    // Show does not set isTold itself, so calling it twice opens two popups.
    if (isTold) return;
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), Message(), Texts::Of("UI/Close"));
}

}  // namespace game
