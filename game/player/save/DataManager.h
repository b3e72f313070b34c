#pragma once
// Everything the player owns and every setting that survives a restart: the root of the save. Screens, runs
// and services reach it through DataManager::Instance(); the order of its members is the order of the file.
// Most records have a short name, declared below them.
//
//     Player().level = 3;
//     Ships().BeginWith(MountType::Tamblet_00);
//     DataManager::Instance().battleDefaultTab = BattleTab::Arcade;
//     DataManager::MarkChanged();

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "game/catalogue/items/ItemData.h"
#include "game/player/save/RemindRatingData.h"
#include "game/player/save/Saved.h"
#include "game/player/save/side/StorageHelper.h"

namespace game {

struct AchievementData;
struct CronJobData;
struct DailyLoginRewardData;
struct DungeonEventData;
struct TowerOfTrials;
struct EndlessModeRewardData;
struct EventInGameData;
struct LettersEvent;
struct LivedTime;
struct FrameData;
struct FreeDailyData;
struct GachaData;
struct GamePlayAdditionalRewardData;
struct IEventData;
struct InventoryData;
struct KinnadexData;
struct LeaderboardDataV2;
struct LuckyWheelData;
struct MailBoxData;
struct EggPointsEvent;
struct LowerPricesEvent;
struct EggContentsEvent;
struct MoreDiamondsEvent;
struct MoreGoldEvent;
struct PiggyBankEvent;
struct PetEggEvent;
struct EquipmentEggEvent;
struct FirstDiamondsEvent;
struct StagePiggyBank;
struct MissionData;
struct MountData;
struct MountDetail;
struct PetData;
struct PastEvent;
struct PlayerData;
struct PremiumCardData;
struct RandomProvider;
struct ShopData;
struct SpecialOfferPackData;
struct StoryModeData;
struct TreasureHuntData;
struct TreasureHuntV2Data;
struct VideoAdData;
struct WSGetCashShopDataResponse;
struct WSLeaderBoardItem;

enum class StepByStepTutorialStageV2 : int32_t {
    None,  // finished
    GoToBattle1,
    PlayStage1_1,
    FeedTamblet2,
    PlayStage1_2,
    EquipPet3,
    StarterMission,
    FinalizeTutorialInterim,
    FinalizeTutorial,
    END,
    EndBattlePass,
};
ENUM_NAMES(StepByStepTutorialStageV2, None, GoToBattle1, PlayStage1_1, FeedTamblet2, PlayStage1_2, EquipPet3,
           StarterMission, FinalizeTutorialInterim, FinalizeTutorial, END, EndBattlePass)

// The pages of the chooser of battles.
enum class BattleTab : int32_t { None = -1, Adventure, Arcade, Trial, Dungeon };
ENUM_NAMES(BattleTab, None, Adventure, Arcade, Trial, Dungeon)

struct DataManager {
    enum class PositionOfButtonSkillInGame : int32_t { BottomLeft, MiddleLeft, BottomRight, MiddleRight };
    MEMBER_ENUM_NAMES(PositionOfButtonSkillInGame, BottomLeft, MiddleLeft, BottomRight, MiddleRight)

