#pragma once
// A pet that leans into its flight and takes its gun along, so that the player aims it by steering. At first
// it keeps the angle that it has been given; once its ship was lost and came back, it swings out all the way
// and upright again when it rests.

#include "game/fight/pets/IPetController.h"

namespace game {

class PetLeaner : public IPetController {
    COMPONENT(PetLeaner, IPetController)
  protected:
    void StartAttack() override;
    void StopAttack() override;
    void Forget() override;

  private:
    Routine Lean();
    Routine Swing();
    Vec2 Moved();  // since the last step

    float unitToAngle = 1;    // degrees a second, for each unit that it moves in a step
    float threshold = 0.05f;  // units in a step; less doesn't count
    float smoothTimeWhenIdle = 0.3f, smoothTimeWhenMoving = 0.01f;
    float delayBeforeIdle = 0.1f;  // seconds
    float angleLimit = 25;         // degrees to either side

    bool wasRevived = false;
    Vec2 lastPosition;
};

}  // namespace game
