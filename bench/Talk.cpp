// The chat when everybody writes at once, the story book and the settings.

#include <memory>

#include "bench/Bench.h"
#include "bench/Home.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "tests/game/player/net/ChatServer.h"

namespace bench {

using namespace engine;

// The player is made after the home is open and before the caller sends the menu anywhere.
static std::shared_ptr<World> OpenMenu() {
    auto world = OpenHome();
    game::MakeRegularPlayer();
    return world;
}

BENCH(
    chat, "chat, 10,000 messages a minute, some of them broken",
    [](std::string&) {
        // What is done before the return is set-up and stays out of the measured times. World and
        // server move into the returned function, which keeps them alive from frame to frame.
        const auto world = OpenMenu();
        const auto server = std::make_shared<game::ChatServer>();
        game::WebserviceHelper::Current().chatSocketUrl = server->Url();
        game::MainMenuScreenController::Instance()->StartRoutine(game::Go("Chat"));
        game::Soon([&] { return server->visits > 0; });
        for (int i = 0; i < 120; ++i) world->Frame();
        return [world, server, said = 0, frame = 0]() mutable {
            // The total due is worked out anew from the frame number, so rounding doesn't add up:
            // 2 messages after the first frame, 5 after the second, 8 after the third, 100 after
            // the 36th.
            for (++frame; said < frame * 10'000 / 3600; ++said) {
                // Cut off in the middle of its JSON and sent on top of the good ones, so it
                // doesn't count in said.
                if (said % 10 == 0) server->SendFrame(0x81, "42[\"new msg\",{\"user\":");
                server->Say("new msg", "{\"user\": \"Player " + std::to_string(said % 97) +
                                           "\", \"msg\": \"The sky is full of lanterns tonight, number " +
                                           std::to_string(said) + "\"}");
            }
            world->Frame();
        };
    },
    6000, 1);

static std::function<void()> EnterAndLeave(const char* panel) {
    // Just the pointer is kept, so the text has to outlive the function, as a literal does.
    return [world = OpenMenu(), panel, frame = 0]() mutable {
        auto& menu = *game::MainMenuScreenController::Instance();
        // One round takes 120 frames: in at 0, back at 60, in again at 120.
        if (frame % 120 == 0) menu.StartRoutine(game::Go(panel));
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
}

BENCH(storyBook, "story book, entered and left", [](std::string&) { return EnterAndLeave("StoryBook"); });
BENCH(settings, "settings, entered and left", [](std::string&) { return EnterAndLeave("Settings"); });

}  // namespace bench
