#pragma once
// The ship that the rooms of the hangar look at: whoever goes from the harbour to the wardrobe finds the same
// one there, and the other way round. It is forgotten once the player has left them.

#include <memory>

#include "game/Game.h"

namespace game {

class MenuScreen;
struct MountDetail;

struct ShipInView {
    static void Set(const MenuScreen& room, const std::shared_ptr<MountDetail>& ship);
    // What a room shows by now: the ship that another one has turned to meanwhile, or else its own.
    static std::shared_ptr<MountDetail> Share(const MenuScreen& room,
                                              const std::shared_ptr<MountDetail>& own);
    static std::shared_ptr<MountDetail> Get();  // null outside the hangar
};

}  // namespace game
