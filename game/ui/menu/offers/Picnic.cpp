/*
 * Shows one blanket per pack in a page view and points a single buy button at the page in view.
 * Arrows, swipes and Show itself go through TurnTo, which sets page, and ShowPage then redraws
 * arrows, dots and button from it. A sale is matched by product id and reported through bought as
 * the index of the pack.
 */
#include "game/ui/menu/offers/Picnic.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/PageView.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/menu/offers/PicnicBlanket.h"

namespace game {

DESCRIBE(Picnic) { AUTHORED(blanket, pages, row, dots, packBefore, packAfter, buy); }

void Picnic::OnCreated() {
    pages->turned.Add(this, [this](int to) { TurnTo(static_cast<size_t>(to)); });
    // At page 0 the subtraction wraps to a huge number, which TurnTo turns away.
    packBefore->tapped.Add(this, [this] { TurnTo(page - 1); });
    packAfter->tapped.Add(this, [this] { TurnTo(page + 1); });
    buy->onBuySuccess.Add(this, [this](const ShopItemData& sold) {
        const auto pack = std::ranges::find_if(
            packs, [&sold](const Pack& one) { return one.price.packId == sold.priceInfo.packId; });
        if (pack != packs.end()) bought(static_cast<size_t>(pack - packs.begin()));
    });
}

// The shop of the device may take a while to say what things cost.
void Picnic::OnEnabled() {
    IAPManager::Instance().onInitSuccess.Set(this, [this] { ShowPage(); });
    IAPManager::Instance().InitializePurchasing();
}

void Picnic::OnReturned() {
    turned.EndLife();
    bought.EndLife();
}

void Picnic::Show(std::vector<Pack> itsPacks) {
    packs = std::move(itsPacks);
    // Blankets are reused: going from 5 packs to 3 destroys the last two, and new ones are made
    // only for what is lacking.
    for (; blankets.size() > packs.size(); blankets.pop_back()) blankets.back()->GetObject().Destroy();
    while (blankets.size() < packs.size())
        blankets.emplace_back(&blanket->Create(row.Get()).Get<PicnicBlanket>());
    for (size_t i = 0; i < dots->ChildCount(); ++i)
        dots->Child(i).SetActive(packs.size() > 1 && i < packs.size());
    for (size_t i = 0; i < packs.size(); ++i) {
        blankets[i]->Show(packs[i].rewards, packs[i].salePercent, i);
        // Has to follow Show, which would bring back the sale sign and VIP points that a sold pack
        // hides.
        blankets[i]->SetSold(packs[i].isSold);
    }
    // Page 4 with only 2 packs left becomes page 1.
    TurnTo(std::min(page, packs.empty() ? 0 : packs.size() - 1), false);
}

void Picnic::TurnTo(size_t pack, bool glides) {
    // The max lets page 0 through without packs, so that ShowPage still hides the arrows and the
    // button.
    if (pack >= std::max<size_t>(packs.size(), 1)) return;
    page = pack;
    pages->GoToPage(static_cast<int>(page), glides);
    ShowPage();
    if (!packs.empty()) turned(page);
}

void Picnic::MarkNext(bool isNew) {
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(packAfter->GetObject(), {.green = isNew});
}

void Picnic::ShowPage() {
    packBefore->GetObject().SetActive(page > 0);
    packAfter->GetObject().SetActive(page + 1 < packs.size());
    for (size_t i = 0; i < dots->ChildCount(); ++i)
        dots->Child(i).Get<Group>().opacity = i == page ? 1.0f : 0.35f;
    // A pack without rewards is only there to be looked at and gets no button.
    const bool sells = page < packs.size() && !packs[page].isSold && !packs[page].rewards.empty();
    buy->GetObject().SetActive(sells);
    if (!sells) return;
    const Pack& pack = packs[page];
    buy->Load({.priceInfo = pack.price, .prompt = pack.prompt, .isOn = pack.isOn, .give = pack.give});
}

}  // namespace game
