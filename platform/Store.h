#pragma once
// The device's shop for real money. A desktop has none: it knows no product.

#include <map>
#include <string>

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
};

}  // namespace platform
