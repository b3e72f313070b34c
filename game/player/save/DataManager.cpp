/*
 * Builds, reads, repairs and hands out the one save that is played. A text becomes an object in
 * Load, is repaired while Instance() already tells it, and only then is installed in the
 * SaveKeeper; a new player's save is built from defaults, then repaired, installed and written.
 * Short names such as Player() look the save up at each call, so they reach the one under repair
 * as well. Installing another save ends the old one's Life(), on which pending requests hang. The
 * writing itself is left to the keeper.
 */
#include "game/player/save/DataManager.h"

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <utility>

#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/catalogue/remote/ApplicationConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/LivedTime.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveFile.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/SetAside.h"
#include "game/player/save/UnknownMembers.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// The second text of a Key is the member's name in the file, which often differs from the name in
// the code; changing it would cut the member off from saves already written. What is Unsaved lives
// only in memory.
SOURCE_FIELDS(
    DataManager, tmpLevelUpRewards, musicVolume, soundVolume, positionOfButtonSkillInGame, sensitivity,
    canUseForceTouchForIOS, canUseDoubleFinger, isHighFPS, currentDialogStoryMode, isPayingUser,
    isRemoveAllRV, forceShowBanner, bestScoreInWeek2, cachedBestTeam,
    Key(leaderboardDataV2, "_leaderboardDataV2"),
    Key(androidLocalNotificationIds, "_androidLocalNotificationIds"), didShowTreasureHuntTutorial,
    didShowDialogueFirstTimeFailedInStoryMode, didShowDialogueIntroduceStarterMission, didHearOfSeason,
    didShowPermissionIOSTut, didRefuseToReceiveNotification, needShowEndlessModeTutorial, didOpenDungeon,
    didShowLeagueModeTutorialThroughStarter, Key(remindRatingData, "_remindRatingData"), battleDefaultTab,
    loginCount, todayGamePlayCount, finishedDailyMissionCount, stepByStepTutorialStageV2, lastLogedInDate,
    lastSaveTime, lastRefuseSavePopup, lastDateOnline, timezoneOffset, featuredMonsters, rewardVersion,
    lastReceiveEndSeasonReward, countGamePlayToShowVideoAds, currentLeagueDate, nextSeasonPassDate,
    needTrackLifeTimeSpent, timeSpentInSecond, Key(freeDailyData, "_freeDailyData"), saveVersionCode,
    Key(storyModeData, "_storyModeData"), Key(missionData, "_missionData"),
    Key(achievementData, "_achievementData"), Key(playerData, "_playerData"),
    Key(inventoryData, "_inventoryData"), Key(frameData, "_frameData"), Key(mountData, "_mountData"),
    Key(petData, "_petData"), Key(kinnadexData, "_kinnadexData"), Key(lettersEvent, "eventInGame_04_Data"),
    Key(eggPointsEvent, "metaEvent_04_Data"), Key(lowerPricesEvent, "metaEvent_05_Data"),
    Key(eggContentsEvent, "metaEvent_06_Data"), Key(moreDiamondsEvent, "metaEvent_18_Data"),
    Key(moreGoldEvent, "metaEvent_19_Data"), Key(piggyBankEvent, "metaEvent_20_Data"),
    Key(petEggEvent, "metaEvent_21_Data"), Key(equipmentEggEvent, "metaEvent_22_Data"),
    Key(firstDiamondsEvent, "metaEvent_DoubleFirstBuyDiamond"),
    Key(stagePiggyBanks, "metaEvent_PiggyBankStages"), listGlobalEventData, listMetaEventData,
    listEventInGameData, eventInGameData, listDungeonEventData, currentDungeonEventData,
    Key(dungeonTowerOfTrialsData, "_dungeonTowerOfTrialsData"), Key(randomProvider, "_randomProvider"),
    Key(gamePlayAdditionalRewardData, "_gamePlayAdditionalRewardData"), Key(mailBoxData, "_mailBoxDataData"),
    Key(shopData, "_shopData"), Key(videoAdData, "_videoAdData"), Key(premiumCardData, "_premiumCardData"),
    Key(listCronJobs, "_listCronJobs"), Key(treasureHuntData, "_treasureHuntData"),
    Key(treasureHuntV2Data, "_treasureHuntV2Data"), Key(luckyWheelData, "_luckyWheelData"),
    Key(cashShopData, "_cashShopData"), Key(specialOfferPackData, "_specialOfferPackData"),
    Key(purchasedTransactionIds, "_purchasedTransactionIds"),
    Key(endlessModeRewardData, "_endlessModeRewardData"), Key(dailyLoginRewardData, "_dailyLoginRewardData"),
    Key(gachaData, "_gachaData"), promptIap, pastEvents, livedTime, beyondLimits, sides, Unsaved(isWhole),
    Unsaved(unknownMembers))

