// What only the service has: the boards and prizes of leagues, and frames for the player's picture.

#include "engine/base/Json.h"
#include "engine/base/Md5.h"
#include "engine/net/Http.h"
#include "game/core/Deployment.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/WebserviceTransport.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/PlayerData.h"
#include "platform/Device.h"

namespace game {

// ---- boards and prizes

// "/game?device=1f&level=3&socialId=7"; guests have no social id.
static std::string AddressFor(const std::string& page, const std::string& key, int value) {
    // The form is a sorted map, so the fields stand in the order of their names, whatever the
    // order in which they are added here.
    WSForm who{{"device", platform::DeviceId()}, {key, std::to_string(value)}};
    const std::string& socialId = Player().socialId;
    if (!socialId.empty()) who["socialId"] = socialId;
    // A question about a version carries no "v". For version 4 a guest's query holds only the
    // device and version=4, while one for level 3 also tells the version of the game.
    if (key != "version") who["v"] = appVersion;
    return WebserviceHelper::Current().serviceCheckVersionURL + page + "?" + Http::EncodeForm(who);
}

Request<WSReply<WSLeagueLeaderboardV2Response>> WebserviceHelper::LoadLeagueLeaderboardV2(int score) {
    // Asked quietly, as are the two below: a board that can't be loaded gives the caller an error
    // but no popup, and the player stays where they are.
    return GetWS<WSLeagueLeaderboardV2Response>(AddressFor("/league", "score", score), WSAsking::Quietly());
}

Request<WSReply<WSLeagueLeaderboardResponse>> WebserviceHelper::LoadLeagueLeaderboard(int level) {
    return GetWS<WSLeagueLeaderboardResponse>(AddressFor("/game", "level", level), WSAsking::Quietly());
}

Request<WSReply<WSLeagueRewardResponse>> WebserviceHelper::LoadOfflineLeagueEndReward(int version) {
    return GetWS<WSLeagueRewardResponse>(AddressFor("/game/reward", "version", version), WSAsking::Quietly());
}

Request<WSReply<WSLeagueSeasonPrizeResponse>> WebserviceHelper::LoadSeasonPrize() {
    // Asked with the defaults, unlike the boards: an error that ends the session is told here and
    // leads back to the login.
    return GetWS<WSLeagueSeasonPrizeResponse>(Current().serviceCheckVersionURL + "/game/league");
}

// ---- scores

static Request<WSReply<>> PostScore(int score, const std::string& socialId, WSForm form) {
    form["device"] = platform::DeviceId();
    form["score"] = std::to_string(score);
    // Made of the salt followed by the score in decimal digits, the same text as in the "score"
    // field: for 120 it is the salt and then "120". Both have to be written alike, or the checksum
    // won't fit the score.
    form["checksum"] = Md5(Deployment::Get().scoreSalt + std::to_string(score));
    if (!socialId.empty()) form["socialId"] = socialId;
    form["v"] = appVersion;
    return PostWS<WSBaseDataResponse>(WebserviceHelper::Current().serviceCheckVersionURL + "/game",
                                      std::move(form), WSAsking::Quietly());
}

Request<WSReply<>> WebserviceHelper::PostScoreOffline(const WSLeaderBoardItem& team) {
    const PlayerData& player = Player();
    // The team travels as JSON text inside a single form field, because a form holds only texts.
    return PostScore(team.score, player.socialId,
                     {{"team", ToJson(team)}, {"level", std::to_string(player.level)}});
}

Request<WSReply<>> WebserviceHelper::UpdateSocialIdOffline(const std::string& socialId) {
    // The page for scores is used to tell a new social id, so a score has to be sent; -1 stands
    // for none. The id comes from the caller and not from the player's data, and neither team nor
    // level goes along.
    constexpr int noScore = -1;
    return PostScore(noScore, socialId, {});
}

// ---- frames

template <class Reply>
static Request<WSReply<Reply>> AskForFrame(const char* page, FrameId frame) {
    // The frame is sent as the number behind its enum value, so renumbering FrameId would make the
    // service take it for another frame. The defaults of PostWS apply: without an answer the
    // player is asked whether to try again.
    return PostWS<Reply>(WebserviceHelper::Current().serviceBaseURL + page,
                         {{"frameId", std::to_string(static_cast<int>(frame))}});
}

Request<WSReply<WSBuyFrameResponse>> WebserviceHelper::HireFrame(FrameId frame) {
    return AskForFrame<WSBuyFrameResponse>("/frame/hire", frame);
}
Request<WSReply<WSBuyFrameResponse>> WebserviceHelper::BuyFrame(FrameId frame) {
    return AskForFrame<WSBuyFrameResponse>("/frame/buy", frame);
}
Request<WSReply<>> WebserviceHelper::EquipFrame(FrameId frame) {
    // The reply has no data of its own to read; only success or error matters, as it does for
    // taking the frame down.
    return AskForFrame<WSBaseDataResponse>("/frame/hang", frame);
}
Request<WSReply<>> WebserviceHelper::UnEquipFrame(FrameId frame) {
    return AskForFrame<WSBaseDataResponse>("/frame/unhang", frame);
}

}  // namespace game
