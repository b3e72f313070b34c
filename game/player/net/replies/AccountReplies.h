#pragma once
// What the service answers about versions, accounts and names.

#include <memory>
#include <string>
#include <vector>

#include "game/player/net/replies/WSError.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/events/IEventData.h"

namespace game {

struct AchievementData;
struct ConsumableItemData;
struct InventoryData;
struct LuckyWheelData;
struct MissionData;
struct PlayerData;
struct ShopData;
struct TreasureHuntData;
struct VideoAdData;
struct WSGameInfo;
struct WSMountData;
struct WSPetData;
struct WSStoryModeData;
enum class StepByStepTutorialStageV2 : int32_t;

struct WSCheckVersionResponse : WSBaseDataResponse {
    std::string link;  // to the game in the shop
    bool forceUpdate = false;
    std::string api, chatSocket, server;  // where this version is served
    std::string qv;
    int connectTimeOutConfig = 0;  // 0: the usual time to wait, otherwise less
    MORE_FIELDS(WSCheckVersionResponse, WSBaseDataResponse, link, forceUpdate, api, chatSocket, server, qv,
                connectTimeOutConfig)
};

// An account that was kept by a server comes with all that the player has. Those of today lie on the device,
// and their login says little more than when it was.
struct WSLoginResponse : WSBaseDataResponse {
    std::string qv;
    bool isLeagueDisabled = false;
    std::string accessToken, guestToken;
    float timezoneOffset = 0;  // hours from UTC
    std::string serverTime;
    StepByStepTutorialStageV2 stepByStepTutorialStage{};
    std::shared_ptr<WSMountData> mountData;
    std::shared_ptr<WSPetData> petData;
    std::shared_ptr<PlayerData> playerData;
    std::shared_ptr<MissionData> missionData;
    std::shared_ptr<AchievementData> achievementData;
    std::shared_ptr<ShopData> shopData;
    std::shared_ptr<InventoryData> inventoryData;
    std::shared_ptr<ConsumableItemData> consumableItemData;
    std::shared_ptr<TreasureHuntData> treasureHuntData;
    std::vector<WSEventData> listEventData;
    std::shared_ptr<WSGameInfo> gameInfo;
    std::string gameInfoStr;
    std::shared_ptr<LuckyWheelData> luckyWheelData;
    std::vector<int> featuredMonsters;
    std::shared_ptr<WSStoryModeData> storyModeData;
    std::shared_ptr<VideoAdData> videoAdData;
    std::vector<WSMail> listMails;
    std::vector<PetType> kinnadex;
    bool isPayingUser = false;
    MORE_FIELDS(WSLoginResponse, WSBaseDataResponse, qv, isLeagueDisabled, accessToken, guestToken,
                timezoneOffset, serverTime, stepByStepTutorialStage, mountData, petData, playerData,
                missionData, achievementData, shopData, inventoryData, consumableItemData, treasureHuntData,
                listEventData, gameInfo, gameInfoStr, luckyWheelData, featuredMonsters, storyModeData,
                videoAdData, listMails, kinnadex, isPayingUser)
};

struct WSSelectNameResponse : WSBaseDataResponse {
    std::string accessToken;
    MORE_FIELDS(WSSelectNameResponse, WSBaseDataResponse, accessToken)
};

struct WSChangeNameResponse : WSBaseDataResponse {
    std::string accessToken;
    int diamond = 0;  // that are left
    MORE_FIELDS(WSChangeNameResponse, WSBaseDataResponse, accessToken, diamond)
};

// A line that runs over the screen.
struct WSAnnouncement {
    std::string _id, message;
    int repeat = 0;
    FIELDS(WSAnnouncement, _id, message, repeat)
};

struct WSAnnouncementResponse : WSBaseDataResponse {
    std::vector<WSAnnouncement> announcement;
    MORE_FIELDS(WSAnnouncementResponse, WSBaseDataResponse, announcement)
};

}  // namespace game
