/*
 * Shows a balance without the part that is still on its way to the pill. With 100 owned and 30
 * unseen it reads 70, and never less than 0. A change of balance leads to Refresh, which counts to
 * the new number.
 */
#include "game/ui/cards/BalancePill.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/Wallet.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/widgets/bars/CountingLabel.h"

namespace game {

DESCRIBE(BalancePill) { AUTHORED(currency, amount, more); }

// Some of what is on its way may be spent already.
int BalancePill::Seen() const { return std::max(BalanceOf(currency) - Unseen(), 0); }

void BalancePill::OnCreated() {
    more->tapped.Add(this, [this] {
        // Any currency other than gold leads to the diamonds.
        MainMenuScreenController::OpenCashShop(currency == PriceInfo::Currency::gold ? ResourceType::Gold
                                                                                     : ResourceType::Diamond);
    });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &BalancePill::Refresh);
}

void BalancePill::OnEnabled() {
    GoodsCounter::OnEnabled();
    // Set at once, so that the pill does not count up from an old number when it appears.
    amount->SetNow(Seen());
}
void BalancePill::Refresh() { amount->CountTo(Seen()); }

}  // namespace game
