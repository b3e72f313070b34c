#pragma once
// The player's ships on patrol, and what they bring. The stars of all ships together are the level of the
// patrol: higher ones fill the jars faster, and with more kinds of things.
//
//     ShipPatrol::Update();
//     for (const WSRewardData& reward : ShipPatrol::Collect().rewards) ...

#include <vector>

#include "engine/base/Request.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

struct DOShipPatrolLevel;
struct ShipPatrolData;

namespace ShipPatrol {

ShipPatrolData& Data();
bool IsOpen();                     // for the player's level
const DOShipPatrolLevel& Level();  // as of the last update
const DOShipPatrolLevel* Next();   // null for the last one
bool HasRisen();                   // and the player was not congratulated yet
void AcceptLevel();                // now the player was

// What has come until now is in the jars, and the level is as the ships have it. Called every few seconds
// while somebody may look, and whenever a ship has a star more.
void Update();

struct Collected {
    std::vector<WSRewardData> rewards;  // that the player has by now, to be shown
    bool lacksRoom = false;             // equipment waits until there is some
};
Collected Collect();

// Hours at once, free or for a video. False when there was none, or none is left today.
Request<bool> Hurry();
int HurriesLeft();  // today, with those that are free

}  // namespace ShipPatrol

}  // namespace game
