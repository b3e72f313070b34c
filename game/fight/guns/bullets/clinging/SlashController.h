#pragma once
// A bite or a slash: it clings to whom it was meant for, strikes there, and is gone after a moment, or with
// its victim.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class SlashController : public BulletController {
    COMPONENT(SlashController, BulletController)
  public:
    void SetUpFollow(Object* target, std::optional<float> heading = {}) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnReturned() override;

  private:
    Ref<Collider> mainCollider;  // strikes only while it clings
    float selfDestructionTime = 0.4f;
    bool clings = false;
    float age = 0;
};

}  // namespace game
