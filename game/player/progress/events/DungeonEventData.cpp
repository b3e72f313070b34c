/*
 * Runs the events that are entered with keys: whether they are open, how keys return, and what
 * their payload says. Most build on DungeonEventData, where a due time moves forward by one
 * interval for each key regained. The tower of trials replaces that with a weekly refill, sets
 * itself up without a service, and draws its floors from pools of the catalogue. Its floor number,
 * rewards and score belong together and are changed through GoToFloor.
 */
#include "game/player/progress/events/DungeonEventData.h"

#include <algorithm>
#include <array>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Texts.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// ---- all of them

std::shared_ptr<DungeonEventData> DungeonEventData::Of(Type kind) {
    // Any kind without a case of its own also becomes a tower.
    switch (kind) {
        case Type::DungeonEvent_00:
            return std::make_shared<SurvivalDodgingDungeon>();
        case Type::DungeonEvent_01:
            return std::make_shared<InterChangeDungeon>();
        case Type::DungeonEvent_02:
            return std::make_shared<ElementLandDungeon>();
        case Type::DungeonEvent_03:
            return std::make_shared<TourDeSkyDungeon>();
        default:
            return std::make_shared<TowerOfTrials>();
    }
}

static int LevelOfPlayer() { return Player().level; }

int DungeonEventData::LevelUnlocked() const { return Features::LevelOf(Feature::Fireflies); }

std::string DungeonEventData::WhyLocked() const {
    // The level is looked at first, so a player who lacks both level and ships is told about the
    // level.
    if (LevelOfPlayer() < LevelUnlocked())
        return Texts::Fill("TreasureHunt/Feature will unlock at level", LevelUnlocked());
    const auto ships =
        std::ranges::count_if(Ships().listMountDetail, [](const auto& ship) { return ship->hasSummoned; });
    return ships < ShipsNeeded() ? Texts::Fill("Leaderboard/NeedsShips", ShipsNeeded()) : "";
}

void DungeonEventData::CheckUnLockAgain() {
    // isLocked is a stored answer that goes stale when the player gains a level or a ship. Without
    // a payload the earlier answer stays.
    if (!jsonData.empty()) isLocked = !WhyLocked().empty();
}

static DateTime Today() { return ServerDay::TimeThere().Date(); }

int DungeonEventData::Best() const {
    if (!CountsDaily()) return flown.best;
    // A best from an earlier day no longer has to be beaten, so the new day starts from 0 although
    // the old number is still stored.
    return Today() > flown.day ? 0 : flown.bestOfDay;
}

bool DungeonEventData::Counts() const {
    // A daily flight must end on the day it began: one from 23:58 to 00:03 doesn't count.
    return IsStillActive() && (!CountsDaily() || flown.began.Date() == Today());
}

// timeToRegainKey is when the next key is due. With 600 seconds a key, 1 of 5 keys, 12:00 due and
// 12:25 now, the loop gives keys for 12:00, 12:10 and 12:20, and returns with 4 keys and 12:30
// due. The time already waited is thus kept.
void DungeonEventData::RecalculateEventKey() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    const TimeSpan one = TimeSpan::Seconds(timeFor1Key);
    for (; currentKey < maxCurrentKey; timeToRegainKey = timeToRegainKey + one) {
        // Further away than one key takes: nothing was pending, or the clock was wrong.
        if (timeToRegainKey > now + one) timeToRegainKey = now + one;
        if (now <= timeToRegainKey) return;
        ++currentKey;
    }
    // With all keys there, nothing is pending. The next spent key finds this far date, and the
    // loop cuts it down to one full interval from then.
    timeToRegainKey = never;
}

void DungeonEventData::SpendKey() {
    currentKey = std::max(currentKey - 1, 0);
    // Starts the wait for the spent key at once. In the tower this call is CheckTimeRegain, so a
    // Monday that has passed refills all keys here.
    RecalculateEventKey();
}

bool DungeonEventData::RestoreFullKey() {
    // The order matters: with full keys the payment is never tried, so no diamonds are lost.
    if (currentKey >= maxCurrentKey || !ConsumeCash(Diamonds(diamondNeedToRestoreFullKey))) return false;
    currentKey = maxCurrentKey;
    timeToRegainKey = never;
    return true;
}

