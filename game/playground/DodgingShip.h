#pragma once
// A ship for trying out waves: it follows a finger, and without one it keeps out of everybody's way by
// itself, about as well as a player who has seen the wave once. It counts what has hit it, and never loses.

#include <vector>

#include "engine/motion/Animator.h"
#include "game/team/ICharacterController.h"

namespace game {

class DodgingShip : public ICharacterController {
    COMPONENT(DodgingShip, ICharacterController)
  public:
    int hits = 0;
    size_t shotsInView = 0;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnContactEnter(Collider& own, Collider& other) override;

  private:
    struct Threat {
        Ref<Collider> collider;
        Vec2 place, velocity;
        float radius = 0;
    };
    void Watch();
    Vec2 ChooseWay() const;
    float RoomOnTheWay(Vec2 way) const;

    float speed = 5.5f;
    Ref<Animator> animator;
    std::vector<Threat> threats;
    Vec2 way;
    float untilNextLook = 0, untouchable = 0;
};

}  // namespace game
