#pragma once
// The device's shop for real money. A desktop has none: it knows no product, and nobody writes a review
// there.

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
    };
    std::map<std::string, Product, std::less<>> products;  // by their full ids, once the shop has told them

    // Lets the player rate the game without leaving it. The shop may decide to show nothing; false means that
    // it could not even be asked.
    std::function<engine::Request<bool>()> review = [] { return false; };
};

}  // namespace platform
