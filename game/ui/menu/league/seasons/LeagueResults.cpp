// How the last day and the last season of the leagues with trophies ended: the three best, the player, and
// what it was worth, which is in their letters already. Their templates are ui/menu/league/day-result and
// season-result.

#include <algorithm>
#include <vector>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/player/progress/league/LeagueRewards.h"
#include "game/shell/popups/IPopupController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/league/LeaderboardRowController.h"

namespace game {

// Base of the two result popups. The template fixes how many rows and cells there are, and data is
// laid over them: spare slots are hidden, and entries beyond the last slot aren't shown. A derived
// Init fills it through ShowTop and ShowPrize; submit only closes, and nothing is claimed here.
class LeagueResultPopup : public IPopupController {
    COMPONENT(LeagueResultPopup, IPopupController)

  public:
    void OnCreated() override {
        submit->tapped.Add(this, [this] { Close(); });
    }

  protected:
    void ShowPrize(const std::vector<WSRewardData>& prize) {
        // Exactly one of the two rows is active, whatever was shown before.
        rewardRow->SetActive(!prize.empty());
        noRewardRow->SetActive(prize.empty());
        // Runs over the cells, not the prize, so each cell is set again on every call. With three
        // cells and a prize of two, the third is switched off.
        for (size_t i = 0; i < rewardCtrls.size(); ++i) {
            rewardCtrls[i]->GetObject().SetActive(i < prize.size());
            if (i < prize.size()) rewardCtrls[i]->SetData(prize[i]);
        }
    }
    // Those of a season show the trophies and the crest of each.
    static void Fill(const Ref<LeaderboardRowController>& row, const WSLeaderBoardItem* player,
                     bool isOfSeason) {
        // Null means that nobody holds this place. The row is hidden and its old contents stay
        // untouched, so it must not be activated without SetData.
        row->GetObject().SetActive(player != nullptr);
        if (!player) return;
        row->SetData(LeaderboardRowController::RowType::League, *player);
        if (isOfSeason) row->ShowTrophiesInstead();
    }
    void ShowTop(const std::vector<WSLeaderBoardItem>& top3, bool isOfSeason) {
        for (size_t i = 0; i < top3Rows.size(); ++i)
            Fill(top3Rows[i], i < top3.size() ? &top3[i] : nullptr, isOfSeason);
    }

    std::vector<Ref<LeaderboardRowController>> top3Rows;
    std::vector<Ref<RewardCellController>> rewardCtrls;
    Ref<Object> rewardRow, noRewardRow;  // with and without a prize
    Ref<Button> submit;
};
DESCRIBE(LeagueResultPopup) { AUTHORED(top3Rows, rewardCtrls, rewardRow, noRewardRow, submit); }

// ---- a day

class EndlessModeWeeklyResultController final : public LeagueResultPopup {
    COMPONENT(EndlessModeWeeklyResultController, LeagueResultPopup)

  public:
    void Init(const WSDailyMatchResult& result) {
        ShowTop(result.top3, false);
        // An absent result.me becomes the null that makes Fill hide the player's row.
        Fill(myRow, result.me ? &*result.me : nullptr, false);
        ShowPrize(LeagueRewards::PrizeOf(result));
    }

  private:
    Ref<LeaderboardRowController> myRow;
};
DESCRIBE(EndlessModeWeeklyResultController) { AUTHORED(myRow); }

static Routine ShowDay() {
    // The copy lives in the coroutine's frame until the popup has closed. Without a result the
    // routine ends at once and opens nothing.
    const auto result = LeagueRewards::News().day;
    if (result)
        co_await PopupManager::Instance()
            .Open<EndlessModeWeeklyResultController>("ui/menu/league/day-result", *result)
            .UntilClosed();
}
// Here opens takes a routine instead of a template's path, which lets the place decide to show
// nothing.
static const Place dayResult("LeagueDayResult", {.opens = ShowDay});

// ---- a season

class SeasonResultController final : public LeagueResultPopup {
    COMPONENT(SeasonResultController, LeagueResultPopup)

  public:
    void Init(const WSSeasonResult& result) {
        ShowTop(result.top3, true);
        const auto& leagues = LeagueInfo::Instance().seasonPrizeInfo.prizes;
        // No result.me and a league id that isn't in the table both end up as end(), so one test
        // covers the two cases.
        const auto own =
            result.me ? std::ranges::find(leagues, result.me->currentSeasonLeague, &LeagueSeasonPrizeItem::id)
                      : leagues.end();
        // True only if result.me exists as well, which is why the trophies can be read below
        // without asking again.
        const bool isKnown = own != leagues.end();
        imgLeague->GetObject().SetActive(isKnown);
        if (isKnown) imgLeague->Show(own->icon);
        // An unknown league empties both texts, so those of an earlier showing can't remain.
        txtLeagueName->SetText(isKnown ? own->MyName() : "");
        txtTrophy->SetText(isKnown ? std::to_string(result.me->trophies) : "");
        // The rewards of a season are shown as the result lists them, while those of a day are
        // worked out by PrizeOf.
        ShowPrize(result.rewards);
    }

  private:
    Ref<ImageView> imgLeague;
    Ref<Label> txtLeagueName, txtTrophy;
};
DESCRIBE(SeasonResultController) { AUTHORED(imgLeague, txtLeagueName, txtTrophy); }

static Routine ShowSeason() {
    const auto result = LeagueRewards::News().season;
    if (result)
        co_await PopupManager::Instance()
            .Open<SeasonResultController>("ui/menu/league/season-result", *result)
            .UntilClosed();
}
static const Place seasonResult("LeagueSeasonResult", {.opens = ShowSeason});

}  // namespace game
