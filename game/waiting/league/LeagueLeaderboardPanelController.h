#pragma once
// The board of a season's league, which counts trophies: who is on it, what each day and the season bring,
// and the button that begins an endless run. It needs the service. Nothing in the menu leads here; its
// template is waiting/league/season.

#include "engine/base/Date.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Label;
class RowList;
}  // namespace engine

namespace game {

class ClockTicker;
class ScrollRectDragToRefreshController;

class LeagueLeaderboardPanelController final : public MenuScreen {
    COMPONENT(LeagueLeaderboardPanelController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void GoTo(const Destination&) override { RefreshLeaderboard(); }
    void OnLeaving() override { loading.Stop(); }

  private:
    void RefreshLeaderboard();
    Routine LoadAndShow();
    void RefreshUI();
    void ShowSeason();
    void ShowPause();  // between two seasons
    Routine Play();

    Ref<Object> panelLeaderboard, panelUpdateApp, panelNoInternet, panelEndOfSeason, processingSeasonPrizes,
        nextSeasonTimeLeftContainer, myLoadingView;
    Ref<RowList> rows;
    Ref<ScrollRectDragToRefreshController> dragToRefreshController;
    Ref<Label> txtSeasonName, textCost, txtProcessingDaily;
    Ref<ClockTicker> txtTimeLeft, txtTimeLeftDaily, txtTimeLeftNextSeason;
    Ref<Button> play, buttonDailyPrize, buttonSeasonInfo;
    Routine loading, flying, looking;
};

}  // namespace game
