#include "tests/game/player/progress/life/PlayerLife.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <utility>

#include "engine/base/Format.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/RandomProvider.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/LeagueResult.h"
#include "game/player/progress/league/LeagueRewards.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonRewards.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "tests/game/player/progress/life/Count.h"

namespace game {

using namespace life;

// ---- months, days and visits

PlayerLife::PlayerLife(const Habits& habits) : who(habits) {
    Clock::Set(DateTime(2026, 6, 1, 16));
    Chance() = Random(who.luck);
    DataManager::ResetToDefault();
    for (auto& eggs : Save().randomProvider->randomAndIds)
        eggs.random.Seed(static_cast<int32_t>(who.luck));  // not by the device
    ShipPatrol::Data() = {};
    ShipDungeonV2Storage::Current().data = {};
    ShipDungeonV2Storage::Current().data.InitData();
    DateTimeHelper::Instance().send = [](const HttpRequest&) { return HttpReply(); };
    Save().missionData->InitFirstMission();
}

// For build/maps, which flies with it.
static void KeepSave(const std::string& folder, int day) {
    std::filesystem::create_directories(folder);
    std::ofstream(Format("{0}/day{1}.json", folder, day)) << Save().GenerateDataJsonString();
}

void PlayerLife::LiveThrough(int days) {
    for (const int end = day + days; day < end;) {
        Live(++day);
        if (const char* folder = std::getenv("SEASON_SAVES"))
            KeepSave(Format("{0}/{1}", folder, who.name), day);
        day += std::min(who.restsBetween, end - day);
    }
}

void PlayerLife::Live(int ofLife) {
    Clock::Set(DateTime(2026, 6, 1, 16) + TimeSpan::Days(ofLife - 1));
    today.clear();
    flown = won = 0;
    const float strength = Strength();
    const int steps = Steps(), level = Player().level, map = Story().currentMap,
              ships = Save().mountData->TotalShipUnlocked();
    ++Save().loginCount;
    ServerDay::Current().Begin();
    BeginEvents();
    HearFromService();
    DailyLoginRewardData& login = *Save().dailyLoginRewardData;
    login.BeginAgain();
    ReceiveReward(login.Today(false), [&] { return login.Take(); });
    BuyForMoney();
    for (int visit = 0; visit < 2; ++visit, Clock::Set(Clock::Utc() + TimeSpan::Hours(6))) Visit();

    const int chapters = Story().currentMap / 10;
    if (chapters > map / 10) Note(chapters > 9 ? "end of the story" : Format("chapter {0}", chapters + 1));
    if (const int now = Save().mountData->TotalShipUnlocked(); now > ships) Note(Format("{0} ships", now));
    for (const auto& [feature, name] : {std::pair(Feature::LuckyWheel, "wheel"),
                                        {Feature::ShipPatrol, "patrol"},
                                        {Feature::ShipDungeon, "dungeon"},
                                        {Feature::Tower, "tower"},
                                        {Feature::TreasureHunt, "hunts"},
                                        {Feature::Fireflies, "fireflies"},
                                        {Feature::TourTheSky, "tour"}})
        if (const int opens = Features::LevelOf(feature); opens > level && opens <= Player().level)
            Note(name);
    const bool isStronger = Strength() > strength + 1 || Steps() > steps;
    waited = isStronger ? 0 : waited + 1;
    daysInVain += waited > 3;
    mostGold = std::max<int>(mostGold, Player().gold);
    mostDiamonds = std::max<int>(mostDiamonds, Player().diamond);
    std::string pets;
    for (const auto& pet : FlyingPets()) pets += Format(" {0}*{1}", pet->level, pet->levelEvolution);
    const MountDetail& ship = *Save().mountData->CurrentMountDetail();
    diary += Format("day {0}: map {1}, won {2} of {3}, level {4}, ship {5}*{6}, hearts {7}, pets{8}, ",
                    ofLife, Story().currentMap, won, flown, Player().level, ship.level, ship.levelEvolution,
                    Count::Hearts(), pets);
    diary +=
        Format("strength {0}, gold {1}, diamonds {2}, season {3}; {4}{5}\n", static_cast<int>(Strength()),
               int{Player().gold}, int{Player().diamond}, Player().seasonPassData.currentStep, today,
               waited > 0 ? Format(" waits {0}", waited) : "");
}

std::string PlayerLife::Accounts() const {
    std::string accounts = Format("paid: {0} euros\n", paid / 5);
    for (const auto& [name, row] : ledger)
        accounts +=
            Format("{0}: gold {1}, diamonds {2}, hearts {3}\n", name, row.gold, row.diamonds, row.hearts);
    return accounts;
}

void PlayerLife::Visit() {
    videosLeft = who.videos;
    Player().RecalculateStamina();
    TakeWhatIsReady();
    TakeGifts();
    TakeOffers();
    Grow();
    // The story first, then whatever is open, and one for the league, which takes as long as three others.
    for (int flight = 0, endless = 0; flight < who.flights; ++flight) {
        const bool hasFlown = (flight % 3 == 2 && (FlyDungeon() || FlyTower())) ||
                              (flight % 3 == 2 && endless++ == 0 && FlyEndless()) || FlyStory() ||
                              (endless++ < 2 && FlyEndless());
        if (!hasFlown) break;
        if (flight % 2) TakeWhatIsReady(), Grow();
    }
    TakeWhatIsReady();
    Grow();
    SpendDiamonds();
    Grow();
}

// ---- what is ready

void PlayerLife::Take(const std::vector<WSRewardData>& rewards) {
    if (!rewards.empty()) ReceiveReward(rewards);
    // What a new level brings, the menu gives.
    for (auto gifts = std::exchange(Save().tmpLevelUpRewards, {}); const StackableItemData& gift : gifts)
        ReceiveReward({{gift.infoId, gift.quantity}});
}

void PlayerLife::TakeWhatIsReady() {
    ClaimMissions();
    OpenChapterChests();
    if (MissionData::EnableSeasonPass()) TakeFromSeason();
    if (const Count count{ledger["patrol"]}; true) ShipPatrol::Collect();
    SendHunters();
    TendEggs();
    ReadLetters();
    const Count count{ledger["levels"]};
    Take({});
}

void PlayerLife::ClaimMissions() {
    const Count count{ledger["missions"]};
    MissionData& missions = *Save().missionData;
    const auto claim = [&](MissionData::Missions running) {  // a copy: those that follow are added
        for (const auto& mission : running) {
            if (mission->isClaimedReward || !mission->GetMissionInfo() || !mission->IsCompleted()) continue;
            missions.ClaimMissionReward(mission);
            if (!mission->IsOfSeason()) missions.GetNewStarterMissionAndAddToCurrentList();
        }
    };
    if (MissionData::EnableStarterMission()) claim(missions.currentStarterMissions);
    if (MissionData::EnableSeasonPass()) {
        claim(missions.dailyMissions);
        for (const auto& week : missions.ReachedWeeks()) claim(week);
    }
    for (const WSAchievementDetail& one : std::vector(Save().achievementData->achievements))
        if (!one.isClaimedReward && one.IsCompleted())
            Save().achievementData->ClaimAchievementReward(one.achievementId);
}

void PlayerLife::TakeFromSeason() {
    const Count count{ledger["season"]};
    const ItemID hearts = ItemIdFromMountType(Save().mountData->listSelectedMount[0]);
    for (const SeasonReward& reward : TakeSeasonRewards(ReadySeasonRewards()).ofAnyShip)
        ReceiveReward({{hearts, reward.Info()->quantity}}, [&] { return MarkTaken({reward}); });
}

void PlayerLife::ReadLetters() {
    const Count count{ledger["letters"]};
    MailBoxData& box = *Save().mailBoxData;
    box.ClaimAllMails();
    const auto letters = box.listMails;
    for (const auto& letter : letters) box.ClaimMail(letter, Save().mountData->listSelectedMount[0]);
}

void PlayerLife::TendEggs() {
    const Count count{ledger["eggs in nests"]};
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    for (int nest = 0; nest < 4; ++nest) nests.Open(nest);
    for (int nest = 0; nest < 4; ++nest) nests.Hatch(nest);
}

void PlayerLife::OpenChapterChests() {
    const Count count{ledger["chests of chapters"]};
    Story().CheckForRewardChestCanUnlock();
    for (ChapterRewardUnlockData& chests : Story().listChapterRewardUnlockData)
        while (chests.CountUnlocked() > 0) {
            const auto& rewards = MapStoryModeInfo::Instance()
                                      .listStageInfo[static_cast<size_t>(chests.id)]
                                      ->listRewardChest[static_cast<size_t>(chests.CurrentUnlocked())]
                                      .rewards;
            ReceiveReward(rewards, [&] { return chests.Claim(); });
        }
}

// Whoever may go, goes.
void PlayerLife::SendHunters() {
    const Count count{ledger["hunts"]};
    TreasureHuntV2Data& hunt = *Save().treasureHuntV2Data;
    hunt.RefreshData();
    for (const auto& land : std::vector(hunt.treasureLandDatas)) {
        Hunts::Claim(land->landId);
        Pets team;
        for (const HuntRequirementData& place : land->requirementData)
            for (const auto& pet : Save().petData->listPetDetail)
                if (Hunts::MayHunt(*pet) && !std::ranges::count(team, pet) &&
                    place.IsDroneMeetRequirement(*pet)) {
                    team.push_back(pet);
                    break;
                }
        Hunts::Start(land->landId, team);
    }
}

// ---- events: every other week all that are ready

void PlayerLife::BeginEvents() {
    if ((day - 1) % 14 < 7 && (!Save().moreGoldEvent || !Save().moreGoldEvent->IsOn())) {
        for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7 - (day - 1) % 14))
            RemoteConfig::Current().Set(key, value);
        LiveEvents::InitEventData(LiveEvents::InRemoteConfig());
    }
    GachaData::GachaDataInit(BannerOfTheWeek());
    LiveEvents::CheckAndRemoveInactiveEvent();
}

// The device ends its own league each week. A service would have more: the league of a season, where many are
// among the first ten of their board, and events with scores, where half of all win this.
void PlayerLife::HearFromService() {
    const Count count{ledger["leagues and boards"]};
    EndLeagueOfDevice();
    TakeResultOfLeague();
    WSDailyMatchResult yesterday;
    yesterday.me.emplace();
    yesterday.me->currentSeasonLeague = League::Hunters_I;
    yesterday.rankMe = 10;
    if (who.skill > 0.6f && Features::IsOpen(Feature::Endless)) Take(LeagueRewards::PrizeOf(yesterday));
    if (day % 14 == 7 && Features::IsOpen(Feature::Tower))
        Take({{ItemID::diamond, 40}, {ItemID::gold, 3000}});
}

}  // namespace game
