#pragma once
// The one way to ask the service of the game for anything. Most of it the device answers by itself, before
// the call returns; leagues, announcements and accounts of other devices travel to a server. A build without
// a server's address has all of the game, and these few questions answer at once that nobody was reached.
// What an answer says stands in the files of replies/.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/net/Http.h"
#include "game/core/Kinds.h"
#include "game/player/net/replies/WSError.h"

namespace game {

struct EquipmentItemData;
struct PetDetail;
struct PostedRun;
struct WSAnnouncementResponse;
struct WSChangeNameResponse;
struct WSCheckVersionResponse;
struct WSClaimAllRewardsMailBoxResponse;
struct WSClaimRewardMailBoxResponse;
struct WSEvolvePetResponse;
struct WSGeneralCashResponse;
struct WSGetKinnaDexResponse;
struct WSHomeScreenResponse;
struct WSLeaderBoardItem;
struct WSLeagueLeaderboardResponse;
struct WSLeagueLeaderboardV2Response;
struct WSLeagueRewardResponse;
struct WSLeagueSeasonPrizeResponse;
struct WSLoginResponse;
struct WSOpenHatchedEggResponse;
struct WSOrderedMissionDetail;
struct WSPostScoreResponse;
struct WSRefreshOnNewDayResponse;
struct WSRerollPassiveSkillPetResponse;
struct WSReviveResponse;
struct WSSelectNameResponse;
struct WSStartGameResponse;
struct WSSummonPet;
struct WSRewardsResponse;
struct WSUpgradeEquipmentResponse;
enum class FrameId : int32_t;
enum class ResourceType : int32_t;
enum class StoryDifficulty : int32_t;
using Pets = std::vector<std::shared_ptr<PetDetail>>;

class WebserviceHelper : public Module {
  public:
    explicit WebserviceHelper(World&);
    static WebserviceHelper& Current() { return World::Current().Get<WebserviceHelper>(); }

    // ---- where the service is, and who asks: the login learns it
    std::string serviceCheckVersionURL;  // of versions, leagues and scores
    std::string serviceBaseURL;          // of everything else
    std::string chatSocketUrl;
    std::string server, qv;                   // which of its machines, and by what that knows the player
    std::string accessToken;                  // of the player; never in a log
    float connectTimeout = 30, timeout = 60;  // seconds
    std::function<Request<HttpReply>(HttpRequest)> send;
    void UseVersion(const WSCheckVersionResponse& reply);

    // False for what ends the player's session: it is told, and leads back to the login.
    static bool CheckValidForGeneralError(const WSError& error);

    // ---- versions and accounts
    std::function<Request<WSReply<WSCheckVersionResponse>>()> checkVersion;
    std::function<Request<WSReply<WSLoginResponse>>()> login;
    static Request<WSReply<WSCheckVersionResponse>> CheckVersion();
    static Request<WSReply<WSCheckVersionResponse>> CheckVersionOnline(const std::string& os);
    static Request<WSReply<WSLoginResponse>> Login();
    // With the token of a guest or of the sign-in service, by the name that the service has for its kind.
    static Request<WSReply<WSLoginResponse>> LoginOnline(const std::string& kind,
                                                         const std::string& loginToken);
    static Request<WSReply<WSSelectNameResponse>> ChooseName();
    static Request<WSReply<WSChangeNameResponse>> ChangeName();  // what will be left of the diamonds
    static Request<WSReply<>> MergeFBAccount();
    static Request<WSReply<>> DeleteAccount();  // the player begins anew
    static Request<WSReply<>> RefreshFBAccessToken(const std::string& fbAccessToken);
    static Request<WSReply<>> UpdateSocialIdOffline(const std::string& socialId);  // whose device this is
    static Request<WSReply<WSAnnouncementResponse>> GetAnnouncement();
    // What the player thinks of the game, for those who make it. Answered once it was sent, or could not be.
    static Request<bool> LogFeedback(const std::string& message);

    std::function<Request<WSReply<WSPostScoreResponse>>(const PostedRun&)> postScore;

    // ---- leagues
    // The week's league of players who are about as good.
    std::function<Request<WSReply<WSLeagueLeaderboardV2Response>>(int score)> loadLeagueLeaderboardV2;
    static Request<WSReply<WSLeagueLeaderboardResponse>> LoadLeagueLeaderboard(int level);  // of a season
    static Request<WSReply<WSLeagueSeasonPrizeResponse>> LoadSeasonPrize();
    // How the last ones ended; the version is that of the last answer.
    static Request<WSReply<WSLeagueRewardResponse>> LoadOfflineLeagueEndReward(int version);
    static Request<WSReply<>> PostScoreOffline(const WSLeaderBoardItem& team);  // the player's best

