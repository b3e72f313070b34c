#pragma once
// Souls that circle the ship and hurt every enemy that they touch. A touch of the screen sends them out to a
// wide ring, the next one calls them back. They follow the ship by themselves, a moment late.

#include "game/fight/team/skills/passive/PassiveSkillController.h"

namespace game {

class ButtBody;

class WanderingSoulsController : public TouchedSkillController {
    COMPONENT(WanderingSoulsController, TouchedSkillController)
  public:
    enum class State { None, Intro, Shot };  // put away, on their way out, circling

    void SetUpShot() override;
    void SetUpStopShot() override;

    void OnCreated() override;
    void OnFrame() override;
    void OnStep() override;

  protected:
    void Install() override;
    void SetUpHostGetPowerUp() override;
    void OnFingerDown(const Finger& finger) override;

  private:
    struct Ring {
        float radius = 1;
        float rotSpeed = 180;  // degrees a second
        FIELDS(Ring, radius, rotSpeed)
    };
    void Spread(const Ring& ring, float seconds);
    void PutAway();

    Ring near, far;

    std::vector<Ref<ButtBody>> souls;
    State currentState = State::None;
    bool isFar = false;
    float rotSpeed = 0;
    Vec2 velocity;
};

}  // namespace game
