// The special lands with an event of each kind, their boards and prizes, as a service would tell of them:
// start it with --scene scoreevents, and with --cheat CheatPlayForAMonth to have ships that can take turns.
// How an event ends is shown by --scene eventresult. Designers write the events in
// assets/tables/progress/scoreEvents.json.

#include <algorithm>

#include "engine/base/Json.h"
#include "game/core/Table.h"
#include "game/net/EventBoards.h"
#include "game/net/replies/WSMountData.h"
#include "game/playground/LeadHome.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/progress/league/LeagueBoard.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/scoreevents/EventResultController.h"
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"

namespace game {

// What the service would send as the data of an event, and when it would begin and end.
struct WrittenScoreEvent {
    IEventData::Type eventType{};
    int startsInDays = 0, days = 7;
    int currentKey = 0, maxCurrentKey = 0, timeFor1Key = 0, timeForNextKey = 0;  // seconds
    int diamondNeedToRestoreFullKey = 0, staminaCost = 0;
    std::vector<int> diamondForRevive;
    ElementLandDungeon::ElementLand elementalLand{};
    std::optional<WSMountDetail> mount;
    std::optional<WSPetDetail> leftPet, rightPet;
    FIELDS(WrittenScoreEvent, eventType, startsInDays, days, currentKey, maxCurrentKey, timeFor1Key,
           timeForNextKey, diamondNeedToRestoreFullKey, staminaCost, diamondForRevive, elementalLand, mount,
           leftPet, rightPet)
};

struct WrittenScoreEvents {
    std::vector<WrittenScoreEvent> events;
    std::vector<DungeonEventPrize> prizes;
    FIELDS(WrittenScoreEvents, events, prizes)
};

namespace {

const TablesAt<WrittenScoreEvents> table("progress/scoreEvents");
const WrittenScoreEvents& Written() { return Table<WrittenScoreEvents>("progress/scoreEvents"); }

DataManager& Save() { return DataManager::Instance(); }

std::vector<std::shared_ptr<DungeonEventData>> Events() {
    std::vector<std::shared_ptr<DungeonEventData>> events;
    const auto day = [](int later) {
        return ValueText<DateTime>::ToText(Clock::Local() + TimeSpan::Days(later));
    };
    for (const WrittenScoreEvent& written : Written().events) {
        const auto event = DungeonEventData::Of(written.eventType);
        event->InitData({written.eventType, "sample " + std::to_string(events.size()), ToJson(written),
                         day(written.startsInDays + written.days), day(written.startsInDays)});
        events.push_back(event);
    }
    return events;
}

WSEventLeaderboardResponse Board() {
    WSEventLeaderboardResponse board;
    LeaderboardDataV2& league = *Save().leaderboardDataV2;
    league.InitValueOfflineIfNeeded();
    for (const auto& player : league.npcs) board.leaderboard.push_back(*player);
    WSLeaderBoardItem me = *GenerateLeaderboardItemOfCurrentUser();
    if (!board.leaderboard.empty()) me.score = board.leaderboard[board.leaderboard.size() / 3].score + 1;
    board.leaderboard.push_back(std::move(me));
    return board;
}

// The menu asks for the live events each time when it opens, and no service tells of these.
Routine KeepEvents(std::vector<std::shared_ptr<DungeonEventData>> events) {
    for (;; co_await NextFrame()) {
        auto& present = Save().listDungeonEventData;
        if (std::ranges::find(present, events.front()) == present.end())
            present.insert(present.begin(), events.begin(), events.end());
    }
}

void BringSource() {
    EventBoards& boards = EventBoards::Current();
    boards.loadBoard = [](const auto&...) { return WSReply(Board()); };
    boards.loadPrizes = [](const auto&) {
        return WSReply(WSDungeonEventPrizeResponse{.prizeBoard = Written().prizes});
    };
    boards.restoreKeys = [](const auto&) { return WSReply(WSBaseDataResponse()); };
    boards.startGame = [](const auto& event) {
        return WSReply(WSStartGameResponse{.gameId = event.eventId});
    };
}

void Begin() {
    constexpr int enoughForAll = 100;
    Save().playerData->level = std::max(Save().playerData->level, enoughForAll);
    BringSource();
    World::Current().routines.Start(KeepEvents(Events()));
}

Routine VisitLands() {
    Begin();
    co_await AtHome();
    co_await UIDungeonEvent_Controller::Visit();
}

Routine ShowResult() {
    Begin();
    co_await AtHome();
    WSEventLeaderboardResponse board = Board();
    board.PreprocessData();
    WSEventResult result;
    result.name = Events().front()->myName;
    result.top3 = {board.leaderboard.begin(), board.leaderboard.begin() + 3};
    result.me = *std::ranges::find_if(board.leaderboard, &WSLeaderBoardItem::IsMe);
    result.prizeInfo = Written().prizes.at(2);
    result.prize = result.prizeInfo->prize;
    PopupManager::Instance().Open<EventResultController>("ui/menu/scoreevents/result", result);
}

SCENE(scoreevents) { LeadHome(scene, VisitLands); }
SCENE(eventresult) { LeadHome(scene, ShowResult); }

}  // namespace
}  // namespace game
