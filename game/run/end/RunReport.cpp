#include "game/run/end/RunReport.h"

#include <cmath>

#include "engine/base/Format.h"
#include "game/guns/base/IGunController.h"
#include "game/run/GamePlayManager.h"
#include "game/run/waves/WaveManager.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/team/IMountController.h"
#include "game/team/MountGuns.h"
#include "platform/Analytics.h"

namespace game {

using Parameters = platform::Analytics::Parameters;

static double RoundedUp(double value, double step) { return std::ceil(value / step) * step; }

double RunReport::RoundedUpTeamPower(double power) { return RoundedUp(power, 1000); }
double RunReport::RoundedUpTimePlayed(double seconds) { return RoundedUp(seconds / 60, 0.1); }
double RunReport::RoundedUpScore(int score) {
    return RoundedUp(score, score < 10000 ? 500 : score < 100000 ? 5000 : 50000);
}
int RunReport::RoundedScore(int score) {
    const int step = score <= 10000 ? 500 : score <= 100000 ? 5000 : 50000;
    return static_cast<int>(std::lround(static_cast<double>(score) / step)) * step;
}

// What its events are called, and what they call the place that is played; modes without a row tell nothing.
namespace {
struct Names {
    GamePlayMode mode;
    const char *event, *start, *complete, *quit, *fail, *place;
};
constexpr Names table[] = {
    {GamePlayMode::Endless, "league_game_", "start", "over", "quit", "over", nullptr},
    {GamePlayMode::Tutorial, "league_game_", nullptr, "over", "quit", "over", nullptr},
    {GamePlayMode::StoryMode, "story_level_", "start", "complete", "quit", "fail", "stage_id"},
    {GamePlayMode::TowerOfTrials, "tower_of_trials_", "start", "complete", "quit", "fail", "floor_id"},
    {GamePlayMode::ShipDungeon, "dungeon_", "start", "complete", "quit", "fail", "stage_id"},
};
const Names* NamesOfRun() {
    const auto found = std::ranges::find(table, GameSetting::Current().gamePlayMode, &Names::mode);
    return found == std::end(table) ? nullptr : found;
}
}  // namespace

static void Log(const Names& names, const char* what, const GamePlayManager& run, Parameters more) {
    more["player_lv"] = Format("{0}", DataManager::Instance().playerData->level);
    more["team_power"] = Format("{0}", run.cachedTotalTeamPower);
    if (names.place) more[names.place] = Format("{0}", GameSetting::Current().currentMapSelected);
    platform::Analytics::Current().LogEvent(std::string(names.event) + what, std::move(more));
}

void RunReport::LogStartGameAnalyticEvents(const GamePlayManager& run) {
    const Names* names = NamesOfRun();
    if (names && names->start) Log(*names, names->start, run, {});
}

void RunReport::LogEndGameAnalyticEvents(const GamePlayManager& run) {
    const Names* names = NamesOfRun();
    if (!names) return;
    const CollectionInfo& info = run.collectionInfo;
    Parameters more{{"health_lost", Format("{0}", info.healthLost)},
                    {"video_reward_box", info.numberOfAdditionalRewardChest > 0 ? "1" : "0"}};
    if (!names->place || names->mode == GamePlayMode::ShipDungeon) {
        more["wave"] = Format("{0}", run.waveManager->indexWave);
        more["score"] = names->place ? Format("{0}", RoundedScore(info.Score()))
                                     : Format("{0}", RoundedUpScore(info.Score()));
        more["time_played"] = Format("{0}", RoundedUpTimePlayed(run.TimePlayed()));
    }
    if (const IMountController* ship = run.Ship()) {
        more["gun_id"] = Format("{0}", ship->guns->ActiveIndex());
        more["gun_level"] =
            Format("{0}", ship->guns->Active() ? ship->guns->Active()->currentLevelOfBullet : 0);
    }
    Log(*names,
        run.hasWon          ? names->complete
        : run.didQuitByUser ? names->quit
                            : names->fail,
        run, std::move(more));
}

}  // namespace game
