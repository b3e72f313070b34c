/*
 * Builds the stands once and refreshes them afterwards. OnCreated walks the shop's table and gives
 * each item a hill and a column, while HillOf makes hills on demand and raises the tab's preferred
 * height with them. What the stands and the gifts report through onFreeStatusChanged is passed on
 * as the tab's own event.
 */
#include "game/ui/menu/shop/eggs/ShopEggTabController.h"

#include "engine/ui/LayoutGroups.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/shop/eggs/ShopPanelFreeEggRowController.h"
#include "game/ui/menu/shop/eggs/ShopPanelRowController.h"

namespace game {

DESCRIBE(ShopEggTabController) { AUTHORED(freeDroneController, freeEquipmentController, egg, hill, hills); }

static const ShopSection section(ShopTabId::Gacha, "ui/menu/shop/eggs",
                                 {.waits =
                                      [] {
                                          // Without a video at hand nothing waits, however many
                                          // eggs are due for one.
                                          const bool canWatch = QVAdsHelper::Instance().IsRewaredReady();
                                          return canWatch ? EggShop::CountForVideo() : 0;
                                      },
                                  .place = 1});

// The first four stand beside those that are free, the others on hills of their own.
void ShopEggTabController::OnCreated() {
    constexpr float across = 248;
    constexpr struct {
        size_t hill;
        int column;
    } places[] = {{0, -1}, {0, 1}, {1, -1}, {1, 1}}, more[] = {{2, 0}, {2, -1}, {2, 1}};
    const auto& sold = ShopInfo::Instance().eggInfos;
    for (size_t i = 0; i < sold.size(); ++i) {
        // Items 0 to 3 stand left and right on hills 0 and 1. From item 4 on, three share a hill,
        // the middle one first: item 8 has later = 4, so more[1] and 4 / 3 = 1 put it on hill 3,
        // column -1.
        const size_t later = i < 4 ? 0 : i - 4;
        const auto [row, column] = i < 4 ? places[i] : more[later % 3];
        const Ref<Object> place = HillOf(row + later / 3);
        Object& stand = egg->Create(&*place);
        stand.Get<Box>().SetOffset({across * static_cast<float>(column), 0});
        eggs.emplace_back(&stand.Get<ShopPanelRowController>())->SetData(sold[i].itemId);
        eggs.back()->onFreeStatusChanged.Add(this, [this] { onFreeStatusChanged(); });
    }
    for (const auto& gift : {freeDroneController, freeEquipmentController})
        gift->onFreeStatusChanged.Add(this, [this] { onFreeStatusChanged(); });
}

// Those behind the first one are lower: there are no videos on them.
Ref<Object> ShopEggTabController::HillOf(size_t row) {
    constexpr float lower = 346, foot = 190, lowerFoot = 30, lowerGround = 470;
    while (hills.size() <= row) {
        Object& next = hill->Create(&GetObject());
        Box& box = next.Get<Box>();
        // `above` counts the hills that are there already. For the third it is 2 * 346 = 692, so
        // its offset is 346 - first - 692 and the preferred height becomes first + 692 + 30.
        const float first = box.Extra().y, above = static_cast<float>(hills.size()) * lower;
        const bool isLower = !hills.empty();
        if (isLower) {
            box.SetOffset({0, lower - first - above});
            Box& ground = next.FindChild("ground")->Get<Box>();
            ground.SetExtra({ground.Extra().x, lowerGround});
        }
        hills.emplace_back(&next);
        auto& height = GetObject().Get<LayoutItem>();
        height.preferred.y = first + above + (isLower ? lowerFoot : foot);
        height.Changed();
    }
    return hills[row];
}

void ShopEggTabController::Refresh() {
    freeDroneController->Refresh();
    freeEquipmentController->Refresh();
    for (const Ref<ShopPanelRowController>& one : eggs) one->Refresh();
}

}  // namespace game
