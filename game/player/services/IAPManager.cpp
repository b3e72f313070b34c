/*
 * Takes a purchase from the tap on a button to the goods in the save. InitiatePurchase notes the
 * product in asked and starts Buy, which turns to the shop; what the shop reports comes back
 * through Hear, whether somebody asked or not. A paid purchase goes on through Deliver and Grant
 * to Confirm, while ShowAll presents what Grant has queued. Tell closes a request, and has to be
 * reached on each way out of a purchase, or the buyer waits on and the product stays pending. What
 * must outlast the program, payments that wait and transactions already granted, is kept in
 * Preferences.
 */
#include "game/player/services/IAPManager.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/Product.h"
#include "game/player/services/TokenAdjust.h"
#include "game/shell/LateStart.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/PopupMessageController.h"
#include "platform/BannerAd.h"
#include "platform/Signature.h"

namespace game {

using platform::Store;

static constexpr double longestPause = 60;  // seconds

static const LateStart start(LateStart::Store, [] { IAPManager::Instance().InitializePurchasing(); });

// Listening begins with the module itself, before the late start above can open the shop through
// it, so that purchases nobody asked for in this session reach Hear as well.
IAPManager::IAPManager(World& ofWorld) : storeKey(Deployment::Get().storeKey), world(ofWorld) {
    Store::Current().delivered.Add([this](const Purchase& purchase) { Hear(purchase); });
}

// ---- the shop and its prices

bool IAPManager::IsInitialized() const { return !Store::Current().products.empty(); }

// While one routine is asking, whoever calls gets that same routine to wait for. Even again
// doesn't start a second beside it; it just asks anew when the products are known already.
Routine IAPManager::InitializePurchasing(bool again) {
    if (!opening && (again || !IsInitialized())) opening = world.routines.Start(Open());
    return opening;
}

// Waits for whichever comes first, the answer or the fifteenth second. A refusal and silence end
// alike: a line in the log and no onInitSuccess, so who waits for the routine must look at
// IsInitialized afterwards, as Buy does.
Routine IAPManager::Open() {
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
    const auto found = products.find(productId);
    return found == products.end() ? std::string() : found->second.price;
}

std::string IAPManager::PriceOrWait(const std::string& productId) {
    return Instance().IsPending(productId) ? Texts::Of("Shop/PaymentWaits")
                                           : LocalizedPriceStringForProduct(productId);
}

// ---- payments that somebody has yet to agree to

namespace {

struct Waiting {
    struct Payment {
        std::string productId;
        DateTime since;
        FIELDS(Payment, productId, since)
    };
    std::vector<Payment> payments;
    FIELDS(Waiting, payments)

