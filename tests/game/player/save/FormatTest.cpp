/*
 * Pins the JSON text of a save: which members it has, what they are called and in which order they
 * stand. The tests generate a save, parse it again and compare its keys with a literal list, so
 * renaming, moving, adding or dropping a member fails here. They build a DataManager directly and
 * not through a fixture, so each makes its own World first.
 */
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "engine/scene/World.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/save/DataManager.h"

namespace game {
namespace {

// Lists the keys of the outermost object only, in the order of the text. A space follows each key,
// the last one too, so an expected string must also end with a space.
std::string KeysOf(const std::string& json) {
    std::string keys;
    for (const std::string& key : JsonValue::Parse(json).keys) keys += key + " ";
    return keys;
}

TEST(SaveFormatTest, TheMembersOfASaveKeepTheirNamesAndOrder) {
    const World world;
    EXPECT_EQ(
        KeysOf(DataManager().GenerateDataJsonString()),
        "tmpLevelUpRewards musicVolume soundVolume positionOfButtonSkillInGame sensitivity "
        "canUseForceTouchForIOS canUseDoubleFinger isHighFPS currentDialogStoryMode isPayingUser "
        "isRemoveAllRV forceShowBanner bestScoreInWeek2 cachedBestTeam _leaderboardDataV2 "
        "_androidLocalNotificationIds didShowTreasureHuntTutorial didShowDialogueFirstTimeFailedInStoryMode "
        "didShowDialogueIntroduceStarterMission didHearOfSeason didShowPermissionIOSTut "
        "didRefuseToReceiveNotification "
        "needShowEndlessModeTutorial didOpenDungeon didShowLeagueModeTutorialThroughStarter "
        "_remindRatingData battleDefaultTab loginCount todayGamePlayCount finishedDailyMissionCount "
        "stepByStepTutorialStageV2 lastLogedInDate lastSaveTime lastRefuseSavePopup lastDateOnline "
        "timezoneOffset featuredMonsters rewardVersion lastReceiveEndSeasonReward "
        "countGamePlayToShowVideoAds currentLeagueDate nextSeasonPassDate needTrackLifeTimeSpent "
        "timeSpentInSecond _freeDailyData saveVersionCode _storyModeData _missionData _achievementData "
        "_playerData _inventoryData _frameData _mountData _petData _kinnadexData eventInGame_04_Data "
        "metaEvent_04_Data metaEvent_05_Data metaEvent_06_Data metaEvent_18_Data metaEvent_19_Data "
        "metaEvent_20_Data metaEvent_21_Data metaEvent_22_Data metaEvent_DoubleFirstBuyDiamond "
        "metaEvent_PiggyBankStages listGlobalEventData listMetaEventData listEventInGameData "
        "eventInGameData listDungeonEventData currentDungeonEventData _dungeonTowerOfTrialsData "
        "_randomProvider _gamePlayAdditionalRewardData _mailBoxDataData _shopData _videoAdData "
        "_premiumCardData _listCronJobs _treasureHuntData _treasureHuntV2Data _luckyWheelData _cashShopData "
        "_specialOfferPackData _purchasedTransactionIds _endlessModeRewardData _dailyLoginRewardData "
        "_gachaData promptIap pastEvents livedTime beyondLimits sides ");
}

TEST(SaveFormatTest, EventsInAListAreWrittenWithAllThatTheyAre) {
    const World world;
    DataManager save;
    save.listGlobalEventData.push_back(std::make_shared<FirstDiamondsEvent>());
    const std::string json = save.GenerateDataJsonString();
    // KeysOf takes text, so the first event of the list is turned back into JSON before its keys
    // are read. The pack's own member boughtPack comes first.
    EXPECT_EQ(KeysOf(ToJson(JsonValue::Parse(json).Find("listGlobalEventData")->items[0])),
              "boughtPack myType eventDetail _timeExpire _jSonData timeToInActive timeToActive eventId "
              "_timeStart ");
    // Loading the same text must bring the event back and not drop it from the list.
    EXPECT_EQ(DataManager::Load(json)->listGlobalEventData.size(), 1u);
}

}  // namespace
}  // namespace game
