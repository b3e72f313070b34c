#pragma once
// The ship that the rooms of the hangar look at: whoever goes from the harbour to the wardrobe finds the same
// one there, and the other way round. It is forgotten once the player has left them.

#include <memory>

#include "game/Game.h"

namespace game {

class MenuScreen;
struct MountDetail;

struct ShipInView {
    static std::shared_ptr<MountDetail> Get();  // null: none yet
    static void Set(MenuScreen& room, const std::shared_ptr<MountDetail>& ship);
};

}  // namespace game
