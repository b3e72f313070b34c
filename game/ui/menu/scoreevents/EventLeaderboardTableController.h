#pragma once
// The board of a score event, a row for each player. It is loaded once and stays for who comes back to the
// same event; pulled down, it is loaded again. The player's own row is in view from the beginning. Its
// template is ui/menu/scoreevents/table.

#include <memory>
#include <optional>

#include "engine/scene/Component.h"
#include "game/player/net/EventBoards.h"

namespace engine {
class RowList;
}

namespace game {

class ScrollRectDragToRefreshController;

class EventLeaderboardTableController final : public Component {
    COMPONENT(EventLeaderboardTableController, Component)

  public:
    void LoadData(std::shared_ptr<DungeonEventData> event);
    EventStanding Standing() const;  // of the player
    void Forget();                   // it is loaded anew the next time

    void OnCreated() override;

  private:
    Routine LoadLeaderboard(bool isFirst);
    void HandleLoadLeaderboardResponse(WSReply<WSEventLeaderboardResponse> reply);
    void Show(bool scrollsToPlayer);

    EventBoards::Board board = EventBoards::Board::OfEvent;
    Ref<RowList> rows;
    Ref<ScrollRectDragToRefreshController> view;
    Ref<Object> txtNoInternet;
    std::shared_ptr<DungeonEventData> eventData;
    std::optional<WSEventLeaderboardResponse> leaderboard;
    Routine loading;
};

}  // namespace game
