#pragma once
// How an amount grows with the map of the story that the player has come to: further on everything costs
// more, so shops and wheels give more as well. A member of their tables' rows.

#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct StageGrowth {
    struct Rule {
        int from = 0, to = 999;  // maps, both ends included; the first rule that has the player's map counts
        float value = 0;         // more for each step
        FIELDS(Rule, from, to, value)
    };
    std::vector<Rule> rules;
    int stageRatio = 1;  // maps to a step; 0: it never grows
    FIELDS(StageGrowth, rules, stageRatio)

    int Grown(int amount) const;  // for the player
    int GrownAt(int map, int amount) const;
};

}  // namespace game
