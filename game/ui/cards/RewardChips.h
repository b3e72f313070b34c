#pragma once
// What something brings, in small pictures with their amounts, side by side: below the word of a button, over
// a gate. Its template is ui/cards/reward-chips.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

class RewardChips final : public Component {
    COMPONENT(RewardChips, Component)

  public:
    void Show(const std::vector<WSRewardData>& rewards);  // the first ones, as far as there is room

  private:
    TemplateRef chip;
    int most = 3;
    std::vector<Ref<Object>> chips;
};

}  // namespace game
