#pragma once
// Calls for the premium cards: a bubble beside the button that leads to them swells now and then, until the
// player has the better one.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MothlyCardButton final : public Component {
    COMPONENT(MothlyCardButton, Component)

  public:
    static bool HasSuperPremium();
    void CheckToShow();  // a card was bought

    void OnCreated() override;
    void OnEnabled() override;

  private:
    Routine Swell();

    Ref<Object> tooltip;
    float scaleToValue = 1.15f, scaleToTime = 0.22f, scaleDownTime = 0.12f, scaleHideTime = 0.12f;
    float showTime = 3;  // seconds that it stays
    Routine swelling;
};

}  // namespace game
