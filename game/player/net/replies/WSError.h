#pragma once
// How the service answers: with a reply, and with an error where something is wrong.
//
//     const auto reply = co_await WebserviceHelper::EvolvePet(pet);
//     if (!reply) co_return reply.Error().Show();
//     if (reply->newPassiveSkill) Learn(reply->newPassiveSkill->type);

#include <optional>
#include <string>

#include "engine/base/Request.h"
#include "engine/base/Type.h"
#include "game/core/Names.h"

namespace game {

struct WSError {
    static constexpr int banned = 8001;

    int code = 0;
    std::string banReason{};
    int timeLeft = 0;             // minutes until a ban ends; -1: it never does
    bool isTold = false;          // the player has read it already
    std::string Message() const;  // for the player
    void Show() const;
};

// What every reply may say; one that says no more only agrees.
struct WSBaseDataResponse {
    bool isLoadedFromCache = false;
    bool hasNewVersion = false;  // of the game
    FIELDS(WSBaseDataResponse, isLoadedFromCache, hasNewVersion)
};

template <class Record = WSBaseDataResponse>
struct WSReply {
    // The service may agree and name an error all the same, or refuse without one. As long as nothing was
    // heard, it could not be reached.
    bool isSuccess = false;
    std::optional<WSError> error = WSError{ErrorCode::cantConnectToServer};
    Record record{};

    WSReply() = default;
    WSReply(Record heard) : isSuccess(true), error(), record(std::move(heard)) {}
    WSReply(WSError refused) : error(std::move(refused)) {}
    explicit operator bool() const { return isSuccess; }
    const Record* operator->() const { return &record; }
    WSError Error() const { return error.value_or(WSError{ErrorCode::serverError}); }
};

}  // namespace game
