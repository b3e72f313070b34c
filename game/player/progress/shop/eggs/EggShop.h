#pragma once
// Sells eggs, trunks and chests: one, or ten for the price of nine; the best two are free now and then, for a
// video. Beside them lie an egg and a trunk that are given away every few hours, and can be bought until
// then. Whoever buys has everything, opened and saved, when the call returns.
//
//     const auto bought = EggShop::Buy(ItemID::petEgg2, 10);
//     if (bought.status == EggShop::Status::NotEnoughMoney) return AskForMore(EggShop::PriceOf(egg, 10));

#include <optional>

#include "engine/base/Date.h"
#include "game/catalogue/PriceInfo.h"
#include "game/player/save/Wallet.h"

namespace game::EggShop {

enum class Status { Successful, NotThere, TooSoon, NotEnoughMoney };
struct Bought {
    Status status{};
    std::vector<WSRewardData> rewards{};
};

// ---- from the shelf: those of ShopInfo

PriceInfo PriceOf(ItemID egg, int quantity);       // 1 or 10, as events have it today
PriceInfo UsualPriceOf(ItemID egg, int quantity);  // without events
Bought Buy(ItemID egg, int quantity);
// For a video, which was watched before. None for an egg that is never free.
std::optional<DateTime> NextForVideo(ItemID egg);
bool IsForVideo(ItemID egg);  // now
Bought TakeForVideo(ItemID egg);

// ---- the egg and the trunk that are given away

enum class Gift { Egg, Trunk };
ItemID Offered(Gift gift);
DateTime NextFree(Gift gift);
bool IsFree(Gift gift);  // for a video, which was watched before
PriceInfo PriceOf(Gift gift);
Bought Take(Gift gift);  // free
Bought Buy(Gift gift);   // which takes as long until the next one is free

int CountForVideo();  // all that a video brings now

}  // namespace game::EggShop
