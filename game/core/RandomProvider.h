#pragma once
// The generators behind eggs, chests and the daily shop. They are saved with the player's progress, each with
// its place in its sequence, so that starting the game again never changes what an egg will hold.

#include <deque>
#include <string>
#include <string_view>

#include "engine/base/SeededRandom.h"
#include "game/Game.h"

namespace game {

struct RandomProvider {
    static constexpr const char *shopEgg = "ShopEgg", *shopEquipment = "ShopEquipment",
                                *hatchEggSlot1 = "HatchEggSlot1", *hatchEggSlot2 = "HatchEggSlot2",
                                *hatchEggSlot3 = "HatchEggSlot3", *hatchEggSlot4 = "HatchEggSlot4",
                                *dailyShop = "DailyShop", *mailBoxNormalEgg = "mailBoxNormalEgg",
                                *mailBoxLegendaryEgg = "mailBoxLegendaryEgg",
                                *mailBoxNormalChest = "mailBoxNormalChest",
                                *mailBoxLegendaryChest = "mailBoxLegendaryChest",
                                *shopSuperBonus = "ShopSuperBonus",
                                *shopShipShardChest = "ShopShipShardChest";

    struct RandomAndId {
        std::string id;
        SeededRandom random;
        FIELDS(RandomAndId, id, random)
    };
    std::deque<RandomAndId> randomAndIds;  // a deque: who draws from one may ask for another
    int dayOfYear = 0;                     // on which the player began
    FIELDS(RandomProvider, randomAndIds, dayOfYear)

    void InitData();  // for a new player
    // Made when it is first asked for. One that was damaged in its file begins anew.
    SeededRandom& Get(std::string_view id);
};

}  // namespace game
