#pragma once
// Buys what the shop of the device sells for real money. Whatever it delivers, when and as often as it likes,
// the player gets once, whatever screen is open; that shop hears of it only when it is on the disk. Who buys
// is told, and gives nothing: each feature says what is in its products (Product.h).
//
//     if (co_await IAPManager::Instance().InitiatePurchase(ProductId("pack3"))) ...

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "platform/Store.h"

namespace game {

class IAPManager : public Module {
  public:
    explicit IAPManager(World& ofWorld);
    static IAPManager& Instance() { return World::Current().Get<IAPManager>(); }

    // ---- the shop and its prices
    bool IsInitialized() const;  // the shop has told what it sells
    // Asks it, once at a time, unless it has told before. The routine ends when it is known or 15 seconds are
    // over.
    Routine InitializePurchasing(bool again = false);
    Event<> onInitSuccess;
    // As it is written where the player lives; empty for what the shop doesn't sell.
    static std::string LocalizedPriceStringForProduct(const std::string& productId);

    // ---- buying
    // Why it was not bought; empty: it was, and the player has it. A prompt that opens by itself says so, for
    // those who count.
    struct Outcome {
        std::string failure = "Unknown";
        explicit operator bool() const { return failure.empty(); }
    };
    Request<Outcome> InitiatePurchase(const std::string& productId, bool isPrompted = false);
    // It was asked for, and nobody knows yet whether it is paid: somebody may have to agree first, which
    // takes days. Until then it isn't sold again.
    bool IsPending(const std::string& productId) const;
    Event<> onPendingChanged;
    // For its button: the price, or that it waits.
    static std::string PriceOrWait(const std::string& productId);
    Event<std::string> onPurchaseSuccess;  // any product, whoever asked; the player has seen what was in it
    Routine RestoreTransactions();         // of other devices; says how that went

    std::string storeKey;  // with which the shop signs what was paid for; without one it is trusted

  private:
    using Purchase = platform::Store::Purchase;

    Routine Open();
    Routine Buy(std::string productId);
    Routine HoldSaving();
    Routine WaitForAnswer(std::string productId, double since);
    void Tell(const std::string& productId, const std::string& failure);
    void SetWaiting(const std::string& productId, bool waits);
    void Hear(const Purchase& purchase);
    Routine Deliver(Purchase paid);
    std::string Grant(const Purchase& paid);
    Routine Confirm(std::string productId, std::string transaction);
    Routine ShowAll();

    World& world;
    Routine opening, holding, showing;

    struct Asked {
        Answer<Outcome> answer;
        bool isPrompted = false;
        double since = 0;
    };
    std::map<std::string, Asked> asked;  // by their products
    std::set<std::string> unanswered;    // products: the shop will tell when the game begins anew
    std::set<std::string> unconfirmed;   // transactions

    struct Delivered {
        std::string productId;
        std::vector<WSRewardData> rewards;
        ItemID chest{};  // that the first of them came out of
        int vipLevelBefore = 0, vipLevel = 0;
        bool hasLetters = false;
        bool isAwaited = false;  // by who has just bought it

        bool CanBeShown() const;
    };
    std::deque<Delivered> toShow;
};

// Shows the player what was bought; a chest is opened before their eyes. Defined where rewards are shown, in
// game/ui/menu/offers.
Routine PresentPurchase(std::vector<WSRewardData> rewards, ItemID chest);
// What a higher VIP level brings; in game/ui/menu/shop.
Routine PresentVipLevel(int before, int level);

}  // namespace game
