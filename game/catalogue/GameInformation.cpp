/*
 * Reads the shared table of general numbers and picks the price of a new name from it.
 */
#include "game/catalogue/GameInformation.h"

#include <algorithm>

namespace game {

static const TablesAt<GameInformation> table("gameInformation");
const GameInformation& GameInformation::Instance() { return Table<GameInformation>("gameInformation"); }

int GameInformation::GetChangeNamePrice(int changeNameCount) const {
    if (diamondChangeNames.empty()) return 0;
    // With {20, 200}, count 0 costs 20, and counts 1 and 7 both cost 200.
    return diamondChangeNames[std::clamp(changeNameCount, 0,
                                         static_cast<int>(diamondChangeNames.size()) - 1)];
}

}  // namespace game
