#pragma once
// The missions of a season's weeks. They are chosen once, when the season begins, and stay in the save until
// the next one.

#include <optional>
#include <vector>

#include "game/catalogue/progress/DOListMission.h"

namespace game {

void RepopulateWeeklyMissionCache();

// Each week draws one easy mission, three medium and two hard ones of those in the table, and none that a
// week before it had; the last weeks may find too few. With the same seed everybody draws the same.
using WeekOfMissions = std::vector<const MissionInfomation*>;
std::vector<WeekOfMissions> DrawWeeklyMissions(const std::vector<WeeklyMissionInformation>& from, int weeks,
                                               std::optional<int> seed);

}  // namespace game
