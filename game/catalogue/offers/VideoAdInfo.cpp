/*
 * Ties offers/videos to VideoAdInfo, so that Instance() can read its numbers.
 */
#include "game/catalogue/offers/VideoAdInfo.h"

namespace game {

static const TablesAt<VideoAdInfo> table("offers/videos");
const VideoAdInfo& VideoAdInfo::Instance() { return Table<VideoAdInfo>("offers/videos"); }

}  // namespace game
