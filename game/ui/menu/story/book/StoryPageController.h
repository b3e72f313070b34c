#pragma once
// A page of the story book: four pieces of a picture, one for each level of the player, and the words that
// can be read once all are there. Its template is ui/menu/story/book/page.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class StoryPageController final : public Component {
    COMPONENT(StoryPageController, Component)

  public:
    // With the effect, its newest piece waits to be unlocked; it has to be the page that has that.
    void SetData(int pageIndex, int level, bool showUnlockEffect);
    Routine ShowUnlockEffect(int level);

    void OnCreated() override;

  private:
    Ref<Label> txtContent;
    std::vector<Ref<ImageView>> pieces;
    Ref<Object> unlockParticle;
};

}  // namespace game
