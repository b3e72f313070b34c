/*
 * Draws the card named by cardId: its title, its length, a line for each perk that has words, and
 * then either the time left or the button to buy it. Refresh builds all of this from the catalogue
 * and the player's data. A purchase or the end of the countdown doesn't redraw the view but raises
 * changed, so whoever holds the view has to listen and call Refresh.
 */
#include "game/ui/menu/offers/cards/PremiumCardView.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/PremiumCardInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/services/Product.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(PremiumCardView) {
    AUTHORED(cardId, txtTitle, days, vipPointText, dailyDiamonds, lines, goPurchased, vip, line, txtEndIn,
             btnPurchase);
}

void PremiumCardView::OnCreated() {
    btnPurchase->onBuySuccess.Add(this, [this](const ShopItemData&) { changed(); });
    txtEndIn->over.Add(this, [this] {
        // Comes before changed, so that listeners who redraw find the card data already validated.
        ValidatePremiumCardData();
        changed();
    });
}

void PremiumCardView::AddLine(const char* icon, std::string words) {
    Object& added = line->Create(lines.Get());
    added.FindDescendant("icon")->Get<ImageView>().Show(icon);
    added.FindDescendant("words")->Get<Label>().SetText(std::move(words));
}

static const char* IconOf(ItemID perk) {
    switch (perk) {
        case ItemID::RemoveAds:
            return "cards/no-ads";
        case ItemID::REMOVE_RV_ADS:
            return "icons/video";
        case ItemID::SPEED_UP_PATROL_LIMIT:
            return "items/lantern";
        // Every perk without a picture of its own gets the gem.
        default:
            return "items/gem";
    }
}

void PremiumCardView::Refresh() {
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    // Works both ways: an id that the catalogue doesn't know hides the view, and a later Refresh
    // that finds it shows the view again.
    GetObject().SetActive(info.has_value());
    if (!info) return;
    txtTitle->SetText(Texts::Of(info->localizedName.text));
    // Takes away the lines of the last Refresh, which would otherwise stand there twice.
    for (size_t i = 0; i < lines->ChildCount(); ++i) lines->Child(i).Destroy();
    // Zero stands for a reward that the card lacks: the diamonds then read 0 and the VIP part is
    // hidden.
    int vipPoints = 0, daily = 0;
    bool hasNoVideos = false;
    for (const auto& [item, quantity] : info->rewards) {
        if (item == ItemID::vipPoint) vipPoints = quantity;
        if (item == ItemID::DailyDiamond) daily = quantity;
        hasNoVideos |= item == ItemID::REMOVE_RV_ADS;
        const std::string_view term = PremiumPerkTerm(item);
        // Perks without a term get no line, and neither do the daily diamonds, which have their
        // own label.
        if (!term.empty() && item != ItemID::DailyDiamond) AddLine(IconOf(item), Texts::Fill(term, quantity));
    }
    // Two more lines that no reward lists by itself: their numbers come from the game's rules.
    // They are added after the loop and so stand below the perks.
    if (hasNoVideos) {
        const GameInformation& rules = GameInformation::Instance();
        AddLine("icons/wheel", Texts::Fill("UI/AdFreeSpinPerDay", rules.freeAdsLuckyWheelPerDay));
        AddLine("items/heart", Texts::Fill("UI/AdFreeRevivePerDay", rules.freeAdsRevivePerDay));
    }
    constexpr int64_t day = 24 * 60 * 60;
    // The duration is counted in seconds: 2592000 / 86400 gives 30 days.
    days->SetText(std::to_string(info->activeDuration / day));
    dailyDiamonds->SetText(Format("{0:N0}", daily));
    vip->SetActive(vipPoints > 0);
    vipPointText->SetText(Texts::Fill("Season/VipPoints", vipPoints));

    // Null unless the card is bought at present, and this one pointer decides between button and
    // countdown.
    const PremiumCardDataElement* owned = IsPurchasedCard(cardId) ? GetPremiumCardData(cardId) : nullptr;
    btnPurchase->GetObject().SetActive(!owned);
    goPurchased->SetActive(owned != nullptr);
    // An owned card is done here; the price is loaded only for one that can be bought.
    if (owned) return txtEndIn->CountTo(owned->expiredDate);
    btnPurchase->Load(
        {.priceInfo = {.packId = ProductId(info->iapPackId), .currency = PriceInfo::Currency::iap},
         .isOn = [id = cardId] { return !IsPurchasedCard(id); }});
}

}  // namespace game
