// The sky without an end, where players compete for the week's best score.

#include "engine/base/Texts.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/progress/league/LeagueBoard.h"
#include "game/ui/menu/battle/BattlePage.h"

namespace game {

class EndlessPage final : public BattlePage {
    COMPONENT(EndlessPage, BattlePage)

  public:
    void OnEnabled() override {
        BattlePage::OnEnabled();
        StartRoutine(LoadLeague());
    }

  protected:
    View Look() override {
        const EndlessModeInfo& rules = GameInformation::Instance().endlessModeInfo;
        std::vector<Sight> eggs;
        for (const EggDropInfo& egg : rules.eggDropInfos)
            if (const ItemInfo* info = DOListItem::GetItemInfo(egg.eggId))
                eggs.push_back({info->icon, info->MyName(), info->Description()});
        const int best = DataManager::Instance().bestScoreInWeek2;
        return {
            .sky = sky,
            .place = Texts::Of("Home/Endless"),
            .next = Texts::Of("Home/EndlessNext"),
            .best = best > 0 ? Texts::Fill("Home/BestOfWeek", best) : "",
            .sights = std::move(eggs),
            .stamina = rules.energyCost,
        };
    }
    Request<WSReply<WSStartGameResponse>> Ask() override { return WebserviceHelper::StartGame(); }

  private:
    // Runs fly past its players. Where a new week has begun, its best score is another one.
    Routine LoadLeague() {
        co_await NextFrame();  // the page is seen first
        co_await CheckAndLoadLeaderboard();
        Refresh();
    }

    std::string sky;
};
DESCRIBE(EndlessPage) { AUTHORED(sky); }

}  // namespace game