    static constexpr const char* key = "paymentsThatWait";
    static Waiting Read() {
        Waiting read;
        if (const std::string text = Preferences::Current().Text(key); !text.empty())
            Guarded("reading which payments wait", [&] { read = FromJson<Waiting>(text); });
        // Shops forget those that nobody agrees to, and don't always say so.
        const DateTime now = DateTimeHelper::GetTimeNow();
        // A payment noted on Monday at noon is dropped after Thursday at noon. One that lies more
        // than a day ahead means that the clock was set back: noted two days in the future, it
        // would otherwise block its product for five days. The shortened list isn't written here,
        // but with the next change in SetWaiting.
        std::erase_if(read.payments, [now](const Payment& one) {
            return one.since + TimeSpan::Days(3) < now || one.since > now + TimeSpan::Days(1);
        });
        return read;
    }
};

void Say(const char* term) {
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Notice"), Texts::Of(term));
}

// Once it is through, the notice isn't true any more, and goes.
void SayThatItWaits(const std::string& productId) {
    // The notice goes when onPendingChanged finds the product no longer pending. Tell raises that
    // event, so whatever IsPending looks at has to be changed before Tell is called.
    auto& notice = PopupManager::Instance().Open<PopupMessageController>(
        "ui/message", Texts::Of("UI/Notice"), Texts::Of("Shop/StillWaits"), "", nullptr);
    IAPManager::Instance().onPendingChanged.Add(&notice, [&notice, productId] {
        if (!IAPManager::Instance().IsPending(productId)) notice.Close();
    });
}

}  // namespace

bool IAPManager::IsPending(const std::string& productId) const {
    // Three stages of not knowing: asked while the request is open, unanswered once WaitForAnswer
    // has given up, and the stored list while somebody has yet to agree. The first two are gone
    // when the program ends; the third lasts.
    return asked.contains(productId) || unanswered.contains(productId) ||
           std::ranges::count(Waiting::Read().payments, productId, &Waiting::Payment::productId) > 0;
}

// The old entry goes before a new one is added, so a product is listed once at most, and a
// repeated report starts its three days afresh. Nothing is written when there was no entry and
// none is wanted. It doesn't raise onPendingChanged; the callers leave that to Tell, which they
// call afterwards.
void IAPManager::SetWaiting(const std::string& productId, bool waits) {
    unanswered.erase(productId);
    Waiting known = Waiting::Read();
    const bool waited = std::erase_if(known.payments, [&](const Waiting::Payment& one) {
                            return one.productId == productId;
                        }) > 0;
    if (waits) known.payments.push_back({productId, DateTimeHelper::GetTimeNow()});
    if (waits || waited) Preferences::Current().Set(Waiting::key, ToJson(known));
}

// ---- buying

Request<IAPManager::Outcome> IAPManager::InitiatePurchase(const std::string& productId, bool isPrompted) {
    // A second request never touches the first: it gets its failure at once. The notice is left
    // out while the first is still open, since that one will bring its own words.
    if (IsPending(productId)) {
        if (!asked.contains(productId)) SayThatItWaits(productId);
        return Outcome{"ExistingPurchasePending"};
    }
    const Answer<Outcome> answer;
    // The entry must be there before Buy starts, which reads it, and before the event, so that
    // listeners find the product pending. The time in it also tells this attempt from a later one
    // for the same product.
    asked[productId] = {answer, isPrompted, world.time.realNow};
    onPendingChanged();
    world.routines.Start(Buy(productId));
    return answer;
}

// The id is taken by value because the routine lives on after InitiatePurchase has returned. Each
// early end goes through Tell, which answers the caller and frees the product for another try.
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
    const Product* product = Product::Find(productId);
    if (!Store::Current().products.contains(productId) || !product)
        co_return refuse("Error/CantFindPackage", "ProductUnavailable");
    if (product->IsOwned(productId)) {
        Say("Shop/AlreadyYours");
        co_return Tell(productId, "ProductUnavailable");
    }
    product->Promise(productId);
    const Asked& who = asked[productId];
    LogEvent("iap_transaction_begin", {{"item_id", productId}, {"prompted", who.isPrompted ? 1 : 0}});
    // A hold left from an earlier purchase ends before the new one begins. The shop is called
    // last, so that the hold and the timer already run, however quickly it answers.
    holding.Stop();
    holding = world.routines.Start(HoldSaving());
    world.routines.Start(WaitForAnswer(productId, who.since));
    Store::Current().buy(productId);
}

// Nobody looks at a dead button for long: once the game is in sight again, the player hears how it stands.
Routine IAPManager::WaitForAnswer(std::string productId, double since) {
    // The attempt is known by its product and its start. If it was answered and the product asked
    // for again in the meantime, since differs, and this routine ends without closing the newer
    // request.
    constexpr double patience = 10;
    const auto isOpen = [=, this] {
        const auto who = asked.find(productId);
        return who != asked.end() && who->second.since == since;
    };
    // The ten seconds count from the last frame in which the shop was open, not from the tap: if
    // its screen closes at second 100, the player is told at second 110, however long it was up.
    double inSight = world.time.realNow;
    while (isOpen() && world.time.realNow < inSight + patience) {
        co_await NextFrame();
        if (Store::Current().isOpen) inSight = world.time.realNow;
    }
    if (!isOpen()) co_return;
    // This comes before Tell, which takes the product out of asked. IsPending thus stays true
    // without a gap, and the product can't be bought a second time while the first payment may
    // still arrive. SetWaiting clears it when the shop reports.
    unanswered.insert(productId);
    Say("Shop/Unanswered");
    Tell(productId, "Unknown");
}

