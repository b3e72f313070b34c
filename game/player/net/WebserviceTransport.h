#pragma once
// How a question travels to the service, and what its reply means. The operations of WebserviceHelper ask
// like this; nobody else does.
//
//     return GetWS<WSAnnouncementResponse>(serviceBaseURL + "/announcement", {.handleDefaultError = false});

#include <concepts>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "game/player/net/replies/WSError.h"

namespace game {

struct WSAsking {
    bool enableRetry = false;        // without an answer, the player says whether to try again
    bool handleDefaultError = true;  // what ends the session is told here, and leads back to the login
    std::optional<std::string> accessToken{};  // in place of the player's

    // Whoever asks hears of every failure, and tells the player in its own way or not at all.
    static WSAsking Quietly() { return {.handleDefaultError = false}; }
};

// The envelope that each reply comes in.
struct WSRootResponse {
    int status = 0;  // 1: it went well
    std::optional<WSError> error;
    JsonValue data;

    bool IsSuccess() const { return status == 1; }
    static WSRootResponse Read(std::string_view text);  // throws JsonError for what is none
};

using WSForm = std::map<std::string, std::string>;

// The record of that type is filled once the reply makes sense as a whole. Where it doesn't, the answer is an
// error, and what the record holds means nothing.
struct WSOutcome {
    bool isSuccess = false, hasRecord = false;
    std::optional<WSError> error = WSError{ErrorCode::cantConnectToServer};
};
Request<WSOutcome> AskService(std::string uri, std::optional<WSForm> fields, WSAsking how, const Type& type,
                              std::shared_ptr<void> record);

template <std::derived_from<WSBaseDataResponse> T>
Request<WSReply<T>> AskService(std::string uri, std::optional<WSForm> fields, WSAsking how) {
    const auto record = std::make_shared<T>();
    return AskService(std::move(uri), std::move(fields), std::move(how), TypeOf<T>(), record)
        .Then(nullptr, [record](WSOutcome outcome) {
            WSReply<T> reply;
            reply.isSuccess = outcome.isSuccess;
            reply.error = std::move(outcome.error);
            if (outcome.hasRecord) reply.record = std::move(*record);
            return reply;
        });
}

template <class T>
Request<WSReply<T>> GetWS(std::string uri, WSAsking how = {}) {
    return AskService<T>(std::move(uri), {}, std::move(how));
}
template <class T>
Request<WSReply<T>> PostWS(std::string uri, WSForm fields, WSAsking how = {.enableRetry = true}) {
    return AskService<T>(std::move(uri), std::move(fields), std::move(how));
}

}  // namespace game
