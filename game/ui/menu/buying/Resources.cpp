/*
 * Exchanges, refills, free gifts and videos all go through Get. It waits for the service, then
 * calls a take function that settles the price on the player's side, and only then hands out the
 * reward. The ways differ in their request, their reward and what they take: diamonds, a refill, a
 * free turn, or nothing but a count. If the service refuses or take returns false, nothing is
 * given and the request ends with false.
 */
#include "game/ui/menu/buying/Resources.h"

#include "game/catalogue/offers/VideoAdInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game::Resources {

namespace {

// Once the service agrees. Taking pays for it, and may find that the player can't any more.
Request<bool> Get(const WebserviceHelper::Agreement& agreement, StackableItemData what,
                  std::function<bool()> take) {
    // Bound to the life of the DataManager and not to a page, so the reward doesn't depend on the
    // page that asked for it. The callback holds what LoadingCanvas::Show returned, which
    // therefore lasts through the wait.
    return agreement.Then(DataManager::Life(), [=, busy = LoadingCanvas::Show()](const WSReply<>& reply) {
        if (!reply) reply.Error().Show();
        // The order matters: a failed reply stops the condition before take is called, so nothing
        // is paid without agreement.
        if (!reply || !take()) return false;
        PopupManager::Instance().CreatePopupRewards(ReceiveReward({{what.infoId, what.quantity}}));
        AudioManager::PlaySound(what.infoId == ItemID::gold      ? "shopCoin"
                                : what.infoId == ItemID::diamond ? "shopDiamond"
                                                                 : "shopWing");
        return true;
    });
}

// Pays nothing yet: it returns the function that does, and the diamonds leave the balance when Get
// calls it after the reply.
std::function<bool()> Pay(int diamonds) {
    return [diamonds] {
        const bool isPaid = ConsumeCash(Diamonds(diamonds));
        if (!isPaid) PromptForBuyDiamond(diamonds);
        return isPaid;
    };
}

}  // namespace

int GoldIn(const WSGoldPack& pack) {
    return ByEvent(pack.Gold(), DataManager::Instance().moreGoldEvent, &MoreGoldEvent::percentGoldBonus);
}

Request<bool> Exchange(const WSGoldPack& pack, int gold) {
    return Get(WebserviceHelper::ExchangeDiamondToGold(pack.packageId), {ItemID::gold, gold},
               Pay(pack.diamond));
}

Request<bool> Exchange(const WSWingPack& pack) {
    return Get(WebserviceHelper::ExchangeDiamondToWing(pack.packageId), {ItemID::stamina, pack.wing},
               Pay(pack.diamond));
}

Request<bool> UseRefill() {
    // A function and not a reference, so that the player is looked up anew when the reply arrives.
    // The amount, though, is fixed when asking: with a maximum of 30 the refill brings 30, however
    // much stamina is left.
    const auto player = []() -> PlayerData& { return Player(); };
    return Get(WebserviceHelper::UseRefillStaminaPack(), {ItemID::stamina, player().MaxStamina()}, [player] {
        // Checked after the reply, because the stock may have shrunk during the wait. With one
        // pack and two requests under way, the first leaves 0 and the second gives nothing.
        if (player().staminaPackCount <= 0) return false;
        --player().staminaPackCount;
        return true;
    });
}

// Whatever is neither gold nor diamonds counts as stamina here.
StackableItemData ForVideo(ResourceType resource) {
    const VideoAdInfo& info = VideoAdInfo::Instance();
    switch (resource) {
        case ResourceType::Gold:
            return {ItemID::gold, info.GoldEarnedPerVideoFinal()};
        case ResourceType::Diamond:
            return {ItemID::diamond, info.diamondEarnedPerVideo};
        default:
            return {ItemID::stamina, info.wingEarnedPerVideo};
    }
}

// Of the stamina there is none that costs nothing at all.
static FreeDailyType FreeUseOf(ResourceType resource) {
    return resource == ResourceType::Gold      ? FreeDailyType::GoldShop
           : resource == ResourceType::Diamond ? FreeDailyType::DiamondShop
                                               : FreeDailyType::None;
}

bool IsFreeToday(ResourceType resource) { return FreeDaily().IsFreeDaily(FreeUseOf(resource)); }

Request<bool> GiveForFree(ResourceType resource) {
    // Sends the same request and brings the same amount as a video; only what is taken differs.
    return Get(WebserviceHelper::WatchVideoForResource(resource), ForVideo(resource), [resource] {
        // The free turn may have been used up while the service was asked, so it is checked again
        // right before it is taken.
        if (!IsFreeToday(resource)) return false;
        FreeDaily().Minus(FreeUseOf(resource));
        return true;
    });
}

Request<bool> GiveForVideo(ResourceType resource) {
    return Get(WebserviceHelper::WatchVideoForResource(resource), ForVideo(resource), [resource] {
        // Counted only once the service has agreed, so a failed request doesn't use up a video.
        VideoReward::For(resource).Count();
        return true;
    });
}

}  // namespace game::Resources
