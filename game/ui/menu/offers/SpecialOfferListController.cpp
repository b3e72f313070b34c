/*
 * Presents one running offer at a time, with a tab for each kind and its packs on the picnic.
 * GoTo, the tabs and the end of the countdown lead to Choose, which sets shown, counts the viewing
 * and calls Refresh; a plain redraw from shown isn't counted. Offers are shared pointers compared
 * by identity, so Refresh notices when the shown one has been replaced in the list and looks for a
 * successor of the same kind.
 */
#include "game/ui/menu/offers/SpecialOfferListController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/TokenAdjust.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/OffersWay.h"
#include "game/ui/menu/offers/SpecialOfferRow.h"
#include "game/ui/widgets/ViewTabs.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(SpecialOfferListController) { AUTHORED(picnic, tabs, countdown, title, description, note); }

static constexpr const char* page = "ui/menu/offers/offers";
static constexpr const char* byItself = "AutoPopup";

using Kind = SpecialOfferPackType;
static std::string TabOf(Kind kind) { return NameOf(kind); }

// ---- which one

// The one for new players comes before that for pilots. The week's waits until somebody looks for it.
static std::shared_ptr<WSSpecialOfferPack> First() {
    // Kinds form the outer loop, so their order decides and not that of the list; null means that
    // nothing runs.
    for (const Kind kind : {Kind::Starter, Kind::PlayGameOffer, Kind::DailyOffer, Kind::WeeklyOffer})
        for (const auto& offer : SpecialOffers().specialOffers)
            if (offer->type == kind && IsOn(*offer)) return offer;
    return nullptr;
}

Routine SpecialOfferListController::GreetIfDue() {
    if (!Features::IsOpen(Feature::SpecialOffers) || !Features::IsOpen(Feature::SpecialOfferPopup)) return {};
    // Only these two kinds open the screen by themselves, and byItself tells GoTo that nobody
    // asked for it.
    for (const Kind kind : {Kind::Starter, Kind::PlayGameOffer})
        for (const auto& offer : SpecialOffers().specialOffers)
            if (offer->type == kind && IsOn(*offer) && offer->CanPopup())
                return MenuScreen::Visit(page, {.tab = TabOf(kind), .what = byItself});
    return {};
}

void SpecialOfferListController::OnCreated() {
    tabs->changed.Add(this, [this](const std::string& tab) {
        if (!shown) return;  // the destination says which one comes first
        for (const auto& offer : SpecialOffers().specialOffers)
            if (TabOf(offer->type) == tab && IsOn(*offer)) return Choose(offer);
    });
    picnic->bought.Add(this, [this](size_t) {
        RefreshSoon();
        if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateNotificationBadge();
    });
    // The clock also runs when nothing is offered, so the start of the next day leads to Leave as
    // well, which then finds a new offer or closes.
    countdown->over.Add(this, [this] { Leave(); });
}

void SpecialOfferListController::GoTo(const Destination& to) {
    // Set before Choose, which logs how the screen was opened.
    opensItself = to.what == byItself;
    for (const auto& offer : SpecialOffers().specialOffers)
        if (TabOf(offer->type) == to.tab && IsOn(*offer)) return Choose(offer);
    Choose(First());
}

void SpecialOfferListController::Choose(const Offer& offer) {
    // Also stops a round trip: shown is set before tabs->Show, so a changed event for the same tab
    // would come back with this offer and end here.
    if (offer == shown) return;
    shown = offer;
    if (!shown) return;
    tabs->Show(TabOf(shown->type));
    if (std::exchange(shown->canPopUp, false)) DataManager::MarkChanged();  // it was seen
    Present(*shown);
    // Picnic keeps its page across Show, so without this a new offer would open where the last one
    // was left.
    picnic->TurnTo(0, false);
    Refresh();
}

void SpecialOfferListController::Leave() {
    EventSystemServiceStatic::DispatchAll(GameEvent::OnSpecialOfferEnded);
    // Cleared first, so that Choose doesn't take the next offer for the one already shown.
    shown = nullptr;
    if (const Offer next = First()) return Choose(next);
    Close();
}

void SpecialOfferListController::Present(const WSSpecialOfferPack& offer) const {
    TokenAdjust::Current().Track("present_offer");
    CountAdjustStorage::Current().Count(&CountAdjustEventData::countPresentOffer, "present_offer");
    LogEvent("present_offer",
             {{"item_name", offer.GetSpecialOfferName()}, {"OpenBy", opensItself ? byItself : "User"}});
}

