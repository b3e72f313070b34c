#pragma once
// What comes out of a reward that has to be opened: eggs, trunks, chests and the shop's parcels, and pets and
// equipment that a table only names. ReceiveReward (game/player/save/Wallet.h) opens whatever it gives;
// nobody else has to.

#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

// Where something comes from decides what may be in it.
enum class Source {
    Gift,  // of a mission, a season, a map ...
    Mail,  // of which each letter holds what it always held
    Shop,  // for diamonds: events may have changed it
    Pack,  // bought with money: chests of ships' hearts count towards one that is sure to hold some of the
           // best
};

// Whether the player can have it at all. What a table gives is checked with all assets.
bool CanBeGiven(const WSRewardData& reward);

// Each egg by itself; what needs no opening as it is. Whatever can be given is never empty.
std::vector<WSRewardData> OpenReward(const WSRewardData& reward, Source from = Source::Gift);

// Eggs and equipment: such a letter deserves a moment of its own.
bool IsPremiumReward(const WSRewardData& mailed);

}  // namespace game
