// What the service answers about hunts for treasures: whether there is such a land.

#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/DataManager.h"

namespace game {

using Agreement = WebserviceHelper::Agreement;

// An empty record for yes and serverError for no, as a caller would get from the service.
static Agreement AgreeIf(bool isKnown) {
    if (!isKnown) return WSError{ErrorCode::serverError};
    return WSBaseDataResponse();
}
// The type of the id chooses the hunt: a text is looked up in ShipHunt, a number in Hunt. The V2
// operations pass numbers and so end up in the other overload.
static Agreement AgreeFor(const std::string& landId) { return AgreeIf(ShipHunt().FindLand(landId)); }
static Agreement AgreeFor(int landId) { return AgreeIf(Hunt().FindLand(landId) != nullptr); }

Agreement WebserviceHelper::GetTreasureHuntData() {
    // The data is refreshed before the reply, so the caller finds it up to date, and it is marked
    // as changed after that.
    ShipHunt().RefreshData();
    DataManager::MarkChanged();
    return WSBaseDataResponse();
}
Agreement WebserviceHelper::RefreshTreasureHunt() { return WSBaseDataResponse(); }
Agreement WebserviceHelper::UnlockHuntingSlot(const std::string& landId) { return AgreeFor(landId); }
// Only the land is checked; the ship that is sent isn't looked at.
Agreement WebserviceHelper::StartHunting(const std::string& landId, MountType) { return AgreeFor(landId); }
Agreement WebserviceHelper::FinishHuntingNow(const std::string& landId) { return AgreeFor(landId); }
Agreement WebserviceHelper::ClaimHuntingReward(const std::string& landId) { return AgreeFor(landId); }

// The land has to be known to Hunt; whether a hunt is already under way there isn't checked.
Agreement WebserviceHelper::StartHuntingV2(int landId) { return AgreeFor(landId); }
Agreement WebserviceHelper::FinishHuntingNowV2(int landId) { return AgreeFor(landId); }
Agreement WebserviceHelper::ClaimHuntingRewardV2(int landId) { return AgreeFor(landId); }

}  // namespace game
