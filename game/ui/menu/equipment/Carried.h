#pragma once
// A piece of equipment in the air: carried by a finger, or flying from one place of the wardrobe to another.

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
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
    // From and to places in the world, on the canvas of that object.
    static Routine Fly(const Picture* what, Vec2 from, Vec2 to, const Object& on, float seconds = 0.3f);

    void OnFrame() override;

  private:
    int finger = -1;
    std::function<void(Vec2)> letGo;
};

}  // namespace game
