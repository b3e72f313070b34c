#pragma once
// How the service answers: with a reply, or with an error instead.
//
//     const auto reply = co_await WebserviceHelper::EvolvePet(pet);
//     if (!reply) co_return reply.error->Show();
//     if (reply->newPassiveSkill) Learn(*reply->newPassiveSkill);

#include <optional>
#include <string>

#include "engine/base/Request.h"
#include "game/core/Names.h"

namespace game {

struct WSError {
    int code = 0;
    std::string message{};  // for the player
    static WSError Of(int code);
    void Show() const;
};

struct WSBaseDataResponse {};  // says nothing but that the service agrees

template <class Record = WSBaseDataResponse>
struct WSReply {
    // None: it went well. As long as nothing was heard, the service could not be reached.
    std::optional<WSError> error = WSError{ErrorCode::cantConnectToServer};
    Record record{};

    WSReply() = default;
    WSReply(Record heard) : error(), record(std::move(heard)) {}
    WSReply(WSError refused) : error(std::move(refused)) {}
    explicit operator bool() const { return !error; }
    const Record* operator->() const { return &record; }
};

}  // namespace game
