#include "game/ui/menu/shop/resources/FreeResourceUi.h"

#include "game/progress/shop/VideoReward.h"
#include "game/services/QVAdsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/Resources.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(FreeResourceUi) { AUTHORED(resource, waiting, txtVideoCountdown); }

bool FreeResourceUi::IsThere(ResourceType resource) {
    return Resources::IsFreeToday(resource) ||
           (VideoReward::For(resource).CanWatch() && QVAdsHelper::Instance().IsRewaredReady());
}

void FreeResourceUi::OnCreated() {
    GetObject().Get<ShopItemUi>().onBuySuccess.Add(this, [this](const ShopItemData& data) {
        Give(data.priceInfo.currency == PriceInfo::Currency::ads);
    });
    txtVideoCountdown->over.Add(this, [this] { onFreeStatusChanged(); });
}

void FreeResourceUi::Refresh() {
    const bool isFree = Resources::IsFreeToday(resource);
    const VideoReward& video = VideoReward::For(resource);
    const bool canHave = isFree || video.CanWatch();
    const StackableItemData earned = Resources::ForVideo(resource);
    static constexpr const char* placements[] = {"gold", "diamond", "wing"};
    ShopItemUi& tile = GetObject().Get<ShopItemUi>();
    tile.Load({.itemId = earned.infoId,
               .quantity = earned.quantity,
               .priceInfo = {.currency = isFree ? PriceInfo::Currency::free : PriceInfo::Currency::ads},
               .prompt = placements[static_cast<size_t>(resource)]});
    tile.GetObject().FindBelow<ShopBuyButton>()->GetObject().SetActive(canHave);
    waiting->SetActive(!canHave);
    if (!canHave) txtVideoCountdown->CountTo(video.NextTime());
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(GetObject(), {.green = IsThere(resource)}, false, {.isSmall = true});
}

// One for each video, and each free one once.
void FreeResourceUi::Give(bool forVideo) {
    (forVideo ? Resources::GiveForVideo(resource) : Resources::GiveForFree(resource))
        .Then(this, [this](bool) { Refresh(); });
}

}  // namespace game
