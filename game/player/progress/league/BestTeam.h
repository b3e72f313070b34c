#pragma once
// The player's best endless run that the league has not heard of: its score and its team wait in the save
// until the service has them, however long there is no connection.

namespace game {

void KeepBestTeam(int score);  // of a run that is over; forgotten when there is a better one
// In the background, while a league goes on and the device is online. What fails is tried again the next
// time.
void PostBestTeam();

}  // namespace game
