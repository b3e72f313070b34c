#pragma once
// The tag that tells the element of a ship or a pet, by its colour and its emblem. Its template is
// ui/widgets/signs/name-tag; whoever uses it writes a name on it.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
}

namespace game {

enum class Element : uint8_t;

class PanelNameTagController final : public Component {
    COMPONENT(PanelNameTagController, Component)

  public:
    void Show(Element element);

  private:
    Ref<ImageView> imageTag, imageElemental;
};

}  // namespace game
