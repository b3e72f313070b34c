#pragma once
// What is told about a run to those who balance the game: how strong the player's team was when it began, and
// how it ended.

namespace game {

class GamePlayManager;

namespace RunReport {

// Figures are told roughly, so that runs can be compared.
double RoundedUpTeamPower(double power);     // to thousands
double RoundedUpTimePlayed(double seconds);  // to tenths of a minute, in minutes
double RoundedUpScore(int score);            // to a step that grows with it
int RoundedScore(int score);                 // to the nearest step

void LogStartGameAnalyticEvents(const GamePlayManager& run);
void LogEndGameAnalyticEvents(const GamePlayManager& run);

}  // namespace RunReport

}  // namespace game
