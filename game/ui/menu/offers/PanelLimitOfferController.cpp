// A ship that the player has just flown on trial, for money. Who buys it finds it in the harbour. Its
// template is ui/menu/offers/ship.

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/remote/OfferConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/WhatShipCan.h"

namespace game {

// Offers the ship whose product is noted in the save, on a screen that GreetIfDue opens through
// the greeting place. GoTo resolves the product to info, on which the other methods rely; it stays
// null for an unknown product, and Refresh then closes the screen. A purchase runs through
// Welcome, which sets isBought, and OnDestroyed reads that to tell whether the visit ended without
// one.
class PanelLimitOfferController final : public MenuScreen {
    COMPONENT(PanelLimitOfferController, MenuScreen)

  public:
    static Routine GreetIfDue();

    void OnCreated() override;
    void OnDestroyed() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    void ShowWhatItCan();
    void Welcome();

    Ref<ModelLook> ship;
    Ref<Label> name, description;
    Ref<StarsHelper> stars;
    Ref<ShopItemUi> buy;
    Ref<Object> across, down;  // two ways to show what it can; the service chooses
    TemplateRef cell;

    const IMountInfo* info = nullptr;
    int map = 0;  // after which it is offered
    bool isBought = false;
};
DESCRIBE(PanelLimitOfferController) { AUTHORED(ship, name, description, stars, buy, across, down, cell); }

static const IMountInfo* FindShip(const std::string& product) {
    // An empty product finds nothing, because ships without a product id are passed over.
    for (const auto& ship : DOListShip::Instance().listShip)
        if (ship && !ship->iapProductID.empty() && ship->iapProductID == product) return &*ship;
    return nullptr;
}

static bool IsWanted(const IMountInfo& info) {
    const auto ship = Ships().GetMountDetail(info.mountType);
    return ship && !ship->hasSummoned;
}

Routine PanelLimitOfferController::GreetIfDue() {
    // Taking the product out of the save means that it is offered once, even when the checks below
    // turn it down.
    const std::string product = std::exchange(DataManager::Instance().promptIap, {});
    if (!product.empty()) DataManager::MarkChanged();
    const IMountInfo* offered = FindShip(product);
    if (!offered || !IsWanted(*offered)) return {};
    return MenuScreen::Visit("ui/menu/offers/ship", {.what = product});
}

void PanelLimitOfferController::OnCreated() {
    buy->onBuySuccess.Add(this, [this](const ShopItemData&) { Welcome(); });
    // The handler is in place before initialising starts, so an answer that comes at once isn't
    // missed.
    IAPManager::Instance().onInitSuccess.Set(this, [this] { RefreshSoon(); });
    IAPManager::Instance().InitializePurchasing();
}

void PanelLimitOfferController::GoTo(const Destination& to) {
    info = FindShip(to.what);
    map = Story().currentMapSelected;
    if (!info) return;
    LogEvent("level_ship_offer_popup", {{"ship", info->MountName()}, {"level", map}});
    ShowWhatItCan();
}

void PanelLimitOfferController::Refresh() {
    if (!info) return Close();
    ship->Show(info->Model(info->basicLevelEvolution));
    name->SetText(info->MountName());
    description->SetText(Texts::Fill("UI/LimitedOfferDesc", info->MountName()));
    stars->SetStar(info->basicLevelEvolution, info->basicLevelEvolution);
    // isOn captures the catalogue entry rather than the panel, and looks up the state of the
    // player's ship at each call.
    buy->Load({.priceInfo = {.packId = ProductId(info->iapProductID), .currency = PriceInfo::Currency::iap},
               .isOn = [ship = info] { return IsWanted(*ship); }});
}

void PanelLimitOfferController::ShowWhatItCan() {
    const int layout = RemoteConfig::Get<OfferConfig>().limitedShipLayout;
    // Layout 1 shows across, 2 shows down and any other value neither; the loop then fills only
    // the one that is active.
    across->SetActive(layout == 1);
    down->SetActive(layout == 2);
    for (Object* way : {across.Get(), down.Get()})
        if (way->IsActive())
            ShowWhatShipCan(*info, *cell, *way->FindChild("skills"), *way->FindChild("bonuses"));
}

// The ship is the player's by now.
void PanelLimitOfferController::Welcome() {
    // Set before Close, so that OnDestroyed doesn't log a second completion with None.
    isBought = true;
    LogEvent("level_ship_offer_complete", {{"ship", info->MountName()}, {"level", map}});
    // The menu runs the way to the ships, since this screen is about to close.
    if (auto* menu = MainMenuScreenController::Instance())
        menu->StartRoutine(Go("Ships", {.tab = "arrives", .what = NameOf(info->mountType)}));
    Close();
}

void PanelLimitOfferController::OnDestroyed() {
    // Leaving without buying is logged under the same event name, with None as the ship; a visit
    // that found no ship logs nothing.
    if (info && !isBought) LogEvent("level_ship_offer_complete", {{"ship", "None"}, {"level", map}});
}

static const Place greeting("LimitedOffer", {.opens = &PanelLimitOfferController::GreetIfDue});

}  // namespace game
