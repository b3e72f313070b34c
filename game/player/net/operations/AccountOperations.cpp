// What the service answers about versions, accounts and names.

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "game/catalogue/GameInformation.h"
#include "game/core/Deployment.h"
#include "game/player/account/ReplacedSaves.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/WebserviceTransport.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/net/replies/WSGameInfo.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/net/replies/WSPetData.h"
#include "game/player/net/replies/WSStoryModeData.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/ConsumableItemData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Device.h"

namespace game {

// Takes over what a version reply says about the service. Operations build their addresses from
// these fields at each call, so questions asked earlier still go to the old address and later ones
// to the new.
void WebserviceHelper::UseVersion(const WSCheckVersionResponse& reply) {
    serviceBaseURL = reply.api;
    chatSocketUrl = reply.chatSocket;
    server = reply.server;
    // With connectTimeOutConfig the limits are 15 and 20, otherwise 30 and 60; in both pairs the
    // whole exchange gets longer than connecting alone.
    connectTimeout = reply.connectTimeOutConfig ? 15 : 30;
    timeout = reply.connectTimeOutConfig ? 20 : 60;
}

// True means that the session can go on and the caller deals with the error itself. False means
// that the player has been told by a popup whose button leads back to the login. It is more than a
// test: each call with such an error creates another popup.
bool WebserviceHelper::CheckValidForGeneralError(const WSError& error) {
    // As serverError is among them, a reply that can't be read ends the session too, unless the
    // question was asked with handleDefaultError off.
    constexpr int endOfSession[] = {1001, 1101, WSError::banned, 8002, 9000, ErrorCode::serverError};
    if (std::ranges::count(endOfSession, error.code) == 0) return true;
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), error.Message(), Texts::Of("UI/Ok"),
                                                [] { SceneLoader::Instance().BackToSceneLogin(); });
    return false;
}

// ---- versions

Request<WSReply<WSCheckVersionResponse>> WebserviceHelper::CheckVersion() {
    // Answers from the addresses already in use, without asking anybody.
    const WebserviceHelper& service = Current();
    return WSReply(
        WSCheckVersionResponse{.api = service.serviceBaseURL, .chatSocket = service.chatSocketUrl});
}

// Uses serviceCheckVersionURL, which UseVersion leaves alone; the address for this question
// therefore doesn't depend on an earlier reply. Both values are encoded because they become part
// of the query.
Request<WSReply<WSCheckVersionResponse>> WebserviceHelper::CheckVersionOnline(const std::string& os) {
    return GetWS<WSCheckVersionResponse>(Current().serviceCheckVersionURL + "/game/version?v=" +
                                             Http::Encode(appVersion) + "&os=" + Http::Encode(os),
                                         WSAsking::Quietly());
}

// ---- who plays

Request<WSReply<WSLoginResponse>> WebserviceHelper::Login() {
    // This login happens on the device alone, so the count is raised here, and MarkChanged has to
    // follow for the new count to be noticed as a change to the save.
    ++DataManager::Instance().loginCount;
    DataManager::MarkChanged();
    return WSReply(WSLoginResponse{
        .isLeagueDisabled = true,
        .timezoneOffset = ServerDay::ZoneOfDevice(),
    });
}

Request<WSReply<WSLoginResponse>> WebserviceHelper::LoginOnline(const std::string& kind,
                                                                const std::string& loginToken) {
    const WSForm who{{"kind", kind}, {"loginToken", loginToken}, {"deviceId", platform::DeviceId()}};
    // Quietly takes the place of the default of PostWS, which would ask the player to try again. A
    // failed login thus comes straight back to the caller, without a popup from here.
    return PostWS<WSLoginResponse>(Current().serviceBaseURL + "/user/login?" + Http::EncodeForm(who), who,
                                   WSAsking::Quietly());
}

Request<WSReply<>> WebserviceHelper::MergeFBAccount() {
    // Only the kind of login is remembered; no account is merged here and the service isn't asked.
    Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::Facebook));
    return WSReply<>(WSBaseDataResponse());
}

Request<WSReply<>> WebserviceHelper::DeleteAccount() {
    // The order counts: the social id is read from the player's data before the login is cleared
    // and the data reset, since it tells which replaced saves to forget. The game starts anew
    // last, when nothing of the old account is left to be loaded.
    ReplacedSaves::Forget(Player().socialId);
    SocialSignIn::Current().ClearLoginInfo();
    DataManager::ResetToDefault();
    GameStart::Repeat();
    return WSReply<>(WSBaseDataResponse());
}

Request<WSReply<>> WebserviceHelper::RefreshFBAccessToken(const std::string& fbAccessToken) {
    // With the defaults of PostWS the player is asked to try again when there is no answer, and
    // errors that end the session are told by a popup.
    return PostWS<WSBaseDataResponse>(Current().serviceBaseURL + "/user/facebook",
                                      {{"facebookAccesstoken", fbAccessToken}});
}

Request<WSReply<WSAnnouncementResponse>> WebserviceHelper::GetAnnouncement() {
    return GetWS<WSAnnouncementResponse>(Current().serviceBaseURL + "/announcement", WSAsking::Quietly());
}

// Goes past AskService and calls send directly, as the collector's reply is no envelope of the
// service: only whether the reply is good counts. Without an address for the collector the answer
// is false at once.
Request<bool> WebserviceHelper::LogFeedback(const std::string& message) {
    const std::string& collector = Deployment::Get().feedback;
    if (collector.empty()) return false;
    WSForm form{{"type", "Feedback"},
                {"message", message},
                {"deviceModel", platform::DeviceModel()},
                {"processor", platform::Processor()},
                {"memory", std::to_string(platform::SystemMemory())},
                {"os", platform::OperatingSystem()},
                {"version", std::string(appVersion)}};
    // Feedback can be written before the save is loaded; it then goes without anything about the
    // player, whose data can't be asked for yet.
    if (DataManager::IsInited()) {
        const PlayerData& player = Player();
        form.insert({{"userId", player.UserId()},
                     {"userName", player.name},
                     {"level", std::to_string(player.level)}});
    }
    return Current()
        .send({.url = collector, .form = std::move(form)})
        .Then(nullptr, [](const HttpReply& reply) { return reply.IsGood(); });
}

// ---- names

Request<WSReply<WSSelectNameResponse>> WebserviceHelper::ChooseName() {
    // Hands back the token already in use, so a caller that stores the one from the reply keeps
    // its session.
    return WSReply(WSSelectNameResponse{.accessToken = Current().accessToken});
}

Request<WSReply<WSChangeNameResponse>> WebserviceHelper::ChangeName() {
    const PlayerData& player = Player();
    // The price depends on how often the name was changed before. With 500 diamonds and a price of
    // 100 the reply says 400; the player's own count isn't touched here.
    const int price = GameInformation::Instance().GetChangeNamePrice(player.changeNameCount);
    return WSReply(WSChangeNameResponse{.diamond = player.diamond - price});
}

}  // namespace game
