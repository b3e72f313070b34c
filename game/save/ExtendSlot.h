#pragma once
// Buying more room, for equipment as for pets.

#include <functional>

#include "game/net/WSError.h"
#include "game/save/BasicSlotInfo.h"

namespace game {

struct WSExtendSlot;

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
using ExtendSlotTold = std::function<void(const ExtendSlotResult&)>;

// `room` is what the player has; the service is asked with `request` when there is enough to pay with.
void ExtendSlot(BasicSlotInfo& room, void (*request)(const WSAnswer<WSExtendSlot>&),
                const ExtendSlotTold& result);

}  // namespace game
