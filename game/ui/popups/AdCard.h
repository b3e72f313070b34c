#pragma once
// Stands where an ad would be, and counts down to its end. It lies over everything else; the cross and the
// back key close it before that.

#include <cstdint>

#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class AdCard final : public Component {
    COMPONENT(AdCard, Component)

  public:
    enum class Kind : uint8_t { Video, BetweenScreens };
    static Request<bool> Show(Kind kind);  // true when it was seen to its end

    void OnCreated() override;

  private:
    Routine CountDown(Answer<bool> seen);

    Ref<Object> view, close;
    Ref<Label> message, textTimeLeft;
    bool isClosed = false;
};

}  // namespace game
