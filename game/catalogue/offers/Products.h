#pragma once
// What the shop of the device sells for real money. A product is known there by this game's package and its
// own name: "co.quorvane.vantaril.pack1".

#include <span>
#include <string>
#include <string_view>

#include "game/core/ItemID.h"

namespace game {

// The names of all products, without the package.
std::span<const std::string_view> ProductNames();
std::string ProductId(std::string_view name);

// Piggy banks come in two kinds, those of the home screen and those of a new player's first stages.
bool IsPiggyBankPackId(std::string_view packId);
bool IsPiggyBankStagePackId(std::string_view packId);

// What a premium card gives, as a term; none for an item that is no perk.
std::string_view PremiumPerkTerm(ItemID perk);

}  // namespace game
