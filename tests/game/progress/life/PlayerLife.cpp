/*
 * Plays a player's life day by day against the save: the constructor resets it, LiveThrough moves
 * through the days, and Live gives each day lived two visits. A visit collects what is ready,
 * grows ships, pets and equipment, flies while something can be flown, and then spends diamonds.
 * Flights are not simulated: their outcome is drawn from skill and ship level, and Fly pays for
 * them in every mode. Counts opened on the way book what came and went in the ledger. Save, clock
 * and chance are shared by the whole process, so one life must end before the next is constructed.
 */
#include "tests/game/progress/life/PlayerLife.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <set>
#include <tuple>
#include <utility>

#include "engine/base/Format.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/maps/MapInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/RandomProvider.h"
#include "game/day/ServerDay.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/DailyRewards.h"
#include "game/progress/Features.h"
#include "game/progress/MailBoxData.h"
#include "game/progress/ProgressReports.h"
#include "game/progress/StoryModeData.h"
#include "game/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/progress/events/EventTrades.h"
#include "game/progress/events/EventsInGame.h"
#include "game/progress/events/LiveEvents.h"
#include "game/progress/events/MetaEvents.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/events/WrittenEvents.h"
#include "game/progress/hunt/Hunts.h"
#include "game/progress/hunt/TreasureHuntV2Data.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/progress/league/LeagueBoard.h"
#include "game/progress/league/LeagueResult.h"
#include "game/progress/missions/AchievementData.h"
#include "game/progress/missions/MissionData.h"
#include "game/progress/missions/SeasonRewards.h"
#include "game/progress/patrol/ShipPatrol.h"
#include "game/progress/patrol/ShipPatrolStorage.h"
#include "game/progress/runs/PostedRun.h"
#include "game/progress/shop/DailyShop.h"
#include "game/progress/shop/EggShop.h"
#include "game/progress/shop/GachaData.h"
#include "game/progress/shop/LuckyWheel.h"
#include "game/progress/shop/LuckyWheelData.h"
#include "game/progress/shop/PetBanners.h"
#include "game/progress/shop/PremiumCards.h"
#include "game/progress/shop/ShopData.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/progress/shop/VideoReward.h"
#include "game/run/ShipPowerCalculator.h"
#include "game/save/PlayerData.h"
#include "game/save/Wallet.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/save/ships/MountData.h"
#include "game/services/Product.h"
#include "game/team/SquadData.h"
#include "game/ui/menu/buying/Resources.h"

namespace game {

namespace {

DataManager& Save() { return DataManager::Instance(); }
PlayerData& Player() { return *Save().playerData; }
StoryModeData& Story() { return *Save().storyModeData; }
ProgressReports& Reports() { return ProgressReports::Current(); }

// Works for any answer whose status is an enum with a Successful in it. The loops that buy, spin
// or summon until refused rest on this: a refusal ends them.
template <class Result>
bool Succeeds(Request<Result> asked) {
    return asked.TakeAnswer().status == decltype(Result::status)::Successful;
}

// The first ship's are the first two.
Pets FlyingPets() {
    // Empty places are left out, so there are between none and six pets, and a pet's index does
    // not tell its squad once a place is empty.
    Pets flying;
    for (size_t squad = 0; squad < 3; ++squad)
        for (const auto& pet :
             {Save().petData->GetLeftPetDetail(squad), Save().petData->GetRightPetDetail(squad)})
            if (pet) flying.push_back(pet);
    return flying;
}

// What came from one source, or went into one thing, while this lived.
struct Count {
    // The constructor notes the balances and the destructor adds the difference to the row, so a
    // Count must be a named variable: a temporary would end at once and book nothing. Two that are
    // open at the same time would both book the same change, which is why each step has a scope of
    // its own.
    PlayerLife::Ledger& row;
    const int gold = Player().gold, diamonds = Player().diamond, hearts = Hearts();

