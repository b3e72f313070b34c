/*
 * Fills a popup that sells a ship not yet summoned, and leads either to the purchase or to the
 * prompt for its missing hearts. Init has to run before a button is tapped, since the handlers
 * read the ship that it stores. Price, purchase and the check of a finished purchase share the
 * product id from ProductOf.
 */
#include "game/ui/menu/ships/growth/UIMountDetailQuickSummon_Controller.h"

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/offers/WhatShipCan.h"
#include "game/ui/prompts/PromptForShipPartController.h"

namespace game {

DESCRIBE(UIMountDetailQuickSummon_Controller) {
    AUTHORED(txtName, txtSoulstones, quickSummonPrice, stars, avatar, heart, quickSummon, findHearts, back,
             cell, can);
}

std::string UIMountDetailQuickSummon_Controller::ProductOf(const MountDetail& ship) {
    const IMountInfo* info = ship.Info();
    return info && !info->iapProductID.empty() ? ProductId(info->iapProductID) : "";
}

bool UIMountDetailQuickSummon_Controller::IsSold(const MountDetail& ship) {
    // An empty price text counts as not sold, and so does a ship that the player already has.
    return !ship.hasSummoned && !IAPManager::LocalizedPriceStringForProduct(ProductOf(ship)).empty();
}

PriceInfo UIMountDetailQuickSummon_Controller::PriceOf(const MountDetail& ship) {
    return {.packId = ProductOf(ship), .currency = PriceInfo::Currency::iap};
}

void UIMountDetailQuickSummon_Controller::OnCreated() {
    quickSummon->tapped.Add(this,
                            [this] { IAPManager::Instance().InitiatePurchase(ProductOf(*mountDetail)); });
    findHearts->tapped.Add(this, [this] {
        const MountDetail& ship = *mountDetail;
        Close();
        // Passes on how many hearts are still missing: 80 needed and 30 owned make 50.
        PromptForShipPart(ship, ship.NumSoulStonesNeedToSummon() - ship.soulStone);
    });
    back->tapped.Add(this, [this] { Close(); });
}

void UIMountDetailQuickSummon_Controller::Init(const std::shared_ptr<MountDetail>& ship) {
    mountDetail = ship;
    // The ship must have an info, as it is dereferenced here at once.
    const IMountInfo& info = *ship->Info();
    txtName->SetText(info.MountName());
    // Stars and model use the basic star level from the catalogue, not the ship's own
    // levelEvolution.
    stars->SetStar(info.basicLevelEvolution, info.basicLevelEvolution);
    avatar->Show(info.Model(info.basicLevelEvolution));
    heart->Show(info.ShardIcon());
    txtSoulstones->SetText(Format("{0}/{1}", int{ship->soulStone}, ship->NumSoulStonesNeedToSummon()));
    ShowWhatShipCan(info, *cell, *can, *can);
    quickSummonPrice->Load(PriceOf(*ship));
    IAPManager& shop = IAPManager::Instance();
    // Loads the price again whenever the shop's pending state changes, so that the button keeps up
    // with it.
    shop.onPendingChanged.Set(this, [this] { quickSummonPrice->Load(PriceOf(*mountDetail)); });
    // Also when the payment came late. What went wrong was told by the shop; then the offer stands.
    shop.onPurchaseSuccess.Set(this, [this](const std::string& product) {
        // Purchases of other products can succeed while this is open; they leave it as it is.
        if (product == ProductOf(*mountDetail)) Close();
    });
}

}  // namespace game
