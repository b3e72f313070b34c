#pragma once
// The device's shop for real money. A desktop has none: it knows no product, and nobody writes a review
// there.

#include <functional>
#include <map>
#include <string>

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

    struct Purchase {
        std::string transaction;  // none: nothing was paid
        std::string failure = "PurchasingUnavailable";
    };
    std::function<engine::Request<Purchase>(const std::string& productId)> buy = [](const std::string&) {
        return Purchase();
    };
    // The player has what was paid for. What is never finished is delivered again.
    std::function<void(const std::string& transaction)> finish = [](const std::string&) {};

    // Lets the player rate the game without leaving it. The shop may decide to show nothing; false means that
    // it could not even be asked.
    std::function<engine::Request<bool>()> review = [] { return false; };
};

}  // namespace platform
