#pragma once
// Buys in the daily shop, and has its rows drawn anew. The player pays and gets what was bought in one; who
// is refused hears why, and nothing has changed.
//
//     const auto bought = co_await DailyShop::Buy(row);
//     co_await ShowRewards(bought.rewards);

#include <vector>

#include "engine/base/Request.h"
#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/net/replies/WSError.h"

namespace game::DailyShop {

enum class Status { Unknown, Successful, ErrorFromServer, NotThere, SoldOut, NotEnoughMoney };

struct Bought {
    Status status{};
    std::vector<WSRewardData> rewards{};  // eggs are open
    WSError error{};
};
// What a row has on sale, and for how much, as events have it today.
WSRewardData PackOf(size_t row);
PriceInfo PriceOf(size_t row);
Request<Bought> Buy(size_t row);  // where a video is the price, it was watched before

struct Refreshed {
    Status status{};
    WSError error{};
};
enum class RefreshPrice { Free, Perk, Diamonds };  // nothing every few hours, a perk of the season, or more
RefreshPrice PriceOfRefresh();
Request<Refreshed> Refresh();

}  // namespace game::DailyShop
