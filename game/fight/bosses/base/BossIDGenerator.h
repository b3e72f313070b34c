#pragma once
// An order for bosses to come in, in which none comes twice in a row.

#include <string>
#include <vector>

#include "game/core/Chance.h"

namespace game {

inline std::vector<std::string> GenerateBossIDs(const std::vector<std::string>& bosses, size_t count) {
    std::vector<std::string> order;
    while (!bosses.empty() && order.size() < count) {
        const std::string& next = PickOne(bosses);
        if (bosses.size() == 1 || order.empty() || order.back() != next) order.push_back(next);
    }
    return order;
}

}  // namespace game
