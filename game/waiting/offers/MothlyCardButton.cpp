/*
 * Lets a bubble swell and shrink in a loop while the player lacks the super premium card.
 * OnEnabled starts the loop afresh, and the purchase event leads to CheckToShow, which breaks it
 * off at once.
 */
#include "game/waiting/offers/MothlyCardButton.h"

#include "engine/motion/Looks.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/player/progress/shop/offers/PremiumCards.h"

namespace game {

DESCRIBE(MothlyCardButton) {
    AUTHORED(tooltip, scaleToValue, scaleToTime, scaleDownTime, scaleHideTime, showTime);
}

bool MothlyCardButton::HasSuperPremium() { return IsPurchasedCard(PremiumCard::super); }

void MothlyCardButton::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBuyMonthlyCard, &MothlyCardButton::CheckToShow);
}

void MothlyCardButton::OnEnabled() {
    KillTweens(*tooltip);
    tooltip->SetLocalScale(0);
    swelling.Stop();
    swelling = StartRoutine(Swell());
}

// Any other card leaves the loop running. Tweens are killed as well as the routine, so that none
// goes on scaling the bubble after it was set to 0.
void MothlyCardButton::CheckToShow() {
    if (!HasSuperPremium()) return;
    swelling.Stop();
    KillTweens(*tooltip);
    tooltip->SetLocalScale(0);
}

Routine MothlyCardButton::Swell() {
    constexpr float rest = 7;
    // With the default values one round takes 0.22 + 0.12 + 3 + 0.12 + 0.12 + 7 = 10.58 seconds.
    while (!HasSuperPremium()) {
        tooltip->SetLocalScale(0);
        co_await ScaleTo(*tooltip, scaleToValue, scaleToTime).Ease(Ease::InOutSine);
        co_await ScaleTo(*tooltip, 1, scaleDownTime);
        co_await Seconds(showTime);
        co_await ScaleTo(*tooltip, scaleToValue, scaleHideTime).Ease(Ease::InOutSine);
        co_await ScaleTo(*tooltip, 0, scaleDownTime);
        co_await Seconds(rest);
    }
}

}  // namespace game
