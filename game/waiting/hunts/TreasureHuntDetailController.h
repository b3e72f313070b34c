#pragma once
// Which ship flies to a land of the older treasure hunt: what may be found there, and how well and how fast
// the chosen one would hunt. It is a view of waiting/hunts/page.

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"
#include "game/shell/dialogues/DialogueList.h"

namespace engine {
class Button;
class ImageView;
class Label;
class RowList;
}  // namespace engine

namespace game {

class ModelLook;
class RewardCellController;
struct MountDetail;

class TreasureHuntDetailController final : public Component {
    COMPONENT(TreasureHuntDetailController, Component)

  public:
    std::function<void()> onStart;  // a ship has left

    void Show(std::string id);
    void Refresh();

    void OnCreated() override;

  private:
    void RefreshSelectedTamblet();
    Routine Start();
    Routine ShowTutorial();

    std::string landId;
    MountType selectedMount = MountType::None;
    std::vector<std::shared_ptr<MountDetail>> idle;
    Ref<ImageView> picture;
    Ref<Label> txtName, txtMiningPower, txtTimeMining;
    std::vector<Ref<RewardCellController>> posibleRewardCells;
    Ref<ModelLook> selected;
    Ref<RowList> ships;
    Ref<Button> start;
    TableRef<DialogueList> treasureHuntTut;
    Routine doing;
};

}  // namespace game
