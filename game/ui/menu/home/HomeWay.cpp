/*
 * Holds the rules for each way that leads from home: whether it is open, what waits behind it, and
 * whether its button calls, glows or changes its title. Small functions read the save, the game's
 * numbers and the last home reply, and the table near the end ties them to panels. To() finds the
 * row of one panel, and CountAll() adds up the counts of the rows that are open. Nothing is kept
 * between calls, so an answer is as fresh as the save and the reply it was asked with.
 */
#include "game/ui/menu/home/HomeWay.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/account/CloudSave.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/SpecialOffers.h"
#include "game/core/ApplicationManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/Names.h"
#include "game/net/WSHomeScreenResponse.h"
#include "game/progress/DailyRewards.h"
#include "game/progress/StoryModeData.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/missions/AchievementData.h"
#include "game/progress/missions/MissionData.h"
#include "game/progress/shop/LuckyWheelData.h"
#include "game/progress/shop/VideoReward.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/save/ships/MountData.h"
#include "game/services/QVAdsHelper.h"
#include "platform/Device.h"

namespace game {

using News = HomeWay::News;

static DataManager& Save() { return DataManager::Instance(); }
static const GameInformation& Numbers() { return GameInformation::Instance(); }
static DateTime Now() { return DateTimeHelper::GetTimeNow(); }
// The bound is included: with an unlock stage of 5, an icon is there as soon as currentMap is 5.
static bool HasCleared(int maps) { return Save().storyModeData->currentMap >= maps; }

static int Count(const auto& all, auto&& which) {
    return static_cast<int>(std::ranges::count_if(all, which));
}
static int CountNew(const auto& owned) {
    return Count(owned, [](const auto& one) { return one->isNew; });
}
// A task stays completed after its reward was taken, so the claimed flag has to be asked as well.
static bool CanClaim(auto& task) { return !task.isClaimedReward && task.IsCompleted(); }

// ---- ships and pets

// A ship that can be summoned, and one more step for the present one, whatever it is.
static int ShipsThatCanGrow() {
    const MountData& ships = *Save().mountData;
    const auto present = ships.CurrentMountDetail();
    const bool grows = present && (present->CanFeedToEvolve() || present->CanFeedToUpLevel());
    // The present ship adds 1 at most, even when it can both evolve and level up. With two other
    // ships ready to be summoned the result is 1 + 2 = 3.
    return grows + Count(ships.listMountDetail, [](const auto& ship) { return ship->CanSummon(); });
}
static bool HasUpdate() { return Save().hasNewVersion || Save().hasForceUpdate; }
// A waiting update counts as one more red notice: three new pieces of equipment and an update make
// 4.
static Notices AtShips(const News&) {
    return {.red = CountNew(Save().inventoryData->equipments) + HasUpdate(), .green = ShipsThatCanGrow()};
}
static Notices AtPets(const News&) { return {.red = CountNew(Save().petData->listPetDetail)}; }

// ---- what is done and given

static int Achieved() {
    return Count(Save().achievementData->achievements, [](const auto& one) { return CanClaim(one); });
}
static int Done(const MissionData::Missions& missions) {
    return Count(missions, [](const auto& mission) { return CanClaim(*mission); });
}
// Differs from CountedMissions() below on purpose of use: this one takes achievements and, while
// they are enabled, the starter missions, in red; the other feeds CountAll() with achievements and
// the current missions, in green.
static Notices AtMissions(const News&) {
    MissionData& missions = *Save().missionData;
    return {.red =
                Achieved() + (MissionData::EnableStarterMission() ? Done(missions.allStarterMissions) : 0)};
}
static Notices CountedMissions(const News&) {
    const MissionData& missions = *Save().missionData;
    // Current missions are left out of the sum while DailyMissionIsOn() holds; achievements count
    // either way.
    return {.green = Achieved() + (missions.DailyMissionIsOn() ? 0 : Done(missions.currentMissions))};
}

static Notices AtDailyGifts(const News&) { return {.green = Save().dailyLoginRewardData->CanReceive()}; }
static Notices AtLetters(const News& news) {
    // Red is the number of new letters, green just says that there are letters at all. Twelve in
    // the box with three of them new give red 3 and green 1.
    return {.red = news.newMailCount, .green = news.mailBoxCount > 0};
}
static Notices AtEvents(const News& news) {
    return {.red = news.unSeenEventCount, .green = news.eventCount > 0};
}

static bool HasEvents(const News&) { return !Save().listGlobalEventData.empty(); }

static bool CanWatch() { return QVAdsHelper::Instance().IsRewaredReady(); }
static bool HasLuckyWheel(const News&) { return Save().playerData->level >= Numbers().luckyWheelUnlockLevel; }
static Notices AtLuckyWheel(const News&) {
    const LuckyWheelData& wheel = *Save().luckyWheelData;
    // One notice at most, however many spins are left. It is there once the refresh time has come;
    // before that it takes a spin that is left, and a video that may be watched and is ready.
    return {.red = wheel.refreshTime <= Now() ||
                   (wheel.spinLeft > 0 && VideoReward::luckyWheel.CanWatch() && CanWatch())};
}

// ---- what is sold

static bool IsOn(const WSSpecialOfferPack& offer) { return offer.expireTime > Now(); }
static bool HasOffers(const News& news) {
    return HasCleared(Numbers().specialOfferIconUnlockStage) &&
           std::ranges::any_of(news.specialOffers, [](const auto& offer) { return IsOn(*offer); });
}
// Packs that cost a video.
static Notices AtOffers(const News& news) {
    // Counts single packs, not offers: an offer with three video packs, one of them bought, adds
    // 2. Packs without info are passed over.
    int free = 0;
    for (const auto& offer : news.specialOffers)
        if (IsOn(*offer))
            free += Count(offer->packs, [&](const WSSpecialOfferPackItem& pack) {
                const auto* info = SpecialOfferPackInfos::Instance().GetItem(pack.packageId);
                return info && info->isAds && !offer->IsBoughtPack(pack.packageId);
            });
    // While no video is ready these packs can't be had, so the whole number drops to 0.
    return {.green = free > 0 && CanWatch() ? free : 0};
}

static bool HasPiggyBank(const News&) {
    const auto& bank = Save().metaEvent_20_Data;
    // The test for a null bank has to come before the two calls on it.
    return HasCleared(Numbers().piggyBankIconUnlockStage) && bank && bank->HasStarted() &&
           bank->IsStillActive();
}
static Notices AtPiggyBank(const News&) {
    PlayerData& player = *Save().playerData;
    // A full bank gives one notice, until hasReadPiggyBank is set.
    return {.green = !Save().hasReadPiggyBank && player.IsPiggyBankActive() && player.IsPiggyBankFull()};
}
static bool CanFillPiggyBank() {
    const auto& bank = Save().metaEvent_20_Data;
    // The index starts at 0, so with three configs it holds for 0 to 2 and ends at 3, when every
    // level is done.
    return bank && Save().playerData->piggyLevelIndex < static_cast<int>(bank->listConfigs.size());
}

// Called after the level whose bank is filled, from 1.
static std::string TitleOfPiggyBank() {
    const int levels = static_cast<int>(Save().metaEvent_20_Data->listConfigs.size());
    // The index may stand one past the last level when all are filled: with three configs, 3
    // becomes 2 and the title ends in 3. For an empty list std::max keeps the upper bound at 0,
    // since std::clamp needs bounds in order. The bank itself must exist, as HasPiggyBank() makes
    // sure.
    const int level = std::clamp(Save().playerData->piggyLevelIndex, 0, std::max(levels - 1, 0));
    return Texts::Of("Events/PiggyBank_Title") + " " + std::to_string(level + 1);
}

static bool HasCards(const News&) { return HasCleared(Numbers().monthlyCardIconUnlockStage); }
// Stops calling once two cards are in the list.
static bool CanBuyCards() { return Save().premiumCardData->purchasedCards.size() < 2; }
static bool LacksSuperCard() { return !DataHelper::IsPurchasedCard(PremiumCard::super); }

static Notices AtPetEggs(const News&) {
    const EggStoreData& nests = Save().inventoryData->eggStoreData;
    // An egg counts when it is new and again when it has hatched; in between it gives no notice.
    return {.red = nests.Count(EggStatus::NewEgg) + nests.Count(EggStatus::Hatched)};
}

// ---- the game itself

static bool IsGuest() {
    return Preferences::Current().Int(Preference::loginType) == static_cast<int>(LoginType::Guest);
}
// All of this has to hold at once: a cloud, the level for it, an account that isn't a guest's, a
// connection, and a last save more than a day ago. After a save at noon, the reminder can come
// from just past noon of the next day.
bool HomeWay::RemindsOfCopy() {
    return CloudSave::Current().HasCloud() && Save().playerData->level >= Numbers().dataBackupUnlockLevel &&
           !IsGuest() && platform::IsOnline() && Now() > Save().lastSaveTime + TimeSpan::Days(1);
}
static Notices AtSettings(const News&) { return {.red = HomeWay::RemindsOfCopy()}; }

static bool HasContacts(const News&) {
    const Deployment& places = Deployment::Get();
    // One way to get in touch is enough to open the panel.
    return !places.supportMail.empty() || !places.fanPage.empty() || !places.fanGroup.empty();
}

static Notices AtUpdate(const News&) { return {.red = HasUpdate()}; }

static Routine AskToUpdate() {
    ApplicationManager::Instance().ShowNotificationUpdate(false);
    // Makes this a coroutine, as the panel expects a Routine; the notice is only started here, and
    // the routine ends without waiting for an answer.
    co_return;
}
static const MenuPanel update(MenuPanel::Update, AskToUpdate);

// ---- all of them

static constexpr HomeWay ways[] = {
    {.to = MenuPanel::Ships, .waits = AtShips, .counts = AtShips},
    {.to = MenuPanel::Pets, .waits = AtPets, .counts = AtPets},
    {.to = MenuPanel::Missions, .waits = AtMissions, .counts = CountedMissions},
    {.to = MenuPanel::Letters, .waits = AtLetters, .counts = AtLetters},
    {.to = MenuPanel::DailyGifts, .waits = AtDailyGifts, .counts = AtDailyGifts},
    {.to = MenuPanel::Events, .isOpen = HasEvents, .counts = AtEvents},
    {.to = MenuPanel::Offers, .isOpen = HasOffers, .waits = AtOffers, .counts = AtOffers},
    {.to = MenuPanel::PiggyBanks,
     .isOpen = HasPiggyBank,
     .waits = AtPiggyBank,
     .calls = CanFillPiggyBank,
     .title = TitleOfPiggyBank},
    {.to = MenuPanel::PremiumCards, .isOpen = HasCards, .calls = CanBuyCards, .glows = LacksSuperCard},
    {.to = MenuPanel::LuckyWheel, .isOpen = HasLuckyWheel, .waits = AtLuckyWheel},
    {.to = MenuPanel::PetEggs, .waits = AtPetEggs},
    {.to = MenuPanel::NewShip},
    {.to = MenuPanel::Vip},
    {.to = MenuPanel::Settings, .waits = AtSettings},
    {.to = MenuPanel::Contacts, .isOpen = HasContacts},
    {.to = MenuPanel::Login, .isOpen = [](const News&) { return IsGuest(); }},
    {.to = MenuPanel::Update, .isOpen = [](const News&) { return Save().hasNewVersion; }, .waits = AtUpdate},
};

// Throws for a panel that has no row in the table, so a new button on the page needs its row
// first.
const HomeWay& HomeWay::To(MenuPanel::Name panel) {
    const auto found = std::ranges::find(ways, panel, &HomeWay::to);
    if (found == std::end(ways)) throw std::out_of_range("home doesn't lead to this panel");
    return *found;
}

Notices HomeWay::CountAll(const News& news) {
    Notices all;
    for (const HomeWay& way : ways)
        Guarded("counting what waits at home", [&] {
            // A closed way adds nothing, and neither does one without counts. The lucky wheel has
            // only waits, so its notice is not part of this sum.
            if (way.counts && way.IsThere(news)) all.Add(way.counts(news));
        });
    return all;
}

}  // namespace game
