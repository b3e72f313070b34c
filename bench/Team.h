#pragma once
// Who flies along in a measured fight.

namespace game {
class IMountController;
}

namespace bench {

// Flies along with the ship, and shoots.
void AddPet(int number, game::IMountController& ship, bool isOnLeft);

}  // namespace bench
