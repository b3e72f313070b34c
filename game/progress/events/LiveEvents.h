#pragma once
// Which live events are on. The main menu asks for it each time that it opens, with what the service, or the
// remote values, say; from then on the save has a record of each event, and lists of them by what they
// change. An event that was there before keeps what the player has done in it.

#include <memory>
#include <vector>

#include "game/progress/events/IEventData.h"

namespace game {
struct StagePiggyBank;
}

namespace game::LiveEvents {

void InitEventData(const std::vector<WSEventData>& events);
std::vector<WSEventData> InRemoteConfig();  // one that can't be read is logged and left out

void CheckAndRemoveInactiveEvent();  // with all that the player has done in it

// One that changes the shop; null while it isn't on.
std::shared_ptr<IEventData> GetAvailableMetaEventWithType(IEventData::Type type);
// A new player's first, second or third piggy bank; null for none.
std::shared_ptr<StagePiggyBank> GetMetaPiggyBankStage(IEventData::Type type);

}  // namespace game::LiveEvents