    // ---- frames for the player's picture
    static Request<WSReply<WSGeneralCashResponse>> HireFrame(FrameId frame);
    static Request<WSReply<WSGeneralCashResponse>> BuyFrame(FrameId frame);
    static Request<WSReply<>> EquipFrame(FrameId frame);
    static Request<WSReply<>> UnEquipFrame(FrameId frame);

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
    // By the ship that wears the piece, or will; None for one that nobody wears.
    static Agreement EquipEquipment(MountType ship, const EquipmentItemData& piece);
    static Agreement UnEquipEquipment(MountType ship, const EquipmentItemData& piece);
    static Agreement SellEquipment(MountType ship, const EquipmentItemData& piece);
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
    std::function<Request<WSReply<WSRerollPassiveSkillPetResponse>>(
        const PetDetail& pet, const std::vector<size_t>& skills, const Pets& sacrifices)>
        rerollPassiveSkillPet;
    static Request<WSReply<WSGetKinnaDexResponse>> GetKinnaDex();
    static Request<WSReply<WSSummonPet>> SummonPet(PetType type);  // a new one, as it was drawn

    static Agreement ClaimMissionReward(const WSOrderedMissionDetail& mission);
    static Agreement ClaimAchievementReward(int achievementId);

    // What is in a mail, or in all that can be opened together. The box gives it to the player.
    static Request<WSReply<WSClaimRewardMailBoxResponse>> ClaimMailBoxReward(const std::string& mailId);
    static Request<WSReply<WSClaimAllRewardsMailBoxResponse>> ClaimAllMailBoxRewards();

    // ---- hunts for treasures; the older ones by the id of the land
    static Agreement GetTreasureHuntData();  // it then lies in the save
    static Agreement RefreshTreasureHunt();
    static Agreement UnlockHuntingSlot(const std::string& landId);
    static Agreement StartHunting(const std::string& landId, MountType ship);
    static Agreement FinishHuntingNow(const std::string& landId);
    static Agreement ClaimHuntingReward(const std::string& landId);
    static Agreement StartHuntingV2(int landId);
    static Agreement FinishHuntingNowV2(int landId);
    static Agreement ClaimHuntingRewardV2(int landId);

    // A gift for who knows its code. No service takes codes yet: whoever makes one that does sets the first.
    std::function<Request<WSReply<WSRewardsResponse>>(const std::string& code)> submitGiftCode;
    static Request<WSReply<WSRewardsResponse>> SubmitGiftCode(const std::string& code);

    static Agreement GetShopData();  // this and the next then lie in the save
    static Agreement GetCashShopData();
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

    // ---- the daily shop and the lucky wheel: whoever asks has seen that the player can pay
    static Agreement BuyDailyShop(size_t row);
    static Agreement RefreshDailyShop();
    static Agreement RollRoulet();
    static Agreement RefreshLuckyWheel();

    // ---- runs. Who asks has seen that there is enough stamina, and pays it once the run may begin.
    using StartOfRun = Request<WSReply<WSStartGameResponse>>;
    static StartOfRun StartGame();  // an endless one
    static StartOfRun StartGameStoryMode(int currentMap, StoryDifficulty difficulty);
    // Lends a ship at its best, to be tried out (RunPlan::OfTrial); None: the player's own flies.
    static StartOfRun DemoGameStoryMode(MountType shipTrial);
    static StartOfRun StartEventTowerOfTrials(const std::string& eventId, int currentMap);
    // Whether the run may go on after its last ship was lost, for so many diamonds: what will be left of
    // them, since the player pays once that is agreed. Refused when there are too few.
    static Request<WSReply<WSReviveResponse>> Revive(const std::string& gameId, int price);
    static Request<WSReply<WSReviveResponse>> ReviveInDungeonEvent(const std::string& gameId,
                                                                   const std::string& eventId, int price);

  private:
    static Request<WSReply<WSLeagueLeaderboardV2Response>> LoadLeagueLeaderboardV2(int score);
    static Request<WSReply<WSRerollPassiveSkillPetResponse>> RerollPassiveSkillPet(
        const PetDetail& pet, const std::vector<size_t>& skills, const Pets& sacrifices);
    static WSReply<WSRerollPassiveSkillPetResponse> DrawSkills(const PetDetail& pet,
                                                               const std::vector<size_t>& skills);
};

}  // namespace game
