/*
 * Turns the state of a run into analytics events for its start and its end. The current game mode
 * picks a row of names, and that row decides the event's name and also which parameters go with
 * it. The start and the end each gather their own parameters and pass them to a common step, which
 * adds the team or the player and the place before sending. Scores and times are rounded first, so
 * that events fall into coarse groups.
 */
#include "game/run/end/RunReport.h"

#include <cmath>

#include "engine/base/Format.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/guns/base/IGunController.h"
#include "game/run/GamePlayManager.h"
#include "game/run/waves/WaveManager.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/save/PetData.h"
#include "game/save/PlayerData.h"
#include "game/team/IMountController.h"
#include "game/team/MountGuns.h"
#include "game/team/PlayerManager.h"
#include "platform/Analytics.h"
#include "platform/CrashReports.h"

namespace game {

using Parameters = platform::Analytics::Parameters;

// Exact multiples stay as they are: with a step of 1000, 1000 remains 1000 and 1001 becomes 2000.
static double RoundedUp(double value, double step) { return std::ceil(value / step) * step; }

double RunReport::RoundedUpTeamPower(double power) { return RoundedUp(power, 1000); }
// Takes seconds and gives minutes in tenths: 100 seconds are 1.67 minutes, told as 1.7.
double RunReport::RoundedUpTimePlayed(double seconds) { return RoundedUp(seconds / 60, 0.1); }
// The step grows with the score: 9600 goes up by steps of 500 to 10000, and 12000 by steps of 5000
// to 15000.
double RunReport::RoundedUpScore(int score) {
    return RoundedUp(score, score < 10000 ? 500 : score < 100000 ? 5000 : 50000);
}
// Rounds to the nearest step instead of up, so 12000 becomes 10000 here. Halves go away from zero:
// 750 becomes 1000.
int RunReport::RoundedScore(int score) {
    const int step = score <= 10000 ? 500 : score <= 100000 ? 5000 : 50000;
    return static_cast<int>(std::lround(static_cast<double>(score) / step)) * step;
}

// What its events are called, and what they call the place that is played; modes without a row tell nothing.
namespace {
// The event is a prefix and the next four are endings for it, as in "story_level_" and "start". A
// null start means that the beginning is not logged; a null place leaves out the place and also
// steers which figures the end event carries.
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
// The mode is read from GameSetting, not from a run. The result points into the static table and
// is null for a mode without a row.
const Names* NamesOfRun() {
    const auto found = std::ranges::find(table, GameSetting::Current().gamePlayMode, &Names::mode);
    return found == std::end(table) ? nullptr : found;
}
}  // namespace

// The ship and the pets that a dungeon is played with. Pets are told as they were before the run taught them.
static void AddTeam(Parameters& more, const GamePlayManager& run) {
    if (run.playerManager->formation.empty()) return;
    // Only the first squad is told, even if the formation holds more.
    const SquadData& team = run.playerManager->formation[0];
    const auto add = [&more](const std::string& who, int type, int level, int rank, Element element) {
        more[who + "id"] = Format("{0}", type);
        more[who + "level"] = Format("{0}", level);
        more[who + "rank"] = Format("{0}", rank);
        more[who + "element"] = Format("{0}", static_cast<int>(element));
    };
    const MountDetail& ship = *team.mountDetail;
    const IMountInfo* ofShip = ship.Info();
    add("ship_", static_cast<int>(ship.mountType), ship.level, ship.levelEvolution,
        ofShip ? ofShip->element : Element::unknown);
    // An empty pet slot is still told, with zeros and an unknown element, so the event has the
    // same keys whatever the team.
    const auto addPet = [&](const std::string& who, const PetDetail* pet, int level) {
        const IPetInfo* info = pet ? pet->Info() : nullptr;
        add(who, pet ? static_cast<int>(pet->petType) : 0, pet ? level : 0, pet ? pet->levelEvolution : 0,
            info ? info->element : Element::unknown);
    };
    const CollectionInfo& info = run.collectionInfo;
    // Once the run is ending, the pet's own level may already have risen, so the level noted
    // before is used. For an empty slot the choice does not matter, since addPet writes 0 there.
    const auto levelOf = [&](const SquadData::Pet& pet, const CollectionInfo::PetBefore& before) {
        return run.IsEnding() || !pet.detail ? before.level : pet.detail->level;
    };
    addPet("drone_left_", team.leftPet.detail.get(), levelOf(team.leftPet, info.petOnLeft));
    addPet("drone_right_", team.rightPet.detail.get(), levelOf(team.rightPet, info.petOnRight));
}

// Takes the parameters by value, because it adds to them and then moves them into the event.
static void Log(const Names& names, const char* what, const GamePlayManager& run, Parameters more) {
    const PlayerData& player = *DataManager::Instance().playerData;
    if (names.mode == GamePlayMode::ShipDungeon) {
        AddTeam(more, run);
    } else {
        more["player_lv"] = Format("{0}", player.level);
        more["team_power"] = Format("{0}", run.cachedTotalTeamPower);
    }
    if (names.place) more[names.place] = Format("{0}", GameSetting::Current().currentMapSelected);
    platform::Analytics::Current().LogEvent(std::string(names.event) + what, std::move(more));
}

// If the game crashes in this run, it helps to know who flew.
static void TagCrashReports() {
    DataManager& save = DataManager::Instance();
    auto& reports = platform::CrashReports::Current();
    if (const auto ship = save.mountData->CurrentMountDetail())
        reports.SetKey("Mount", NameOf(ship->mountType));
    if (const auto pet = save.petData->CurrentPetOnLeftDetail())
        reports.SetKey("PetLeft", NameOf(pet->petType));
    if (const auto pet = save.petData->CurrentPetOnRightDetail())
        reports.SetKey("PetRight", NameOf(pet->petType));
}

void RunReport::LogStartGameAnalyticEvents(const GamePlayManager& run) {
    // Comes before the check of the names, so that runs which log no start are tagged too.
    TagCrashReports();
    const Names* names = NamesOfRun();
    if (!names || !names->start) return;
    Parameters more;
    // Log gives a dungeon the team in place of the player's level, so the level is added here, at
    // the start only.
    if (names->mode == GamePlayMode::ShipDungeon) {
        const PlayerData& player = *DataManager::Instance().playerData;
        more["player_level"] = Format("{0}", player.level);
        more["player_vip_level"] = Format("{0}", player.vipData.vipLevel);
    }
    Log(*names, names->start, run, std::move(more));
}

void RunReport::LogEndGameAnalyticEvents(const GamePlayManager& run) {
    const Names* names = NamesOfRun();
    if (!names) return;
    const CollectionInfo& info = run.collectionInfo;
    Parameters more{{"health_lost", Format("{0}", info.healthLost)},
                    {"video_reward_box", info.numberOfAdditionalRewardChest > 0 ? "1" : "0"}};
    // True for the modes without a place and for the dungeon. Story levels and tower floors tell
    // neither wave, score nor time.
    if (!names->place || names->mode == GamePlayMode::ShipDungeon) {
        more["wave"] = Format("{0}", run.waveManager->indexWave);
        // Of the modes that get here only the dungeon has a place. A score of 12000 is therefore
        // told as 10000 for a dungeon and as 15000 for Endless.
        more["score"] = names->place ? Format("{0}", RoundedScore(info.Score()))
                                     : Format("{0}", RoundedUpScore(info.Score()));
        more["time_played"] = Format("{0}", RoundedUpTimePlayed(run.TimePlayed()));
    }
    // Without a ship both gun keys are left out; a ship without an active gun tells level 0.
    if (const IMountController* ship = run.Ship()) {
        more["gun_id"] = Format("{0}", ship->guns->ActiveIndex());
        more["gun_level"] =
            Format("{0}", ship->guns->Active() ? ship->guns->Active()->currentLevelOfBullet : 0);
    }
    // Winning goes before quitting: a run that is won and also quit by the user is told as
    // complete.
    Log(*names,
        run.hasWon          ? names->complete
        : run.didQuitByUser ? names->quit
                            : names->fail,
        run, std::move(more));
}

}  // namespace game
