#pragma once
// Lets goods fly to where the player finds them: gold, diamonds and stamina into their counters, which show
// the old balance until then, and all else into the way to the hangar, which comes for it. Nothing waits for
// it, and nothing is kept from being touched.
//
//     FlyHome({{.picture = gem, .item = ItemID::diamond, .amount = 27, .from = chest->Position()}});

#include <vector>

#include "engine/base/Math.h"
#include "game/core/ItemID.h"

namespace engine {
struct Picture;
}

namespace game {

struct FlyingGoods {
    const engine::Picture* picture = nullptr;
    ItemID item = ItemID::none;  // none for pets and things to wear
    int amount = 1;
    engine::Vec2 from;  // in the world
};

void FlyHome(const std::vector<FlyingGoods>& goods);

}  // namespace game
