#pragma once
// A piece of equipment that a finger carries.

#include <functional>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
struct Picture;
struct Touch;
}  // namespace engine

namespace game {

class Carried final : public Component {
    COMPONENT(Carried, Component)

  public:
    // Follows the finger from now on. It is told where it was let go, and is gone then; nobody is told when
    // the finger was lost.
    static void By(const Touch& touch, const Picture* what, const Object& on,
                   std::function<void(Vec2)> letGo);

    void OnFrame() override;

  private:
    int finger = -1;
    std::function<void(Vec2)> letGo;
};

}  // namespace game
