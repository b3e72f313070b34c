/*
 * Offers two ways to pay for removing an egg and reports the one used through onPaid. The diamond
 * button reports when its purchase succeeds, the video through its give callback. Refresh shows
 * either the video offer or a countdown to the next one, and CountDown returns to Refresh when it
 * has run out.
 */
#include "game/ui/menu/eggs/EggRemoveController.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/save/Wallet.h"
#include "game/ui/menu/buying/ShopItemUi.h"

namespace game {

DESCRIBE(EggRemoveController) { AUTHORED(imgEgg, diamonds, video, videoCountdown, txtVideoCountdown); }

void EggRemoveController::OnCreated() {
    diamonds->onBuySuccess.Add(this, [this](const ShopItemData&) {
        if (const auto told = onPaid; told && !IsClosing()) told(EggRemoveType::Diamond);
    });
}

void EggRemoveController::Init(const EggSlotData& egg, std::function<void(EggRemoveType)> whenPaid) {
    // Must be set before the video is loaded below, as its callback takes a copy of its own:
    // OnReturned empties the member, but that copy stays callable.
    onPaid = std::move(whenPaid);
    const ItemInfo* info = DOListItem::GetItemInfo(egg.egg);
    imgEgg->Show(info ? info->icon : nullptr);
    diamonds->Load({.itemId = egg.egg, .priceInfo = Diamonds(GameInformation::Instance().destroyEggPrice)});
    // Its reward may be told when the question has been closed.
    video->Load({.itemId = egg.egg,
                 .priceInfo = {.currency = PriceInfo::Currency::ads},
                 .prompt = "remove_egg",
                 .give = [paid = onPaid] { paid(EggRemoveType::Video); }});
    Refresh();
}

void EggRemoveController::OnReturned() {
    IPopupController::OnReturned();
    onPaid = {};
}

void EggRemoveController::Refresh() {
    const bool canWatch = VideoReward::eggRemoval.CanWatch();
    video->GetObject().SetActive(canWatch);
    videoCountdown->SetActive(!canWatch);
    if (!canWatch) StartRoutine(CountDown());
}

Routine EggRemoveController::CountDown() {
    const DateTime next = VideoReward::eggRemoval.NextTime();
    // Rounding up shows 0.2 seconds as 0:01. The loop passes 0 as well and ends at -1, so Refresh
    // asks CanWatch at least a full second after next.
    for (int left;
         (left = static_cast<int>(std::ceil((next - DateTimeHelper::GetTimeNow()).TotalSeconds()))) >= 0;) {
        txtVideoCountdown->SetText(left < 3600
                                       ? Format("{0}:{1:00}", left / 60, left % 60)
                                       : Format("{0}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60));
        co_await RealSeconds(1);
    }
    Refresh();
}

}  // namespace game
