#include "game/ui/cards/BalancePill.h"

#include "engine/ui/Button.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/save/Wallet.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/widgets/bars/CountingLabel.h"

namespace game {

DESCRIBE(BalancePill) { AUTHORED(currency, amount, more); }

void BalancePill::OnCreated() {
    more->tapped.Add(this, [this] {
        MainMenuScreenController::OpenCashShop(currency == PriceInfo::Currency::gold ? ResourceType::Gold
                                                                                     : ResourceType::Diamond);
    });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &BalancePill::Refresh);
}

void BalancePill::OnEnabled() { amount->SetNow(BalanceOf(currency)); }
void BalancePill::Refresh() { amount->CountTo(BalanceOf(currency)); }

}  // namespace game
