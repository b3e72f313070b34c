#pragma once
// What products cost in play money. The VIP points that come with each tell it, five for a euro, so that a
// desktop shows offers beside each other as players will find them.

#include <string>

namespace game {

std::string PriceInPlayMoney(const std::string& productId);

}  // namespace game
