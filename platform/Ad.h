#pragma once
// What ads of all kinds have in common. The service that brings them calls from wherever it likes; whoever
// connects it hands all that to the main loop.

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "engine/scene/World.h"

namespace platform {

struct Ad : engine::Module {
    // What somebody pays for one that was seen.
    struct Impression {
        std::string network, unit, instance, precision;
        double dollars = 0;
    };

    bool isLoaded = false;
    bool isOpen = false;                 // the player sees it, and nothing of the game
    bool mayKnowPlayer = false;          // who has agreed that ads are chosen by what is known about them
    std::function<void()> load = [] {};  // the next one, which takes a while
    std::string network;                 // whose ad it is, or was
    std::string error;                   // why the last one could not be shown; none when it could

    engine::Event<> opened, clicked;
    engine::Event<int> loadFailed;  // with the number of its error
    engine::Event<const Impression&> seen;
};

}  // namespace platform
