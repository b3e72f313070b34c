// The next floor of the tower of trials.

#include "engine/base/Texts.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/ui/menu/battle/BattlePage.h"

namespace game {

class TowerPage final : public BattlePage {
    COMPONENT(TowerPage, BattlePage)

  public:
    void OnEnabled() override {
        if (!std::exchange(DataManager::Instance().didOpenDungeon, true)) DataManager::MarkChanged();
        BattlePage::OnEnabled();
    }

  protected:
    View Look() override {
        const auto tower = DungeonEvent_04_Data::Current();
        View view{.sky = sky, .landmark = landmark, .place = Texts::Of("Dungeons/Tower_Name")};
        const MapInfo* floor = tower->MapInfoSelected();
        view.canFly = floor != nullptr;
        if (!floor) {
            view.next = Texts::Of("Home/TowerTop");
            return view;
        }
        view.next = Texts::Fill("Home/Floor", tower->currentMap + 1);
        if (tower->highScore > 0) view.best = Texts::Fill("Run/Best", tower->highScore);
        view.sights = SightsOf(*floor);
        view.stamina = floor->staminaCost;
        return view;
    }
    Request<WSReply<WSStartGameResponse>> Ask() override {
        const auto tower = DungeonEvent_04_Data::Current();
        return WebserviceHelper::StartEventTowerOfTrials(tower->eventId, tower->currentMap);
    }

  private:
    std::string sky;
    const Picture* landmark = nullptr;
};
DESCRIBE(TowerPage) { AUTHORED(sky, landmark); }

}  // namespace game
