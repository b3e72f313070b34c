#pragma once
// A picture of the story book that flies to its place in a bow, large on the way and small at its end. Its
// template is waiting/story/flight.

#include "engine/base/Random.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
struct Picture;
}  // namespace engine

namespace game {

class StoryUnlockEffectController final : public Component {
    COMPONENT(StoryUnlockEffectController, Component)

  public:
    // Between two places in the world. The routine ends when it is there.
    Routine ShowUnlockEffect(const Picture* icon, Vec2 from, Vec2 to);
    void Test();

  private:
    Ref<ImageView> storyPiece;
    float timeMove = 2;
    Ease easeType = Ease::InOutQuad;
    float midPoint = 0.5f;  // the part of its way after which it has gone farthest aside
    Range midPointDeltaX;   // so far, in units of the world
    float scale1 = 0.2f, scale2 = 0.4f, scale3 = 0.1f;  // at its beginning, on its way, at its end
    const Picture* testSprite = nullptr;
    Vec2 testFromPosition, testToPosition;
};

}  // namespace game
