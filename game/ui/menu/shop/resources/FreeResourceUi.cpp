#include "game/ui/menu/shop/resources/FreeResourceUi.h"

#include "game/player/day/ServerDay.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/QVAdsHelper.h"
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
        if (data.priceInfo.currency == PriceInfo::Currency::free)
            Resources::GiveForFree(resource).Then(this, [this](bool) { Refresh(); });
    });
    txtVideoCountdown->over.Add(this, [this] { onFreeStatusChanged(); });
    ServerDay::Current().onNewDayArrived.Add(this, &FreeResourceUi::Refresh);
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
               .prompt = placements[static_cast<size_t>(resource)],
               .give = [resource = resource, self = Ref(this)] {
                   Resources::GiveForVideo(resource).Then(DataManager::Life(), [self](bool) {
                       if (self) self->Refresh();
                   });
               }});
    tile.GetObject().FindBelow<ShopBuyButton>()->GetObject().SetActive(canHave);
    waiting->SetActive(!canHave);
    if (!canHave) txtVideoCountdown->CountTo(video.NextTime());
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(GetObject(), {.green = IsThere(resource)}, false, {.isSmall = true});
}

}  // namespace game
