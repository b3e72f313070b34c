/*
 * Tells the analytics service about a run, once when it starts and with one or two events when it
 * ends. Small builders each make a list of parameters, for the team, a pet, a ship or a dungeon,
 * and Joined strings them into one event in the order given. The mode chooses the event and its
 * parameters, and the outcome chooses the ending of its name. The run itself is only read; the
 * start also tags the crash reports and, for Endless, raises a counter.
 */
#include "game/fight/run/end/RunReport.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/Terms.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/LogEvent.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/player/services/CountAdjustStorage.h"
#include "platform/CrashReports.h"

namespace game {

using Parameters = platform::Analytics::Parameters;

// Counts whole steps, rounded up, and scales back: 12300 with a step of 1000 is 12.3 steps, so 13,
// which gives 13000. An exact multiple stays as it is.
static double RoundedUp(double value, double step) { return std::ceil(value / step) * step; }

double RunReport::RoundedUpTeamPower(double power) { return RoundedUp(power, 1000); }
// Six seconds are a tenth of a minute: 100 seconds are 16.7 tenths, rounded up to 17, which gives
// 1.7.
double RunReport::RoundedUpTimePlayed(double seconds) { return std::ceil(seconds / 6) / 10; }
// 1234 becomes 1500 and 12000 becomes 15000. A score of exactly 10000 already takes the step of
// 5000, and stays 10000.
double RunReport::RoundedUpScore(int score) {
    return RoundedUp(score, score < 10000 ? 500 : score < 100000 ? 5000 : 50000);
}
// Goes to the nearest step and not upwards: 1234 is 2.468 steps of 500, so 1000. Halves go away
// from zero, so 750 becomes 1000. Without the cast to double, the integer division would cut the
// fraction off before it could be rounded.
int RunReport::RoundedScore(int score) {
    const int step = score <= 10000 ? 500 : score <= 100000 ? 5000 : 50000;
    return static_cast<int>(std::lround(static_cast<double>(score) / step)) * step;
}

// Appends the lists one after another. An empty part adds nothing, which lets callers leave out
// parameters by passing an empty list; a key given twice would stay in twice.
static Parameters Joined(std::initializer_list<Parameters> parts) {
    Parameters all;
    for (const Parameters& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
}

// ---- what several events tell

// Its type, how far it has grown, and its element; nobody has a type of 0 as well.
static Parameters Member(const std::string& who, const std::string& type, int level, int rank,
                         Element element) {
    // The prefix makes the keys: "ship_" gives ship_id, ship_level, ship_rank and ship_element.
    return {
        {who + "id", type}, {who + "level", level}, {who + "rank", rank}, {who + "element", NameOf(element)}};
}

// An empty place still sends all four keys, with the type None, zeros and an unknown element, so
// the event has the same shape with or without pets. The level comes from the caller, as the pet's
// own may have changed since the run.
static Parameters Pet(const std::string& who, const PetDetail* pet, int level) {
    const IPetInfo* info = pet ? pet->Info() : nullptr;
    return Member(who, NameOf(pet ? pet->petType : PetType::None), pet ? level : 0,
                  pet ? pet->levelEvolution : 0, info ? info->element : Element::unknown);
}

// A stage of a ship's dungeon, and who plays it. Pets are told as they were before the run taught them.
static Parameters Dungeon(const GamePlayManager& run) {
    const Parameters place{{"dungeon_id", NameOf(run.plan.element)}, {"stage_id", run.plan.map}};
    // Without a team the place is all there is to tell.
    if (run.playerManager->formation.empty()) return place;
    const SquadData& team = run.playerManager->formation[0];
    // A formation that is not empty must have a ship in its first squad.
    const MountDetail& ship = *team.mountDetail;
    const IMountInfo* info = ship.Info();
    const auto pet = [&](const char* who, const PetDetail* flying, const CollectionInfo::PetBefore& before) {
        // While the run goes on, the pet's own level is right. Once it is ending, the level that
        // SetDataEndGame noted in the collection is used, because TeachPets may have raised the
        // pet's own by then.
        return Pet(who, flying, flying && !run.IsEnding() ? flying->level : before.level);
    };
    return Joined({place,
                   Member("ship_", NameOf(ship.mountType), ship.level, ship.levelEvolution,
                          info ? info->element : Element::unknown),
                   pet("drone_left_", team.leftPet.detail.get(), run.collectionInfo.petOnLeft),
                   pet("drone_right_", team.rightPet.detail.get(), run.collectionInfo.petOnRight)});
}

static Parameters Team(const GamePlayManager& run) {
    return {{"player_lv", Player().level},
            {"team_power", RunReport::RoundedUpTeamPower(run.waveManager->totalTeamPower)}};
}

// A flag and not a number: three additional chests are told as 1, like one.
static platform::Analytics::Parameter RewardBox(const CollectionInfo& info) {
    return {"video_reward_box", info.numberOfAdditionalRewardChest > 0 ? 1 : 0};
}

// Its place in the tower's whole list, of which each tower has a part.
static int FloorOf(const RunPlan& plan) { return MapTowerOfTrialsInfo::Instance().IdOf(plan.mapInfo); }

// ---- its start

// If the game crashes in this run, it helps to know who flew.
static void TagCrashReports(const RunPlan& plan) {
    // The first squad stands for the whole team here, as in the other reports.
    if (plan.formation.empty()) return;
    const SquadData& team = plan.formation[0];
    auto& reports = platform::CrashReports::Current();
    reports.SetKey("Mount", NameOf(team.mountDetail->mountType));
    if (const auto& pet = team.leftPet.detail) reports.SetKey("PetLeft", NameOf(pet->petType));
    if (const auto& pet = team.rightPet.detail) reports.SetKey("PetRight", NameOf(pet->petType));
}

void RunReport::LogStartGameAnalyticEvents(const GamePlayManager& run) {
    TagCrashReports(run.plan);
    const PlayerData& player = Player();
    switch (run.plan.mode) {
        case GamePlayMode::Endless:
            // The league's start is counted in a storage besides being logged; the member pointer
            // says which of its counters to raise.
            CountAdjustStorage::Current().Count(&CountAdjustEventData::countLeagueGameStart,
                                                "league_game_start");
            return LogEvent("league_game_start", Team(run));
        case GamePlayMode::StoryMode:
            return LogEvent("story_level_start", Joined({Team(run), {{"stage_id", run.plan.map}}}));
        case GamePlayMode::TowerOfTrials:
            return LogEvent("tower_of_trials_start", Joined({Team(run), {{"floor_id", FloorOf(run.plan)}}}));
        case GamePlayMode::ShipDungeon:
            return LogEvent(
                "dungeon_start",
                Joined({{{"player_level", player.level}, {"player_vip_level", player.vipData.vipLevel}},
                        Dungeon(run)}));
        // The tutorial comes here and has no event for its start, while its end is told together
        // with that of Endless.
        default:
            return;
    }
}

// ---- its end

// Which gun the ship had at last. The service knows the first of these events by its old misspelling.
static void LogGun(const GamePlayManager& run, const char* event, const char* place, int index) {
    // The type and the gun come from the ship in the fight, the level from the plan's first squad,
    // so both must be there or no event is sent. The caller names the last parameter through
    // place, as the league tells a stage index and the story a map.
    const IMountController* ship = run.Ship();
    if (!ship || run.plan.formation.empty()) return;
    LogEvent(event, {{"ship_id", NameOf(ship->mountDetail->mountType)},
                     {"gun_index", ship->guns->ActiveIndex()},
                     {"gun_level", ship->guns->ActiveLevel()},
                     {"ship_level", run.plan.formation[0].mountDetail->level},
                     {place, index}});
}

void RunReport::LogEndGameAnalyticEvents(const GamePlayManager& run) {
    const CollectionInfo& info = run.collectionInfo;
    const int wave = run.waveManager->indexWave;
    // Winning is asked first: a run that was won counts as such even if the player also quit.
    const auto outcome = [&run](const char* won, const char* quit, const char* lost) {
        return run.hasWon ? won : run.didQuitByUser ? quit : lost;
    };
    // Completes the names below, such as story_level_complete or dungeon_quit.
    const std::string how = outcome("complete", "quit", "fail");
    switch (run.plan.mode) {
        case GamePlayMode::Endless:
        case GamePlayMode::Tutorial:
            // The league makes no difference between won and lost: both are a game over, and only
            // quitting has a name of its own.
            LogEvent(outcome("league_game_over", "league_game_quit", "league_game_over"),
                     Joined({{{"time_played", RoundedUpTimePlayed(run.TimePlayed())}},
                             Team(run),
                             {{"score", RoundedUpScore(info.Score())},
                              {"health_lost", info.healthLost},
                              {"wave", wave},
                              RewardBox(info)}}));
            return LogGun(
                run,
                outcome("league_game_over_with_gun", "league_quit_with_gun", "league_game_over_with_gun"),
                "league_stage_id", run.waveManager->indexStage);
        case GamePlayMode::StoryMode:
            LogEvent(
                "story_level_" + how,
                Joined({Team(run),
                        {{"stage_id", run.plan.map}, {"health_lost", info.healthLost}, RewardBox(info)}}));
            return LogGun(run,
                          outcome("story_complele_with_gun", "story_quit_with_gun", "story_fail_with_gun"),
                          "stage_id", run.plan.map);
        case GamePlayMode::TowerOfTrials:
            return LogEvent(
                "tower_of_trials_" + how,
                Joined(
                    {Team(run),
                     {{"floor_id", FloorOf(run.plan)}, {"health_lost", info.healthLost}, RewardBox(info)}}));
        case GamePlayMode::ShipDungeon: {
            // Both stay empty unless filled below, and Joined then leaves their keys out: a lost
            // run has no star_achieved, and a run without a ship has no gun.
            Parameters stars, gun;
            if (run.hasWon || run.didQuitByUser) stars = {{"star_achieved", run.StarsByScore()}};
            if (const IMountController* ship = run.Ship())
                gun = {{"gun_id", ship->guns->ActiveIndex()}, {"gun_level", ship->guns->ActiveLevel()}};
            // The dungeon tells time in whole seconds and its score to the nearest step, while the
            // league tells tenths of a minute and rounds its score up. The two cannot be compared
            // directly.
            return LogEvent("dungeon_" + how, Joined({Dungeon(run),
                                                      {{"health_lost", info.healthLost},
                                                       {"time_played", static_cast<int>(run.TimePlayed())},
                                                       {"score", RoundedScore(info.Score())}},
                                                      stars,
                                                      {{"wave", wave}},
                                                      gun}));
        }
        default:
            return;
    }
}

}  // namespace game