DataManager::DataManager() = default;
// Stands here, where the records are complete types; the header only declares them, and a
// unique_ptr such as videoAdData cannot delete an incomplete one.
DataManager::~DataManager() = default;

// ---- asked of the whole save

void DataManager::ChangeToNextTutorialStage() {
    // Stages follow each other by number, so the order of the enumerators is the order of the
    // tutorial: GoToBattle1, which is 1, becomes PlayStage1_1, which is 2.
    stepByStepTutorialStageV2 = StepByStepTutorialStageV2(static_cast<int>(stepByStepTutorialStageV2) + 1);
}

std::shared_ptr<MountDetail> DataManager::ShipThatWears(std::string_view equipmentId) {
    for (const auto& ship : mountData->listMountDetail)
        if (ship->IsEquipEquipment(equipmentId)) return ship;
    return nullptr;
}

// 4.0 was written as 40 and 3.9.0 as 30900; both are compared in the longer way.
static int NumberOfVersion(std::string_view code) {
    const int number = NumberOr(code, 0);
    // Below 1,000 the last digit is the minor version: 39 gives 3 * 10,000 + 9 * 100 = 30,900, the
    // same as 3.9.0, and 40 gives 40,000. Longer numbers are taken as they are.
    return number < 1'000 ? number / 10 * 10'000 + number % 10 * 100 : number;
}

bool DataManager::IsPurchaseAnyFromVersion(std::string_view version) {
    return std::ranges::any_of(playerData->listPurchasedIAP, [&](const IAPTracker& purchase) {
        // A purchase that was noted without a version never counts, whatever version is asked for.
        return !purchase.version.empty() && NumberOfVersion(purchase.version) >= NumberOfVersion(version);
    });
}

void DataManager::OnIncreaseMap() {
    missionData->LoadStarterMissions();  // some ask how far the player is
    // Daily missions that are already on are left alone, so reaching another map does not reset
    // them.
    if (MissionData::EnableSeasonPass() && !missionData->DailyMissionIsOn()) missionData->ResetDailyMission();
}

// ---- the one that is played

DataManager& DataManager::Instance() {
    const SaveKeeper& keeper = SaveKeeper::Current();
    // The save under repair goes first, because repairs may use Player() and its like, and Init
    // repairs before anything is installed. Otherwise they would throw, or change the save that is
    // about to be replaced.
    if (keeper.repaired) return *keeper.repaired;
    if (!keeper.root) throw std::logic_error("the player's save is used before it was loaded");
    return *keeper.root;
}

bool DataManager::IsInited() {
    if (!World::Exists()) return false;
    const SaveKeeper& keeper = SaveKeeper::Current();
    return keeper.repaired || keeper.root;
}

void DataManager::Install(std::unique_ptr<DataManager> root) {
    // A new Life() ends the old one, so a reply still under way for the old save is not carried
    // out on the new one. This comes before the root is replaced, while the old records still
    // exist.
    SaveKeeper::Current().life = std::make_unique<Referable>();
    SaveKeeper::Current().session = {};
    // The old save is deleted here, with the records that Player() and its like referred to.
    SaveKeeper::Current().root = std::move(root);
}

