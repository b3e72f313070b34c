#pragma once
// Records of the save that are filled with a little of everything, to try their screens out: each replaces
// what the player has there.
//
//     ./play --scene MainMenu --cheat TestForInventoryData

namespace game {

void TestForPetData();
void TestForInventoryData();
void TestForMailBox();
void TestForMountData();

}  // namespace game
