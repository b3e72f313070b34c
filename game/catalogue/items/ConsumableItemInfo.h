/*
 * Describes a row of the consumables table: what it is, how it looks, what it costs and in which
 * mode it is of use. All gives the rows in the order of the table, and Of picks one by its type.
 */
#pragma once
// Something to take along on a flight. The table is assets/tables/consumables.json.

#include <vector>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/PriceInfo.h"
#include "game/core/Table.h"

namespace game {

struct ConsumableItemInfo {
    enum class Type { SpecialSkillPotion, EnergyDrink, SwiftAttack, KinnabelExpBoost };
    MEMBER_ENUM_NAMES(Type, SpecialSkillPotion, EnergyDrink, SwiftAttack, KinnabelExpBoost)
    enum class Gamemode { All, Endless };
    MEMBER_ENUM_NAMES(Gamemode, All, Endless)

    Type myType{};
    const Picture* sprite = nullptr;
    Term description;
    PriceInfo priceInfo;
    Gamemode useInGameMode = Gamemode::All;
    FIELDS(ConsumableItemInfo, myType, sprite, description, priceInfo, useInGameMode)

    static const std::vector<ConsumableItemInfo>& All();
    // The first row of the type wins, so a second one would never be found here.
    static const ConsumableItemInfo* Of(Type type);  // null for none
};

}  // namespace game
