// The two cards that are paid for a month, side by side. Home and the ads lead here; a destination may name
// one of them, which then stands there alone. Its template is ui/menu/offers/cards.

#include "engine/ui/Box.h"
#include "game/core/Names.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/cards/PremiumCardView.h"

namespace game {

class PremiumCardPanel final : public MenuScreen {
    COMPONENT(PremiumCardPanel, MenuScreen)

  public:
    void OnCreated() override {
        for (const auto& card : cardViews) card->changed.Add(this, [this] { RefreshSoon(); });
        IAPManager::Instance().onInitSuccess.Set(this, [this] { RefreshSoon(); });
        IAPManager::Instance().InitializePurchasing();
    }

  protected:
    void GoTo(const Destination& to) override {
        if (to.what.empty()) return;
        const char* const wanted = to.what == PremiumCard::normal ? PremiumCard::normal : PremiumCard::super;
        for (const auto& card : cardViews) {
            const bool isWanted = card->CardId() == wanted;
            card->GetObject().Parent()->SetActive(isWanted);
            if (isWanted) card->GetObject().Parent()->Get<Box>().SetOffset({0, 0});
        }
    }

    void Refresh() override {
        ValidatePremiumCardData();
        for (const auto& card : cardViews) card->Refresh();
    }

  private:
    std::vector<Ref<PremiumCardView>> cardViews;
};
DESCRIBE(PremiumCardPanel) { AUTHORED(cardViews); }

static const Place cards("PremiumCards", {.opens = "ui/menu/offers/cards"});

}  // namespace game