    static int Hearts() {  // of the ship that flies, with the parts that any ship can use
        const auto ship = Save().mountData->CurrentMountDetail();
        return Player().genericShipPart + (ship ? int{ship->soulStone} : 0);
    }
    ~Count() {
        row.gold += Player().gold - gold;
        row.diamonds += Player().diamond - diamonds;
        row.hearts += Hearts() - hearts;
    }
};

}  // namespace

// ---- months, days and visits

PlayerLife::PlayerLife(const Habits& habits) : who(habits) {
    // Patrol and dungeon are cleared by hand because they are reached through statics of their own
    // and not through the save; the next life in the same process would otherwise begin with what
    // this one left. The same luck seeds both the common chance and the eggs, so a life can be
    // repeated.
    Clock::Set(DateTime(2026, 6, 1, 16));
    Chance() = Random(who.luck);
    DataManager::ResetToDefault();
    for (auto& eggs : Save().randomProvider->randomAndIds)
        eggs.random.Seed(static_cast<int32_t>(who.luck));  // not by the device
    ShipPatrol::Data() = {};
    ShipDungeonV2Storage::Current().data = {};
    ShipDungeonV2Storage::Current().data.InitData();
    // Requests sent this way get an empty reply, and no network is touched.
    DateTimeHelper::Instance().send = [](const HttpRequest&) { return HttpReply(); };
    Save().missionData->InitFirstMission();
}

// Days of rest are skipped but still counted, and cut off at the end, so that day lands exactly on
// it and a second call goes on from there. With three days of rest and 91 days from the start, the
// days lived are 1, 5, 9 and so on to 89; then only 2 are added, not 3.
void PlayerLife::LiveThrough(int days) {
    for (const int end = day + days; day < end;) {
        Live(++day);
        day += std::min(who.restsBetween, end - day);
    }
}

// The order matters: strength, level and map are noted before anything is given, so that growth
// from events, login or purchases counts for this day too. Events begin before the purchases and
// the visits, which can then use them.
void PlayerLife::Live(int ofLife) {
    Clock::Set(DateTime(2026, 6, 1, 16) + TimeSpan::Days(ofLife - 1));
    today.clear();
    const float strength = Strength();
    const int steps = Steps(), level = Player().level, map = Story().currentMap,
              ships = Save().mountData->TotalShipUnlocked();
    ++Save().loginCount;
    ServerDay::Current().Begin();
    BeginEvents();
    DailyLoginRewardData& login = *Save().dailyLoginRewardData;
    login.BeginAgain();
    ReceiveReward(login.Today(false), [&] { return login.Take(); });
    BuyForMoney();
    // The visits are at 16:00 and 22:00, with time in between for stamina to come back. The clock
    // moves on after the second one as well, so the rest of this method runs at 04:00 of the next
    // day; the next call sets it anew.
    for (int visit = 0; visit < 2; ++visit, Clock::Set(Clock::Utc() + TimeSpan::Hours(6))) Visit();

    const int chapters = Story().currentMap / 10;
    // Ten maps make a chapter, counted from 0: going from map 9 to 10 notes "chapter 2". The tenth
    // chapter begins at map 90, and only the first day that ends there or beyond is kept as
    // lastChapterOn.
    if (chapters > map / 10) Note(chapters > 9 ? "end of the story" : Format("chapter {0}", chapters + 1));
    if (chapters >= 9 && lastChapterOn == 0) lastChapterOn = ofLife;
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
    // Strength must rise by more than a thousandth, or a star or skill be gained, for the day to
    // count as a better one. Only days lived are counted as waiting, not days of rest. After six
    // such days in a row waited is 6 and daysInVain has grown by 3, for the fourth, fifth and
    // sixth.
    const bool isStronger = Strength() > strength * 1.001f || Steps() > steps;
    waited = isStronger ? 0 : waited + 1;
    daysInVain += waited > 3;
    // Measured at the end of the day, after the spending: what came and went within a visit does
    // not show.
    mostGold = std::max<int>(mostGold, Player().gold);
    mostDiamonds = std::max<int>(mostDiamonds, Player().diamond);
    const MountDetail& ship = *Save().mountData->CurrentMountDetail();
    std::string flying;
    for (const auto& pet : FlyingPets()) flying += Format(" {0}*{1}", pet->level, pet->levelEvolution);
    // The numbers in braces are places in the list of arguments, not their order in the text:
    // {12}, the hearts, and {13}, the pets as level*stars, stand last in the list. Whoever adds an
    // argument in the middle must renumber those behind it.
    diary += Format(
        "day {0}: map {1}, level {2}, ship {3}*{4} ({12}), strength {5}, gold {6}, diamonds {7}, pets "
        "{8}:{13}, "
        "pieces {9}, season {10}; {11}\n",
        ofLife, Story().currentMap, Player().level, ship.level, ship.levelEvolution,
        static_cast<int>(Strength()), int{Player().gold}, int{Player().diamond},
        static_cast<int>(Save().petData->listPetDetail.size()),
        static_cast<int>(Save().inventoryData->equipments.size()), Player().seasonPassData.currentStep,
        today + (waited ? Format(" waits {0}", waited) : ""), Count::Hearts(), flying);
}

// Sums over the whole life so far, not per day. Names that begin with "- " belong to growing and
// to the shop, where gold and diamonds are spent.
std::string PlayerLife::Accounts() const {
    std::string accounts;
    for (const auto& [name, row] : ledger)
        accounts +=
            Format("{0}: gold {1}, diamonds {2}, hearts {3}\n", name, row.gold, row.diamonds, row.hearts);
    return accounts;
}

// Videos are granted anew for each visit, so twice a day. Growing comes before the flights, since
// a better ship wins more, and once more after the shop, to use what was bought.
void PlayerLife::Visit() {
    videosLeft = who.videos;
    Player().RecalculateStamina();
    TakeWhatIsReady();
    TakeGifts();
    Grow();
    // The story first, then whatever is open, and one for the league, which takes as long as three others.
    for (int flight = 0, endless = 0; flight < who.flights; ++flight) {
        // Every third flight tries the dungeon, then the tower, then endless; otherwise the story
        // comes first. The counter goes up with each try at endless, flown or refused, and a try
        // is made only at 0 or 1, so a visit has at most two endless flights. If the third flight
        // is endless, the counter is 1, and one more can follow when the story has nothing left.
        const bool hasFlown = (flight % 3 == 2 && (FlyDungeon() || FlyTower())) ||
                              (flight % 3 == 2 && endless++ == 0 && FlyEndless()) || FlyStory() ||
                              (endless++ < 2 && FlyEndless());
        if (!hasFlown) break;
        // After every second flight what was won is put to use, so that the flights after it have
        // better odds.
        if (flight % 2) TakeWhatIsReady(), Grow();
    }
    TakeWhatIsReady();
    Grow();
    SpendDiamonds();
    Grow();
}

// ---- what is ready

void PlayerLife::Take(const std::vector<WSRewardData>& rewards) {
    // An empty list is allowed: Take({}) collects only the gifts of new levels. Those are moved
    // out of the save before they are handed over, so a gift that brings yet another level adds to
    // a fresh list and not to the one being walked; it waits for the next Take.
    if (!rewards.empty()) ReceiveReward(rewards);
    // What a new level brings, the menu gives.
    for (auto gifts = std::exchange(Save().tmpLevelUpRewards, {}); const StackableItemData& gift : gifts)
        ReceiveReward({{gift.infoId, gift.quantity}});
}

void PlayerLife::TakeWhatIsReady() {
    ClaimMissions();
    OpenChapterChests();
    if (MissionData::EnableSeasonPass()) TakeFromSeason();
    // The if gives the count a scope of one statement. Left open, it would book the hunts, eggs
    // and letters that follow as patrol too.
    if (const Count count{ledger["patrol"]}; true) ShipPatrol::Collect();
    SendHunters();
    TendEggs();
    ReadLetters();
    // Comes last, because the steps above hand out rewards without Take, and whatever levels these
    // bring have their gifts still waiting.
    const Count count{ledger["levels"]};
    Take({});
}

void PlayerLife::ClaimMissions() {
    const Count count{ledger["missions"]};
    MissionData& missions = *Save().missionData;
    const auto claim = [&](MissionData::Missions running) {  // a copy: those that follow are added
        for (const auto& mission : running) {
            // Missions whose info cannot be found are passed over; the rest of the loop relies on
            // that.
            if (mission->isClaimedReward || !mission->GetMissionInfo() || !mission->IsCompleted()) continue;
            missions.ClaimMissionReward(mission);
            // Only starter missions call for a successor. It is not in the copy being walked, so
            // even if it is complete at once, it is claimed at the next call.
            if (!mission->IsOfSeason()) missions.GetNewStarterMissionAndAddToCurrentList();
        }
    };
    claim(missions.currentStarterMissions);
    if (MissionData::EnableSeasonPass()) {
        claim(missions.dailyMissions);
        for (const auto& week : missions.ReachedWeeks()) claim(week);
    }
    // Walks a copy, because claiming works on the list in the save.
    for (const WSAchievementDetail& one : std::vector(Save().achievementData->achievements))
        if (!one.isClaimedReward && one.IsCompleted())
            Save().achievementData->ClaimAchievementReward(one.achievementId);
}

void PlayerLife::TakeFromSeason() {
    // What TakeSeasonRewards hands back are the rewards for which a ship must be chosen. This
    // player puts them all into the first selected ship, and each is marked as taken together with
    // its hearts.
    const Count count{ledger["season"]};
    const ItemID hearts = ItemIdFromMountType(Save().mountData->listSelectedMount[0]);
    for (const SeasonReward& reward : TakeSeasonRewards(ReadySeasonRewards()).ofAnyShip)
        ReceiveReward({{hearts, reward.Info()->quantity}}, [&] { return MarkTaken({reward}); });
}

void PlayerLife::ReadLetters() {
    const Count count{ledger["letters"]};
    MailBoxData& box = *Save().mailBoxData;
    // The letters still in the box after this need a ship to be named, and get the first selected
    // one. They are walked in a copy, since claiming may change the list.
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
    // The loop ends only because Claim lowers the number of unlocked chests. The chest to open is
    // looked up again in each round, since CurrentUnlocked moves on with every claim.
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
    // Each place takes the first pet in the list that fits, not the best one, and a pet goes to
    // one place only. If the first place would take pets A and B but the second only A, A goes to
    // the first and the second stays empty. Start is asked even with a team that is short.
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

// ---- flights

// Each level that the ship lacks makes it harder, each that it has ahead easier.
float PlayerLife::ChanceToWin(const MapInfo& map, StoryDifficulty difficulty) const {
    // The skill is the chance to win at the lowest difficulty with a ship of just the recommended
    // level. Skill 0.8 means odds of 4 to 1; a ship five levels short multiplies them by
    // exp(-0.5), about 0.61, which leaves 2.4 to 1, or 0.71. Two difficulties higher, the same
    // ship has 0.57. Working on odds keeps the result between 0 and 1 however far the levels lie
    // apart. The skill itself must stay below 1, or the division has no divisor.
    const auto ahead =
        static_cast<float>(Save().mountData->CurrentMountDetail()->level - map.recommendedShipLevel);
    const float odds =
        who.skill / (1 - who.skill) * std::exp(0.1f * ahead - 0.3f * static_cast<float>(difficulty));
    return odds / (1 + odds);
}

// Missions ask for some of what happens in a flight, and for feats that succeed now and then. What is done in
// the menu, the menu reports.
static void CountForMissions(int gold) {
    using enum MissionValueType;
    // How much one flight adds, whatever its mode and whether it is won or lost.
    static const std::map<MissionValueType, int> seen{{KillMonster, 250},
                                                      {CollectPowerUp, 8},
                                                      {CollectSpecialSkill, 2},
                                                      {KillBoss, 1},
                                                      {KillMonsterWithPet, 40},
                                                      {KillMacicalChest, 3},
                                                      {DestroyEnemyBullets, 40},
                                                      {UseSpecialSkill, 3},
                                                      {KillXTypeOfMonster, 12},
                                                      {KillMonsterWithSpecialSkill, 30},
                                                      {DoPoison, 20},
                                                      {CollectTeamPowerUp, 1},
                                                      {CollectDualShotPowerUp, 1},
                                                      {CollectDoubleScorePowerUp, 1}};
    // A type that is reported elsewhere must be listed here, or it would be counted twice or be
    // completed by luck below. That holds for what this life reports itself too, such as
    // PassStage, PlayEndless and WatchAd.
    static const std::set<MissionValueType> ofTheMenu{BuyInDailyShop,
                                                      EvolvePet,
                                                      FeedPet,
                                                      FeedTambletTillUpLevel,
                                                      FinishTreasureHunt,
                                                      HatchEgg,
                                                      LevelUpPet,
                                                      LevelUpTamblet,
                                                      OpenBattleGiftBox,
                                                      OpenEgg,
                                                      OpenFreeGacha,
                                                      OpenVideoGiftBox,
                                                      PassStage,
                                                      PlayEndless,
                                                      RollLuckyWheel,
                                                      StartTreasureHunt,
                                                      SummonOrEvolveTamblet,
                                                      WatchAd,
                                                      UpgradeEquipment,
                                                      UpgradeEquipmentSuccess,
                                                      CollectStars,
                                                      BuyPet,
                                                      BuyEquipment,
                                                      BuyInGachaShop,
                                                      BuySoulstone,
                                                      EquipPet};
    MissionData& missions = *Save().missionData;
    const auto count = [&](const MissionData::Missions& running) {
        for (const auto& mission : running) {
            const MissionInfomation* info = mission->GetMissionInfo();
            if (!info || mission->isClaimedReward || ofTheMenu.contains(info->type)) continue;
            // Gold counts by what the flight really brought, known types by their fixed amount,
            // and any other type is completed whole in one flight out of ten. Only this last case
            // draws from chance, so the missions that are running shift the luck of all that
            // follows.
            if (info->type == CollectGold)
                mission->Count(gold, {}, true);
            else if (const auto found = seen.find(info->type); found != seen.end())
                mission->Count(found->second, {}, true);
            else if (Chance().Share() < 0.1f)
                mission->Complete();
        }
    };
    count(missions.currentStarterMissions);
    if (!MissionData::EnableSeasonPass()) return;
    count(missions.dailyMissions);
    std::ranges::for_each(missions.ReachedWeeks(), count);
}

// All modes end up here. False means that stamina was too low and nothing was spent or won, so the
// callers must change their own progress only after true.
bool PlayerLife::Fly(PostedRun run, int stamina, int gold) {
    const Count count{ledger["flights"]};
    Player().RecalculateStamina();
    if (Player().staminaInfo.stamina < stamina) return false;
    Player().ConsumeStamina(stamina);
    ++Save().todayGamePlayCount;
    CountForMissions(gold);
    // At least 1 is handed over, even for maps that bring no gold.
    Take({{ItemID::goldCollected, std::max(gold, 1)}});
    if (run.mode == GamePlayMode::StoryMode && WatchesVideo() &&
        Save().videoAdData->coinDropRVCount < RemoteConfig::Get<VideoConfig>().maxGoldBonuses) {
        ++Save().videoAdData->coinDropRVCount;
        // The gold itself has been paid above, so the video adds only the rest: with a multiplier
        // of 3, a flight of 900 brings another 1800.
        Take({{ItemID::gold, gold * (RemoteConfig::Get<VideoConfig>().goldBonusMultiplier - 1)}});
    } else if (Save().gamePlayAdditionalRewardData->HasReward() && WatchesVideo()) {
        int chests = 1;
        Save().gamePlayAdditionalRewardData->Open(chests, gold);
    }
    // Only the two pets of the first ship learn from a flight. Their new levels are reported here
    // because CountForMissions leaves LevelUpPet out.
    for (const auto& pet :
         {Save().petData->CurrentPetOnLeftDetail(), Save().petData->CurrentPetOnRightDetail()})
        if (const int levels = pet ? pet->AddExp(1500).levels : 0; levels > 0)
            Reports().onMissionValue(MissionValueType::LevelUpPet, levels);
    for (const auto& bank : Save().stagePiggyBanks)
        if (bank->CanShow()) bank->Add(run.isWin ? bank->winScore : bank->loseScore);
    if (auto& word = Save().lettersEvent; word && word->IsOn())
        word->SetWordItemCollected(std::string(1, PickOne(word->wordEvent)));
    // The run is settled on the device, with no server. Its egg is separate from the other rewards
    // and may be none.
    const WSPostScoreResponse answer = AnswerOnDevice(run);
    Take(answer.rewards);
    if (answer.egg != ItemID::none) Take({{answer.egg, 1}});
    return true;
}

// Rises by 35 a level up to 20 and by 8 after that: 650 at level 10, 1000 at level 20, 1240 at
// level 50.
static float GoldOf(int shipLevel) {
    return static_cast<float>(300 + 35 * std::min(shipLevel, 20) + 8 * std::max(shipLevel - 20, 0));
}

bool PlayerLife::FlyStory() {
    StoryModeData& story = Story();
    story.UnlockStage();
    StoryModeData::Flight next = story.NextFlight();
    const MapInfo* map = StoryModeData::MapInfoOf(next.map, next.difficulty);
    // Who loses wins stars elsewhere, and tries again: they bring hearts. Who is too weak by far does so at
    // once.
    const auto cleared = story.stars.begin() + std::min<int>(story.currentMap, std::ssize(story.stars));
    // Among the maps already cleared, the first of those with the fewest stars. The range is cut
    // at the size of the list, and on an empty range the iterator equals cleared and must not be
    // read.
    const auto fewest = std::min_element(story.stars.begin(), cleared);
    // Turns back after one loss if the chance is below 0.3, otherwise after two, or at once when
    // there is no next map. The number of stars serves as the difficulty to fly: a map with 1 star
    // is flown at difficulty 1, and a win there makes it 2. Setting the losses to 0 sends the
    // player back to the story next time.
    if (fewest != cleared && *fewest < 3 &&
        (!map || lostInARow >= (ChanceToWin(*map, next.difficulty) < 0.3f ? 1 : 2))) {
        next = {static_cast<int>(fewest - story.stars.begin()), static_cast<StoryDifficulty>(*fewest)};
        map = StoryModeData::MapInfoOf(next.map, next.difficulty);
        lostInARow = 0;
    }
    // A cleared map that has its three stars has nothing more to give, so the flight goes to
    // another mode.
    if (!map || (next.map < story.currentMap && story.StarsOf(next.map) >= 3)) return false;
    const bool isWin = Chance().Share() < ChanceToWin(*map, next.difficulty);
    // A lost flight brings half. At recommended level 20 that is 700 to 1300 for a win and 350 to
    // 650 for a loss.
    const float luck = Chance().Between(0.7f, 1.3f) * (isWin ? 1 : 0.5f);
    const int gold = map->styleMap == MapInfo::StyleMap::BurningLife
                         ? 0
                         : static_cast<int>(luck * GoldOf(map->recommendedShipLevel));
    if (!Fly({.mode = GamePlayMode::StoryMode,
              .currentMap = next.map,
              .difficulty = next.difficulty,
              .isWin = isWin},
             map->staminaCost, gold))
        return false;
    lostInARow = isWin ? 0 : lostInARow + 1;
    if (!isWin) return true;
    // The larger number stays, so a win at a lower difficulty takes no stars away.
    int& stars = story.stars[static_cast<size_t>(next.map)];
    stars = std::max(stars, static_cast<int>(next.difficulty) + 1);
    Reports().onMissionTotal(MissionValueType::CollectStars, story.GetTotalStars());
    // Reported before the story moves on: winning map 12 for the first time, with currentMap still
    // 12, must already tell 13. On a map cleared earlier, currentMap is the larger number and is
    // told again.
    Reports().onMissionTotal(MissionValueType::PassStage, std::max(story.currentMap, next.map + 1));
    // Only a win on the foremost map goes on to open the next one.
    if (next.map < story.currentMap) return true;
    story.SetCurrentMap(story.currentMap + 1);
    story.SelectMap(story.currentMap);
    Save().OnIncreaseMap();
    Reports().onAchievementValue(AchievementValueType::ClearMapStory, 1);
    return true;
}

bool PlayerLife::FlyDungeon() {
    if (!Features::IsOpen(Feature::ShipDungeon)) return false;
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    dungeons.CheckForRefreshDungeonOnNewDay();
    if (dungeons.TodayAttempt() < 1) return false;
    const auto& all = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    // The day of the life gives the weekday without the clock: day 7 gives 0 and day 8 gives 1
    // again.
    const auto weekday = static_cast<DayOfWeek>((day) % 7);  // the first day of a life is a Monday
    const auto open = std::ranges::find_if(all, [=](const auto& one) { return one.IsOpenOn(weekday); });
    if (open == all.end()) return false;
    dungeons.currentDungeonIndex = static_cast<int>(open - all.begin());
    ShipDungeonV2DungeonData& dungeon = *dungeons.CurrentShipDungeonV2DungeonData();
    // Once all stages are cleared, the last one is flown again: with 5 of 5 cleared the index is
    // 4. Both indexes must be set before the stage is asked for, since that goes by them.
    dungeons.currentDungeonStageIndex =
        std::min(dungeon.currentClearedStageIndex, static_cast<int>(dungeon.listStage.size()) - 1);
    const DOShipDungeonV2StageDetail* stage = dungeons.CurrentStageDetail();
    const float chance = ChanceToWin(*stage, StoryDifficulty::Easy);
    // Three separate draws, one per star. With a chance of 0.7 that is 2.1 stars on average, and
    // none at all in about 3 flights of 100.
    const int stars = (Chance().Share() < chance) + (Chance().Share() < chance) + (Chance().Share() < chance);
    if (!Fly({.mode = GamePlayMode::ShipDungeon, .isWin = stars > 0, .stars = stars}, stage->staminaCost,
             500))
        return false;
    // Without a star the stamina is gone, but the attempt of the day is kept.
    if (stars == 0) return true;
    dungeons.SetTodayAttempt(dungeons.TodayAttempt() - 1);
    int& best = dungeons.CurrentShipDungeonV2DungeonStageData()->star;
    best = std::max(best, stars);
    // Repeating the last stage leaves the count alone: index 4 is below 5 cleared.
    if (dungeons.currentDungeonStageIndex >= dungeon.currentClearedStageIndex)
        ++dungeon.currentClearedStageIndex;
    return true;
}

bool PlayerLife::FlyTower() {
    if (!Features::IsOpen(Feature::Tower)) return false;
    TowerOfTrials& tower = *TowerOfTrials::Current();
    tower.CheckTimeRegain();
    // No floor selected means the tower must be reset, which this player does only when it is
    // free. After that the floor is asked for again, and may still be missing.
    if (!tower.MapInfoSelected()) {
        if (!tower.CanReset() || tower.PriceOfReset() > 0) return false;
        tower.Reset();
    }
    const MapInfo* floor = tower.MapInfoSelected();
    if (!floor) return false;
    const float chance = ChanceToWin(*floor, StoryDifficulty::Easy);
    if (chance < 0.2f) return false;  // another day
    const bool isWin = Chance().Share() < chance;
    if (!Fly({.mode = GamePlayMode::TowerOfTrials, .isWin = isWin}, tower.staminaCost, 600)) return false;
    // After a loss the same floor stays selected and is tried again.
    if (isWin) tower.GoToFloor(tower.currentMap + 1);
    return true;
}

bool PlayerLife::FlyEndless() {
    if (!Features::IsOpen(Feature::Endless)) return false;
    PostedRun run{.mode = GamePlayMode::Endless};
    run.collectionInGame.numberOfEgg = 1;
    // Half the skill is worth a fifth of the gold, and a tenth of the score.
    const float luck = Chance().Between(0.5f, 1.5f), skill = who.skill * 2;
    const auto level = static_cast<float>(Save().mountData->CurrentMountDetail()->level);
    // The skill was doubled, so that 0.5 counts as 1 and leaves the base as it is. At level 60
    // with luck 1, skill 0.5 brings 3000 gold and skill 0.8 about 9700. The same luck goes into
    // gold, box and score, so a good flight is good in all three.
    const float gold = 1500 * (1 + level / 60) * std::pow(skill, 2.5f) * luck;
    if (!Fly(run, GameInformation::Instance().endlessModeInfo.energyCost, static_cast<int>(gold)))
        return false;
    const auto box = Save().endlessModeRewardData->Count(static_cast<int>(300 * skill * luck));
    if (!box.rewards.empty()) Reports().onMissionValue(MissionValueType::OpenBattleGiftBox, 1);
    const auto score = static_cast<int>(40'000 * (1 + level / 20) * std::pow(skill, 3.0f) * luck);
    // A worse flight does not lower the best score of the week.
    Save().bestScoreInWeek2 = std::max(Save().bestScoreInWeek2, score);
    Reports().onMissionValue(MissionValueType::PlayEndless, 1);
    Reports().onAchievementValue(AchievementValueType::PlayLeagueIn1Day, 1);
    return true;
}

// ---- growing

float PlayerLife::Strength() const {
    // Adds up the damage of the summoned ships in the formation, with what they wear, and the
    // attack of the pets that fly. An empty place adds nothing.
    const MountData& ships = *Save().mountData;
    float strength = 0;
    for (size_t squad = 0; squad < 3; ++squad)
        if (const auto ship = ships.GetShipFormation(squad); ship && ship->hasSummoned)
            strength += ShipPowerCalculator(
                            {.mountDetail = ship, .equipment = ship->GetListStatFromEquipment()}, ships)
                            .CalculatorAllDamage();
    for (const auto& pet : FlyingPets()) strength += pet->AtkPower();
    return strength;
}

// Stars of all ships, since each makes the others stronger, and what those that fly have learned.
int PlayerLife::Steps() const {
    const MountData& ships = *Save().mountData;
    // Counts growth that Strength may not show. The sum so far is the starting value for each
    // ship, so the skills are added to the stars.
    int steps = ships.TotalShipStar();
    for (size_t squad = 0; squad < 3; ++squad)
        if (const auto ship = ships.GetShipFormation(squad))
            steps = std::accumulate(ship->levelSkills.begin(), ship->levelSkills.end(), steps);
    return steps;
}

void PlayerLife::Grow() {
    GrowShips();
    GrowPets();
    GrowEquipment();
}

// Once the hearts for a star are nearly there, gold waits for it and is spent on nothing else.
int PlayerLife::GoldKeptForStar() const {
    const MountData& mounts = *Save().mountData;
    int kept = 0;
    for (const auto& ship : mounts.listMountDetail) {
        // A star that needs 40 hearts makes gold wait from 36 on, since 36 * 10 reaches 40 * 9.
        // Parts that any ship can use count for the first ship only. If several ships are that
        // near, the cheapest star decides; if none is, the result is 0 and all gold may be spent.
        const int hearts = ship->NumSoulStoneNeedToEvolve();
        const int owned = ship == mounts.CurrentMountDetail() ? Count::Hearts() : int{ship->soulStone};
        if (ship->hasSummoned && ship->IsMaxLevel() && hearts > 0 && owned * 10 >= hearts * 9)
            kept = kept > 0 ? std::min(kept, ship->GoldNeedToEvolve()) : ship->GoldNeedToEvolve();
    }
    return kept;
}

// The first ship comes first, then those that take over from it. Whatever is left over makes others better,
// until one of them is so much stronger that it takes a place.
void PlayerLife::GrowShips() {
    const Count count{ledger["- ships"]};
    MountData& mounts = *Save().mountData;
    const auto main = mounts.CurrentMountDetail();
    // Squads 0 to 2 for ships that fly, 3 for all others. It is asked anew each time, because a
    // ship may change its place during the loop.
    const auto place = [&](const auto& ship) {
        const int squad = mounts.GetShipFormationIndex(*ship);
        return squad < 0 ? 3 : squad;
    };
    auto ships = mounts.listMountDetail;
    // Those that fly come first, in the order of their squads, then the summoned ones before the
    // rest, and the strongest before the weaker. The list is a copy, so the order in the save
    // stays.
    std::ranges::sort(ships, {}, [&](const auto& ship) {
        return std::tuple(place(ship), !ship->hasSummoned, -ship->CurrentAtkPower());
    });
    for (const auto& ship : ships) {
        if (ship->CanSummon()) ship->Summon();
        if (!ship->hasSummoned) continue;
        const int hearts = ship->NumSoulStoneNeedToEvolve();
        // Parts that any ship can use wait for the main one, until that has all its stars.
        const bool mayUseParts = ship == main || main->levelEvolution == MountData::levelEvolutionMax;
        // The other ships may have a star earlier only if their own hearts pay for all of it.
        if (ship->CanFeedToEvolve() && (mayUseParts || ship->soulStone >= hearts)) ship->Evolve();
        // The ships behind the main one leave the gold alone while it waits for a star. Those that
        // go on are fed just what is missing to the next level, again and again until the game
        // refuses.
        if (ship != main && Player().gold < GoldKeptForStar()) continue;
        while (ship->CanFeedToUpLevel()) ship->Feed(ship->ExpLimit() - ship->exp);
        // A skill is learned at once if it costs no more than an eighth of the next star,
        // otherwise only if the hearts for the star remain. With a star at 80, a skill for 10 is
        // bought straight away, and one for 20 waits until there are 100. The skills are walked in
        // a copy, since upgrading changes them.
        const auto learn = [&](const auto& skills) {
            for (const auto& skill : std::vector(skills))
                if (const int price = MountData::SoulStoneNeedToUpgradeSkill(skill.level);
                    price * 8 <= hearts || ship->soulStone - price >= hearts)
                    ship->UpgradeSkill(skill);
        };
        learn(ship->activeSkills);
        learn(ship->passiveSkills);
        // Ends the whole pass, not just this ship. As the flying ships are sorted to the front, a
        // second ship below its highest level means that the third is not fed and the ones behind
        // are not even summoned this time.
        if (!ship->IsMaxLevel() && place(ship) < 3) return;  // it needs all the gold
        for (size_t squad = 0; squad < 3; ++squad) {
            const auto there = mounts.GetShipFormation(squad);
            if (place(ship) <= static_cast<int>(squad)) break;
            // A summoned ship keeps its place unless the other is more than 1.2 times as strong:
            // against 1000, a ship with 1150 stays out and one with 1250 gets in. The margin keeps
            // two nearly equal ships from changing places again and again.
            if (there && there->hasSummoned && there->CurrentAtkPower() * 1.2f >= ship->CurrentAtkPower())
                continue;
            mounts.SetShipFormation(squad, ship);
            break;
        }
    }
}

// Two fly along with each ship, the best with the first. They rise star by star: they learn from weaker ones,
// then equals give themselves to them.
void PlayerLife::GrowPets() {
    const Count count{ledger["- pets"]};
    PetData& pets = *Save().petData;
    // Each kind of pet is summoned until its shards no longer suffice. The shards are walked in a
    // copy, since summoning uses them up.
    for (const PetShard& shards : std::vector(pets.petShards))
        while (Succeeds(pets.Summon(shards.petType)))
            ;
    Pets best;
    for (const auto& pet : pets.listPetDetail)
        if (!IPetInfo::IsFood(pet->petType) && !Save().treasureHuntV2Data->IsAway(pet->id))
            best.push_back(pet);
    std::ranges::sort(best, std::greater(), &PetDetail::AtkPower);
    // Until three ships are unlocked and there are twelve pets to choose from, only the first
    // ship's two are raised. Six at once would leave too few others to learn from.
    const size_t places = Save().mountData->TotalShipUnlocked() < 3 || best.size() < 12 ? 2 : 6;
    if (best.size() > places) best.resize(places);
    for (size_t place = 0; place < best.size(); ++place) {
        // Places 0 and 1 are left and right of the first ship, 4 and 5 those of the third. As the
        // pets are sorted by attack, the strongest pair flies with the first.
        const size_t squad = place / 2;
        const bool isLeft = place % 2 == 0;
        if ((isLeft ? pets.GetLeftPetDetail(squad) : pets.GetRightPetDetail(squad)) == best[place]) continue;
        isLeft ? pets.SetPetOnLeftSlot(best[place], squad) : pets.SetPetOnRightSlot(best[place], squad);
    }
    // The strongest goes first and has its pick of what can be given away; the next one gets what
    // remains.
    for (const auto& pet : best)
        while (RaisePet(pet))
            ;
    // Keeps room for new pets: without an empty slot, SpendDiamonds draws none.
    if (pets.TotalPetSlotsEmpty() < 2) pets.ExtendPetSlot();
}

// One step; false when there is none.
bool PlayerLife::RaisePet(const std::shared_ptr<PetDetail>& pet) {
    PetData& pets = *Save().petData;
    Pets food, equals, next;
    for (const auto& other : pets.listPetDetail) {
        // A pet that may not go hunting may not be given away either.
        if (other == pet || !Hunts::MayHunt(*other)) continue;
        // The order of the tests decides. For a pet with 4 stars, others with 4 are equals, with 3
        // next, with 1 or 2 food, and those with 5 are left alone. For a pet with 2 stars, others
        // with 2 are equals and not food, because they are needed for its next star.
        if (other->levelEvolution == pet->levelEvolution && !IPetInfo::IsFood(other->petType))
            equals.push_back(other);
        else if (other->levelEvolution <= 2 || IPetInfo::IsFood(other->petType))
            food.push_back(other);
        else if (other->levelEvolution == pet->levelEvolution - 1)
            next.push_back(other);
    }
    // The lowest levels stand first, so the least trained are given away, while next.back() is the
    // one nearest to its own star.
    for (Pets* those : {&food, &equals, &next})
        std::ranges::sort(*those, {}, [](const auto& other) { return other->level; });
    // Below its cap a pet can only learn, from five others at most. Up to 2 stars its equals serve
    // when there is no food; above that they are kept for the star, and the step fails.
    if (pet->level < pet->LevelCap()) {
        if (pet->levelEvolution <= 2 && food.empty()) food = equals;
        food.resize(std::min<size_t>(food.size(), 5));
        return !food.empty() && Succeeds(pets.Leveling(pet, food));
    }
    const int needed = PetData::PetsSacrificeNeedToEvolve(pet->levelEvolution);
    // A negative number means that there is no further star.
    if (needed < 0) return false;
    if (std::ssize(equals) >= needed) {
        equals.resize(static_cast<size_t>(needed));
        return Succeeds(pets.Evolve(pet, equals));
    }
    // With too few equals, one from a star below is raised until it becomes one. Each call goes
    // down one star, so this comes to an end.
    return !next.empty() && RaisePet(next.back());
}

// The best of each kind is worn, by one ship after the other; five others make one of these stronger.
void PlayerLife::GrowEquipment() {
    const Count count{ledger["- equipment"]};
    InventoryData& inventory = *Save().inventoryData;
    // One step of rarity weighs as much as four levels: rarity 3 at level 0 is worth 12 and beats
    // rarity 2 at level 3, which is worth 11.
    const auto worth = [](const auto& piece) { return static_cast<int>(piece->rarity) * 4 + piece->level; };
    std::vector<std::shared_ptr<EquipmentItemData>> worn;
    for (size_t squad = 0; squad < 3; ++squad)
        for (const ItemType kind : {ItemType::Weapon, ItemType::Clothes, ItemType::Jewelry}) {
            const auto ship = Save().mountData->GetShipFormation(squad);
            std::shared_ptr<EquipmentItemData> best;
            for (const auto& piece : inventory.equipments)
                if (ItemTypeForId(piece->infoId) == kind && !std::ranges::count(worn, piece) &&
                    (!best || worth(piece) > worth(best)))
                    best = piece;
            if (!best || !ship || !ship->hasSummoned) continue;
            // Chosen pieces are remembered even if they were worn before. This keeps them from
            // being chosen for the next ship, and from being given away below.
            worn.push_back(best);
            if (!ship->IsEquipEquipment(best->id)) inventory.EquipEquipment(ship, best);
        }
    for (const auto& piece : worn) {
        // Collected anew for each piece, because an upgrade uses them up. Three are enough, five
        // are the most, and what any ship wears is spared.
        EquipmentItemData::Sacrifices others;
        for (const auto& other : inventory.equipments)
            if (!std::ranges::count(worn, other) && !Save().ShipThatWears(other->id) && others.size() < 5)
                others.push_back(other);
        if (others.size() >= 3 && Player().diamond > 50) inventory.UpgradeEquipment(piece, others);
    }
}

// ---- the shop

bool PlayerLife::WatchesVideo() {
    // Asking already uses up a video and reports it, so it is not a mere test. That is why it
    // stands last in the conditions of TakeGifts, after the check that there is something to gain.
    if (videosLeft < 1) return false;
    --videosLeft;
    Reports().onMissionValue(MissionValueType::WatchAd, 1);
    return true;
}

void PlayerLife::TakeGifts() {
    const Count count{ledger["gifts of the shop"]};
    if (Features::IsOpen(Feature::LuckyWheel)) {
        if (Save().luckyWheelData->IsRefreshFree()) LuckyWheel::Refresh();
        // Free turns are spun as turns for diamonds. The loop also ends when a spin is refused,
        // even if free turns remain.
        while (Save().luckyWheelData->numberOfFreeRoll > 0 &&
               Succeeds(LuckyWheel::Spin(LuckyWheel::Turn::Diamonds)))
            ;
        if (VideoReward::luckyWheel.CanWatch() && WatchesVideo()) LuckyWheel::Spin(LuckyWheel::Turn::Video);
    }
    for (const auto gift : {EggShop::Gift::Egg, EggShop::Gift::Trunk})
        if (EggShop::IsFree(gift) && WatchesVideo()) EggShop::Take(gift);
    for (const ItemID egg : {ItemID::petEgg2, ItemID::equipmentEgg2})
        if (EggShop::IsForVideo(egg) && WatchesVideo()) EggShop::TakeForVideo(egg);
    if (VideoReward::diamonds.CanWatch() && WatchesVideo()) Resources::GiveForVideo(ResourceType::Diamond);
    if (DailyShop::PriceOfRefresh() == DailyShop::RefreshPrice::Free) DailyShop::Refresh();
    if (auto& word = Save().lettersEvent; word)
        while (EventTrades::Exchange(*word).status == EventTrades::Status::Successful)
            ;
    if (auto& points = Save().eggPointsEvent; points)
        while (EventTrades::Exchange(*points).status == EventTrades::Status::Successful)
            ;
    if (SuperBonusData& bonus = *Save().shopData->superBonusData; true) {
        // The new week must be looked for before any prize is taken; Take then gives one after the
        // other, until there is none.
        bonus.CheckAndRefreshRewardForNewWeek();
        while (const auto* prize = bonus.Take()) Take({*prize->rewardData});
    }
}

// What is free, and what makes ships and pets better.
void PlayerLife::BuyInDailyShop() {
    const auto& rows = Save().shopData->dailyShopV2->items;
    for (size_t row = 0; row < rows.size(); ++row)
        while (rows[row].numberOfPacks > 0) {
            // Price and pack are looked up again for every pack, since both may change from one to
            // the next in the same row.
            const PriceInfo price = DailyShop::PriceOf(row);
            const WSRewardData& pack = rows[row].listItems[rows[row].NextPack()];
            const bool isForDiamonds = price.currency == PriceInfo::Currency::diamond,
                       isGold = pack.item && pack.item->infoId == ItemID::gold;
            // Gold has other uses: the large packs are for who has plenty.
            const int kept = isForDiamonds ? 100 : GoldKeptForStar() + price.price;
            const bool isWanted = !isForDiamonds || !(who.savesForPets || (isGold && Player().gold > 20'000));
            // With diamonds, 100 must be left over: a pack for 80 needs 180. With gold, the price
            // must be there twice, besides what waits for a star: a pack for 5,000 while 12,000
            // are kept needs 22,000. Packs that cost nothing from the balance pass this test. A
            // break gives up this row only, and the next one is still looked at.
            if (IsFromBalance(price.currency) &&
                (!isWanted || BalanceOf(price.currency) < price.price + kept))
                break;
            if (price.currency == PriceInfo::Currency::ads && !WatchesVideo()) break;
            if (!Succeeds(DailyShop::Buy(row))) break;
        }
}

void PlayerLife::SpendDiamonds() {
    const Count count{ledger["- shop"]};
    BuyInDailyShop();
    // Who has more gold than use for it asks for other rows.
    for (int more = 0; more < 3 && Player().gold > 100'000 && Player().diamond >= 50; ++more) {
        DailyShop::Refresh();
        BuyInDailyShop();
    }
    // What is left brings pets, equipment and hearts in turns.
    const auto spares = [](const PriceInfo& price) { return Player().diamond >= price.price + 100; };
    // Noted before any draw, so that who was rich goes on drawing down to the 100 that spares
    // keeps back, and does not stop at 500.
    const bool isRich = Player().diamond > 500;
    if (who.savesForPets || isRich || day % 3 == 0)

        for (const BannerData* banner : Save().gachaData->GetListActivatingBanner())
            while (spares(PetBanners::PriceOf(*banner, 1)) && Save().petData->TotalPetSlotsEmpty() > 0 &&
                   PetBanners::Draw(banner->bannerId, 1).status == PetBanners::Status::Successful)
                ;
    // Equipment on odd days of the life and ship shards on even ones. Days of rest count here too.
    const ItemID chest = day % 2 ? ItemID::equipmentEgg2 : ItemID::shipShardChest1;
    while ((!who.savesForPets || Player().diamond > 500) && spares(EggShop::PriceOf(chest, 1)) &&
           EggShop::Buy(chest, 1).status == EggShop::Status::Successful)
        ;
}

void PlayerLife::Pay(const char* product) {
    // The product must be known: what Find gives is used without a look. The points in the parcel
    // serve as the measure of what was paid.
    const std::string id = ProductId(product);
    const Parcel parcel = Product::Find(id)->Open(id);
    paid += parcel.CountOf(ItemID::vipPoint);
    ReceiveParcel(parcel);
}

void PlayerLife::BuyForMoney() {
    const Count count{ledger["money"]};
    // Nobody pays on the first two days, so every life begins alike.
    if (who.pays == Habits::Pays::Nothing || day < 3) return;
    const bool paysMuch = who.pays == Habits::Pays::Much;
    // The card is bought again on the first day lived on which it is no longer held.
    if (!IsPurchasedCard(paysMuch ? "monthly.premium.card.super" : "monthly.premium.card"))
        Pay(paysMuch ? "premium.super" : "premium");
    SeasonPassData& season = Player().seasonPassData;
    // Who pays a little buys the pass only in the first half of every 60 days: on days 3 to 29,
    // then from 60 to 89. The flag in the season keeps it from being bought twice.
    if (!season.paid && (paysMuch || day % 60 < 30)) Pay("seasonpass");
    if (!paysMuch) return;
    if (!season.paidSuperPremium) Pay("seasonpass2");
    if (day % 7 == 3) Pay("pack3"), Pay("weeklypack2");
    // Pay puts the product name through ProductId again, so what that adds in front is cut off the
    // id first. Without the event there is no bank, and nothing is bought.
    if (Player().IsPiggyBankFull())
        if (const auto* bank =
                Save().piggyBankEvent ? Save().piggyBankEvent->At(Player().piggyLevelIndex) : nullptr)
            Pay(bank->iapPackId.substr(ProductId("").size()).c_str());
}

// ---- events: every other week all that are ready

void PlayerLife::BeginEvents() {
    // Events run on days 1 to 7, 15 to 21 and so on. They get only the days that are left of their
    // week: 7 when begun on day 1, but 3 on day 5, so that they end together however late the
    // player comes. The gold event stands for them all: while it is on, nothing is written again.
    if ((day - 1) % 14 < 7 && (!Save().moreGoldEvent || !Save().moreGoldEvent->IsOn())) {
        for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7 - (day - 1) % 14))
            RemoteConfig::Current().Set(key, value);
        // Reads what the loop has just written, so it must come after it.
        LiveEvents::InitEventData(LiveEvents::InRemoteConfig());
    }
    GachaData::GachaDataInit(BannerOfTheWeek());
    LiveEvents::CheckAndRemoveInactiveEvent();
    // The league must be ended before its result can be taken.
    EndLeagueOfDevice();
    TakeResultOfLeague();
}

}  // namespace game
