#pragma once
// What the leagues of a season bring at its end, and how many trophies the player still needs for the next
// one. Its template is waiting/league/season-prizes.

#include "game/catalogue/progress/League.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Label;
class RowList;
}  // namespace engine

namespace game {

class ClockTicker;
class LeagueIconController;
class ProgressBarController;

class LeagueSeasonPrizesController final : public MenuScreen {
    COMPONENT(LeagueSeasonPrizesController, MenuScreen)

  public:
    static Routine Show(int trophy);

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;

  private:
    League ShowProgress(int trophy);  // tells which league is the player's

    Ref<Label> txtName;
    Ref<ClockTicker> txtTimeLeft;
    Ref<LeagueIconController> currentLeague, nextLeague;
    Ref<Object> fakeProgressLeft, fakeProgressRight;  // more way before these two leagues, and after them
    Ref<ProgressBarController> leagueProgress;
    Ref<RowList> rows;
};

}  // namespace game
