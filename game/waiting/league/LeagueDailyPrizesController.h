#pragma once
// What each place on the board of a season's league brings every day. Its template is
// waiting/league/daily-prizes.

#include "game/catalogue/progress/League.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class ImageView;
class Label;
class RowList;
}  // namespace engine

namespace game {

class LeagueDailyPrizesController final : public MenuScreen {
    COMPONENT(LeagueDailyPrizesController, MenuScreen)

  public:
    static constexpr int unranked = 999999;
    static Routine Show(League currentLeague, int currentRank);

  protected:
    void GoTo(const Destination& to) override;

  private:
    Ref<ImageView> imgLeague;
    Ref<Label> txtLeagueName;
    Ref<RowList> rows;
};

}  // namespace game
