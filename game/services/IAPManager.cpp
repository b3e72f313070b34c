/*
 * Sells packages through the shop of the device and gives the player what was paid for.
 * InitiatePurchase notes who asked and starts Buy, which opens the shop if need be and passes the
 * order on. The shop's reports arrive in Hear, whether or not somebody is waiting; a paid one goes
 * to Deliver, which grants it, answers the asker and confirms it to the shop. The transaction ids
 * in the save decide whether something was granted already. Granted goods queue in toShow until
 * ShowAll can present them.
 */
#include "game/services/IAPManager.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/scene/Scenes.h"
#include "game/core/AudioManager.h"
#include "game/core/Deployment.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/progress/ProgressReports.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/SaveKeeper.h"
#include "game/save/Wallet.h"
#include "game/services/CountAdjustStorage.h"
#include "game/services/Product.h"
#include "game/services/TokenAdjust.h"
#include "game/shell/LateStart.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/BannerAd.h"
#include "platform/Signature.h"

namespace game {

using platform::Store;

static constexpr double patience = 60;  // seconds in which a shop is done with a purchase, or the player is

static const LateStart start(LateStart::Store, [] { IAPManager::Instance().InitializePurchasing(); });

IAPManager::IAPManager(World& ofWorld) : storeKey(Deployment::Get().storeKey), world(ofWorld) {
    // Listening begins with construction, not with a purchase, because the shop may deliver
    // something that was bought earlier.
    Store::Current().delivered.Add([this](const Purchase& purchase) { Hear(purchase); });
}

// ---- the shop and its prices

bool IAPManager::IsInitialized() const { return !Store::Current().products.empty(); }

Routine IAPManager::InitializePurchasing(bool again) {
    // While an opening is under way, callers get that same routine to wait for. With again the
    // shop is opened anew even if its products are known.
    if (!opening && (again || !IsInitialized())) opening = world.routines.Start(Open());
    return opening;
}

Routine IAPManager::Open() {
    // An answer that takes longer than these 15 seconds no longer leads to onInitSuccess.
    const double latest = world.time.realNow + 15;
    const Request<bool> told = Store::Current().open(Product::All());
    if (!told.IsAnswered())
        co_await Until([=, this] { return told.IsAnswered() || world.time.realNow >= latest; });
    if (told.IsAnswered() && told.TakeAnswer())
        onInitSuccess();
    else
        LogInfo("the shop of the device does not answer");
}

std::string IAPManager::LocalizedPriceStringForProduct(const std::string& productId) {
    const auto& products = Store::Current().products;
    // The text is empty for an unknown product, and for any product before the shop has opened.
    const auto found = products.find(productId);
    return found == products.end() ? std::string() : found->second.price;
}

// ---- buying

Request<IAPManager::Outcome> IAPManager::InitiatePurchase(const std::string& productId, bool isPrompted) {
    const auto before = asked.find(productId);
    // A product asked for at second 100 and not yet answered is refused until second 160; from
    // then on a new request replaces the entry.
    if (before != asked.end() && world.time.realNow < before->second.since + patience)
        return Outcome{"ExistingPurchasePending"};
    const Answer<Outcome> answer;
    // Entered before Buy starts, since Buy reads isPrompted from it and Tell answers through it.
    asked[productId] = {answer, isPrompted, world.time.realNow};
    world.routines.Start(Buy(productId));
    return answer;
}

Routine IAPManager::Buy(std::string productId) {
    const auto refuse = [&](const char* message, const char* failure) {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), Texts::Of(message));
        Tell(productId, failure);
    };
    if (!IsInitialized()) {
        const Hold busy = LoadingCanvas::Show();
        co_await InitializePurchasing();
    }
    if (!IsInitialized()) co_return refuse("Error/CantConnectToAppStore", "PurchasingUnavailable");
    // Both have to know the product: the shop to sell it, and the game's own catalogue to unpack
    // it in Grant.
    if (!Store::Current().products.contains(productId) || !Product::Find(productId))
        co_return refuse("Error/CantFindPackage", "ProductUnavailable");
    LogEvent("iap_transaction_begin",
                                 {{"item_id", productId}, {"prompted", asked[productId].isPrompted ? 1 : 0}});
    // An earlier hold is dropped first, so that the 60 seconds count from this purchase.
    holding.Stop();
    holding = world.routines.Start(HoldSaving());
    Store::Current().buy(productId);
}

