#pragma once
// Games that made room for another player on this device. Who signs in with another account, or plays as
// guest again, begins anew; what was played until then is kept here, and is found again by whoever played it.

#include <string>
#include <vector>

#include "game/player/account/CloudSave.h"

namespace game::ReplacedSaves {

// The game that is played now. False when there is no room for it: then it must not be replaced.
bool Keep();
// A copy that the player is asked about: whatever the answer, the next one from here may take its place.
void KeepFurther(const std::string& socialId, const CloudSave::Copy& inCloud);
// By the id that the sign-in service has for its player: the last one, and one that was further when the same
// player had several. Without an id, those of all guests.
std::vector<CloudSave::Copy> Find(const std::string& socialId);
void Forget(const std::string& socialId);

}  // namespace game::ReplacedSaves
