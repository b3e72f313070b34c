#pragma once
// Where in the menu something can be done that a mission or an achievement asks for.

#include "game/catalogue/progress/ValueTypes.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

const char* GetPlaceFromMissionType(MissionValueType type);
const char* GetPlaceFromAchievementType(AchievementValueType type);

}  // namespace game