// While the shop has the screen, and no longer than that may take.
Routine IAPManager::HoldSaving() {
    // The hold lives as long as this routine: Hear stops it at the first report from the shop, and
    // without one it ends after sixty seconds.
    const Hold saving = SaveKeeper::Current().HoldSaving();
    co_await RealSeconds(longestPause);
}

// The entry is taken out first, so that listeners, and a caller who buys again as soon as it is
// answered, don't find the old request. The extracted node keeps the answer alive until it is
// given. With no entry, as for a purchase nobody asked for, just the event is raised. An empty
// failure means success.
void IAPManager::Tell(const std::string& productId, const std::string& failure) {
    const auto who = asked.extract(productId);
    onPendingChanged();
    if (who) who.mapped().answer(Outcome{failure});
}

Routine IAPManager::RestoreTransactions() {
    const Hold busy = LoadingCanvas::Show();
    if (co_await Store::Current().restore())
        PopupManager::Instance().CreateToast(Texts::Of("Setting/Restored"));
    else
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), Texts::Of("Error/CantRestore"));
}

// ---- what the shop delivers

// Who has changed their mind knows that.
static const char* WordsFor(const std::string& failure) {
    return failure == "UserCancelled"     ? nullptr
           : failure == "PaymentDeclined" ? "Shop/PaymentDeclined"
                                          : "Shop/NotBought";
}

void IAPManager::Hear(const Purchase& purchase) {
    holding.Stop();
    const std::string& product = purchase.productId;
    // Asked before the switch, because SetWaiting and Tell clear what IsPending looks at. It keeps
    // the game quiet about the failure of something nobody here is waiting for.
    const bool isWanted = IsPending(product);
    switch (purchase.state) {
        case Purchase::State::Paid:
            world.routines.Start(Deliver(purchase));
            break;
        case Purchase::State::Waiting:
            SetWaiting(product, true);
            // This has to stand between the two calls: after SetWaiting, so that the notice finds
            // the product pending and stays when Tell raises the event, and before Tell, which
            // removes the entry that is checked here.
            if (asked.contains(product)) SayThatItWaits(product);
            Tell(product, "Unknown");
            break;
        case Purchase::State::Failed:
            TokenAdjust::Current().Track("iap_transaction_fail");
            LogEvent("iap_transaction_failed", {{"reason", purchase.failure}});
            SetWaiting(product, false);
            if (const char* words = WordsFor(purchase.failure); words && isWanted) Say(words);
            // An empty failure would tell the buyer that the purchase went through, so a shop that
            // gives no reason is answered for with "Unknown".
            Tell(product, purchase.failure.empty() ? "Unknown" : purchase.failure);
    }
}

// Until the player has logged in, another save may take the place of this one.
static bool IsPlayerHere() {
    const std::string& scene = Scenes::Current().Name();
    return DataManager::IsInited() && scene != SceneName::splash && scene != SceneName::login &&
           scene != SceneName::registration;
}

// What was granted on this device, and to whom: before the shop has heard of it, another player's save may
// have taken the place of this one. An older copy of the same save lacks it, and gets it again.
namespace {

struct GrantedHere {
    struct Purchase {
        std::string transaction, player;
        FIELDS(Purchase, transaction, player)
    };
    std::vector<Purchase> purchases;
    FIELDS(GrantedHere, purchases)

