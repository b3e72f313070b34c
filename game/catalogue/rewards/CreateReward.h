#pragma once
// New pets and new pieces of equipment, as eggs, shops and boxes give them: which skills or stats they have
// is drawn here. Whoever's draw must not change when the game is started again hands over a saved generator.

#include <optional>

#include "game/catalogue/rewards/WSRewardData.h"

namespace engine {
class SeededRandom;
}

namespace game {

// None for a kind that is not in the game.
std::optional<WSRewardData> CreateRewardPet(PetType pet, int levelEvolution,
                                            SeededRandom* randomizer = nullptr);
std::optional<WSRewardData> CreateRewardEquipment(ItemID equipment, Rarity rarity,
                                                  SeededRandom* randomizer = nullptr);

}  // namespace game
