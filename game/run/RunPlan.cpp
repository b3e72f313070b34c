/*
 * Gathers what a run needs to know before it begins, from the save, the remote values and the
 * catalogue, into one RunPlan. Both forms of Of go the same way: TakeFromSave fills in what the
 * modes share, the mode's own part then overrides it, and MakeRules comes last because it reads
 * the mode, element and config. A stage of a ship's dungeon has its own form, which cuts down the
 * monsters in a copy of the map.
 */
#include "game/run/RunPlan.h"

#include <algorithm>

#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/modes/LimitedModeInfo.h"
#include "game/progress/DailyRewards.h"
#include "game/progress/StoryModeData.h"
#include "game/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/progress/events/EventInGameData.h"
#include "game/progress/missions/MissionData.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/save/pets/PetDetail.h"
#include "game/save/ships/MountData.h"
#include "game/services/QVAdsHelper.h"
#include "game/services/RemoteConfig.h"
#include "game/services/config/RunConfig.h"
#include "game/team/PartnerInfo.h"

namespace game {

RunPlan::RunPlan() {
    // Shared by plans that have not been through MakeRules yet, so that rules is not null.
    static const auto usual = std::make_shared<const GamePlayModeInfo>();
    rules = usual;
}

// ---- who flies

// Places whose ship the player doesn't own stay empty.
static std::vector<SquadData> OwnFormation(const MountData& ships) {
    std::vector<SquadData> formation;
    // Skipped places leave no gap: if the second of three ships isn't owned, the third comes
    // second in the formation.
    for (size_t place = 0; place < ships.listSelectedMount.size(); ++place)
        if (const auto [ship, left, right] = DataHelper::GetSquadData(place); ship && ship->hasSummoned)
            formation.push_back({ship, left, right, ship->GetListStatFromEquipment()});
    return formation;
}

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

static Element ElementOf(const DungeonEventData* event) {
    using Land = DungeonEvent_02_Data::ElementLand;
    // A null event gives null here too, as does one of another kind; both end as unknown.
    const auto* played = dynamic_cast<const DungeonEvent_02_Data*>(event);
    if (!played) return Element::unknown;
    const Land land = played->elementalLand;
    return land == Land::Fire    ? Element::fire
           : land == Land::Wood  ? Element::wood
           : land == Land::Water ? Element::water
                                 : Element::unknown;
}

// What this mode takes from the save, besides what all of them do.
static void PlanMode(RunPlan& plan, const DataManager& save, const StoryModeData& story,
                     const MountData& ships) {
    const DungeonEventData* const event = save.currentDungeonEventData.get();
    switch (plan.mode) {
        case GamePlayMode::Endless:
            for (const int type : save.featuredMonsters)
                plan.featuredMonsters.push_back(static_cast<TypeEnemy>(type));
            break;
        case GamePlayMode::Tutorial:
            // Replaces the squad that TakeFromSave read, so the lesson is flown with the same ship
            // whatever the player owns.
            plan.formation = FirstShip();
            plan.firstGun = RemoteConfig::Get<RunConfig>().firstGunOfTutorial;
            plan.isLesson = true;
            break;
        case GamePlayMode::StoryMode:
            plan.mapInfo = story.MapInfoSelected();  // who is through plays the last one again
            // Map numbers count from 1 and plan.map from 0: the map with number 7 is 6 here.
            plan.map = plan.mapInfo ? plan.mapInfo->number - 1 : story.currentMapSelected;
            plan.letsMrDovraHelpToRevive = story.currentStage == 0 && plan.map == story.currentMap;
            // Only the first ship is exchanged, and its pets stay. The equipment has to change
            // with it, or the borrowed ship would fly with the stats of the player's own.
            if (const auto& borrowed = ships.borrowedMount; borrowed && !plan.formation.empty()) {
                plan.formation[0].mountDetail = borrowed;
                plan.formation[0].equipment = borrowed->GetListStatFromEquipment();
            }
            break;
        case GamePlayMode::TowerOfTrials:
            if (const auto& tower = save.dungeonTowerOfTrialsData) {
                plan.map = tower->currentMap;
                plan.mapInfo = tower->MapInfoSelected();
            }
            break;
        case GamePlayMode::ElementalLand:
            plan.element = ElementOf(event);
            break;
        case GamePlayMode::TourDeSky:
            // The lent ship flies alone in place of the whole squad; without one the player's own
            // formation stays.
            if (const auto* lent = dynamic_cast<const DungeonEvent_03_Data*>(event); lent && lent->mount)
                plan.formation = {{lent->mount, lent->leftPet, lent->rightPet, {}}};
            break;
        case GamePlayMode::InterChange:
        case GamePlayMode::SurvivalDodging:
        case GamePlayMode::ShipDungeon:  // has a plan of its own
            break;
    }
}

// What all modes take from it.
void RunPlan::TakeFromSave() {
    DataManager& save = DataManager::Instance();
    config = BattleConfig::Current();
    goldGravity = RemoteConfig::Get<RunConfig>().goldGravity;
    percentRewardChest = RemoteConfig::Get<RunConfig>().percentRewardChest;
    // A question and not an answer, since a video can become ready, or the reward be gone, while
    // the run is on.
    canUnpackReward = [] {
        return DataManager::Instance().gamePlayAdditionalRewardData->HasReward() &&
               QVAdsHelper::Instance().IsRewaredReady();
    };
    storyProgress = save.storyModeData->currentMap;
    formation = OwnFormation(*save.mountData);
    isDemoShip = GameSetting::Current().isDemoShip;
    isLesson = save.IsInGamePlayTutorial();
}

// Merged anew for each run: since the last one, some may have ended.
static std::shared_ptr<const EventInGameData> EventsOfNow(DataManager& save) {
    const auto& events = save.listEventInGameData;
    // The save and the plan hold the same merged object; it is null when there are no events.
    save.eventInGameData =
        events.empty() ? nullptr : std::make_shared<EventInGameData>(EventInGameData::Of(events));
    return save.eventInGameData;
}

void RunPlan::MakeRules(const MapInfo* played) {
    // Added to what PlanMode decided for the story, and settled before the partners are chosen,
    // since it keeps them away.
    letsMrDovraHelpToRevive |= isLesson || isDemoShip;
    const auto made = GamePlayModeInfo::Of(mode, element);
    if (auto* limited = dynamic_cast<LimitedModeInfo*>(made.get()); limited && played)
        limited->Init(*played, config);
    made->canBuyConsumableItem &= !isDemoShip;
    if (made->canAddEventSetting) event = EventsOfNow(DataManager::Instance());
    if (made->canSummonPartner && !letsMrDovraHelpToRevive)
        partners = ListPartnerInfo::Current().partnersInfo;
    // Has to come after EventsOfNow, whose event it takes in.
    enemies = EnemyRules::Of(*made, event.get());
    rules = made;

    MissionData& missions = *DataManager::Instance().missionData;
    const auto egg = missions.GetActiveStarterMission(MissionValueType::CollectEggDuringEndless);
    isEggWanted = egg && !egg->IsCompleted();
    areBombsWanted = missions.IsWeeklyMissionActive(MissionValueType::KillMonstersWithMonster21Bomb);
}

RunPlan RunPlan::Of(GamePlayMode mode) {
    if (mode == GamePlayMode::ShipDungeon) {  // the stage that was chosen last, as it is today
        ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
        // Without data for the stage, the refresh may bring some. If no stage is found even so,
        // the general plan below is made, to which PlanMode adds nothing for this mode.
        if (!dungeons.CurrentShipDungeonV2DungeonStageData()) dungeons.CheckForRefreshDungeonOnNewDay();
        if (const auto* stage = dungeons.CurrentStageDetail())
            return Of(*stage, dungeons.CurrentDungeonInfo()->element,
                      dungeons.CurrentShipDungeonV2DungeonStageData()->listMonsterTypeIndexGenerated);
    }
    DataManager& save = DataManager::Instance();
    RunPlan plan;
    plan.mode = mode;
    plan.TakeFromSave();
    // Comes after TakeFromSave, which would otherwise overwrite the formation and isLesson that a
    // mode sets.
    PlanMode(plan, save, *save.storyModeData, *save.mountData);
    plan.MakeRules(plan.mapInfo);
    return plan;
}

// Only these of each of its groups still come.
static void Keep(const std::vector<std::vector<int>>& monsters, MapInfo& map) {
    if (map.mapDetail.listStagesInfo.empty()) return;
    auto& groups = map.mapDetail.listStagesInfo[0].listWaveTypeInfo;
    for (size_t i = 0; i < std::min(groups.size(), monsters.size()); ++i) {
        // Emptied and filled again in the order of the list: of A, B, C, D the places 2, 0, 9
        // leave C, A, and 9 is ignored. An empty list empties its group, while groups beyond the
        // lists stay whole.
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
    // Points to the caller's stage, which has to outlive the use of this pointer. The shortened
    // copy below ends with this function and must not be put here.
    plan.mapInfo = &stage;
    plan.starChallenge = stage.starChallenge;
    plan.attackModifiers = stage.attackModifier;
    plan.timeLimit = stage.timeLimit;
    plan.nextWaveAfter = stage.spawnTime;
    MapInfo played = stage;
    Keep(monsters, played);
    plan.MakeRules(&played);
    return plan;
}

}  // namespace game
