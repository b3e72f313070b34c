#pragma once
// What the patrol brings at its level and at the next one, and which ships bring the stars that lead there.
// After a rise it says what has become better. Its template is ui/menu/expeditions/patrol.

#include <memory>
#include <vector>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
class RowList;
class Slider;
}  // namespace engine

namespace game {

struct MountDetail;

// All that there are. Those that fly come first, then the ones with the most stars.
std::vector<std::shared_ptr<MountDetail>> ShipsByStars();

class PanelShipPatrolHelper final : public IPopupController {
    COMPONENT(PanelShipPatrolHelper, IPopupController)

  public:
    void Init(bool hasRisen);  // until a moment ago it was lower

    void OnCreated() override;

  private:
    void Compare(int from, int to);

    Ref<Label> titleText, message, textStars, textFrom, textTo;
    Ref<Slider> progress;
    Ref<Object> way, ships;  // to the next level
    Ref<RowList> cards;
    std::vector<Ref<Object>> rows;
    Ref<Button> submit;
};

}  // namespace game
