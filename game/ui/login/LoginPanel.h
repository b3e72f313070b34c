#pragma once
// What a player sees of the login: the title that lands above the ship, and then the ways into the game. Who
// was here before needs one tap; anybody else plays as guest or signs in.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class LoginPanel final : public Component {
    COMPONENT(LoginPanel, Component)

  public:
    Routine AnimateTitle();   // ends once it has landed
    void StartShowButtons();  // nothing happens while they are there
    void RefreshUI();         // who may come in, and how, in the player's language

    void PlaySound(const std::string& moment);  // for its clips

    void OnCreated() override;

  private:
    Ref<Object> title, panelButtons;
    Ref<Object> tapToPlay, loginButtons;  // one or the other
    Ref<Label> languageName;
    Ref<Object> account, guest;  // for who plays as one, and for who left a game as one behind
    Ref<Object> buttonPrivacy;
};

}  // namespace game
