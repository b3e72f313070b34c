#pragma once
// The frames that the player has for their picture, hired for a while or bought.

#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "game/Game.h"

namespace game {

enum class FrameId : int32_t {
    None,
    Gold,
    Platinum,
    Gothic,
    Ice,
    Coffin,
    Toilet,
    ColdSteel,
    DragonScale,
    IceDragon,
    Meoterious,
    Hero,
    Legendary,
};
ENUM_NAMES(FrameId, None, Gold, Platinum, Gothic, Ice, Coffin, Toilet, ColdSteel, DragonScale, IceDragon,
           Meoterious, Hero, Legendary)

enum class FrameAvailableState : int32_t { None, Hired, Owned };
ENUM_NAMES(FrameAvailableState, None, Hired, Owned)

struct FrameItemData {
    Event<> onStateChanged;  // its hire ran out
    FrameId id{};
    FrameAvailableState availableState{};
    DateTime expiredDate;  // of a hire
    FIELDS(FrameItemData, onStateChanged, id, availableState, expiredDate)
};

struct FrameData {
    FrameId selectedFrame{};
    std::vector<FrameItemData> frames;  // that were ever hired or bought
    FIELDS(FrameData, selectedFrame, frames)
};

}  // namespace game