    std::vector<StackableItemData> tmpLevelUpRewards;  // of the last run, for the main menu to show
    float musicVolume = 1;
    float soundVolume = 1;
    PositionOfButtonSkillInGame positionOfButtonSkillInGame{};
    float sensitivity = 0;  // of the ship to a finger
    bool canUseForceTouchForIOS = false;
    bool canUseDoubleFinger = false;
    bool isHighFPS = true;
    int currentDialogStoryMode = 0;
    bool isPayingUser = false;
    bool isRemoveAllRV = false;
    bool forceShowBanner = false;
    int bestScoreInWeek2 = 0;
    std::shared_ptr<WSLeaderBoardItem> cachedBestTeam;  // that the league does not know yet
    Saved<LeaderboardDataV2> leaderboardDataV2;
    std::vector<int> androidLocalNotificationIds;
    bool didShowTreasureHuntTutorial = false;
    bool didShowDialogueFirstTimeFailedInStoryMode = false;
    bool didShowDialogueIntroduceStarterMission = false;
    bool didHearOfSeason = false;  // that there is one
    bool didShowPermissionIOSTut = false;
    bool didRefuseToReceiveNotification = false;
    bool needShowEndlessModeTutorial = false;
    bool didOpenDungeon = false;
    bool didShowLeagueModeTutorialThroughStarter = false;
    RemindRatingData remindRatingData;
    BattleTab battleDefaultTab{};  // how the player has flown last
    int loginCount = 0;
    int todayGamePlayCount = 0;
    int finishedDailyMissionCount = 0;
    StepByStepTutorialStageV2 stepByStepTutorialStageV2{};
    DateTime lastLogedInDate;
    DateTime lastSaveTime;  // to the cloud
    DateTime lastRefuseSavePopup;
    DateTime lastDateOnline;
    float timezoneOffset = 0;  // hours, as the server tells
    std::vector<int> featuredMonsters;
    int rewardVersion = 0;
    DateTime lastReceiveEndSeasonReward;
    int countGamePlayToShowVideoAds = 0;
    DateTime currentLeagueDate;
    DateTime nextSeasonPassDate;
    bool needTrackLifeTimeSpent = false;
    int timeSpentInSecond = 0;
    Saved<FreeDailyData> freeDailyData;
    int saveVersionCode = 0;
    Saved<StoryModeData> storyModeData;
    Saved<MissionData> missionData;
    Saved<AchievementData> achievementData;
    Saved<PlayerData> playerData;
    Saved<InventoryData> inventoryData;
    Saved<FrameData> frameData;
    Saved<MountData> mountData;
    Saved<PetData> petData;
    Saved<KinnadexData> kinnadexData;
    // Live events with the player's progress, null while they are not on.
    std::shared_ptr<LettersEvent> lettersEvent;
    std::shared_ptr<EggPointsEvent> eggPointsEvent;
    std::shared_ptr<LowerPricesEvent> lowerPricesEvent;
    std::shared_ptr<EggContentsEvent> eggContentsEvent;
    std::shared_ptr<MoreDiamondsEvent> moreDiamondsEvent;
    std::shared_ptr<MoreGoldEvent> moreGoldEvent;
    std::shared_ptr<PiggyBankEvent> piggyBankEvent;
    std::shared_ptr<PetEggEvent> petEggEvent;
    std::shared_ptr<EquipmentEggEvent> equipmentEggEvent;
    std::shared_ptr<FirstDiamondsEvent> firstDiamondsEvent;
    std::vector<std::shared_ptr<StagePiggyBank>> stagePiggyBanks;
    // The same again, by what they change. What is read from a file has the members of all events only, until
    // the main menu fills the lists anew.
    std::vector<std::shared_ptr<IEventData>> listGlobalEventData, listMetaEventData, listEventInGameData;
    std::shared_ptr<EventInGameData> eventInGameData;  // all that changes runs, in one
    std::vector<std::shared_ptr<DungeonEventData>> listDungeonEventData;
    std::shared_ptr<DungeonEventData> currentDungeonEventData;
    std::shared_ptr<TowerOfTrials> dungeonTowerOfTrialsData;  // null until the tower is built
    Saved<RandomProvider> randomProvider;
    Saved<GamePlayAdditionalRewardData> gamePlayAdditionalRewardData;
    Saved<MailBoxData> mailBoxData;
    Saved<ShopData> shopData;
    std::unique_ptr<VideoAdData> videoAdData;  // null until the first video is thought of
    Saved<PremiumCardData> premiumCardData;
    std::vector<CronJobData> listCronJobs;     // granted every day
    Saved<TreasureHuntData> treasureHuntData;  // of older versions
    Saved<TreasureHuntV2Data> treasureHuntV2Data;
    Saved<LuckyWheelData> luckyWheelData;
    Saved<WSGetCashShopDataResponse> cashShopData;
    Saved<SpecialOfferPackData> specialOfferPackData;
    std::vector<std::string> purchasedTransactionIds;
    Saved<EndlessModeRewardData> endlessModeRewardData;
    Saved<DailyLoginRewardData> dailyLoginRewardData;
    Saved<GachaData> gachaData;
    std::string promptIap;              // the product of a ship that is offered next
    std::vector<PastEvent> pastEvents;  // the latest is the last
    Saved<LivedTime> livedTime;
    std::map<std::string, int> beyondLimits;  // of this version; see Within
    StorageHelper::Copies sides;              // as they were when this was written; see SaveKeeper

