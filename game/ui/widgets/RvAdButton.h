#pragma once
// The little film on whatever a video pays for. Who owns the card that spares them videos sees a gift
// instead.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class RvAdButton final : public Component {
    COMPONENT(RvAdButton, Component)

  public:
    void ShowAd() const;
    void ShowFree() const;

    void OnCreated() override;
    void OnEnabled() override { Check(); }

  private:
    void Check();

    bool hasLimit = false;  // the card isn't good for all of them: whoever has the button says which it is
};

}  // namespace game
