#pragma once
// The places that any screen of the menu can send the player to, by MainMenuScreenController::GoToScreen.
// Missions and achievements keep them in their tables by these numbers.

#include <cstdint>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class ScreenID : int32_t {
    Home,
    TambletDetail,
    TambletDetailSkill,
    TambletDetailEquipment,
    PetList,
    ShopSoulstone,
    ShopPet,
    ShopEquipment,
    LeaderboardFriend,
    LeaderboardLeague,
    TreasureHunt,
    LuckyWheel,
    CashShop,
    Dungeon,  // the tower of trials
    StoryMode,
    Kinnadex,
    Settings,
    Mission,
    ShopSoulStoneEvolveScreen = 30,
    ShipDungeonV2,
};
ENUM_NAMES(ScreenID, Home, TambletDetail, TambletDetailSkill, TambletDetailEquipment, PetList, ShopSoulstone,
           ShopPet, ShopEquipment, LeaderboardFriend, LeaderboardLeague, TreasureHunt, LuckyWheel, CashShop,
           Dungeon, StoryMode, Kinnadex, Settings, Mission, ShopSoulStoneEvolveScreen, ShipDungeonV2)

}  // namespace game
