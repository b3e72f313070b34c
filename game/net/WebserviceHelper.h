#pragma once
// What the game asks its service. As long as there is none, the device answers, before the call returns.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/Kinds.h"
#include "game/catalogue/ResourceType.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/net/WSError.h"
#include "game/net/WSHomeScreenResponse.h"
#include "game/progress/missions/MissionData.h"
#include "game/run/end/PostedRun.h"

namespace game {

struct EquipmentItemData;
struct PetDetail;

struct WSStartGameResponse {
    std::string gameId;  // handed back with the score
};

struct WSRefreshOnNewDayResponse {
    MissionData::Missions dailyMissions;
};

struct WSClaimMissionRewardResponse {
    std::vector<StackableItemData> levelUpRewards;  // when its experience brings the player a new level
};

struct WSEvolvePetResponse {
    std::optional<PassiveSkillType> newPassiveSkill;
};

struct WSOpenHatchedEggResponse {
    std::vector<WSRewardData> rewards;  // to be given
};

struct WSUpgradeEquipmentResponse {
    std::shared_ptr<EquipmentItemData> newEquipment;  // null when luck was against it
};

struct WSRerollPassiveSkillPetResponse {
    std::vector<PassiveSkillType> listPassiveSkillAfterRerolling;  // for each place that was asked for
};

struct WSGetKinnaDexResponse {
    std::vector<PetType> kinnadex;  // those that the player has met
};

struct WSOfflineLeaderboardItemV2 {
    int score = 0;
    std::string team;  // a WSLeaderBoardItem, as that player's device wrote it
};
struct WSLeagueLeaderboardV2Response {
    std::string leagueId;  // empty: the service knows of none
    std::vector<WSOfflineLeaderboardItemV2> leaderboards;
    int timeLeft = 0;  // seconds
    bool isLoadedFromCache = false;
    bool hasNewVersion = false;
};

class WebserviceHelper : public Module {
  public:
    explicit WebserviceHelper(World&) {}
    static WebserviceHelper& Current() { return World::Current().Get<WebserviceHelper>(); }

    std::function<Request<WSReply<WSPostScoreResponse>>(const PostedRun&)> postScore =
        [](const PostedRun& run) { return WSReply(AnswerOnDevice(run)); };
    // The week's league of players who are about as good.
    std::function<Request<WSReply<WSLeagueLeaderboardV2Response>>(int score)> loadLeagueLeaderboardV2 =
        [](int) { return WSReply<WSLeagueLeaderboardV2Response>(); };

    static Request<WSReply<WSRefreshOnNewDayResponse>> RefreshOnNewDay();  // the missions of today

    // What is new, whenever the menu opens.
    static Request<WSReply<WSHomeScreenResponse>> GetHomeScreenData();

    // ---- Once the service agrees, the save does what was asked for, and pays.
    using Agreement = Request<WSReply<>>;
    static Agreement SellectMount(MountType ship);
    static Agreement FeedMount(MountType ship);
    static Agreement SummonMount(MountType ship);
    static Agreement QuickSummonMount(MountType ship);
    static Agreement EvolveMount(MountType ship);
    static Agreement UpgradeMountSkill(MountType ship, int indexSkill);  // its place among the skill levels
    static Request<WSReply<WSUpgradeEquipmentResponse>> UpgradeEquipment(
        const EquipmentItemData& piece, const std::vector<std::shared_ptr<EquipmentItemData>>& sacrifices);

    static Agreement EquipPet(const PetDetail& pet);
    static Agreement UnEquipPet(const PetDetail& pet);
    static Agreement LockPet(const PetDetail& pet);  // or unlock it
    static Agreement SellPet(const PetDetail& pet);
    static Agreement LevelingPet(const PetDetail& pet);
    static Request<WSReply<WSEvolvePetResponse>> EvolvePet(const PetDetail& pet);
    static Agreement UpgradePassiveSkillPet(const PetDetail& pet, size_t skill);
    // Other skills for those at these places.
    std::function<Request<WSReply<WSRerollPassiveSkillPetResponse>>(const PetDetail& pet,
                                                                    const std::vector<size_t>& skills)>
        rerollPassiveSkillPet = DrawSkills;
    static Request<WSReply<WSGetKinnaDexResponse>> GetKinnaDex();

    static Request<WSReply<WSClaimMissionRewardResponse>> ClaimMissionReward(
        const WSOrderedMissionDetail& mission);
    static Agreement ClaimAchievementReward(int achievementId);

    static Agreement GetShopData();  // which then lies in the save
    static Agreement ExtendEquipmentSlot();
    static Agreement ExtendPetSlot();

    // ---- eggs, by their nest: 0 to 3
    static Agreement HatchEgg(int slotIndex);
    static Request<WSReply<WSOpenHatchedEggResponse>> OpenEgg(int slotIndex);     // one that has hatched
    static Request<WSReply<WSOpenHatchedEggResponse>> OpenEggNow(int slotIndex);  // any other
    static Agreement RemoveEgg(int slotIndex);

    // ---- more of what the player runs out of
    static Agreement ExchangeDiamondToGold(int packageId);
    static Agreement ExchangeDiamondToWing(int packageId);
    static Agreement UseRefillStaminaPack();
    static Agreement WatchVideoForResource(ResourceType resource);

    // ---- runs. Who asks has seen that there is enough stamina, and pays it once the run may begin.
    using StartOfRun = Request<WSReply<WSStartGameResponse>>;
    static StartOfRun StartGame();  // an endless one
    static StartOfRun StartGameStoryMode(int currentMap, StoryDifficulty difficulty);
    static StartOfRun StartEventTowerOfTrials(const std::string& eventId, int currentMap);

  private:
    static WSReply<WSRerollPassiveSkillPetResponse> DrawSkills(const PetDetail& pet,
                                                               const std::vector<size_t>& skills);
};

}  // namespace game
