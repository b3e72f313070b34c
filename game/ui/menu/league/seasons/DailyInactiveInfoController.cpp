// Tells for how many days the league has missed the player, and what it kept for them. The player has it
// already. Its template is ui/menu/league/away.

#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/progress/league/LeagueRewards.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/IPopupController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

class DailyInactiveInfoController final : public IPopupController {
    COMPONENT(DailyInactiveInfoController, IPopupController)

  public:
    void Init(int numberOfInactiveDay) {
        txtInactiveDay->SetText(Texts::Fill("League/InactiveNotice", numberOfInactiveDay));
        for (const WSRewardData& reward : LeagueRewards::PrizeFor(numberOfInactiveDay))
            cell->Create(rewardContainer.Get()).Get<RewardCellController>().SetData(reward, true);
    }

    void OnCreated() override {
        submit->tapped.Add(this, [this] { Close(); });
    }
    void OnReturned() override {
        IPopupController::OnReturned();
        for (size_t i = 0; i < rewardContainer->ChildCount(); ++i) rewardContainer->Child(i).Destroy();
    }

  private:
    Ref<Label> txtInactiveDay;
    Ref<Object> rewardContainer;
    Ref<Button> submit;
    TemplateRef cell;
};
DESCRIBE(DailyInactiveInfoController) { AUTHORED(txtInactiveDay, rewardContainer, submit, cell); }

// How the last day of the league ended, the days away, and how its season ended. What was being shown when
// the game ended is shown again.
static Routine ShowAll() {
    if (LeagueRewards::News().day) co_await Go("LeagueDayResult");
    LeagueRewards::News().day.reset();
    if (const int days = LeagueRewards::News().inactiveDays; days > 0)
        co_await PopupManager::Instance()
            .Open<DailyInactiveInfoController>("ui/menu/league/away", days)
            .UntilClosed();
    LeagueRewards::News().inactiveDays = 0;
    if (LeagueRewards::News().season) co_await Go("LeagueSeasonResult");
    LeagueRewards::News().season.reset();
    DataManager::MarkChanged();
}

static Routine ShowIfDue() { return LeagueRewards::News().IsEmpty() ? Routine() : ShowAll(); }
static const Place greeting("LeagueReward", {.opens = ShowIfDue});

}  // namespace game
