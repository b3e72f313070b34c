#pragma once
// One of the shadows in the shadow thief's cloak. Once he has let it out it hovers where he wants it and
// throws leaves when he does, until he sends it off: then it dives, head first and faster and faster. No shot
// can harm a shadow.

#include "engine/motion/Tween.h"
#include "game/fight/bosses/base/BossBulletController.h"

namespace game {

class StolenShadow : public BossBulletController {
    COMPONENT(StolenShadow, BossBulletController)
  public:
    Ref<Animator> animator;

    Tween Glide(Vec2 to, float duration);                         // in place of the glide that it is on
    Tween TurnDown(float duration);                               // its head
    Routine TurnAfter(Ref<Object> ship, float degreesPerSecond);  // for as long as there is one
    void StartDive(float heading, float acceleration);

  private:
    Routine Dive(float heading, float acceleration);
};

}  // namespace game
