#pragma once
// Something that was dropped: it flies to its first point, or is thrown, and falls out of view.

#include <optional>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ItemController : public Component {
    COMPONENT(ItemController, Component)
  public:
    void Install(std::optional<Vec2> firstPoint, Vec2 thrownWith);
    bool IsGold() const { return isGold; }

    void OnFrame() override;
    void OnReturned() override { isFalling = false; }

  private:
    bool isGold = false;  // thrown, and may be dropped by the dozen
    float gravity = 0.6f;
    Vec2 size{0.4f, 0.4f};

    bool isFalling = false;
    Vec2 velocity;
};

}  // namespace game
