/*
 * Clamps a number and keeps what exceeds the limit under a name, to be added back by the next call
 * for that name.
 */
#include "game/player/save/SetAside.h"

#include "game/player/save/Balance.h"
#include "game/player/save/DataManager.h"

namespace game {

int Within(int lowest, int number, int most, const std::string& whose) {
    if (!DataManager::IsInited()) return std::clamp(number, lowest, most);
    auto& beyond = DataManager::Instance().beyondLimits;
    if (const auto before = beyond.find(whose); before != beyond.end()) {
        // With most at 10, 14 gives 10 and leaves 4 waiting; later, with most at 20, 10 + 4 gives
        // 14 again.
        number = Balance(number) + before->second;
        beyond.erase(before);
    }
    if (number > most) beyond[whose] = number - most;
    return std::clamp(number, lowest, most);
}

}  // namespace game
