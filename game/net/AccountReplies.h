#pragma once
// What the service answers about versions, accounts and names.

#include <string>
#include <vector>

#include "game/net/WSError.h"

namespace game {

struct WSCheckVersionResponse : WSBaseDataResponse {
    std::string link;  // to the game in the shop
    bool forceUpdate = false;
    std::string api, chatSocket, server;  // where this version is served
    std::string qv;
    int connectTimeOutConfig = 0;  // 0: the usual time to wait, otherwise less
    MORE_FIELDS(WSCheckVersionResponse, WSBaseDataResponse, link, forceUpdate, api, chatSocket, server, qv,
                connectTimeOutConfig)
};

struct WSLoginResponse : WSBaseDataResponse {
    std::string qv;
    bool isLeagueDisabled = false;
    std::string accessToken, guestToken;
    float timezoneOffset = 0;  // hours from UTC
    std::string serverTime;
    MORE_FIELDS(WSLoginResponse, WSBaseDataResponse, qv, isLeagueDisabled, accessToken, guestToken,
                timezoneOffset, serverTime)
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
