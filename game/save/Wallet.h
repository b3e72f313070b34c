#pragma once
// What the player is given and what the player pays goes through here, and nobody else changes a balance.
// Whoever shows balances listens to GameEvent::OnBalanceChanged.
//
//     if (!ConsumeCash(price)) return AskForMore(price);
//     for (const WSRewardData& reward : ReceiveReward(today.rewards, today.isTaken))
//         co_await PopupManager::Instance().CreatePopupReward(reward);

#include <functional>
#include <string_view>
#include <vector>

#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

// ---- paying

inline PriceInfo Gold(int amount) { return {.price = amount}; }
inline PriceInfo Diamonds(int amount) { return {.price = amount, .currency = PriceInfo::Currency::diamond}; }

int BalanceOf(PriceInfo::Currency currency);
bool IsFromBalance(PriceInfo::Currency currency);  // not paid by a video, with money or not at all
// Whoever sells for a video, for money or for nothing sees to that: of a balance it costs nothing.
bool CanBuyWithPrice(const PriceInfo& price);
// False, and nothing is taken, when there is not enough by now.
bool ConsumeCash(const PriceInfo& price);

// ---- being given something

// Marks a gift as taken where it comes from; false when it was taken before.
using Taking = std::function<bool()>;

// Gives the player all of them and marks them as taken, in one save, before anybody shows them. Tells what
// was given: nothing when they were taken before, and "any ship's soul stones" became those of one.
// Rewards that hold nothing are left out.
std::vector<WSRewardData> ReceiveReward(const std::vector<WSRewardData>& rewards, const Taking& take = {});
std::vector<WSRewardData> ReceiveReward(const std::vector<WSRewardData>& rewards, bool& isTaken);

// A premium card that was just paid for, with all that it brings now and every day until it ends. Its VIP
// points come with the purchase. Tells what the player got at once, to be shown.
std::vector<WSRewardData> ReceivePremiumCard(std::string_view cardId);

}  // namespace game
