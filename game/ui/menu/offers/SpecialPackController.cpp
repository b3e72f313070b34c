// The shop's island with packs that run for a week or longer: some diamonds for each of their days. One that
// runs tells how long it still does, and can be had again afterwards. The wheel beside them leads to the
// lucky wheel. Its template is ui/menu/offers/period-island.

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/services/Product.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/Picnic.h"
#include "game/ui/menu/shop/ShopTabController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

// The member packs is a sorted copy of the kept packs, and its order is also that of the picnic's
// pages. Look relies on this when it takes a page number as an index, so both must be renewed
// together, as Refresh does.
class SpecialPackController final : public ShopTabController {
    COMPONENT(SpecialPackController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;

  private:
    void Look(size_t pack);

    Ref<Picnic> picnic;
    Ref<Label> title, description;
    Ref<ClockTicker> txtTimeLeft;
    Ref<Button> luckyWheel;
    std::vector<WSSpecialPack> packs;
};
DESCRIBE(SpecialPackController) { AUTHORED(picnic, title, description, txtTimeLeft, luckyWheel); }

// Without weekly packs in the catalogue the shop has no such island.
static const ShopSection periods(ShopTabId::ChapterPack, "ui/menu/offers/period-island",
                                 {.isThere = [] { return !WSCashShopInfo::Instance().weeklyPacks.empty(); },
                                  .place = 1});

// Strictly later than now: a pack that ends at this very moment no longer runs and can be bought
// again.
static bool IsRunning(const WSSpecialPack& pack) { return pack.expireTime > DateTimeHelper::GetTimeNow(); }

// A purchase and the end of a countdown both change which packs run, so both lay the picnic anew;
// turning a page only changes the texts beside it.
void SpecialPackController::OnCreated() {
    picnic->turned.Add(this, [this](size_t pack) { Look(pack); });
    picnic->bought.Add(this, [this](size_t) { Refresh(); });
    txtTimeLeft->over.Add(this, [this] { Refresh(); });
    luckyWheel->tapped.Add(this,
                           [] { MainMenuScreenController::Instance()->StartRoutine(Go("LuckyWheel")); });
}

// In the order in which the catalogue has them: the shortest first.
void SpecialPackController::Refresh() {
    auto& kept = CashShop();
    // Comes before the copy below, so that what it puts into specialPacks is laid as well.
    kept.InitSpecialPackIfNeeded();
    packs = kept.specialPacks;
    const auto& sold = WSCashShopInfo::Instance().weeklyPacks;
    // The key is the pack's position in the catalogue. If the catalogue lists A, B, C and the
    // player's data holds C, A, B, the keys are 2, 0, 1 and the pages become A, B, C.
    std::ranges::sort(packs, {}, [&sold](const WSSpecialPack& pack) {
        return std::ranges::find(sold, pack.packageId, &WeeklyPackInfo::packageId) - sold.begin();
    });
    std::vector<Picnic::Pack> laid;
    for (const WSSpecialPack& pack : packs) {
        // Looks the pack up by its id at the time of asking, because the copy in packs may be
        // older than the last purchase. One that is no longer kept counts as not to be had.
        const auto isOn = [id = pack.packageId] {
            const auto& now = CashShop().specialPacks;
            const auto found = std::ranges::find(now, id, &WSSpecialPack::packageId);
            return found != now.end() && !IsRunning(*found);
        };
        // isSold is settled now and stays as it is until the next Refresh, whereas isOn is worked
        // out each time it is called.
        laid.push_back({.rewards = pack.Info()->rewards,
                        .price = {.packId = ProductId(pack.packageId), .currency = PriceInfo::Currency::iap},
                        .isSold = IsRunning(pack),
                        .isOn = isOn});
    }
    // The member packs is already filled and sorted here, as Look needs it for whatever page the
    // picnic reports.
    picnic->Show(std::move(laid));
    luckyWheel->GetObject().SetActive(Features::IsOpen(Feature::LuckyWheel));
}

void SpecialPackController::Look(size_t index) {
    // Covers an empty list too, where even page 0 has no pack.
    if (index >= packs.size()) return;
    const WSSpecialPack& pack = packs[index];
    const int days = pack.Info()->DurationInDay();
    title->SetText(Texts::Fill("Offer/Period_Name", days));
    description->SetText(Texts::Fill("Offer/Period_Description", days, pack.Info()->Diamonds()));
    // Only a pack that runs shows its clock; for the others the time in expireTime has passed.
    txtTimeLeft->GetObject().SetActive(IsRunning(pack));
    txtTimeLeft->CountTo(pack.expireTime);
}

}  // namespace game
