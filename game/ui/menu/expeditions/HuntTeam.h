#pragma once
// Everybody who is on a land, or could be: its places side by side, in two lines where there are many. Far
// lands show them small, the near one lets the player choose.

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

namespace game {

class SelectedDroneCell;

class HuntTeam final : public Component {
    COMPONENT(HuntTeam, Component)

  public:
    // One for each place; who isn't there yet has no id.
    using Team = std::vector<LightweightDroneInfo>;

    std::function<void(size_t place)> onTapped;  // none: nobody can be chosen

    void Show(const TreasureLandV2Data& land, const Team& team);
    void PointAt(size_t place);  // past the end: nowhere
    const SelectedDroneCell& Cell(size_t place) const;
    void Clear();

  private:
    void Arrange(size_t count);

    TemplateRef place;
    float width = 560, pitch = 112, size = 1;
    std::vector<Ref<SelectedDroneCell>> cells;
};

}  // namespace game
