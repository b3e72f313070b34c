#pragma once
// The club at the end of a pet's tail, on a long, thin rope of beads. It flies around its pet like a flail as
// that moves, and strikes whom it meets, with all that the pet's gun would give to a shot.

#include "engine/draw/Line.h"
#include "engine/draw/Trail.h"
#include "game/fight/guns/contact/ButtBody.h"

namespace game {

class PetTail : public ButtBody {
    COMPONENT(PetTail, ButtBody)
  public:
    void Load(IGunController& gun);  // from now on it hurts as much as a shot of this one
    void SwingFrom(Vec2 place);

    void OnEnemyHit(IBulletInfo& shot, Object& struck) override;
    void OnFrame() override;

  private:
    Ref<Line> mylLine;
    Ref<Trail> trailRenderer;
    Ref<Object> tailBaseTransform;  // where it grows
    Ref<Object> compassTransform;   // points where the club flies
    float length = 1.5f;
    float whirl = 7;     // units a second that it flies around the pet, at rest
    float drag = 0.8f;   // how much of its speed the air takes, each second
    float fastest = 24;  // units a second

    Vec2 place, velocity;
};

}  // namespace game
