#pragma once
// Flies the ship without a finger: it stays below the boss and gives way to whatever comes near. For trying
// out how hard a fight is, and for looking at one.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ArenaPilot : public Component {
    COMPONENT(ArenaPilot, Component)
  public:
    Ref<Object> boss;  // its particle bullets are seen as well

    void OnFrame() override;

  private:
    struct Threat {
        Vec2 place, velocity;
        float size;
    };
    void Look();
    float Danger(Vec2 velocity) const;

    float speed = 4.5f;  // units a second
    Vec2 at;             // the ship
    std::vector<Threat> threats;
    Vec2 present;  // its velocity
};

}  // namespace game
