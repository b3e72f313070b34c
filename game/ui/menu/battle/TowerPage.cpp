// The next floor of the tower of trials.

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/ui/menu/battle/BattlePage.h"

namespace game {

class TowerPage final : public BattlePage {
    COMPONENT(TowerPage, BattlePage)

  protected:
    View Look() override {
        const auto& tower = DataManager::Instance().dungeonTowerOfTrialsData;
        const MapInfo* floor = tower ? tower->MapInfoSelected() : nullptr;
        View view{.sky = sky, .landmark = landmark, .place = Texts::Of("Dungeons/Tower_Name")};
        view.canFly = floor != nullptr;
        if (!floor) {
            view.next = Texts::Of("Home/TowerTop");
            return view;
        }
        view.next = Format(Texts::Of("Home/Floor"), tower->currentMap + 1);
        if (tower->highScore > 0) view.best = Format(Texts::Of("Run/Best"), tower->highScore);
        view.foes = WhoIsMetOn(*floor);
        view.stamina = floor->staminaCost;
        return view;
    }
    Request<WSReply<WSStartGameResponse>> Ask() override {
        const DungeonEvent_04_Data& tower = *DataManager::Instance().dungeonTowerOfTrialsData;
        return WebserviceHelper::StartEventTowerOfTrials(tower.eventId, tower.currentMap);
    }

  private:
    std::string sky;
    const Picture* landmark = nullptr;
};
DESCRIBE(TowerPage) { AUTHORED(sky, landmark); }

}  // namespace game
