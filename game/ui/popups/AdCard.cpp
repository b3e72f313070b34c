/*
 * Plays an ad as a countdown in real time. Show sets the text on the lasting card, starts
 * CountDown and returns the answer while it is still open; CountDown gives it once time is up or
 * isClosed is set.
 */
#include "game/ui/popups/AdCard.h"

#include <cmath>

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/Lasting.h"
#include "game/shell/PressBackKeyController.h"

namespace game {

DESCRIBE(AdCard) { AUTHORED(view, close, message, textTimeLeft); }

void AdCard::OnCreated() {
    view->SetActive(false);
    close->Get<Button>().tapped.Add(this, [this] { isClosed = true; });
}

Request<bool> AdCard::Show(Kind kind) {
    auto& card = Lasting<AdCard>("ui/ad-card");
    card.message->SetTerm(kind == Kind::Video ? "UI/AdPaysAtEnd" : "UI/AdEndsSoon");
    const Answer<bool> seen;
    card.StartRoutine(card.CountDown(seen));
    return seen;
}

Routine AdCard::CountDown(Answer<bool> seen) {
    constexpr double seconds = 5.5;  // videos that are shorter than five aren't paid for
    isClosed = false;
    view->SetActive(true);
    Hold backKey = BackKey::Does([this] { isClosed = true; });
    const FrameTime& time = World::Current().time;
    // The seconds left are rounded up: the label begins at 6 and reads 1 to the end, never 0.
    for (const double end = time.realNow + seconds; !isClosed && time.realNow < end; co_await NextFrame())
        textTimeLeft->SetText(std::to_string(static_cast<int>(std::ceil(end - time.realNow))));
    // The key is let go before the answer, so whoever waits finds it free.
    backKey = {};
    view->SetActive(false);
    seen(!isClosed);
}

}  // namespace game
