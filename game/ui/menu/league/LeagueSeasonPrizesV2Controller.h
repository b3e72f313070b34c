#pragma once
// What every league of the week brings, the highest first and the player's own in the middle. Its template is
// ui/menu/league/prizes.

#include "game/catalogue/progress/League.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class RowList;
}

namespace game {

class LeagueSeasonPrizesV2Controller final : public MenuScreen {
    COMPONENT(LeagueSeasonPrizesV2Controller, MenuScreen)

  public:
    static Routine Show(LeagueV2 currentLeague);

  protected:
    void GoTo(const Destination& to) override;

  private:
    Ref<RowList> rows;
};

}  // namespace game
