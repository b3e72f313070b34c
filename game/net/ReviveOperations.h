#pragma once
// Asks the service whether a run may go on after its last ship was lost. It answers what will be left of the
// diamonds; the player pays once it has agreed.

#include <string>

#include "game/net/ShopReplies.h"

namespace game {

// For what the ReviveOffer of the run asks; refused when the player hasn't that.
Request<WSReply<WSReviveResponse>> Revive(const std::string& gameId);
Request<WSReply<WSReviveResponse>> ReviveInDungeonEvent(const std::string& gameId,
                                                        const std::string& eventId);

}  // namespace game
