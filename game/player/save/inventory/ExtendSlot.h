#pragma once
// Buying more room, for equipment as for pets.

#include "game/player/net/replies/WSError.h"
#include "game/player/save/inventory/BasicSlotInfo.h"

namespace game {

struct ExtendSlotResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        NotEnoughGold,
        NotEnoughDiamond,
        MaximumSlot,
        ErrorFromServer,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, NotEnoughGold, NotEnoughDiamond, MaximumSlot,
                      ErrorFromServer)
    Status status{};
    WSError error{};
};

// `room` is what the player has, and `bought` how many of the steps; the service is asked when there is
// enough to pay with. Both belong to the save.
Request<ExtendSlotResult> ExtendSlot(BasicSlotInfo& room, int& bought,
                                     const std::vector<BasicSlotInfo>& steps, Request<WSReply<>> (*ask)());

}  // namespace game
