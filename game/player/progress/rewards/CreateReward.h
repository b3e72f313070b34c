#pragma once
// New pets and new pieces of equipment, as eggs, shops and boxes give them: which skills or stats they have
// is drawn here. Whoever's draw must not change when the game is started again hands over a saved generator.

#include <optional>
#include <vector>

#include "engine/base/Random.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace engine {
class SeededRandom;
}

namespace game {

inline constexpr int baseEvolution = -1;  // as many stars as its kind begins with
// None for a kind that is not in the game.
std::optional<WSRewardData> CreateRewardPet(PetType pet, int levelEvolution,
                                            SeededRandom* randomizer = nullptr);
std::optional<WSRewardData> CreateRewardEquipment(ItemID equipment, Rarity rarity,
                                                  SeededRandom* randomizer = nullptr);

int DrawWhole(const Range& range, SeededRandom& randomizer);  // both of its ends included

// What is in an egg that has lain in a nest; soul stones are those of the ship that found it.
std::vector<WSRewardData> CreateRewardsWhenOpenEgg(ItemID egg, MountType foundBy, SeededRandom& randomizer,
                                                   bool holdsPet = false);  // for sure

}  // namespace game
