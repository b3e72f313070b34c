#include "game/services/IAPManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Texts.h"
#include "game/app/ApplicationManager.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/progress/ProgressReports.h"
#include "game/progress/events/MetaEvents.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/shop/OfferMaker.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/Wallet.h"
#include "game/services/CountAdjustStorage.h"
#include "game/services/TokenAdjust.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/BannerAd.h"
#include "platform/Store.h"

namespace game {

using platform::Store;

// Only what can be given is sold.
static const WSDiamondPack* FindPack(const std::string& productId) {
    const auto& packs = WSCashShopInfo::Instance().diamondPacks;
    const auto found = std::ranges::find_if(
        packs, [&](const WSDiamondPack& pack) { return ProductId(pack.packageId) == productId; });
    return found == packs.end() ? nullptr : &*found;
}

// A pack that is on offer for a while.
static const SpecialOfferPackItemInfo* FindOffer(const std::string& productId) {
    return SpecialOfferPackInfos::Instance().GetItem(productId);
}

std::string IAPManager::LocalizedPriceStringForProduct(const std::string& productId) {
    const auto& products = Store::Current().products;
    const auto found = products.find(productId);
    return found == products.end() ? std::string() : found->second.price;
}

int IAPManager::DiamondsIn(const WSDiamondPack& pack) {
    const int diamonds = pack.Diamonds();
    const auto& event = DataManager::Instance().metaEvent_18_Data;
    if (!event || !event->HasStarted() || !event->IsStillActive()) return diamonds;
    return static_cast<int>(
        std::ceil((100 + event->percentDiamondBonus) * static_cast<float>(diamonds) / 100));
}

Request<IAPManager::Outcome> IAPManager::InitiatePurchase(const std::string& productId, bool isPrompted) {
    if ((!FindPack(productId) && !FindOffer(productId)) || !Store::Current().products.contains(productId)) {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"),
                                                    Texts::Of("Error/CantFindPackage"));
        return Outcome{"ProductUnavailable"};
    }
    ApplicationManager::LogEvent("iap_transaction_begin",
                                 {{"item_id", productId}, {"prompted", isPrompted ? 1 : 0}});
    const Answer<Outcome> answer;
    world.routines.Start(Buy(productId, isPrompted, answer));
    return answer;
}

Routine IAPManager::Buy(std::string productId, bool isPrompted, Answer<Outcome> answer) {
    const Hold saving = ApplicationManager::HoldSaving();
    const Store::Purchase paid = co_await Store::Current().buy(productId);
    if (paid.transaction.empty()) {
        ApplicationManager::LogEvent("iap_transaction_failed", {{"reason", paid.failure}});
        TokenAdjust::Current().Track("iap_transaction_fail");
        answer(Outcome{paid.failure});
        co_return;
    }
    const std::vector<WSRewardData> rewards = ApplyIAPPackage(productId, paid.transaction);
    if (DataManager::SaveNow()) Store::Current().finish(paid.transaction);

    CountAdjustStorage::Current().Count(&CountAdjustEventData::countIAPTransaction,
                                        "iap_transaction_complete");
    ApplicationManager::LogEvent("iap_transaction_complete",
                                 {{"player_level", DataManager::Instance().playerData->level},
                                  {"item_id", productId},
                                  {"prompted", isPrompted ? 1 : 0}});
    TokenAdjust::Current().Track("iap_transaction_complete");
    AudioManager::PlaySound("shopDiamond");
    answer(Outcome{""});
    onPurchaseSuccess(productId);
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBuyIAPSuccess);
    for (const WSRewardData& reward : rewards) PopupManager::Instance().CreatePopupReward(reward);
}

// With what events add, and twice as many for the first time where one says so.
static std::vector<WSRewardData> Unpack(const WSDiamondPack& pack, const std::string& productId) {
    int diamonds = IAPManager::DiamondsIn(pack);
    if (DataHelper::DoubleFirstBuyDiamond(productId)) {
        DataManager::Instance().metaEvent_DoubleFirstBuyDiamond->boughtPack.push_back(productId);
        diamonds *= 2;
    }
    std::vector<WSRewardData> rewards = pack.rewards;
    for (WSRewardData& reward : rewards)
        if (reward.item && reward.item->infoId == ItemID::diamond) reward.item->quantity = diamonds;
    return rewards;
}

static std::vector<WSRewardData> Unpack(const SpecialOfferPackItemInfo& pack, const std::string& productId) {
    for (const auto& offer : DataManager::Instance().specialOfferPackData->specialOffers)
        if (std::ranges::count(offer->packs, productId, &WSSpecialOfferPackItem::packageId))
            TakePack(*offer, productId);
    return pack.rewards;
}

// Nothing for a transaction that the shop has delivered before.
std::vector<WSRewardData> IAPManager::ApplyIAPPackage(const std::string& productId,
                                                      const std::string& transaction) {
    DataManager& save = DataManager::Instance();
    if (std::ranges::count(save.purchasedTransactionIds, transaction)) return {};
    save.purchasedTransactionIds.push_back(transaction);
    const WSDiamondPack* diamonds = FindPack(productId);
    const std::vector<WSRewardData> rewards =
        diamonds ? Unpack(*diamonds, productId) : Unpack(*FindOffer(productId), productId);

    PlayerData& player = *save.playerData;
    player.AddPurchaseIap(productId);
    player.idIAPPackageBoughtRecent = productId;
    player.justBoughtIAPPackage = save.isPayingUser = true;
    platform::BannerAd::Current().Show(false);
    ProgressReports::Current().onAchievementValue(AchievementValueType::IAP, 1);
    return ReceiveReward(rewards);
}

}  // namespace game
