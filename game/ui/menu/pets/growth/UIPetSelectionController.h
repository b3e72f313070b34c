#pragma once
// A bubble in which somebody waits who will be given to another pet; a tap brings it back. An empty one shows
// who is wanted. Its template is ui/menu/pets/bubble.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class StarsHelper;
struct PetDetail;

class UIPetSelectionController final : public Component {
    COMPONENT(UIPetSelectionController, Component)

  public:
    void Show(const PetDetail& pet);
    void ShowEmpty(const Picture* kind, int withStars = 0);  // neither: anybody is welcome
    void Lie(size_t index, size_t count);
    const Picture* Portrait() const;
    Button& GetButton() const { return *button; }

  private:
    Ref<Button> button;
    Ref<Object> full, empty, plus, star;
    Ref<Label> textStars;
    Ref<ImageView> portrait, wanted;
    Ref<StarsHelper> stars;
};

}  // namespace game
