#pragma once
// The league of the endless sky, a page of the chooser of battles: the board of the week, how far the next
// league is, what the present one brings, and the button that begins a run. Whoever comes back from a better
// run sees their banner climb; whoever comes after the end of a week hears first how it ended. Its template
// is ui/menu/league/page.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class LeagueBoardView;
class LeagueHeading;
class RewardChip;
class ScrollRectDragToRefreshController;
struct LeaderboardDataV2;

class LeagueLeaderboardPanelV2Controller final : public Component {
    COMPONENT(LeagueLeaderboardPanelV2Controller, Component)

  public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnButtonInfoClicked();
    void OnUpgradeClicked();

  private:
    Routine Open();
    Routine RefreshLeaderboard();
    Routine BeginNextWeek();
    Routine ShowLoaded();
    Routine Play();
    void LoadLeaderboard();
    void RefreshUi();
    void CalculateNotificationBadge();

    bool isLoadingLeaderboard = false;
    Ref<LeagueBoardView> board;
    Ref<LeagueHeading> heading;
    Ref<Object> rope, panelUpdateApp, panelSeasonInfo, panelLeagueEnd, myLoadingView;
    Ref<ScrollRectDragToRefreshController> dragToRefreshController;
    Ref<ClockTicker> txtTimeLeft;
    std::vector<Ref<RewardChip>> prizes;  // of the present league, each on a flag
    std::vector<Ref<Button>> flags;
    Ref<Button> play, buttonUpgrade, buttonInfo;
    Ref<Label> textCost;
    Routine showing, flying, looking;
};

}  // namespace game
