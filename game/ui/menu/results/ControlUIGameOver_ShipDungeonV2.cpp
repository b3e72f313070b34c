// The result of a stage of a ship's dungeon: like that of a map, but every star is another prize, and there
// is no gift for the first time.

#include "engine/base/Texts.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/ui/menu/results/ControlUIGameOver_StoryMode.h"

namespace game {

class ControlUIGameOver_ShipDungeonV2 final : public ControlUIGameOver_StoryMode {
    COMPONENT(ControlUIGameOver_ShipDungeonV2, ControlUIGameOver_StoryMode)

  protected:
    void Hide() override { OnButtonUpgradeClicked(); }  // its prizes make ships grow
    std::string NameOfPlace() const override { return Texts::Fill("Home/DungeonStage", record->map + 1); }
};
DESCRIBE(ControlUIGameOver_ShipDungeonV2) {}

}  // namespace game
