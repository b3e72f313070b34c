#pragma once
// A save may come from a later version of the game, with ships, pets and things that this one doesn't know.
// They wait beside the others, as they are, until a version that knows them reads the save again; nobody who
// walks the player's ships meets them.
//
//     SetAside(listPetDetail, petsOfLaterVersions, [](const auto& pet) { return pet->Info() != nullptr; });

#include <algorithm>
#include <iterator>
#include <limits>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Strings.h"
#include "game/Game.h"

namespace game {

template <class Record, class IsKnown>
void SetAside(std::vector<Record>& owned, std::vector<Record>& ofLaterVersions, IsKnown isKnown) {
    std::vector<Record> all = std::exchange(owned, {});
    std::ranges::move(std::exchange(ofLaterVersions, {}), std::back_inserter(all));
    for (Record& one : all) (isKnown(one) ? owned : ofLaterVersions).push_back(std::move(one));
}

// The same for a level, or any other number: what a later version allows beyond `most` waits under the name
// of `whose` it is.
int Within(int lowest, int number, int most, const std::string& whose);

// Each has an id of its own, and the next one will: a save that lost its counter gave out the same ones
// again.
template <class Record>
void RenewIds(const std::vector<std::shared_ptr<Record>>& owned,
              const std::vector<std::shared_ptr<Record>>& ofLaterVersions, int& next) {
    std::set<std::string> known;
    std::vector<Record*> twins;
    for (const auto* list : {&owned, &ofLaterVersions})
        for (const auto& one : *list) {
            if (const int id = NumberOr(one->id, -1); id < std::numeric_limits<int>::max())
                next = std::max(next, id + 1);
            if (one->id.empty() || !known.insert(one->id).second) twins.push_back(one.get());
        }
    for (Record* twin : twins) twin->id = std::to_string(next++);
}

}  // namespace game