    static constexpr const char* key = "purchasesGranted";
    static GrantedHere Read() {
        GrantedHere read;
        if (const std::string text = Preferences::Current().Text(key); !text.empty())
            Guarded("reading what was granted here", [&] { read = FromJson<GrantedHere>(text); });
        return read;
    }
    // The pointer leads into this object's own list, so the object has to outlive it; don't call
    // this on a temporary and keep the result.
    const Purchase* Find(const std::string& transaction) const {
        const auto found = std::ranges::find(purchases, transaction, &Purchase::transaction);
        return found == purchases.end() ? nullptr : &*found;
    }
};

// All guests of a device have the same name.
std::string WhoPlays() {
    // The first login tells guests apart. This text is stored with each transaction and compared
    // later, so with another format the old records would look like those of other players.
    const PlayerData& player = Player();
    return player.UserId() + " " + ValueText<DateTime>::ToText(player.firstLoginTime);
}

bool IsInSave(const std::string& transaction) {
    return std::ranges::count(DataManager::Instance().purchasedTransactionIds, transaction) > 0;
}

// Say player A was granted a transaction here, then B's save is loaded and the shop delivers it
// again. B's save lacks it, but the record names A, so it counts as granted and is merely
// confirmed. If A returns with an older copy of the save, the record names the same player and the
// answer is false, so Grant runs again.
bool IsGranted(const std::string& transaction) {
    if (IsInSave(transaction)) return true;
    const GrantedHere here = GrantedHere::Read();
    const auto* before = here.Find(transaction);
    return before && before->player != WhoPlays();
}

// False when it was known.
bool RememberGranted(const std::string& transaction) {
    GrantedHere here = GrantedHere::Read();
    if (here.Find(transaction)) return false;
    constexpr size_t most = 300;
    // With 300 entries the oldest makes room, and the list stays at 300. A transaction that has
    // dropped out is then known just by the saves that contain it.
    if (here.purchases.size() >= most) here.purchases.erase(here.purchases.begin());
    here.purchases.push_back({transaction, WhoPlays()});
    Preferences::Current().Set(GrantedHere::key, ToJson(here));
    return true;
}

}  // namespace

Routine IAPManager::Deliver(Purchase paid) {
    if (!IsPlayerHere()) co_await Until(IsPlayerHere);
    // Both are settled before Grant and SetWaiting, which change the answers: Grant writes the
    // transaction into the save, after which IsGranted would call a fresh purchase a duplicate.
    const bool isWanted = IsPending(paid.productId), isTwice = IsGranted(paid.transaction);
    const std::string failure = isTwice ? "DuplicateTransaction" : Grant(paid);
    SetWaiting(paid.productId, false);
    if (!failure.empty() && !isTwice && isWanted)
        Say(failure == "SignatureInvalid" ? "Shop/NotBought" : "Shop/NotDelivered");
    Tell(paid.productId, failure);
    // Asked anew, since a fresh grant and a duplicate both have to be confirmed. After a failed
    // Grant it is false, and the shop isn't told that the purchase is finished.
    if (IsGranted(paid.transaction)) co_await Confirm(paid.productId, paid.transaction);
}

