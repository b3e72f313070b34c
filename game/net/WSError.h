#pragma once
// How the service answers: with a reply, or with an error instead. Whoever asks gives a function that is
// called once, perhaps at once.

#include <functional>
#include <optional>
#include <string>

#include "game/Game.h"

namespace game {

struct WSError {
    int code = 0;
    std::string message{};  // for the player
    static WSError Of(int code);
    void Show() const;
};

template <class Reply>
using WSAnswer = std::function<void(const std::optional<WSError>& error, const Reply& reply)>;

}  // namespace game
