#pragma once
// Where in the menu something can be done that a mission or an achievement asks for.

#include "game/catalogue/progress/ValueTypes.h"
#include "game/ui/menu/ScreenID.h"

namespace game {

ScreenID GetScreenIdFromMissionType(MissionValueType type);
ScreenID GetScreenIdFromAchievementType(AchievementValueType type);

}  // namespace game