std::string DungeonEventData::GetDungeonName() const {
    switch (myType) {
        case Type::DungeonEvent_00:
            return "Fireflies";
        case Type::DungeonEvent_01:
            return "Interchange";
        case Type::DungeonEvent_02:
            return "Ememental";  // as those who count know it
        case Type::DungeonEvent_03:
            return "TourTheSky";
        case Type::DungeonEvent_04:
            return "TowerOfTrial";
        default:
            return "";
    }
}

void DungeonEventData::InitData(const WSEventData& event) {
    const std::array texts = {&myName, &mySlogan, &myDescription};
    // Old texts must go first, or they would pass for the service's own below and keep the
    // catalogue's from being filled in.
    for (std::string* text : texts) text->clear();
    IEventData::InitData(event);
    if (const IEventInfo* info = IEventInfo::Of(*this)) {
        // Same order as in texts, since the two are matched by index.
        const std::array usual = {info->MyName(), info->MySlogan(), info->MyDescription()};
        for (size_t i = 0; i < texts.size(); ++i)
            if (texts[i]->empty()) *texts[i] = usual[i];  // the service may call it something else
    }
    isLocked = !WhyLocked().empty();
}

void DungeonEventData::InitDataFromJsonString() {
    IEventData::InitDataFromJsonString();
    const JsonValue payload = JsonValue::Parse(jsonData);
    // The service sends seconds left, which become a date on the game's clock. When the entry is
    // missing, the earlier date stays.
    if (payload.Find("timeForNextKey"))
        timeToRegainKey =
            DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(payload.NumberOr("timeForNextKey", 0));
}

int TourDeSkyDungeon::LevelUnlocked() const { return Features::LevelOf(Feature::TourTheSky); }

// The service describes its team as it does those of accounts. Of whom the game doesn't know, nobody flies.
template <class Record, class Told>
static std::shared_ptr<Record> ReadMember(const JsonValue& payload, const char* key) {
    const JsonValue* const said = payload.Find(key);
    // A missing entry and a JSON null both mean that nobody takes this place.
    if (!said || said->kind != JsonValue::Kind::Object) return nullptr;
    Told told;
    ReadJson(*said, TypeOf<Told>(), &told);
    auto member = std::make_shared<Record>(told);
    return member->Info() ? member : nullptr;
}

void TourDeSkyDungeon::InitDataFromJsonString() {
    DungeonEventData::InitDataFromJsonString();
    const JsonValue payload = JsonValue::Parse(jsonData);
    // All three are assigned on each reading, so a member that the payload no longer names is
    // cleared.
    mount = ReadMember<MountDetail, WSMountDetail>(payload, "mount");
    if (mount) mount->hasSummoned = true;  // it flies like the player's own
    leftPet = ReadMember<PetDetail, WSPetDetail>(payload, "leftPet");
    rightPet = ReadMember<PetDetail, WSPetDetail>(payload, "rightPet");
}

// ---- the tower

int TowerOfTrials::LevelUnlocked() const { return Features::LevelOf(Feature::Tower); }

std::shared_ptr<TowerOfTrials> TowerOfTrials::Current() {
    // A reference to the stored pointer: the tower built here stays in DataManager, and later
    // calls find it.
    auto& tower = DataManager::Instance().dungeonTowerOfTrialsData;
    if (!tower) {
        tower = std::make_shared<TowerOfTrials>();
        tower->InitOfflineData();
    }
    tower->TakeTexts();  // the player may have chosen another language since
    return tower;
}

static DateTime NextMonday() {
    // Lies ahead even on a Monday, when it is a full week away; on a Wednesday it is five days
    // after that midnight.
    return DateTimeHelper::MondayOf(DateTimeHelper::GetTimeNow().Date()) + TimeSpan::Days(7);
}

