#pragma once
// The bar above all pages of the menu: who the player is, what they have, and a way to more of it. What it
// shows follows the save by itself. Its template is ui/menu/top-bar.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class LevelBarController;

class MenuTopBar final : public Component {
    COMPONENT(MenuTopBar, Component)

  public:
    void OnCreated() override;
    void OnEnabled() override { RefreshAvatar(); }
    void RefreshAvatar();  // the name and the face, once they have changed

  private:
    void ExplainLevel();

    Ref<Button> moreStamina;
    Ref<Label> playerName;
    Ref<LevelBarController> levelBar;
};

}  // namespace game
