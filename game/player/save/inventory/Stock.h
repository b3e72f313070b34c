#pragma once
// What lies in the player's profile as a plain count, by its item: gold, medals, things to take along on a
// flight. Gifts still come through ReceiveReward (game/player/save/Wallet.h).

#include "game/core/ItemID.h"
#include "game/player/save/Balance.h"

namespace game {

Balance* StockOf(ItemID item);                  // null for what is kept in another way
bool TakeFromStock(ItemID item, int quantity);  // false, and nothing is taken, when there are fewer

}  // namespace game
