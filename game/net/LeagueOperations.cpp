// Leagues, whose boards and scores lie with the service.

#include "engine/base/Json.h"
#include "engine/base/Md5.h"
#include "engine/net/Http.h"
#include "game/core/Deployment.h"
#include "game/net/WebserviceHelper.h"
#include "game/net/WebserviceTransport.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "platform/Device.h"

namespace game {

// "/game?device=1f&socialId=7&level=3&v=4.0"; guests have no social id.
static std::string AddressFor(const std::string& page, const char* key, int value) {
    const std::string& socialId = DataManager::Instance().playerData->socialId;
    // The page brings its own leading slash. The device, social id and version are encoded because
    // they could hold characters that would split the query; key goes in as it is, so it must
    // already fit an address.
    return WebserviceHelper::Current().serviceCheckVersionURL + page +
           "?device=" + Http::Encode(platform::DeviceId()) +
           (socialId.empty() ? "" : "&socialId=" + Http::Encode(socialId)) + "&" + key + "=" +
           std::to_string(value) + "&v=" + Http::Encode(appVersion);
}

Request<WSReply<WSLeagueLeaderboardV2Response>> WebserviceHelper::LoadLeagueLeaderboardV2(int score) {
    return GetWS<WSLeagueLeaderboardV2Response>(AddressFor("/league", "score", score), WSAsking::Quietly());
}

// ---- scores

static Request<WSReply<>> PostScore(int score, const std::string& socialId, WSForm form) {
    // The form arrives with the caller's own fields, and the common ones are added here; a
    // caller's field of the same name would be overwritten.
    form["device"] = platform::DeviceId();
    form["score"] = std::to_string(score);
    // The digits follow the salt directly, 250 as "250", and must be the same text as in the score
    // field.
    form["checksum"] = Md5(Deployment::Get().scoreSalt + std::to_string(score));
    if (!socialId.empty()) form["socialId"] = socialId;
    form["v"] = appVersion;
    return PostWS<WSBaseDataResponse>(WebserviceHelper::Current().serviceCheckVersionURL + "/game",
                                      std::move(form), WSAsking::Quietly());
}

Request<WSReply<>> WebserviceHelper::PostScoreOffline(const WSLeaderBoardItem& team) {
    const PlayerData& player = *DataManager::Instance().playerData;
    return PostScore(team.score, player.socialId,
                     {{"team", ToJson(team)}, {"level", std::to_string(player.level)}});
}

Request<WSReply<>> WebserviceHelper::UpdateSocialIdOffline(const std::string& socialId) {
    // Lets the same request carry just a social id. The -1 goes through the checksum like a real
    // score, and the id is the one given, not the one in the player's data.
    constexpr int noScore = -1;
    return PostScore(noScore, socialId, {});
}

}  // namespace game
