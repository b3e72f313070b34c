#include "game/ui/cards/BalancePill.h"

#include "game/core/EventSystemServiceStatic.h"
#include "game/save/Wallet.h"
#include "game/ui/widgets/bars/CountingLabel.h"

namespace game {

DESCRIBE(BalancePill) { AUTHORED(currency, amount); }

void BalancePill::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &BalancePill::Refresh);
}

void BalancePill::OnEnabled() { amount->SetNow(BalanceOf(currency)); }
void BalancePill::Refresh() { amount->CountTo(BalanceOf(currency)); }

}  // namespace game
