#pragma once
// A stage of a ship's dungeon: a cart with what is won there today. Its template is ui/menu/dungeon/cart.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class StarsHelper;

class DungeonCart final : public Component {
    COMPONENT(DungeonCart, Component)

  public:
    int stage = -1;

    // The rewards are those of the day, by their places in the stage's lists.
    void SetData(int dungeon, int ofStage);

  private:
    Ref<ImageView> face;
    Ref<Label> number, amount;
    Ref<StarsHelper> stars;
    Ref<Object> lock, flag;
    std::vector<Ref<ImageView>> goods;
};

}  // namespace game
