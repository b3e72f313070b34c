#pragma once
// New pets and new pieces of equipment, as eggs, shops and boxes give them: which skills or stats they have
// is drawn here. Whoever's draw must not change when the game is started again hands over a saved generator.

#include <optional>
#include <vector>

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

// What is in an egg that has lain in a nest; soul stones are those of the ship that found it.
std::vector<WSRewardData> CreateRewardsWhenOpenEgg(ItemID egg, MountType foundBy, SeededRandom& randomizer);
// What is in an egg or trunk that is opened at once: a pet or a piece of equipment; itself when it is empty.
WSRewardData CreateRewardFromEgg(ItemID egg, SeededRandom* randomizer = nullptr);

// What is in an egg or chest of the shop: events may have changed that. A chest of ships' hearts that was
// paid for counts towards the one that is sure to hold some of the best. Nothing for what the shop doesn't
// sell.
std::vector<WSRewardData> CreateRewardsWhenBuyEgg(ItemID egg, SeededRandom* randomizer, bool addGuarantee);

// Eggs, pets and equipment in a mail become what they are when it is opened. Such a mail deserves a moment of
// its own: it is premium.
WSRewardData GetRewardFromMailDetail(const WSRewardData& mailed);
bool IsPremiumReward(const WSRewardData& mailed);

// What the lucky wheel gives at one of its places; a chest is opened at once. None for a place that is empty.
std::optional<WSRewardData> CreateRewardRollRoulet(size_t place);

}  // namespace game
