#pragma once
// A season of the pass ends with the month. What the player earned in it and did not fetch comes by mail,
// then the next one begins.

#include "game/Game.h"
#include "game/core/ItemID.h"

namespace game {

// At midnight, and once a save is played: ends a season that is over. Perks belong to a pass that was paid.
void ValidatePreSeasonPassData();

// ---- Each marks what it has sent, and never sends it again.
void AddUnclaimedRewards();                // of all levels that were reached
int CollectPointsFromUnclaimedMissions();  // of the weeks; the points are given back, the rest is sent
void AddUnusedSeasonPoints(int points);

void SendSeasonPassRewardToMail(ItemID reward, int quantity);

}  // namespace game
