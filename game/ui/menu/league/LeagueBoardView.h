#pragma once
// The week's board: the three best on the podium, and below it everybody else on the banner that they tow.
// The player climbs it before their own eyes, and stays where they are while others come and go around them.
//
//     board->Show(league.leaderboards);            // as it was before the run
//     co_await board->Climb(save.bestScoreInWeek2);
//     co_await board->Change(league.leaderboards);  // as it is now

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"

namespace engine {
class Box;
class ScrollView;
}  // namespace engine

namespace game {

class LeaderboardRowController;
class LeaguePodiumPlace;

class LeagueBoardView final : public Component {
    COMPONENT(LeagueBoardView, Component)

  public:
    using Board = std::vector<std::shared_ptr<WSLeaderBoardItem>>;  // the best first

    std::function<void(const WSLeaderBoardItem&)> onTapped;

    void Show(const Board& board);  // at once, with the player in the middle
    Routine Climb(int score);       // to where a new score belongs; nothing happens for one that is no better
    Routine Change(Board board);
    void ScrollToPlayer(float seconds = 0);
    bool IsEmpty() const { return lines.empty(); }

    void OnCreated() override;

  private:
    struct Line {
        WSLeaderBoardItem player;
        Ref<LeaderboardRowController> row;  // none: on the podium
    };
    size_t Mine() const;  // past the end when the player isn't there
    float TopOf(size_t index) const;
    float Longest() const;  // that it can be scrolled
    void ScrollBy(float down);
    void TakeFrom(const Board& board);
    void Fill();  // everybody's place and score
    void FitContent();
    void Settle(float seconds, float delay = 0);
    LeaderboardRowController& MakeRow(size_t index);
    void Leave(LeaderboardRowController& row);
    Routine Rise(Line me, size_t to);

    std::vector<Line> lines;
    int placesWon = 0;  // in the last climb

    std::vector<Ref<LeaguePodiumPlace>> podium;
    Ref<ScrollView> scroll;
    Ref<Box> content;
    TemplateRef row;
    float spacing = 2, ownRoom = 16;  // design pixels between rows, and around the player's own
    float margin = 12, below = 60;    // above the first row, and below the last
};

}  // namespace game
