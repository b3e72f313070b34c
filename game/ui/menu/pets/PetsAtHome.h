#pragma once
// Which of the player's pets a list shows, and in which order.

#include <memory>
#include <string>
#include <vector>

#include "game/catalogue/Element.h"
#include "game/player/save/pets/PetGrowth.h"

namespace game {

struct PetShard;

enum class PetOrder { Strongest, Newest, Name };

// What the player looks for on the hills.
struct PetSearch {
    PetOrder order = PetOrder::Strongest;
    Element element = Element::unknown;  // unknown: all
    std::string name;                    // or a part of it, whatever its case
    bool operator==(const PetSearch&) const = default;
};

// Who doesn't fly with that squad. The strongest order has locked ones first, then stars, then levels.
Pets PetsAtHome(size_t squad, const PetSearch& search = {});

// Whoever may be given to another pet, those with the most stars first: at home, with nothing else to do.
Pets PetsToGive(const PetDetail& to);

// Kinds of which the player holds shards; those that can come now are first.
std::vector<PetShard> ShardsAtHome();

}  // namespace game
