#pragma once
// A saw that circles a ship. It cuts whomever it meets, each time that it comes round; each round is a shot
// of its own.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class SawAlternativeBullet : public BulletController {
    COMPONENT(SawAlternativeBullet, BulletController)
  public:
    // Degrees count from the right of its target, counter-clockwise.
    void SetAutoRotation(Object& target, float initialAngle, float degreesPerSecond, float initialRadius);

    void SelfDestruction() override { GetObject().Return(); }
    void OnFrame() override;
    void OnReturned() override;

  private:
    void Follow();

    Spawned<Object> targetToFollow;
    IBulletInfo eachRound;
    float rotationAngle = 0, rotationSpeed = 0, rotationRadius = 0;
};

}  // namespace game