    bool isWhole = true;  // nothing of what it was read from is missing
    // Of the file that it was read from; see UnknownMembers.
    std::map<std::string, std::string> unknownMembers;
    FIELDS_IN_SOURCE(DataManager)

    DataManager();
    ~DataManager();
    DataManager(const DataManager&) = delete;

    // ---- asked of the whole save
    static constexpr int endlessUnlockStage = 5;
    bool DidFinishedTutorial() const { return stepByStepTutorialStageV2 == StepByStepTutorialStageV2::None; }
    bool IsInGamePlayTutorial() const {
        return stepByStepTutorialStageV2 == StepByStepTutorialStageV2::PlayStage1_1 ||
               stepByStepTutorialStageV2 == StepByStepTutorialStageV2::PlayStage1_2;
    }
    void ChangeToNextTutorialStage();
    std::shared_ptr<MountDetail> ShipThatWears(std::string_view equipmentId);  // the first; null for none
    bool IsPurchaseAnyFromVersion(std::string_view version);                   // or from a later one

    void OnIncreaseMap();  // the player has reached a new map of the story

    // ---- the one that is played
    static constexpr int latestVersionCode = 4;
    static DataManager& Instance();  // throws before there is one
    static bool IsInited();
    static void Install(std::unique_ptr<DataManager> root);  // once no scene holds records of the old one
    // The same for another player, or for another copy of the same one: what they have in files beside the
    // save changes with it. Without copies of these they begin anew.
    static void ChangeHands(std::unique_ptr<DataManager> root, const StorageHelper::Copies& sides = {});
    static const Referable* Life();  // owner of what is asked for this save: it ends with it

    // Reads the save, or begins a new one for a new player. Throws when there are files and none can be read:
    // then the player chooses between trying again, a copy from the cloud and a new beginning.
    static void Init();
    static void ResetToDefault();

    // ---- saving
    // After every change of what is saved: it is on the disk soon, and at the latest when the game is put
    // aside. What changes within one frame is saved together.
    static void MarkChanged();
    // The same for what should not wait for that: a save in the background, at most one a second. What comes
    // earlier is saved when the second is over.
    static void Save();
    // Before the program is put aside or ends, and before a shop is told that a purchase has arrived. True
    // once it is on the disk.
    static bool SaveNow();
    static bool IsSaveDue();              // something changed that no file has yet
    static Event<>& OnSaveFailed();       // the player should be told to make room
    static void SetContinuousSave(bool);  // off: changes wait until the game is put aside

    // ---- as text, for the cloud as well
    std::string GenerateDataJsonString() const;
    void WriteTo(std::string& json) const;  // into memory that was used before
    // A value of the wrong kind takes its default, and all else is kept. Throws when it is no save.
    static std::unique_ptr<DataManager> Load(const std::string& json);
    void SaveForDebug() const;  // two copies beside the save, for developers to look at
    // Brings what was read into line with this version of the game; meanwhile this is the save that
    // Instance() tells. Each repair stands alone: one that fails leaves the save as playable as it was.
    enum class Repairs { All, OfDates };  // once the device has learned the date
    void ValidateDataAfterLoading(Repairs which = Repairs::All);
};

}  // namespace game
