#pragma once
// The frames that the player has for their picture, hired for a while or bought.

#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/base/Request.h"
#include "game/catalogue/shop/FrameInfo.h"
#include "game/player/net/replies/WSError.h"

namespace game {

enum class FrameAvailableState : int32_t { None, Hired, Owned };
ENUM_NAMES(FrameAvailableState, None, Hired, Owned)

struct FrameItemData {
    Event<> onStateChanged;  // its hire ran out
    FrameId id{};
    FrameAvailableState availableState{};
    DateTime expiredDate;  // of a hire
    FIELDS(FrameItemData, onStateChanged, id, availableState, expiredDate)

    void RefreshState();  // a hire ends when its time is over
};

struct FrameData {
    FrameId selectedFrame{};
    std::vector<FrameItemData> frames;  // that were ever hired or bought
    FIELDS(FrameData, selectedFrame, frames)

    FrameItemData* Find(FrameId id);  // null for one that was never had
    bool Has(FrameId id);
    void RefreshAllFramesState();  // whose hire has run out is worn no more

    // The service decides; who is refused hears why, and nothing has changed.
    static Request<bool> Hire(FrameId id);
    static Request<bool> Buy(FrameId id);
    static Request<bool> Wear(FrameId id);  // None: without any
};
FrameData& Frames();

}  // namespace game