// While the shop has the screen, and no longer than that may take.
Routine IAPManager::HoldSaving() {
    // Saving is held as long as this routine lives: until Hear stops it or the time is up.
    const Hold saving = SaveKeeper::Current().HoldSaving();
    co_await RealSeconds(patience);
}

void IAPManager::Tell(const std::string& productId, const std::string& failure) {
    // Taking the entry out means that a request is answered once and the product can be asked for
    // again at once. An empty failure stands for success; without an asker nothing happens.
    if (const auto who = asked.extract(productId)) who.mapped().answer(Outcome{failure});
}

Routine IAPManager::RestoreTransactions() {
    const Hold busy = LoadingCanvas::Show();
    if (co_await Store::Current().restore())
        PopupManager::Instance().CreateToast(Texts::Of("Setting/Restored"));
    else
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), Texts::Of("Error/CantRestore"));
}

// ---- what the shop delivers

void IAPManager::Hear(const Purchase& purchase) {
    holding.Stop();
    switch (purchase.state) {
        case Purchase::State::Paid:
            world.routines.Start(Deliver(purchase));
            break;
        // The asker isn't kept waiting for a slow payment. If it goes through later, it arrives as
        // Paid and is delivered all the same.
        case Purchase::State::Waiting:
            Tell(purchase.productId, "Unknown");
            break;
        case Purchase::State::Failed:
            TokenAdjust::Current().Track("iap_transaction_fail");
            LogEvent("iap_transaction_failed", {{"reason", purchase.failure}});
            // An empty text would read as success, so it is replaced.
            Tell(purchase.productId, purchase.failure.empty() ? "Unknown" : purchase.failure);
    }
}

// Until the player has logged in, another save may take the place of this one.
static bool IsPlayerHere() {
    const std::string& scene = Scenes::Current().Name();
    return DataManager::IsInited() && scene != SceneName::splash && scene != SceneName::login &&
           scene != SceneName::registration;
}

static bool IsGranted(const std::string& transaction) {
    return std::ranges::count(DataManager::Instance().purchasedTransactionIds, transaction) > 0;
}

Routine IAPManager::Deliver(Purchase paid) {
    if (!IsPlayerHere()) co_await Until(IsPlayerHere);
    const std::string failure = IsGranted(paid.transaction) ? "DuplicateTransaction" : Grant(paid);
    Tell(paid.productId, failure);
    // True after a fresh grant and for a duplicate, which may have come because the shop has not
    // heard yet. A refused purchase stays unconfirmed.
    if (IsGranted(paid.transaction)) co_await Confirm(paid.transaction);
}

// The shop hears of it once the goods are on the disk; and again, until it has heard.
Routine IAPManager::Confirm(std::string transaction) {
    // One loop for each transaction: a repeated delivery leaves the work to the loop that is
    // already running.
    if (!unconfirmed.insert(transaction).second) co_return;
    // The pauses double up to patience: 1, 2, 4, 8, 16, 32, then 60 seconds. The loop also ends
    // when the transaction is no longer in the save.
    for (double pause = 1; IsGranted(transaction); pause = std::min(2 * pause, patience)) {
        if (DataManager::SaveNow() && co_await Store::Current().finish(transaction)) break;
        co_await RealSeconds(pause);
    }
    unconfirmed.erase(transaction);
}

// ---- what the player gets

// A signature for something else is none.
static bool IsGenuine(const Store::Purchase& paid, const std::string& key) {
    if (key.empty()) return true;
    if (!platform::IsSignedBy(key, paid.receipt, paid.signature)) return false;
    JsonValue receipt;
    Guarded("reading a receipt", [&] { receipt = JsonValue::Parse(paid.receipt); });
    // The signature vouches for the receipt as a text, so the product and order named in it must
    // also be those of this purchase.
    return receipt.TextOr("productId") == paid.productId && receipt.TextOr("orderId") == paid.transaction;
}

