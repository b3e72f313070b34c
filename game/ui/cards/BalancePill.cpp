#include "game/ui/cards/BalancePill.h"

#include "engine/ui/Button.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/save/Wallet.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/widgets/bars/CountingLabel.h"

namespace game {

DESCRIBE(BalancePill) { AUTHORED(currency, amount, more); }

struct KeptBack : Module {
    PriceInfo::Currency currency = PriceInfo::Currency::none;
    int amount = 0;
    Holds holds{[this](bool held) {
        if (!held) amount = 0;
        EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    }};
    explicit KeptBack(World&) {}
};

Hold BalancePill::KeepBack(PriceInfo::Currency currency, int amount) {
    auto& kept = World::Current().Get<KeptBack>();
    kept.currency = currency;
    kept.amount = amount;
    return kept.holds.Take();
}

static int Seen(PriceInfo::Currency currency) {
    const auto& kept = World::Current().Get<KeptBack>();
    return BalanceOf(currency) - (kept.currency == currency ? kept.amount : 0);
}

void BalancePill::OnCreated() {
    more->tapped.Add(this, [this] {
        MainMenuScreenController::OpenCashShop(currency == PriceInfo::Currency::gold ? ResourceType::Gold
                                                                                     : ResourceType::Diamond);
    });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &BalancePill::Refresh);
}

void BalancePill::OnEnabled() { amount->SetNow(Seen(currency)); }
void BalancePill::Refresh() { amount->CountTo(Seen(currency)); }

}  // namespace game