// The shop hears of it once the goods are on the disk; and again, until it has heard.
Routine IAPManager::Confirm(std::string productId, std::string transaction) {
    // The shop may deliver a transaction again while its loop still runs; the set keeps it to one
    // loop for each.
    if (!unconfirmed.insert(transaction).second) co_return;
    // The pauses are 1, 2, 4, 8, 16, 32 and then 60 seconds. The loop also ends when the
    // transaction is no longer granted, as when an older copy of the save has been loaded: to
    // finish it then would cost the player the goods.
    for (double pause = 1; IsGranted(transaction); pause = std::min(2 * pause, longestPause)) {
        const bool isKept = DataManager::SaveNow();
        // The save in place may by now be another player's, and the record must not carry the
        // wrong name, hence IsInSave. RememberGranted is true just for a new record, so further
        // rounds of the loop don't call Keep again.
        if (isKept && IsInSave(transaction) && RememberGranted(transaction)) Product::Keep(productId);
        if (isKept && co_await Store::Current().finish(transaction)) break;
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
    // The signature covers the text of the receipt, not the fields beside it, so both must match
    // what the receipt names.
    return receipt.TextOr("productId") == paid.productId && receipt.TextOr("orderId") == paid.transaction;
}

static ItemID ChestIn(const Parcel& parcel) {
    const auto chest = std::ranges::find_if(parcel.rewards, [](const WSRewardData& reward) {
        return reward.item && IsShipShardChest(reward.item->infoId);
    });
    return chest == parcel.rewards.end() ? ItemID::none : chest->item->infoId;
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
    // The parcel is unpacked before anything in the save changes. If that fails, there is nothing
    // to undo.
    if (!Guarded("unpacking " + paid.productId, [&] { parcel = product->Open(paid.productId); }))
        return "Unknown";

    DataManager& save = DataManager::Instance();
    // The transaction and its goods enter the save in one go, without a co_await between them, so
    // no other routine can save one without the other.
    save.purchasedTransactionIds.push_back(paid.transaction);
    const int vipLevel = save.playerData->vipData.Level();
    // The members are filled in the order they are written, so the second level is read after
    // ReceiveParcel has handed out the goods. The first had to be taken beforehand.
    Delivered delivered{.productId = paid.productId,
                        .rewards = ReceiveParcel(parcel),
                        .chest = ChestIn(parcel),
                        .vipLevelBefore = vipLevel,
                        .vipLevel = save.playerData->vipData.Level(),
                        .hasLetters = !parcel.letters.empty()};

    PlayerData& player = Player();
    player.AddPurchaseIap(paid.productId);
    player.idIAPPackageBoughtRecent.clear();
    if (parcel.CountOf(ItemID::diamond) > 0) {
        player.idIAPPackageBoughtRecent = paid.productId;
        player.justBoughtIAPPackage = true;
    }
    save.isPayingUser = true;
    DataManager::MarkChanged();
    platform::BannerAd::Current().Show(false);
    ProgressReports::Current().onAchievementValue(AchievementValueType::IAP, 1);

    // The request is still open here because Deliver calls Tell after Grant. With the order
    // reversed, no purchase would count as prompted or awaited.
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
    // One routine works through the queue; what arrives while it is showing something just joins
    // the end.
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

// Behind the curtain nobody would see it, and it closes whatever is open. What comes hours after it was
// bought doesn't get between a ship and its enemies.
bool IAPManager::Delivered::CanBeShown() const {
    return !SceneLoader::Instance().IsLoading() && (isAwaited || !SceneLoader::IsInGameplayScene());
}

Routine IAPManager::ShowAll() {
    // Takes the first that can be shown, not simply the first. If an old purchase and one just
    // made are queued during a battle, the new one is shown and the old one stays until the battle
    // is over.
    const auto findNext = [this] { return std::ranges::find_if(toShow, &Delivered::CanBeShown); };
    while (!toShow.empty()) {
        if (findNext() == toShow.end()) co_await Until([=, this] { return findNext() != toShow.end(); });
        const auto found = findNext();
        // Moved out and erased before the next co_await: while something is being shown, Grant may
        // add to the queue, which makes iterators into a deque invalid.
        Delivered next = std::move(*found);
        toShow.erase(found);
        std::erase_if(next.rewards, [](const WSRewardData& reward) { return !IsShown(reward); });
        if (!next.rewards.empty()) co_await PresentPurchase(std::move(next.rewards), next.chest);
        if (next.vipLevel > next.vipLevelBefore) co_await PresentVipLevel(next.vipLevelBefore, next.vipLevel);
        if (next.hasLetters) PopupManager::Instance().CreateToast(Texts::Of("UI/checkMailBox"));
        onPurchaseSuccess(next.productId);
    }
}

}  // namespace game
