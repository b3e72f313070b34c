#pragma once
// What a run is: all that is decided before it begins. Whoever starts one makes the whole record and hands it
// to StartRun; the run, its director, its chests, its team, its reports and its result read it and nothing
// beside it, and it stays as it is to the end. A new way to play is its rules (assets/tables/modes) and a few
// lines here.
//
//     RunPlan plan = RunPlan::OfMap(12, StoryDifficulty::Hard);
//     plan.formation = {{ship, leftPet, rightPet}};
//     plan.wayBack = [] { ShowStory(); };
//     co_await StartRun(std::move(plan));

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/catalogue/maps/AttackModifier.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/core/GameSetting.h"
#include "game/fight/enemies/base/EnemyRules.h"
#include "game/fight/team/SquadData.h"

namespace game {

struct DOShipDungeonV2StageDetail;
struct EventInGameData;
struct GamePlayModeInfo;
struct MapInfo;
struct MountDetail;
struct PartnerInfo;
enum class StoryDifficulty : int32_t;

struct RunPlan {
    GamePlayMode mode = GamePlayMode::Endless;
    std::string gameId;                             // by which the service knows it
    std::shared_ptr<const GamePlayModeInfo> rules;  // never null; those that any mode begins with
    BattleConfig config;
    float goldGravity = 0.6f;  // of all coins

    // ---- where
    int map = 0;                         // its place among those of its mode, from 0
    const MapInfo* mapInfo = nullptr;    // a table; null in modes without maps
    StoryDifficulty difficulty{};        // of a map of the story
    int storyProgress = 0;               // the first map of the story that isn't cleared yet
    Element element = Element::unknown;  // of an elemental land, or of a ship's dungeon

    // ---- who flies
    std::vector<SquadData> formation;                    // the first begins, the others are its lives
    int firstGun = 0;                                    // with which ships take off, from 0
    std::vector<std::shared_ptr<PartnerInfo>> partners;  // one of them may be asked to help
    MountType lentShip = MountType::None;                // that the first one only borrows
    bool isDemoShip = false;                             // to try it out: such a run earns nothing
    bool isLesson = false;                               // of a new player, who can't pause
    bool letsMrDovraHelpToRevive = false;                // the last ship comes back

    // ---- whom they meet, and what falls
    EnemyRules enemies;
    std::shared_ptr<const EventInGameData> event;  // what live events change; null: nothing
    std::vector<TypeEnemy> featuredMonsters;       // come in every stage
    bool isEggWanted = false;                      // by a mission: it comes in an earlier chest
    bool areBombsWanted = false;                   // by one: the monster that leaves them comes more often
    // Whether the player could unpack the chest of the additional reward afterwards, since a video is ready
    // for it. Asked for each magic chest; none: never. Then so many percent of them have one.
    std::function<bool()> canUnpackReward;
    float percentRewardChest = 100;

    // ---- a stage of a ship's dungeon, played against the clock
    std::vector<float> starChallenge;  // scores that earn a star; with the first, a lost run counts as won
    std::vector<AttackModifier> attackModifiers;
    float timeLimit = 0;      // seconds; 0: as long as it takes
    float nextWaveAfter = 0;  // seconds, even if the last one still flies; 0: only when that is over

    // ---- and afterwards
    std::string eventId;  // of the live event that is played; empty: none
    // Leads from the result to where the player has begun: a page, and what it is to show there. It is called
    // in the next menu, so it may only hold values. None: to the page of this mode.
    std::function<void()> wayBack;

    // ---- made from the save, live events and remote values of this moment
    RunPlan();
    // As the player would fly next: the map that was chosen last, the floor that is reached, the event that
    // is played.
    static RunPlan Of(GamePlayMode mode);
    static RunPlan OfMap(int map, StoryDifficulty difficulty);  // of the story
    // Tries out a ship, which the service lends at its best; always on the same map.
    static RunPlan OfTrial();
    // A stage of a ship's dungeon, with these monsters of each of its groups, by their places; none: any.
    static RunPlan Of(const DOShipDungeonV2StageDetail& stage, Element dungeon,
                      const std::vector<std::vector<int>>& monsters = {});
    void Lend(std::shared_ptr<MountDetail> ship);  // flies in place of the first one; null: nothing changes

  private:
    void TakeFromSave();
    void MakeRules(const MapInfo* played);
};

}  // namespace game
