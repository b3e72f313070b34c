#pragma once
// What a run was good for: its record, reported to missions and achievements once the score was answered.
// ProgressReports calls both after every run that counts.

#include "game/Game.h"

namespace game {

class GamePlayManager;

void AddValueToMissionData(const GamePlayManager& run);
void AddValueToAchievementData(const GamePlayManager& run);

}  // namespace game
