/*
 * Plays one simulated player through many days on the game's global save, clock and random source.
 * The constructor puts that shared state at a fixed start, and each day lived then measures
 * strength, plays two visits and measures again, to tell whether anything became better. A visit
 * first takes what is ready and grows, then flies, then spends. Gains and expenses gather in the
 * rows of the ledger, from which the weekly worth and the accounts are worked out, so the names of
 * those rows matter. As the state is global, two lives cannot run side by side.
 */
#include "tests/game/player/progress/life/PlayerLife.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <utility>

#include "engine/base/Format.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/RandomProvider.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/LeagueResult.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonRewards.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"
#include "tests/game/player/progress/life/Count.h"

namespace game {

using namespace life;

// ---- months, days and visits

PlayerLife::PlayerLife(const Habits& habits) : who(habits) {
    // Live works out its dates from this same moment, so the two must be changed together.
    Clock::Set(DateTime(2026, 6, 1, 16));
    Chance() = Random(who.luck);
    DataManager::ResetToDefault();
    // These generators are part of the save, so they are seeded after the reset. The cast keeps
    // the low 32 bits: lucks 1 and 4294967297 give the same eggs.
    for (auto& eggs : Save().randomProvider->randomAndIds)
        eggs.random.Seed(static_cast<int32_t>(who.luck));  // not by the device
    // Patrol and dungeon are not reached through Save(), so they are emptied separately, or a
    // second life in the same process could carry on with those of the first.
    ShipPatrol::Data() = {};
    ShipDungeonV2Storage::Current().data = {};
    ShipDungeonV2Storage::Current().data.InitData();
    // Requests through this hook get an empty reply at once. The hook stays in place after this
    // life has ended.
    DateTimeHelper::Instance().send = [](const HttpRequest&) { return HttpReply(); };
    Save().missionData->InitFirstMission();
}

// For build/maps, which flies with it.
static void KeepSave(const std::string& folder, int day) {
    std::filesystem::create_directories(folder);
    // The stream is a temporary, so the file is written and closed when the statement ends. A file
    // of the same day is overwritten.
    std::ofstream(Format("{0}/day{1}.json", folder, day)) << Save().GenerateDataJsonString();
}

// May be called again to go on, as the day is kept. With two days of rest, seven days are lived as
// 1, 4 and 7.
void PlayerLife::LiveThrough(int days) {
    for (const int end = day + days; day < end;) {
        Live(++day);
        if (const char* folder = std::getenv("SEASON_SAVES"))
            KeepSave(Format("{0}/{1}", folder, who.name), day);
        // The rest is cut at the end, so that day stops exactly there: five days with rests of two
        // are lived as 1 and 4, and the last rest is one day.
        day += std::min(who.restsBetween, end - day);
    }
}

void PlayerLife::Live(int ofLife) {
    Clock::Set(DateTime(2026, 6, 1, 16) + TimeSpan::Days(ofLife - 1));
    today.clear();
    flown = won = 0;
    // Taken before anything is received, since the end of the day compares with these values.
    const float strength = Strength();
    const int steps = Steps(), level = Player().level, map = Story().currentMap;
    ++Save().loginCount;
    ServerDay::Current().Begin();
    // Days 1 to 7 need one entry, day 8 a second. This has to come before the first Meet or Note,
    // which write into the entry of the day; weeks that were rested through stay as empty entries.
    weeks.resize(static_cast<size_t>(day - 1) / 7 + 1);
    MeetEvents();
    HearFromLeague();
    DailyLoginRewardData& login = *Save().dailyLoginRewardData;
    login.BeginAgain();
    ReceiveReward(login.Today(false), [&] { return login.Take(); });
    BuyForMoney();
    // The visits are at 16:00 and 22:00. The clock moves on after the second one too, so the
    // bookkeeping below runs at 04:00 of the next date; the next day lived sets the clock afresh.
    for (int visit = 0; visit < 2; ++visit, Clock::Set(Clock::Utc() + TimeSpan::Hours(6))) Visit(visit == 0);

    LookAround();
    CountWeek();
    const int chapters = Story().currentMap / 10;
    // Ten maps make a chapter: going from map 19 to 20 notes "chapter 3", and reaching map 100
    // notes the end. Only the last chapter reached in a day is noted.
    if (chapters > map / 10) Note(chapters > 9 ? "end of the story" : Format("chapter {0}", chapters + 1));
    // Notes what opened between the level of the morning and that of now: from level 4 to 6, a
    // feature of level 5 or 6.
    for (const auto& [feature, name] : {std::pair(Feature::LuckyWheel, "wheel"),
                                        {Feature::ShipPatrol, "patrol"},
                                        {Feature::ShipDungeon, "dungeon"},
                                        {Feature::Tower, "tower"},
                                        {Feature::TreasureHunt, "hunts"},
                                        {Feature::Fireflies, "fireflies"},
                                        {Feature::TourTheSky, "tour"}})
        if (const int opens = Features::LevelOf(feature); opens > level && opens <= Player().level)
            Note(name);
    // Strength must rise by more than one point to count. Steps also sees stars and skills of
    // ships that do not fly.
    const bool isStronger = Strength() > strength + 1 || Steps() > steps;
    waited = isStronger ? 0 : waited + 1;
    longestWait = std::max(longestWait, waited);
    // Five days in a row without progress add two here, for the fourth and the fifth. Days of rest
    // are not counted.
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
    // Whole euros only: 23 points show as 4. The map sorts by name, so the rows that begin with a
    // dash, the expenses, come first.
    std::string accounts = Format("paid: {0} euros\n", paid / 5);
    for (const auto& [name, row] : ledger)
        accounts += Format("{0}: gold {1}, diamonds {2}, hearts {3}, worth {4}\n", name, row.gold,
                           row.diamonds, row.hearts, static_cast<int>(row.worth));
    return accounts;
}

void PlayerLife::Visit(bool isFirst) {
    // One allowance for the whole visit, shared by gifts, offers and the daily shop in the order
    // in which they are called.
    videosLeft = who.videos;
    Player().RecalculateStamina();
    TakeWhatIsReady();
    TakeGifts();
    TradeInEvents();
    TakeOffers();
    Grow();
    // The story first, then whatever is open. Endless flights take as long as five others: one a day is for
    // the league.
    for (int flight = 0, time = 0; time < who.flights; ++flight, ++time) {
        // Together with the loop's own step, an endless flight takes five units of time. With
        // seven flights allowed, one at flight 3 moves time from 3 to 8 and ends the visit's
        // flying.
        const auto flyEndless = [&] {
            const bool hasFlown = FlyEndless();
            time += hasFlown ? 4 : 0;
            return hasFlown;
        };
        // The first kind that can be flown wins and the rest are not tried. Flights 1 and 4 prefer
        // the event, 2 and 5 the dungeon and then the tower; when the preferred kind is not to be
        // had, the story follows, then tower and endless.
        const bool hasFlown = (flight % 3 == 1 && FlyScoreEvent()) ||
                              (flight % 3 == 2 && (FlyDungeon() || FlyTower())) ||
                              (flight == 3 && (isFirst ? flyEndless() : FlyTower())) || FlyStory() ||
                              FlyTower() || flyEndless();
        if (!hasFlown) break;
        if (flight % 2) TakeWhatIsReady(), Grow();
    }
    // The loop collects only after every second flight, so the last one may still have something
    // to bring. Growing comes before the shopping, which then sees the gold that is left, and once
    // more after it to use what was bought.
    TakeWhatIsReady();
    Grow();
    TradeInEvents();
    BuyEventEggs();
    SpendDiamonds();
    Grow();
}

// ---- what is ready

void PlayerLife::Take(const std::vector<WSRewardData>& rewards) {
    // An empty list is allowed: it only hands out the gifts for new levels. The exchange empties
    // the saved list first, so gifts added during the loop do not disturb it and wait for the next
    // call.
    if (!rewards.empty()) ReceiveReward(rewards);
    // What a new level brings, the menu gives.
    for (auto gifts = std::exchange(Save().tmpLevelUpRewards, {}); const StackableItemData& gift : gifts)
        ReceiveReward({{gift.infoId, gift.quantity}});
}

void PlayerLife::TakeWhatIsReady() {
    ClaimMissions();
    OpenChapterChests();
    if (MissionData::EnableSeasonPass()) TakeFromSeason();
    // The if only limits the life of the count, so that the hunts and eggs below are not booked as
    // patrol.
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
            // The follower goes to the list in the save, not to the copy being walked, so even if
            // it is already completed it is claimed in the next round.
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
    // Rewards that fit any ship are taken as hearts of the first selected one.
    for (const SeasonReward& reward : TakeSeasonRewards(ReadySeasonRewards()).ofAnyShip)
        ReceiveReward({{hearts, reward.Info()->quantity}}, [&] { return MarkTaken({reward}); });
}

void PlayerLife::ReadLetters() {
    // A copy, as claiming may change the list of the save.
    const auto letters = Save().mailBoxData->listMails;
    for (const auto& letter : letters) {
        const bool isPrize = letter->kind == MailDetail::MailType::Event;
        // CountWeek tells events from the rest by how the row's name begins, so this prefix
        // decides where the prize counts.
        const Count count{ledger[isPrize ? "events: letters" : "letters"]};
        Save().mailBoxData->ClaimMail(letter, Save().mountData->listSelectedMount[0]);
    }
}

void PlayerLife::TendEggs() {
    const Count count{ledger["eggs in nests"]};
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    for (int nest = 0; nest < 4; ++nest) nests.Open(nest);
    for (int nest = 0; nest < 4; ++nest) nests.Hatch(nest);
}

void PlayerLife::OpenChapterChests() {
    const Count count{ledger["chests of chapters"]};
    // Has to run first, since the loop below sees only chests already unlocked. That loop ends
    // because Claim lowers their number.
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
        // Each place takes the first pet in the list that fits and is not yet in the team, without
        // looking ahead. If the first pet fits places 1 and 2 and the second only place 1, place 2
        // stays empty.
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

// The device ends its league each week.
void PlayerLife::HearFromLeague() {
    const Count count{ledger["league"]};
    EndLeagueOfDevice();
    TakeResultOfLeague();
}

// ---- what is new, and what a week was worth

void PlayerLife::Meet(const std::string& kind, const std::string& name) {
    const std::string news = kind.empty() ? name : kind + " " + name;
    // Only the first meeting is kept, so the same names can be handed in day after day. The key is
    // the text that DayOf looks up.
    if (firstDays.emplace(news, day).second) weeks[static_cast<size_t>(day - 1) / 7].news.push_back(news);
}

void PlayerLife::LookAround() {
    for (const PetType pet : Save().kinnadexData->myKinnadex)
        if (const IPetInfo* info = DOListPet::GetPetInfo(pet)) Meet("pet", info->PetName());
    for (const ItemID piece : Save().inventoryData->unlockedEquipments)
        Meet("piece", DOListItem::GetItemInfo(piece)->MyName());
    for (const auto& ship : Save().mountData->listMountDetail)
        if (ship->hasSummoned) Meet("ship", ship->Info()->MountName());
}

// The ledger sums up the whole life, so what all weeks already hold, this one included, is taken
// off to leave what is new. With 100 in week 1 and 130 in the ledger on day 8, week 2 gets 30; at
// 150 on day 9 it gets 20 more.
void PlayerLife::CountWeek() {
    Week sum;
    for (const auto& [name, row] : ledger) {
        // Expenses and what money bought are not earnings of the game.
        if (name.starts_with("-") || name == "money") continue;
        (name.starts_with("events") ? sum.ofEvents : sum.ofGame) += row.worth;
    }
    for (const Week& before : weeks) {
        sum.ofGame -= before.ofGame;
        sum.ofEvents -= before.ofEvents;
    }
    weeks.back().ofGame += sum.ofGame;
    weeks.back().ofEvents += sum.ofEvents;
    weeks.back().map = Story().currentMap;
}

}  // namespace game