void DataManager::ChangeHands(std::unique_ptr<DataManager> root, const StorageHelper::Copies& sides) {
    Install(std::move(root));
    StorageHelper::ChangeHands(sides);
    // The files on the disk still hold the old save, so the new one is marked as changed and
    // written without waiting.
    MarkChanged();
    SaveKeeper::Current().Save();
}

const Referable* DataManager::Life() { return SaveKeeper::Current().life.get(); }

void DataManager::Init() {
    if (IsInited()) return;
    SetContinuousSave(RemoteConfig::Get<ApplicationConfig>().continuousSave);
    std::unique_ptr<DataManager> read;
    // Answers whether nothing of the text was lost; `read` keeps what was loaded last, whole or
    // not.
    const auto found = SaveKeeper::Current().file->Read([&](const std::string& json) {
        read = Load(json);
        return read->isWhole;
    });
    // Beginning anew here would write a fresh save over files that may still be rescued, so only a
    // missing save leads to ResetToDefault.
    if (found == SaveFile::Found::OnlyDamaged) throw std::runtime_error("no file of the save can be read");
    if (found == SaveFile::Found::Nothing) return ResetToDefault();
    StorageHelper::Take(read->sides);
    // Repaired before it is installed, so the rest of the game does not get an unrepaired save as
    // its root.
    read->ValidateDataAfterLoading();
    Install(std::move(read));
}

// ---- its records

PlayerData& Player() { return *DataManager::Instance().playerData; }
// These references last only as long as the save they came from: after Install or ChangeHands they
// must be asked for again. Before there is a save, each of these calls throws through Instance().
MountData& Ships() { return *DataManager::Instance().mountData; }
PetData& OwnPets() { return *DataManager::Instance().petData; }
InventoryData& Inventory() { return *DataManager::Instance().inventoryData; }
StoryModeData& Story() { return *DataManager::Instance().storyModeData; }
MissionData& Missions() { return *DataManager::Instance().missionData; }
AchievementData& Achievements() { return *DataManager::Instance().achievementData; }
ShopData& Shop() { return *DataManager::Instance().shopData; }
FrameData& Frames() { return *DataManager::Instance().frameData; }
KinnadexData& Kinnadex() { return *DataManager::Instance().kinnadexData; }
MailBoxData& MailBox() { return *DataManager::Instance().mailBoxData; }
LuckyWheelData& Wheel() { return *DataManager::Instance().luckyWheelData; }
LeaderboardDataV2& OwnLeague() { return *DataManager::Instance().leaderboardDataV2; }
FreeDailyData& FreeDaily() { return *DataManager::Instance().freeDailyData; }
TreasureHuntV2Data& Hunt() { return *DataManager::Instance().treasureHuntV2Data; }
TreasureHuntData& ShipHunt() { return *DataManager::Instance().treasureHuntData; }
GachaData& Gacha() { return *DataManager::Instance().gachaData; }
WSGetCashShopDataResponse& CashShop() { return *DataManager::Instance().cashShopData; }
SpecialOfferPackData& SpecialOffers() { return *DataManager::Instance().specialOfferPackData; }
PremiumCardData& PremiumCards() { return *DataManager::Instance().premiumCardData; }
DailyLoginRewardData& LoginGifts() { return *DataManager::Instance().dailyLoginRewardData; }
EndlessModeRewardData& GiftBoxes() { return *DataManager::Instance().endlessModeRewardData; }
GamePlayAdditionalRewardData& VideoChests() { return *DataManager::Instance().gamePlayAdditionalRewardData; }
SeasonPassData& Season() { return DataManager::Instance().playerData->seasonPassData; }
VipData& Vip() { return DataManager::Instance().playerData->vipData; }
EggStoreData& Nests() { return DataManager::Instance().inventoryData->eggStoreData; }
DailyShopData& ShopToday() { return *DataManager::Instance().shopData->dailyShopV2; }
SuperBonusData& SuperBonus() { return *DataManager::Instance().shopData->superBonusData; }

