/*
 * Asks the server for special offers and lists the packs that can still be bought below the revive
 * window. The reply fills packs, and List draws the rows from it, at first and again after each
 * purchase.
 */
#include "game/ui/run/revive/ReviveOffersController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/RowList.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/ui/menu/offers/SpecialOfferRow.h"

namespace game {

DESCRIBE(ReviveOffersController) { AUTHORED(rows); }

void ReviveOffersController::CheckToShowSpecialPack() {
    WebserviceHelper::GetHomeScreenData().Then(this, [this](const WSReply<WSHomeScreenResponse>& news) {
        // Cleared before the reply is checked, so a failed request leaves no old packs behind.
        packs.clear();
        if (!news) return;
        for (const auto& offer : news->specialOffers) {
            const bool isForPilots = offer->type == SpecialOfferPackType::Starter ||
                                     offer->type == SpecialOfferPackType::PlayGameOffer;
            // An offer that expires at this very moment is already over.
            if (!isForPilots || offer->expireTime <= DateTimeHelper::GetTimeNow()) continue;
            for (const WSSpecialOfferPackItem& pack : offer->packs)
                if (SpecialOfferRow::PriceOf(pack).currency != PriceInfo::Currency::none &&
                    !offer->IsBoughtPack(pack.packageId))
                    packs.push_back({offer, pack});
        }
        List();
        if (packs.empty()) return;
        GetObject().SetLocalScale(0);
        // In real time, because the fight stands still behind it.
        ScaleTo(*this, 1, 0.3f).Ease(Ease::OutBack).RealTime();
    });
}

void ReviveOffersController::List() {
    GetObject().SetActive(!packs.empty());
    rows->Show(packs.size(), [this](Object& row, size_t i) {
        const auto& [offer, pack] = packs[i];
        // The id is copied into the callback, since pack refers to an entry that the callback
        // erases.
        row.Get<SpecialOfferRow>().SetData(offer, pack, [this, id = pack.packageId] {
            std::erase_if(packs, [&id](const Sold& sold) { return sold.pack.packageId == id; });
            // When the last pack is sold, this hides the whole list.
            List();
        });
    });
}

}  // namespace game
