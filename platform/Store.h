#pragma once
// The device's shop for real money. A desktop has none, but game/app/developer/PretendedStore.h, and nobody
// writes a review there.

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace platform {

class Store : public engine::Module {
  public:
    explicit Store(engine::World&) {}
    static Store& Current() { return engine::World::Current().Get<Store>(); }

    struct Product {
        std::string description;  // in the player's language
        std::string price;        // as it is written where the player lives
    };
    std::map<std::string, Product, std::less<>> products;  // by their full ids, once the shop has told them
    bool isOpen = false;                                   // the player sees it, and nothing of the game

    // Asks which of these it sells. True once they are in `products`.
    std::function<engine::Request<bool>(const std::vector<std::string>& productIds)> open =
        [](const std::vector<std::string>&) { return false; };

    struct Purchase {
        // Waiting: somebody else has yet to pay or to agree. It comes again when that is done.
        enum class State { Failed, Waiting, Paid };
        std::string productId;
        State state = State::Failed;
        std::string failure;      // why nothing was paid
        std::string transaction;  // what is paid has one of its own
        // What the shop says of it, and its signature: JSON with "productId" and "orderId", the transaction.
        std::string receipt, signature;
    };
    // Once the shop is open, purchases come whenever it likes: after `buy`, hours later, or when the game was
    // started again, and again until they are finished.
    engine::Event<const Purchase&> delivered;

    std::function<void(const std::string& productId)> buy = [this](const std::string& productId) {
        delivered({.productId = productId, .failure = "PurchasingUnavailable"});
    };
    // The player has what was paid for. False when the shop could not hear that.
    std::function<engine::Request<bool>(const std::string& transaction)> finish = [](const std::string&) {
        return false;
    };
    // Delivers what the player has bought on other devices; false when it could not be asked.
    std::function<engine::Request<bool>()> restore = [] { return false; };

    // Lets the player rate the game without leaving it. The shop may decide to show nothing; false means that
    // it could not even be asked.
    std::function<engine::Request<bool>()> review = [] { return false; };
};

}  // namespace platform