void TowerOfTrials::InitOfflineData() {
    const MapTowerOfTrialsInfo& table = MapTowerOfTrialsInfo::Instance();
    myType = Type::DungeonEvent_04;
    offlineMode = true;
    eventId = "TowerOfTrials";
    // It never begins or ends as others do.
    const auto text = [](DateTime utc) { return Format("{0:yyyy-MM-ddTHH:mm:ssZ}", utc); };
    timeToInActive = DateTimeHelper::UtcNow() - TimeSpan::Days(1);
    timeToActive = DateTimeHelper::UtcNow() + TimeSpan::Days(1);
    timeExpire = text(timeToInActive);
    timeStart = text(timeToActive);
    currentKey = maxCurrentKey = 3;
    timeToRegainMaxKey = NextMonday();
    diamondNeedToRefresh = table.diamondNeedToRefresh;
    diamondForRevive = table.diamondForRevive;
    staminaCost = table.staminaCost;
    canRefreshFree = true;
    DrawFloors();
    // The level alone decides here; ships, which WhyLocked also counts, play no part.
    isLocked = LevelOfPlayer() < LevelUnlocked();
}

void TowerOfTrials::TakeTexts() {
    const MapTowerOfTrialsInfo& table = MapTowerOfTrialsInfo::Instance();
    myName = Texts::Of(table.nameTerm.text);
    myDescription = Texts::Of(table.descriptionTerm.text);
    mySlogan = Texts::Of(table.sloganTerm.text);
}

void TowerOfTrials::CheckWhenLogin() {
    const MapTowerOfTrialsInfo& table = MapTowerOfTrialsInfo::Instance();
    myType = Type::DungeonEvent_04;
    const auto exists = [&table](int id) { return table.FindMap(id) != nullptr; };
    // One map that is gone is enough to draw all floors again. The empty list needs its own test,
    // because all_of is true for it.
    if (listMapId.empty() || !std::ranges::all_of(listMapId, exists)) {
        // Kept aside because DrawFloors goes back to floor 0. The clamp allows the size itself,
        // which means past the last floor: 12 reached with 10 floors now becomes 10, with no map
        // and no rewards.
        const int reached = currentMap;
        DrawFloors();
        GoToFloor(std::clamp(reached, 0, static_cast<int>(listMapId.size())));
    }
    CheckTimeRegain();
}

// A date that is further away was found by a clock that was wrong: it is mended, and brings nothing.
void TowerOfTrials::CheckTimeRegain() {
    // The next date is stored in either case, while the old one is what gets compared.
    if (std::exchange(timeToRegainMaxKey, NextMonday()) > DateTimeHelper::GetTimeNow()) return;
    canRefreshFree = true;
    // Set to the maximum, not added to, so several missed Mondays bring no more than one.
    currentKey = maxCurrentKey;
}

TimeSpan TowerOfTrials::TimeUntilKeys() { return NextMonday() - DateTimeHelper::GetTimeNow(); }

// ---- its floors

const MapInfo* TowerOfTrials::MapInfoSelected() const {
    // currentMap may equal the number of floors once the last one is behind the player; that gives
    // null, not an error.
    const bool isFloor = currentMap >= 0 && currentMap < static_cast<int>(listMapId.size());
    return isFloor ? MapTowerOfTrialsInfo::Instance().FindMap(listMapId[static_cast<size_t>(currentMap)])
                   : nullptr;
}

void TowerOfTrials::GoToFloor(int floor) {
    // Must come first, as MapInfoSelected reads it to find the rewards.
    currentMap = floor;
    highScore = 0;
    const MapInfo* map = MapInfoSelected();
    currentRewards = map ? map->rewards : std::vector<WSRewardData>();
}

void TowerOfTrials::DrawFloors() {
    listMapId.clear();
    // One floor for each pool that has maps, in the order of the pools: 10 pools with 2 empty ones
    // make 8 floors.
    for (const MapTowerOfTrialsInfo::Pool& pool : MapTowerOfTrialsInfo::Instance().PoolIdInfo())
        if (!pool.mapId.empty()) listMapId.push_back(PickOne(pool.mapId));
    GoToFloor(0);
}

void TowerOfTrials::Reset() {
    // The key and the free climb go together, and a climb without a key leaves the count at 0.
    // PriceOfReset has to be asked before this, since clearing the flag changes its answer from 0
    // to diamondNeedToRefresh.
    currentKey = std::max(currentKey - 1, 0);
    canRefreshFree = false;
    DrawFloors();
}

}  // namespace game
