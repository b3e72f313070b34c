/*
 * Keeps a row for each active banner and tells the shop how many of them the player hasn't seen
 * yet. Refresh fetches the banners anew, makes the rows that are lacking and hands each banner to
 * the row with the same index.
 */
#include "game/ui/menu/shop/eggs/ShopBannerTabController.h"

#include <algorithm>

#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/ui/menu/shop/eggs/RowTimeLimitedDroneBoxController.h"

namespace game {

DESCRIBE(ShopBannerTabController) { AUTHORED(banner); }

static std::vector<BannerData*> Banners() { return Gacha().GetListActivatingBanner(); }

static const ShopSection section(ShopTabId::Gacha, "ui/menu/shop/banners",
                                 {.isThere = [] { return !Banners().empty(); },
                                  .waits =
                                      [] {
                                          return static_cast<int>(
                                              std::ranges::count_if(Banners(), [](const BannerData* one) {
                                                  return !RowTimeLimitedDroneBoxController::IsSeen(
                                                      one->bannerId);
                                              }));
                                      }});

void ShopBannerTabController::Refresh() {
    const std::vector<BannerData*> banners = Banners();
    // Rows are only added. If three banners shrink to one, rows 1 and 2 stay in the list, switched
    // off, and serve again when more banners come.
    while (rows.size() < banners.size())
        rows.emplace_back(&banner->Create(&GetObject()).Get<RowTimeLimitedDroneBoxController>());
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->GetObject().SetActive(i < banners.size());
        if (i < banners.size()) rows[i]->SetData(*banners[i]);
    }
}

}  // namespace game
