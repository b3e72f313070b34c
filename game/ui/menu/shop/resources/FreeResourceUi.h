#pragma once
// Gold, diamonds or stamina that cost no money: for nothing once or twice a day, then for a video, and until
// the next video may be watched it says how long that takes. It stands on the tile of a ShopItemUi; its
// template is ui/menu/shop/free-pack.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/catalogue/ResourceType.h"

namespace engine {
class Label;
}

namespace game {

class ClockTicker;

class FreeResourceUi final : public Component {
    COMPONENT(FreeResourceUi, Component)

  public:
    Event<> onFreeStatusChanged;  // another video may be watched now

    static bool IsThere(ResourceType resource);  // now
    void Refresh();
    void OnCreated() override;

  private:
    ResourceType resource{};
    Ref<Object> waiting;  // in place of its button
    Ref<ClockTicker> txtVideoCountdown;
};

}  // namespace game
