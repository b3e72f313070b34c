/*
 * Replaces the functions of the platform's Store with ones that ask the player in a popup and keep
 * a record of purchases in a file. Sell writes a purchase down before it delivers it, and only
 * finish takes it out again, so whatever lies between survives a restart. Opening or restoring the
 * store runs DeliverUnfinished, which hands over all that is still in the file. The kind that was
 * chosen decides where this path is cut short or repeated.
 */
#include "game/app/developer/PretendedStore.h"

#include "engine/app/App.h"
#include "engine/app/Options.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "game/app/developer/PlayPrices.h"
#include "game/catalogue/offers/Products.h"
#include "game/shell/LateStart.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Store.h"

namespace game {

using platform::Store;
using Purchase = Store::Purchase;

namespace {

// What was paid for and not confirmed yet.
struct Unfinished {
    struct One {
        std::string productId, transaction;
        FIELDS(One, productId, transaction)
    };
    int count = 0;  // of all that were ever bought
    std::vector<One> purchases;
    FIELDS(Unfinished, count, purchases)

    static constexpr const char* file = "play-money.json";
    static Unfinished Read() {
        Unfinished read;
        // Without the file the record stays empty and count begins at 0.
        if (const auto text = DataFolder::Read(file))
            Guarded("reading what was paid with play money", [&] { read = FromJson<Unfinished>(*text); });
        return read;
    }
    void Write() const { DataFolder::Write(file, ToJson(*this)); }
};

void Deliver(const Unfinished::One& paid) {
    Store::Current().delivered(
        {.productId = paid.productId, .state = Purchase::State::Paid, .transaction = paid.transaction});
}

Routine Sell(std::string productId, PretendedStoreKind kind) {
    Store& store = Store::Current();
    store.isOpen = true;
    const bool agrees = co_await PopupManager::Instance().Ask(
        {.title = "Play money",
         .message = productId.substr(ProductId("").size()) + "\n" + PriceInPlayMoney(productId)});
    store.isOpen = false;
    // Refusing asks all the same: only who agrees is told that the payment was declined, others
    // have cancelled.
    if (!agrees || kind == PretendedStoreKind::Refusing) {
        store.delivered({.productId = productId, .failure = agrees ? "PaymentDeclined" : "UserCancelled"});
        co_return;
    }
    // Whatever becomes of the game: what was agreed to is paid for in the end.
    Unfinished unfinished = Unfinished::Read();
    // finish never lowers count, so a transaction gets a name of its own as long as the file
    // lasts: the first is "play money 1", the next "play money 2".
    const Unfinished::One paid{productId, "play money " + std::to_string(++unfinished.count)};
    unfinished.purchases.push_back(paid);
    unfinished.Write();
    // The purchase is on file by now, so the next open or restore delivers it.
    if (kind == PretendedStoreKind::Late) co_return;
    if (kind == PretendedStoreKind::Hesitating) {
        store.delivered({.productId = productId, .state = Purchase::State::Waiting});
        co_await RealSeconds(5);
    }
    Deliver(paid);
    if (kind == PretendedStoreKind::Twice) Deliver(paid);
}

Routine DeliverUnfinished() {
    // The wait lets open or restore return before the first delivery arrives.
    co_await NextFrame();
    // This goes through a copy read once, so finish may rewrite the file during the loop.
    for (const Unfinished::One& paid : Unfinished::Read().purchases) Deliver(paid);
}

}  // namespace

// Tells the late start that a kind was already chosen, which the Good one mustn't replace.
static bool isPretended = false;

void PretendStore(PretendedStoreKind kind) {
    isPretended = true;
    Store& store = Store::Current();
    store.open = [&store, kind](const std::vector<std::string>& productIds) {
        // Closed leaves before any product gets a price and before old purchases are delivered.
        if (kind == PretendedStoreKind::Closed) return false;
        for (const std::string& id : productIds) store.products[id] = {"Play money", PriceInPlayMoney(id)};
        World::Current().routines.Start(DeliverUnfinished());
        return true;
    };
    store.buy = [kind](const std::string& productId) {
        World::Current().routines.Start(Sell(productId, kind));
    };
    store.finish = [](const std::string& transaction) {
        Unfinished unfinished = Unfinished::Read();
        // A transaction that is no longer on file removes nothing and still counts as finished, as
        // when Twice has it confirmed a second time.
        std::erase_if(unfinished.purchases,
                      [&](const auto& paid) { return paid.transaction == transaction; });
        unfinished.Write();
        return true;
    };
    store.restore = [] {
        World::Current().routines.Start(DeliverUnfinished());
        return true;
    };
}

static const AddedOption option("--store", "KIND",
                                "a shop for play money: Good, Closed, Refusing, Late, Twice or Hesitating",
                                [](const std::string& said) {
                                    // An unknown kind leaves isPretended false, so a desktop may
                                    // still get the Good shop later.
                                    if (const auto kind = NamesOf(PretendedStoreKind{}).ValueOf(said))
                                        PretendStore(static_cast<PretendedStoreKind>(*kind));
                                    else
                                        LogError("there is no shop of the kind " + said);
                                });

// Who plays without a script has one anyway.
static const LateStart atDesktop(LateStart::Attribution, [] {
    const App* app = App::Find();
    if (app && !app->settings.Repeats() && !isPretended) PretendStore();
});

}  // namespace game
