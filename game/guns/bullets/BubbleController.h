#pragma once
// A sticky bubble. It hurts nobody: it clings to the ship that it meets, and when it bursts, the ship shoots
// slowly for a while.

#include "game/combat/effects/EffectManager.h"
#include "game/guns/bullets/IBulletController.h"

namespace game {

class BubbleController : public Component {
    COMPONENT(BubbleController, Component)
  public:
    void SetUpJoin(Object& target, std::function<void()> onFinished);
    void OnFrame() override;
    void OnReturned() override { joined.reset(); }

  private:
    float timeJoined = 0.6f;
    TemplateRef effectBurst;
    std::optional<Spawned<Object>> joined;
};

}  // namespace game