// ---- what is in it

Picnic::Pack SpecialOfferListController::Lay(const Offer& offer, size_t index) const {
    const WSSpecialOfferPackItem& pack = offer->packs[index];
    const std::string& id = pack.packageId;
    // Relies on Refresh having removed the packs without info, as the result isn't tested here.
    const bool isFree = SpecialOfferPackInfos::Instance().GetItem(id)->isAds;
    // The callbacks copy the shared pointer and the id, so they stay valid after shown changes or
    // the packs are sorted again.
    return {.rewards = pack.rewards,
            .price = {.packId = id, .currency = isFree ? PriceInfo::Currency::ads : PriceInfo::Currency::iap},
            .isSold = offer->IsBoughtPack(id),
            .prompt = isFree || opensItself ? "special_offer_" + id : "",
            .isOn = [offer, id] { return IsOnOffer(*offer, id); },
            .give = [offer, id] { SpecialOfferRow::GiveForVideo(*offer, id); }};
}

void SpecialOfferListController::Refresh() {
    // Midnight brings others in its place, also while it would still run.
    if (shown && !std::ranges::count(SpecialOffers().specialOffers, shown)) {
        // GoTo overwrites opensItself, so its present value is handed on. By the time it returns,
        // Choose has refreshed with the successor, or has left shown null because nothing runs,
        // and then the screen closes.
        GoTo({.tab = TabOf(shown->type), .what = opensItself ? byItself : ""});
        return shown ? void() : Close();
    }
    for (const Kind kind : {Kind::PlayGameOffer, Kind::WeeklyOffer, Kind::DailyOffer, Kind::Starter}) {
        const auto offer = std::ranges::find(SpecialOffers().specialOffers, kind, &WSSpecialOfferPack::type);
        const bool isThere = offer != SpecialOffers().specialOffers.end() && IsOn(**offer);
        Object& tab = *tabs->Tab(TabOf(kind));
        tab.SetActive(isThere);
        if (auto* menu = MainMenuScreenController::Instance())
            menu->noticeBadges.Set(tab, {.green = isThere ? CountFree(**offer) : 0});
    }
    tabs->GetObject().SetActive(shown != nullptr);
    if (!shown) return ShowNothing();
    // Free ones first; what is no longer sold isn't there.
    std::erase_if(shown->packs, [](const WSSpecialOfferPackItem& pack) {
        return !SpecialOfferPackInfos::Instance().GetItem(pack.packageId);
    });
    // False sorts before true, so video packs lead and ids decide within each group: paid a, video
    // b and paid c become b, a, c.
    std::ranges::sort(shown->packs, {}, [](const WSSpecialOfferPackItem& pack) {
        return std::pair(!SpecialOfferPackInfos::Instance().GetItem(pack.packageId)->isAds, pack.packageId);
    });
    const SpecialOfferPackInfo* info = SpecialOfferPackInfos::Instance().GetPack(shown->type);
    title->SetText(info ? Texts::Of(info->nameTerm.text) : "");
    description->SetText(info ? Texts::Of(info->desciptionTerm.text) : "");
    countdown->CountTo(shown->expireTime);
    note->SetText(DataManager::Instance().isPayingUser ? "" : Texts::Of("UI/RemoveAdsDetails"));
    std::vector<Picnic::Pack> packs;
    for (size_t i = 0; i < shown->packs.size(); ++i) packs.push_back(Lay(shown, i));
    picnic->Show(std::move(packs));
}

// Whoever comes too late finds a blanket with two guests, who wait for the next offer as well.
void SpecialOfferListController::ShowNothing() {
    title->SetTerm("Offer/None_Name");
    description->SetTerm("Offer/None_Description");
    countdown->CountTo(ServerDay::Current().NextDay());
    note->SetText("");
    // One empty pack and not an empty list: a blanket is made for it, no thing takes a guest's
    // place, and Picnic hides the button because there are no rewards.
    picnic->Show({Picnic::Pack()});
}

// ---- the ways there

static const Place offers("Offers", {.opens = page});
static const Place greeting("SpecialOffer", {.opens = &SpecialOfferListController::GreetIfDue});

}  // namespace game