// ---- saving

void DataManager::MarkChanged() { SaveKeeper::Current().MarkChanged(); }
// Does not wait for the disk: it only tells the keeper that this change is urgent, whereas SaveNow
// answers whether the writing succeeded.
void DataManager::Save() { SaveKeeper::Current().MarkChanged(true); }
bool DataManager::SaveNow() { return SaveKeeper::Current().SaveNow(); }
bool DataManager::IsSaveDue() { return SaveKeeper::Current().IsSaveDue(); }
Event<>& DataManager::OnSaveFailed() { return SaveKeeper::Current().onFailed; }
void DataManager::SetContinuousSave(bool on) { SaveKeeper::Current().continuousSave = on; }

// ---- as text

void DataManager::WriteTo(std::string& json) const {
    json.clear();
    WriteJson(json, TypeOf<DataManager>(), this);
    // Added after the known members, so that what another version of the game wrote and this one
    // does not know survives the next save.
    WriteUnknownMembers(unknownMembers, json);
}

std::string DataManager::GenerateDataJsonString() const {
    std::string json;
    WriteTo(json);
    return json;
}

std::unique_ptr<DataManager> DataManager::Load(const std::string& json) {
    const JsonValue tree = JsonValue::Parse(json);
    if (tree.kind != JsonValue::Kind::Object) throw JsonError("a save is a JSON object");
    auto root = std::make_unique<DataManager>();
    std::vector<std::string> mistakes;
    // Mistakes are gathered instead of thrown, so one bad value does not cost the rest. They make
    // isWhole false, which Init passes on to the reading of the file.
    ReadJson(tree, TypeOf<DataManager>(), root.get(), {.mistakes = &mistakes});
    for (const std::string& mistake : mistakes) LogError("a part of the save is lost: " + mistake);
    root->isWhole = mistakes.empty();
    root->unknownMembers = FindUnknownMembers(tree, TypeOf<DataManager>());
    // Replaces the number that was read, so the next file carries the current one; whoever needs
    // the old number has to look before this line.
    root->saveVersionCode = latestVersionCode;
    // Derived anew at each load: any date but the default one means that the main missions were
    // finished.
    root->missionData->completedOldStarterMissions = root->missionData->finishedMainMissionDate != DateTime();
    return root;
}

void DataManager::SaveForDebug() const {
    const std::string json = GenerateDataJsonString();
    DataFolder::Write("debug-user.dat", Gzip(Scramble(json)));
    DataFolder::Write("debug-user-json.dat", json);
}

// ---- for a new player

void DataManager::ResetToDefault() {
    auto root = std::make_unique<DataManager>();
    root->saveVersionCode = latestVersionCode;
    root->lastLogedInDate = DateTimeHelper::GetTimeNow().Date();
    root->positionOfButtonSkillInGame = PositionOfButtonSkillInGame::MiddleLeft;
    root->sensitivity = 1.5f;
    root->needTrackLifeTimeSpent = true;
    // The default is None, which means finished, so without this a new player would get no
    // tutorial.
    root->stepByStepTutorialStageV2 = StepByStepTutorialStageV2::GoToBattle1;
    root->needShowEndlessModeTutorial = true;
    root->missionData->InitFirstMission();
    root->mountData->BeginWith(MountType::Tamblet_00);
    root->ValidateDataAfterLoading();
    root->mountData->isDirty = true;
    ChangeHands(std::move(root));
}

// ---- repairs

