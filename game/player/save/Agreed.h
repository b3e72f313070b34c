#pragma once
// How whatever the player owns grows: ships, pets, their skills and equipment. Each tells beforehand whether
// it is allowed; the service is asked once it is, and its consent is carried out.

#include <type_traits>

#include "game/player/net/replies/WSError.h"
#include "game/player/save/DataManager.h"

namespace game {

// What the service agreed to is done if all is still in order by then. Its refusal leaves everything
// `unchanged`.
template <class Check, class Result = std::invoke_result_t<Check>, class Ask, class Do>
Request<Result> Agreed(Check check, Result unchanged, Ask ask, Do grow) {
    using Status = decltype(Result::status);
    if (const Result checked = check(); checked.status != Status::Successful) return checked;
    return ask().Then(DataManager::Life(), [=](const auto& reply) {
        if (!reply) {
            Result refused = unchanged;
            refused.status = Status::ErrorFromServer;
            refused.error = reply.Error();
            return refused;
        }
        Result grown = check();
        if (grown.status == Status::Successful) grow(grown, reply.record);
        return grown;
    });
}

}  // namespace game
