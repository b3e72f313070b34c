/*
 * Turns the chapter packs that the shop data still lists into packs for a picnic, and keeps the
 * mark of the latest chapter looked at. CountNew compares with that mark and See moves it forward,
 * which is what puts the badge out.
 */
#include "game/ui/menu/offers/chapters/ChapterPacks.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/Worth.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/Product.h"
#include "game/ui/menu/MainMenuScreenController.h"

namespace game {

std::vector<ChapterPackInfo> ChapterPacks::Left() { return Shop().GetCurrentChapterPacks(); }

std::vector<Picnic::Pack> ChapterPacks::Laid(const std::vector<ChapterPackInfo>& packs) {
    std::vector<Picnic::Pack> laid;
    // The smaller percentage is taken: a pack stated at 80 whose rewards work out at 65 says 65.
    // isOn copies the chapter number, as it runs later and mustn't hold on to the pack.
    for (const ChapterPackInfo& pack : packs)
        laid.push_back(
            {.rewards = pack.rewards,
             .price = {.packId = pack.FullPackId(), .currency = PriceInfo::Currency::iap},
             .salePercent = std::min(static_cast<int>(pack.salePercent), SalePercentOf(pack.rewards)),
             .isOn = [chapter = pack.chapter] { return !Shop().BoughtChapterPack(chapter); }});
    return laid;
}

std::string ChapterPacks::ChestsLeft() {
    // A guarantee of 10 with 7 counted says 3; at 10 or beyond it says 1, not 0.
    const int most = ChestShipShardGuaranteeData::Current().guaranteeNum;
    return Texts::Fill("Offer/CertainIn", std::max(most - Shop().currentShipShardGuarantee, 1));
}

int ChapterPacks::CountNew() {
    // Relies on the last pack having the highest chapter. The bool becomes 0 or 1.
    const auto packs = Left();
    return !packs.empty() && packs.back().chapter > Shop().lastSawChapterPack;
}

void ChapterPacks::See(const ChapterPackInfo& pack) {
    // The mark moves forward only, so looking at an earlier chapter again saves nothing and sends
    // no event.
    if (pack.chapter <= Shop().lastSawChapterPack) return;
    Shop().lastSawChapterPack = pack.chapter;
    DataManager::MarkChanged();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnSeeChapterPack);
    if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateBadgeForPanel("Shop");
}

}  // namespace game