// Why not; empty when the player has it all. What isn't granted now the shop delivers again.
std::string IAPManager::Grant(const Purchase& paid) {
    if (paid.transaction.empty() || !IsGenuine(paid, storeKey)) {
        LogError("a purchase of " + paid.productId + " is not signed by the shop");
        return "SignatureInvalid";
    }
    const Product* product = Product::Find(paid.productId);
    if (!product) {
        LogError("nobody knows what is in " + paid.productId + ", which was paid for");
        return "ProductUnavailable";
    }
    Parcel parcel;
    // Unpacking comes before the first change to the save, so a purchase that fails here leaves no
    // trace and can be granted later.
    if (!Guarded("unpacking " + paid.productId, [&] { parcel = product->Open(paid.productId); }))
        return "Unknown";

    DataManager& save = DataManager::Instance();
    // Noted before the goods are handed over, so that a save made during that step already knows
    // the transaction and a repeated delivery isn't granted twice.
    save.purchasedTransactionIds.push_back(paid.transaction);
    Delivered delivered{paid.productId, ReceiveParcel(parcel), !parcel.letters.empty()};

    PlayerData& player = *save.playerData;
    player.AddPurchaseIap(paid.productId);
    // Names the latest purchase only if it held diamonds; any other purchase leaves it empty.
    player.idIAPPackageBoughtRecent.clear();
    if (parcel.CountOf(ItemID::diamond) > 0) {
        player.idIAPPackageBoughtRecent = paid.productId;
        player.justBoughtIAPPackage = true;
    }
    save.isPayingUser = true;
    DataManager::MarkChanged();
    platform::BannerAd::Current().Show(false);
    ProgressReports::Current().onAchievementValue(AchievementValueType::IAP, 1);

    // The entry is still there, because Deliver calls Tell after Grant has returned. With the
    // order reversed, isAwaited and prompted would be lost.
    const auto who = asked.find(paid.productId);
    delivered.isAwaited = who != asked.end();
    CountAdjustStorage::Current().Count(&CountAdjustEventData::countIAPTransaction,
                                        "iap_transaction_complete");
    LogEvent("iap_transaction_complete",
                                 {{"player_level", player.level},
                                  {"item_id", paid.productId},
                                  {"prompted", who != asked.end() && who->second.isPrompted ? 1 : 0}});
    TokenAdjust::Current().Track("iap_transaction_complete");
    AudioManager::PlaySound("shopDiamond");
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBuyIAPSuccess);
    toShow.push_back(std::move(delivered));
    // One ShowAll works through the whole queue, so a purchase granted meanwhile just joins it.
    if (!showing) showing = world.routines.Start(ShowAll());
    return {};
}

// VIP points and rights come without a picture of their own.
static bool IsShown(const WSRewardData& reward) {
    return !reward.item ||
           (reward.item->infoId != ItemID::vipPoint &&
            !IsItemWithin(reward.item->infoId, ItemID::SHIP_MAX_VALUE, ItemID::DailyDiamond) &&
            reward.item->infoId != ItemID::RemoveAds);
}

// Behind the curtain nobody would see it, and it closes whatever is open. What comes hours after it was bought
// doesn't get between a ship and its enemies.
bool IAPManager::Delivered::CanBeShown() const {
    return !SceneLoader::Instance().IsLoading() && (isAwaited || !SceneLoader::IsInGameplayScene());
}

Routine IAPManager::ShowAll() {
    // Finds the first that can be shown, not simply the first: during a battle an awaited purchase
    // passes one that nobody waits for.
    const auto findNext = [this] { return std::ranges::find_if(toShow, &Delivered::CanBeShown); };
    while (!toShow.empty()) {
        if (findNext() == toShow.end()) co_await Until([=, this] { return findNext() != toShow.end(); });
        // Searched again, because the queue may have changed during the wait.
        const auto found = findNext();
        // Moved out and erased before the popups, since Grant can add to toShow while they are
        // open.
        const Delivered next = std::move(*found);
        toShow.erase(found);
        for (const WSRewardData& reward : next.rewards)
            if (IsShown(reward)) co_await PopupManager::Instance().CreatePopupReward(reward);
        if (next.hasLetters) PopupManager::Instance().CreateToast(Texts::Of("UI/checkMailBox"));
        onPurchaseSuccess(next.productId);
    }
}

}  // namespace game
