#pragma once
// How far the present attack of a boss has come, as its clips tell it: they call Shoot at the moment at which
// it takes effect, and Complete at the end. The latch holds what it heard last, so reset it before each
// attack.
//
//     pose->ResetState();
//     myAnimator->Play("Roar");
//     co_await pose->WaitUntilActivate();
//     Fire();
//     co_await pose->WaitUntilComplete();

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class BossAnimationEvent : public Component {
    COMPONENT(BossAnimationEvent, Component)
  public:
    enum class AnimationState { None, Shoot, Complete };
    AnimationState state = AnimationState::None;

    void ResetState() { state = AnimationState::None; }
    bool IsActivated() const { return state == AnimationState::Shoot; }
    bool IsCompleted() const { return state == AnimationState::Complete; }
    // At once when it holds already.
    Routine WaitUntilActivate() { return WaitUntil(this, AnimationState::Shoot); }
    Routine WaitUntilComplete() { return WaitUntil(this, AnimationState::Complete); }

    void Shoot() { state = AnimationState::Shoot; }
    void Complete() { state = AnimationState::Complete; }

    void OnReturned() override { ResetState(); }

  private:
    static Routine WaitUntil(Ref<BossAnimationEvent> self, AnimationState wanted) {
        while (self && self->state != wanted) co_await NextFrame();
    }
};

}  // namespace game
