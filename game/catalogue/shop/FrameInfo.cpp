/*
 * Searches the frames in shop order; the pointer leads into the vector, so it lasts only while
 * that is unchanged.
 */
#include "game/catalogue/shop/FrameInfo.h"

#include <algorithm>

namespace game {

static const TablesAt<FrameInfo> table("shop/frames");

const FrameItemInfo* FrameInfo::GetFrameInfoWithId(FrameId id) const {
    const auto found = std::ranges::find(frames, id, &FrameItemInfo::id);
    return found == frames.end() ? nullptr : &*found;
}

}  // namespace game
