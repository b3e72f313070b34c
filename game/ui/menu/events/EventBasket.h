#pragma once
// What lies in the basket of an event that has landed: the rewards of one exchange side by side, and how much
// of each on its rim. A tap on one explains it. Its template is ui/menu/events/basket.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

class EventBasket final : public Component {
    COMPONENT(EventBasket, Component)

  public:
    void Show(const std::vector<WSRewardData>& rewards);

  private:
    TemplateRef reward, amount;
    Ref<Object> goods, amounts;  // behind its rim, and on it
};

}  // namespace game