// Ships that were still out when the hunt became another one bring home what they have found.
static void PayOldHunts(TreasureHuntData& hunt) {
    // A hunt that is still running is paid like a finished one; locked lands bring nothing.
    for (const TreasureLandData& land : hunt.treasureLandDatas)
        if (land.isUnlocked && (land.status == TreasureLandData::Status::Hunting ||
                                land.status == TreasureLandData::Status::FinishHunting))
            ReceiveReward(land.DrawTreasures());
}

void DataManager::ValidateDataAfterLoading(Repairs which) {
    DataManager*& repaired = SaveKeeper::Current().repaired;
    // The former value is put back at the end, so a validation within another one does not take
    // the outer save away from Instance().
    const auto before = std::exchange(repaired, this);
    // The steps run from top to bottom, and some build on earlier ones: the pet book is filled
    // from pets that are already repaired. The text names the step for Guarded, and isOfDates
    // marks those that run again once the date is known.
    const struct {
        const char* doing;
        std::function<void()> repair;
        bool isOfDates = false;
    } steps[] = {
        {"going by the time that was lived", [this] { livedTime->GoOn(); }, true},
        {"repairing the ships", [this] { mountData->ValidateData(); }},
        {"repairing the pets", [this] { petData->ValidateData(); }},
        {"bringing the pet book up to date",
         [this] {
             kinnadexData->CheckForNewPet();
             for (const auto& pet : petData->listPetDetail) kinnadexData->Enter(pet->petType);
         }},
        {"repairing the story",
         [this] {
             if (storyModeData.Exists()) storyModeData->ValidateData();
         }},
        {"repairing the shop", [this] { shopData->ValidateData(); }, true},
        {"repairing the wheel of prizes", [this] { luckyWheelData->ValidateData(); }, true},
        {"repairing the tower of trials",
         [this] {
             if (dungeonTowerOfTrialsData) dungeonTowerOfTrialsData->CheckWhenLogin();
         },
         true},
        {"repairing the equipment", [this] { inventoryData->ValidateData(); }},
        {"repairing the nests", [this] { inventoryData->eggStoreData.CheckAndFixDateTimeBug(); }, true},
        {"numbering the letters",
         [this] { RenewIds(mailBoxData->listMails, {}, mailBoxData->autoGeneratedMailId); }},
        {"repairing the offers", [this] { specialOfferPackData->CheckAndFixDateTimeBug(); }, true},
        {"repairing the hunts",
         [this] {
             if (treasureHuntData.Exists()) treasureHuntData->CheckAndFixDateTimeBug();
             // Old hunts are paid only while the newer record does not exist, so a save that has
             // already moved on is not paid again. The question must come before the next line,
             // which uses that record.
             if (treasureHuntData.Exists() && !treasureHuntV2Data.Exists()) PayOldHunts(*treasureHuntData);
             treasureHuntV2Data->CheckAndFixDateTimeBug();
         },
         true},
        {"repairing the date of the last cloud save",
         [this] { lastSaveTime = std::min(lastSaveTime, DateTimeHelper::GetTimeNow()); }, true},
        {"taking back the perks of a season that was not paid for",
         [this] {
             const SeasonPassData& pass = playerData->seasonPassData;
             // Either of the two payments keeps the perks; only a season with neither loses them.
             if (!pass.paid && !pass.paidSuperPremium) playerData->ResetAllPerks();
         }},
        {"repairing the profile", [this] { playerData->ValidateData(); }, true},
        {"renewing the hunts", [this] { treasureHuntV2Data->CheckAndRefreshTreasureHuntIfNeeded(); }},
        {"repairing the piggy banks",
         [this] {
             for (const auto& bank : stagePiggyBanks) bank->ValidateData();
         }},
        {"carrying the starter missions over", [this] { missionData->TakeOverStarterMissions(); }},
    };
    // With OfDates only the marked steps run, in the same order as with All.
    for (const auto& step : steps)
        if (which == Repairs::All || step.isOfDates) Guarded(step.doing, step.repair);
    // During Init nothing is installed yet, so from here until Install follows, Instance() throws
    // again.
    repaired = before;
}

}  // namespace game
