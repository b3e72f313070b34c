#pragma once
// The player's level in its golden medal, in a ring that fills up to the next one; those who have a face show
// it there. Experience that was given somewhere on the screen flies into it. Its template is ui/menu/level.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Box;
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class LevelBarController final : public Component {
    COMPONENT(LevelBarController, Component)

  public:
    Event<int> onLevelUp;  // each level that the ring fills up to

    void SetLevel(int level, int exp, bool animated);
    // From a place in the world, once the player has got it: the ring fills up to what there is by then.
    Routine ShowEffectAndGainExp(Vec2 fromPosition);

    void ShowFace(const Picture* photo);  // the level moves to the foot of the medal

    void OnEnabled() override;  // shows the player's own

  private:
    void Show(float progress);

    Ref<Label> number;
    Ref<ImageView> ring, photo;
    Ref<Object> face;
    TemplateRef spark;  // of those that fly in
    int sparks = 7;
    float shown = 0;  // the level, and the part of the way to the next
};

}  // namespace game
