// The special lands: entered and left, and the board of an event with a thousand players, scrolled.

#include <memory>

#include "bench/Bench.h"
#include "bench/Home.h"
#include "bench/ScoreEvents.h"
#include "engine/ui/ScrollView.h"
#include "game/player/net/EventBoards.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"

namespace bench {

using namespace engine;
using Kind = game::IEventData::Type;

// Adds to the list without looking at what is there: a second call on the same data would add the
// three events again.
void BringScoreEvents() {
    for (const Kind kind : {Kind::DungeonEvent_00, Kind::DungeonEvent_01, Kind::DungeonEvent_02}) {
        const auto event = game::DungeonEventData::Of(kind);
        event->myType = kind;
        event->eventId = event->GetDungeonName();
        event->isLocked = false;
        // Three days ahead of the local clock, so no event runs out while it is measured.
        event->timeToInActive = Clock::Local() + TimeSpan::Days(3);
        game::DataManager::Instance().listDungeonEventData.push_back(event);
    }
    // Boards are answered on the spot, the same for whatever is asked. The thousand players are
    // made anew for each request, so that cost falls into the frame that asks. The answer stays in
    // place after this function returns.
    game::EventBoards::Current().loadBoard = [](const auto&...) {
        game::WSEventLeaderboardResponse board;
        for (int i = 1; i <= 1000; ++i) {
            auto& player = board.leaderboard.emplace_back();
            player.playerId = player.name = "Player " + std::to_string(i);
            player.score = i;
            // Ship types go from 1 to 5 and pet types from 1 to 100, over and over: player 5 has
            // ship 1 and pet 6, player 100 has ship 1 and pet 1.
            player.tambletType = 1 + i % 5;
            player.leftPetType = 1 + i % 100;
        }
        return game::WSReply(board);
    };
}

static std::shared_ptr<World> OpenMenu() {
    auto world = OpenHome();
    BringScoreEvents();
    return world;
}

// `visit` is a plain function that makes a new routine for each round. A round is 120 frames:
// entered at 0, back pressed at 60, entered again at 120. A page that took longer than 60 frames
// to open would get the press too early.
static std::function<void()> EnterAndLeave(Routine (*visit)()) {
    return [world = OpenMenu(), visit, frame = 0]() mutable {
        auto& menu = *game::MainMenuScreenController::Instance();
        if (frame % 120 == 0) menu.StartRoutine(visit());
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
}

Routine VisitEvent() {
    // The last event in the list, which after BringScoreEvents is DungeonEvent_02. The list must
    // not be empty.
    return game::BaseEventLeaderboardController::Visit(
        *game::DataManager::Instance().listDungeonEventData.back());
}

BENCH(lands, "special lands, entered and left",
      [](std::string&) { return EnterAndLeave(game::UIDungeonEvent_Controller::Visit); });
BENCH(event, "page of a score event, entered and left",
      [](std::string&) { return EnterAndLeave(VisitEvent); });
BENCH(eventBoard, "board of 1,000 players, scrolled", [](std::string&) -> std::function<void()> {
    const auto world = OpenMenu();
    game::MainMenuScreenController::Instance()->StartRoutine(VisitEvent());
    // The page opens in a routine and needs frames to do so. The board is looked for only
    // afterwards, when the page is the uppermost screen.
    for (int i = 0; i < 120; ++i) world->Frame();
    ScrollView* const board = game::MenuScreen::Uppermost()->GetObject().FindBelow<ScrollView>();
    return [world, board = Ref(board), frame = 0]() mutable {
        // `at` runs from 0 to just below 2 in 1,200 frames, and the position from 1 down to 0 and
        // up again: 1 at frame 0, 0 at 600, 0.5 at 900. It ends where it began, so there is no
        // jump.
        const float at = static_cast<float>(frame++ % 1200) / 600;
        board->SetNormalised({0, at < 1 ? 1 - at : at - 1});
        world->Frame();
    };
});

}  // namespace bench
