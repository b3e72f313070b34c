/*
 * Builds the record of a run from the save, the catalogue and remote values. The order is the same
 * for each way to play: set the mode, let TakeFromSave fill in what all modes share, overwrite
 * that with what is special, and call MakeRules last, since it reads the mode, the element and the
 * flags for lessons and demo ships. Of(mode) hands the story and the ship dungeon on to plans of
 * their own. Lend then replaces only the first ship of a formation.
 */
#include "game/fight/run/RunPlan.h"

#include <algorithm>

#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/modes/LimitedModeInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/RunConfig.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/QVAdsHelper.h"

namespace game {

RunPlan::RunPlan() {
    // One default object serves each new plan until MakeRules puts the rules of the mode in its
    // place.
    static const auto usual = std::make_shared<const GamePlayModeInfo>();
    rules = usual;
}

// ---- who flies

// Places whose ship the player doesn't own stay empty.
static std::vector<SquadData> OwnFormation(const MountData& ships) {
    // The result is packed: if only places 0 and 2 have a ship that is owned, the squad of place 2
    // stands at index 1.
    std::vector<SquadData> formation;
    for (size_t place = 0; place < ships.listSelectedMount.size(); ++place)
        if (const auto [ship, left, right] = GetSquad(place); ship && ship->hasSummoned)
            formation.push_back({ship, left, right, ship->GetListStatFromEquipment()});
    return formation;
}

// Made on the spot and not taken from the save, so the lesson flies the same ship whatever the
// player owns. It has five skills of level 5, but neither pets nor equipment.
static std::vector<SquadData> FirstShip() {
    auto ship = std::make_shared<MountDetail>();
    ship->mountType = MountType::Tamblet_00;
    ship->level = 1;
    ship->levelEvolution = 3;
    ship->levelSkills.assign(5, 5);
    ship->BuildSkills();
    return {{std::move(ship), {}, {}, {}}};
}

// ---- the ways to play

static Element ElementOf(const DungeonEventData& event) {
    using Land = ElementLandDungeon::ElementLand;
    // For an event of another kind the cast gives null, and the element stays unknown.
    const auto* played = dynamic_cast<const ElementLandDungeon*>(&event);
    if (!played) return Element::unknown;
    const Land land = played->elementalLand;
    return land == Land::Fire    ? Element::fire
           : land == Land::Wood  ? Element::wood
           : land == Land::Water ? Element::water
                                 : Element::unknown;
}

static void PlanEvent(RunPlan& plan, const DungeonEventData* event) {
    if (!event) return;
    plan.eventId = event->eventId;
    if (plan.mode == GamePlayMode::ElementalLand) plan.element = ElementOf(*event);
    if (plan.mode != GamePlayMode::TourDeSky) return;
    // The lent squad replaces the whole formation, so no further ships stand behind it as lives.
    // If the event has no ship to lend, the player's own squads fly.
    if (const auto* lent = dynamic_cast<const TourDeSkyDungeon*>(event); lent && lent->mount)
        plan.formation = {{lent->mount, lent->leftPet, lent->rightPet, {}}};
}

// What this mode takes from the save, besides what all of them do.
static void PlanMode(RunPlan& plan, const DataManager& save) {
    switch (plan.mode) {
        case GamePlayMode::Endless:
            for (const int type : save.featuredMonsters)
                plan.featuredMonsters.push_back(static_cast<TypeEnemy>(type));
            break;
        case GamePlayMode::Tutorial:
            plan.formation = FirstShip();
            plan.firstGun = RemoteConfig::Get<RunConfig>().firstGunOfTutorial;
            plan.isLesson = true;
            break;
        case GamePlayMode::TowerOfTrials:
            // Without data of the tower, mapInfo stays null and MakeRules has no map to complete
            // the rules with.
            if (const auto& tower = save.dungeonTowerOfTrialsData) {
                plan.eventId = tower->eventId;
                plan.map = tower->currentMap;
                plan.mapInfo = tower->MapInfoSelected();
            }
            break;
        case GamePlayMode::InterChange:
        case GamePlayMode::ElementalLand:
        case GamePlayMode::SurvivalDodging:
        case GamePlayMode::TourDeSky:
            PlanEvent(plan, save.currentDungeonEventData.get());
            break;
        case GamePlayMode::StoryMode:  // these have plans of their own
        case GamePlayMode::ShipDungeon:
            break;
    }
}

// What all modes take from it.
void RunPlan::TakeFromSave() {
    // Has to run before the settings of a single mode: it assigns formation and isLesson outright,
    // and called later it would undo the ship and the flag of the tutorial.
    DataManager& save = DataManager::Instance();
    config = BattleConfig::Current();
    goldGravity = RemoteConfig::Get<RunConfig>().goldGravity;
    percentRewardChest = RemoteConfig::Get<RunConfig>().percentRewardChest;
    // Captures nothing and looks at the chests and the video each time it is called, so the answer
    // may change during a run.
    canUnpackReward = [] { return VideoChests().HasReward() && QVAdsHelper::Instance().IsRewaredReady(); };
    storyProgress = Story().currentMap;
    formation = OwnFormation(Ships());
    isLesson = save.IsInGamePlayTutorial();
}

// Merged anew for each run: since the last one, some may have ended.
static std::shared_ptr<const EventInGameData> EventsOfNow(DataManager& save) {
    const auto& events = save.listEventInGameData;
    // Without events this sets null, which also drops what an earlier run had merged. A new merge
    // makes a new object, so a plan that still holds the old one keeps it unchanged.
    save.eventInGameData =
        events.empty() ? nullptr : std::make_shared<EventInGameData>(EventInGameData::Of(events));
    return save.eventInGameData;
}

void RunPlan::MakeRules(const MapInfo* played) {
    // Only ever adds the help: what OfMap has set before stays. It comes first because fliesAlone
    // reads it further down.
    letsMrDovraHelpToRevive |= isLesson || isDemoShip;
    const auto made = GamePlayModeInfo::Of(mode, element);
    // The rules can still be changed through made; once they are in the plan they are const.
    // Limited modes take the rest of theirs from the map, and without one they skip this.
    if (auto* limited = dynamic_cast<LimitedModeInfo*>(made.get()); limited && played)
        limited->Init(*played, config);
    // Can only take the right away: a mode that forbids buying still forbids it when no demo ship
    // flies.
    made->canBuyConsumableItem &= !isDemoShip;
    if (made->canAddEventSetting) event = EventsOfNow(DataManager::Instance());
    const bool fliesAlone = letsMrDovraHelpToRevive || mode == GamePlayMode::TowerOfTrials;
    if (made->canSummonPartner && !fliesAlone) partners = ListPartnerInfo::Current().partnersInfo;
    // Comes after the live events are chosen, since they change the enemies too; event is null
    // here if the mode doesn't admit them.
    enemies = EnemyRules::Of(*made, event.get());
    rules = made;

    MissionData& missions = Missions();
    const auto egg = missions.GetActiveStarterMission(MissionValueType::CollectEggDuringEndless);
    isEggWanted = egg && !egg->IsCompleted();
    areBombsWanted = missions.IsWeeklyMissionActive(MissionValueType::KillMonstersWithMonster21Bomb);
}

RunPlan RunPlan::Of(GamePlayMode mode) {
    DataManager& save = DataManager::Instance();
    if (mode == GamePlayMode::StoryMode) {  // who is through plays the last map again
        const StoryModeData& story = Story();
        const MapInfo* const selected = story.MapInfoSelected();
        // Maps count from 1 in their tables and from 0 in a plan: number 13 becomes map 12. The
        // fallback currentMapSelected is taken as it is.
        return OfMap(selected ? selected->number - 1 : story.currentMapSelected, story.currentDifficulty);
    }
    if (mode == GamePlayMode::ShipDungeon) {  // the stage that was chosen last, as it is today
        ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
        // If there is no stage even after the refresh, the code goes on to the general plan below,
        // which then has this mode but no map, no monsters chosen and no time limit.
        if (!dungeons.CurrentShipDungeonV2DungeonStageData()) dungeons.CheckForRefreshDungeonOnNewDay();
        if (const auto* stage = dungeons.CurrentStageDetail())
            return Of(*stage, dungeons.CurrentDungeonInfo()->element,
                      dungeons.CurrentShipDungeonV2DungeonStageData()->listMonsterTypeIndexGenerated);
    }
    RunPlan plan;
    plan.mode = mode;
    plan.TakeFromSave();
    PlanMode(plan, save);
    plan.MakeRules(plan.mapInfo);
    return plan;
}

RunPlan RunPlan::OfMap(int map, StoryDifficulty difficulty) {
    const StoryModeData& story = Story();
    RunPlan plan;
    plan.mode = GamePlayMode::StoryMode;
    plan.TakeFromSave();
    plan.map = map;
    plan.difficulty = difficulty;
    plan.mapInfo = StoryModeData::MapInfoOf(map, difficulty);
    // Holds only for the first map that isn't cleared yet, and only while currentStage is 0; a map
    // that is played again gets no such help.
    plan.letsMrDovraHelpToRevive = story.currentStage == 0 && map == story.currentMap;
    plan.MakeRules(plan.mapInfo);
    return plan;
}

RunPlan RunPlan::OfTrial() {
    RunPlan plan;
    plan.mode = GamePlayMode::StoryMode;
    // Set before MakeRules, which for this flag forbids buying, grants the help to revive and
    // leaves out partners.
    plan.isDemoShip = true;
    // The formation is the player's own at this point; a ship to try gets into it through Lend.
    plan.TakeFromSave();
    plan.map = GameSetting::demoShipLevel;
    plan.mapInfo = StoryModeData::MapInfoOf(plan.map, plan.difficulty);
    plan.MakeRules(plan.mapInfo);
    return plan;
}

void RunPlan::Lend(std::shared_ptr<MountDetail> ship) {
    if (!ship) return;
    lentShip = ship->mountType;
    // Type and equipment are read before the pointer is moved away. An empty formation first gets
    // a place to fill; in one that exists, the pets of the first place stay with the new ship.
    if (formation.empty()) formation.emplace_back();
    formation[0].equipment = ship->GetListStatFromEquipment();
    formation[0].mountDetail = std::move(ship);
}

// Only these of each of its groups still come.
static void Keep(const std::vector<std::vector<int>>& monsters, MapInfo& map) {
    if (map.mapDetail.listStagesInfo.empty()) return;
    auto& groups = map.mapDetail.listStagesInfo[0].listWaveTypeInfo;
    // Groups past the end of the shorter list keep all their monsters, so an empty list of lists
    // changes nothing, while an empty list for one group leaves that group without any.
    for (size_t i = 0; i < std::min(groups.size(), monsters.size()); ++i) {
        // The group is emptied and filled again in the order of the places. From A, B, C the
        // places 2, 0, 2, 7 make C, A, C: repeated places count again, and one out of range is
        // skipped.
        const auto all = std::exchange(groups[i].listMonsterTypeInfo, {});
        for (const int place : monsters[i])
            if (place >= 0 && static_cast<size_t>(place) < all.size())
                groups[i].listMonsterTypeInfo.push_back(all[static_cast<size_t>(place)]);
    }
}

RunPlan RunPlan::Of(const DOShipDungeonV2StageDetail& stage, Element dungeon,
                    const std::vector<std::vector<int>>& monsters) {
    RunPlan plan;
    plan.mode = GamePlayMode::ShipDungeon;
    plan.TakeFromSave();
    plan.element = dungeon;
    plan.map = stage.number - 1;
    // Points at the caller's stage, which therefore has to outlive the plan.
    plan.mapInfo = &stage;
    plan.starChallenge = stage.starChallenge;
    plan.attackModifiers = stage.attackModifier;
    plan.timeLimit = stage.timeLimit;
    plan.nextWaveAfter = stage.spawnTime;
    // A copy, so that Keep leaves the shared table whole. Only the rules are made from the thinned
    // groups; mapInfo still shows the full stage.
    MapInfo played = stage;
    Keep(monsters, played);
    plan.MakeRules(&played);
    return plan;
}

}  // namespace game
