#pragma once
// Which live events are on. The main menu asks for it each time that it opens, with what the service, or the
// remote values, say; from then on the save has a record of each event, and lists of them by what they
// change. An event that was there before keeps what the player has done in it, however long ago that was.

#include <memory>
#include <vector>

#include "game/player/progress/events/IEventData.h"

namespace game {
struct StagePiggyBank;
}

namespace game::LiveEvents {

void InitEventData(const std::vector<WSEventData>& events);
std::vector<WSEventData> InRemoteConfig();  // one that can't be read is logged and left out
// The same, or those of the week while the service tells of none. Whichever of the two begins to speak or
// falls silent, what the player has collected is good until its event is over.
std::vector<WSEventData> Told();

void CheckAndRemoveInactiveEvent();  // they wait in the save: the clock may have been wrong

// What the player has done in one, in place of what was kept of it before.
void Keep(const IEventData& event, std::string deeds);
// One that ended then is older than all that are kept. It is no longer known what the player did in it.
bool IsForgotten(DateTime end);

// A new player's first, second or third piggy bank; null for none.
std::shared_ptr<StagePiggyBank> GetMetaPiggyBankStage(IEventData::Type type);

}  // namespace game::LiveEvents
